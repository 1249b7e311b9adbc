#include "hall/lobby/entry_dialogs.h"

#include "activities/notices/activity_dlg.h"
#include "activities/notices/free_create_room_dlg.h"
#include "activities/packets/activity_redpacket.h"
#include "activities/packets/red_packet_dialog.h"
#include "core/app/client.h"
#include "core/app/errand.h"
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

// By the newest document, whoever has asked for it; 0 for none.
int untold_update() {
    const int version = gt::settingResponse ? gt::settingResponse->updateVersion.value_or(0) : 0;
    return version != user_get_data(update_view_last_num, 0) ? std::max(version, 0) : 0;
}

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

bool entry_dialogs::is_covered() const {
    return std::ranges::any_of(lobby.root_node().children(), [](const auto& child) {
        const auto* over = dynamic_cast<const view*>(child.get());
        return over && !over->closing();
    });
}

void entry_dialogs::offer_red_packet() {
    if (stands(red_packet) || (the_errand && (hasCheckOpen || is_covered()))) return;
    const auto offer = get_my_newRedPacket();
    if (!offer || read_text(*offer, "redPacketId").empty()) return checkOpenDlg();
    const auto go_on = [this, has_bound = g_client.isBindSuccess] {
        if (!has_bound) checkOpenDlg();
    };
    red_packet = open_before<InviteRedpacketDlg>(go_on, lobby);
}

void entry_dialogs::offer_free_rooms() {
    if (stands(free_rooms) || (the_errand && is_covered())) return;
    if (user_get_data(creator_back_to_hall, 0) != 1 || get_my_roomCount().value_or(1) > 0) return;
    auto* offer = open<FreeCreateRommDlg>(lobby.root_node());
    if (offer) offer->setCloseBack([this] { hooks().open.club_view(lobby.root_node()); });
    free_rooms = offer;
}

// A later lobby shows them only for an update that it has heard of by now, and not over the coin hall or the
// club to which it has led him back.
void entry_dialogs::checkOpenDlg() {
    if (hasCheckOpen || (gt::firstEnterHall && is_covered())) return;
    hasCheckOpen = true;
    if (std::exchange(gt::firstEnterHall, true) && untold_update() == 0) return;
    if (the_profile().isReviewVersion)
        show_notice_board();
    else
        open_before<ActivityRedpacket>([this] { show_notice_board(); }, lobby);
}

// An update counts as told once he closes the board: it may have left with the lobby before he has read it.
void entry_dialogs::show_notice_board() {
    const int version = untold_update();
    const bool is_under_review = the_profile().isReviewVersion;
    const auto closed = [=, this] {
        if (version != 0) user_storage_data(update_view_last_num, version);
        if (is_under_review) gt::openRenZhengView(lobby.root_node(), true);
    };
    auto* board = open_before<ActivityDlg>(closed, lobby, activity_mode::notices);
    if (board && version != 0 && !is_under_review) board->enterTab(activity_mode::notices, update_notice_tab);
}

}  // namespace lumora
