#include "hall/lobby/entry_dialogs.h"

#include "activities/notices/activity_dlg.h"
#include "activities/notices/free_create_room_dlg.h"
#include "activities/packets/activity_redpacket.h"
#include "activities/packets/red_packet_dialog.h"
#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/profile.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "core/wire/read_json.h"
#include "shop/settings_document.h"

namespace lumora {

namespace {

constexpr const char* update_view_last_num = "update_view_last_num";

bool stands(const handle<view>& dialog) { return dialog && !dialog->closing(); }

// Where the dialog can't be shown, what was to follow it comes at once.
template <class Dialog, class... Arguments>
Dialog* open_before(std::function<void()> next, view& lobby, Arguments... arguments) {
    auto* dialog = open<Dialog>(lobby.root_node(), arguments...);
    if (dialog)
        dialog->setCloseBack(std::move(next));
    else
        next();
    return dialog;
}

}  // namespace

void entry_dialogs::offer_red_packet() {
    if (stands(red_packet)) return;
    const auto offer = get_my_newRedPacket();
    if (!offer || read_text(*offer, "redPacketId").empty()) return checkOpenDlg();
    const auto go_on = [this, has_bound = g_client.isBindSuccess] {
        if (!has_bound) checkOpenDlg();
    };
    red_packet = open_before<InviteRedpacketDlg>(go_on, lobby);
}

void entry_dialogs::offer_free_rooms() {
    if (stands(free_rooms) || user_get_data(creator_back_to_hall, 0) != 1 ||
        get_my_roomCount().value_or(1) > 0)
        return;
    auto* offer = open<FreeCreateRommDlg>(lobby.root_node());
    if (offer) offer->setCloseBack([this] { hooks().open.club_view(lobby.root_node()); });
    free_rooms = offer;
}

// Once it greets, an update counts as told; one that is heard of too late for that is left to the next lobby.
void entry_dialogs::hear_settings() {
    const int version = gt::settingResponse ? gt::settingResponse->updateVersion.value_or(0) : 0;
    if (version <= 0 || version == user_get_data(update_view_last_num, 0)) return;
    isShowUpdateView = true;
    if (greets) user_storage_data(update_view_last_num, version);
}

// A later lobby shows them only for an update that it has heard of by now.
void entry_dialogs::checkOpenDlg() {
    if (std::exchange(hasCheckOpen, true)) return;
    if (std::exchange(gt::firstEnterHall, true) && !isShowUpdateView) return;
    greets = true;
    hear_settings();
    if (the_profile().isReviewVersion)
        open_before<ActivityDlg>([this] { gt::openRenZhengView(lobby.root_node(), true); }, lobby,
                                 activity_mode::notices);
    else
        open_before<ActivityRedpacket>([this] { show_notice_board(); }, lobby);
}

void entry_dialogs::show_notice_board() {
    auto* board = open<ActivityDlg>(lobby.root_node(), activity_mode::notices);
    if (board && isShowUpdateView) board->enterTab(activity_mode::notices, update_notice_tab);
}

}  // namespace lumora
