/*
 * Turns web answers that belong to no single screen into events for whichever screen is there. It
 * listens from construction on, keeps the progress towards the next red packet, and passes on
 * opened packets and award animations. Progress passes through a newest-word check before it
 * replaces what is held.
 */
#include "session/web/common_data.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/wire/read_json.h"
#include "engine/screen.h"
#include "session/events.h"
#include "session/web/awards.h"
#include "session/web/balances.h"

namespace lumora {

namespace {

std::optional<red_packet_progress> read_progress(const nlohmann::json& answer) {
    const auto& from = read_object(answer, "data");
    const auto maxNum = find_int(from, "maxNum"), playNum = find_int(from, "playNum");
    if (!maxNum || !playNum) return {};  // no offer runs
    return red_packet_progress{.maxNum = *maxNum,
                               .playNum = *playNum,
                               .isOver = read_int(from, "isOver") != 0,
                               .redPacketId = read_text(from, "redPacketId")};
}

// While the link was down, the word that a payment had arrived was lost. The hall asks by itself, and no
// other state shows balances.
void catch_up_on_payments() {
    // Balances are asked for only outside the hall and while isShowMallDlg is set.
    if (g_client.CURRENT_SCENE != app_state::hall && g_client.isShowMallDlg) request_balances();
}

void fly_in(const granted& won) {
    if (node* scene = the_screen().scene()) hooks().open.reward_ani(*scene, won);
}

}  // namespace

CommonData::CommonData() {
    listen(core_notify_http_response_successful, [this](const http_response& answer) { succeeded(answer); });
    listen(core_notify_http_response_failed, [this](const http_failure& failure) { failed(failure); });
    listen(ui_notify_show_awardani, fly_in);
    listen(ui_notify_center_reconnect_successful, catch_up_on_payments);
    comonData = this;
}

CommonData::~CommonData() { comonData = nullptr; }

void CommonData::succeeded(const http_response& answer) {
    if (answer.event_name == "update_my_redpacket_num") take_progress(read_progress(answer.response_data));
    // Known by its question, not its event name: the packet's id and the earlier balances come
    // from there, and only the gifts from the answer.
    if (const auto* asked = asked_about<opened_packet>(answer))
        events().raise(ui_notify_redpacket_award_suc,
                       {asked->redPacketId, {read_rewards(answer.response_data), asked->won.before}});
}

// An empty value is news as well: it clears the progress and still raises the success event.
void CommonData::take_progress(std::optional<red_packet_progress> told) {
    if (!newest_progress.note()) return;
    // Stored before the event, so that listeners who look at hb_data find the new state.
    hb_data = std::move(told);
    events().raise(ui_notify_redpacket_num_suc);
}

// A packet that failed to open is not handled here: its question announces that through its own
// ending.
void CommonData::failed(const http_failure& failure) {
    if (failure.event_name == "update_my_redpacket_num") events().raise(ui_notify_redpacket_num_fail);
}

}  // namespace lumora
