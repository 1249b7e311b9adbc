// Answers about the player himself: what he has, who he is, his phone, and what he shares.
#include "activities/events.h"
#include "core/app/client.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "hall/data/hall_routes.h"
#include "hall/events.h"
#include "host/device/lua_bridge.h"
#include "host/events.h"
#include "session/web/balances.h"
#include "session/web/phone_codes.h"
#include "session/web/routes.h"
#include "shop/events.h"
#include "widgets/events.h"
#include "widgets/sharing/sharing.h"

namespace lumora {

using nlohmann::json;

namespace {

// Stores the balances before raising the events, so that listeners who read the record again find
// the new numbers. When store_balances refuses the answer, nobody is told.
void balances_came(const http_response& answer) {
    if (!store_balances(answer)) return;
    // The recharge event needs a charge state above 0; the changes below follow in either case, in
    // the order listed.
    if (get_charge_state() > 0) events().raise(ui_notify_wealmall_recharge_ok);
    for (auto changed : {ui_notify_update_coin, ui_notify_update_diamond, ui_notify_bank_update_coin,
                         ui_notify_update_ticket, ui_notify_recharge, ui_notify_updateUserDataBack,
                         ui_notify_update_newRedPacket, ui_notify_my_roomCount})
        events().raise(changed);
}

// The server may have a proof that the player's record lacks.
void user_came(const http_response& answer) {
    // An answer without a proof leaves the flag as it was: it can be set here but not cleared. It
    // is set before the event, because the player's card redraws its marks on hearing that.
    if (!read_text(read_object(answer.response_data, "data"), "idcard").empty()) set_hasRenzheng();
    events().raise(ui_notify_getuser_info_success, answer.response_data);
}

void name_is_proved(const http_response& answer) {
    set_hasRenzheng();
    events().raise(ui_notify_show_identification_bt, {.isshow = false});
    // The form is closed from the box's callback rather than here, so it stays until the player
    // has answered the box.
    show_box(read_text(answer.response_data, "data"), fairy_type::smile,
             [] { events().raise(ui_notify_close_identification_view); });
}

void name_is_not_proved(const http_response& answer) { show_box(refusal_text(answer), fairy_type::cry); }

}  // namespace

shared_link read_shared_link(const json& download) {
    return {read_text(download, "title"), read_text(download, "content"), read_text(download, "app_url"),
            read_text(download, "img_path")};
}

// Builds a route that runs later, once for each answer, so both arguments are copied into it.
success_route share_card(bool timeline, std::function<void()> shared) {
    return [timeline, shared](const http_response& answer) {
        lock_for_wechat();
        const shared_link card = read_shared_link(answer.response_data);
        if (card.url.empty()) return show_box("获取分享数据失败");
        g_lua_bridge->wx_share_image(card, timeline, [shared] {
            unlock_screen();
            // An empty std::function throws when called, and shared may be left out, as it is for
            // open_wx_friends.
            if (shared) shared();
        });
    };
}

void enter_player_routes(route_table& table) {
    table.on_success("request_coin_event", balances_came);
    for (const char* id : {"request_coin_event", "mail_message_event", "location_response"}) table.quiet(id);
    table.on_success("request_getuser_info_event", user_came);
    table.on_success("request_help_coin_url", tested(relay_answer(ui_notify_help_coin_suc)));
    table.never_repeat("get_identification_event");
    // The first handler takes an accepted proof, the second a refusal, whose text it shows while
    // the form stays open for another try.
    table.on_success("get_identification_event", tested(name_is_proved, name_is_not_proved));
    for (const char* id : {"request_get_im_code_event", "request_get_im_code_image", "get_verify_code_event"})
        table.on_success(id, hear_phone_answer);
    table.on_awaited("phone_bind_event", hear_phone_answer);
    // The sharing route is built once, here, and kept in the capture. share_is_due is asked as
    // each answer comes, so one that comes when no share is due opens nothing.
    table.on_awaited("open_wx_friends", [share = share_card(false)](const http_response& answer) {
        if (share_is_due()) share(answer);
    });

    // What the player asks from his card, which a replay shows too.
    for (const char* id : {"request_coin_event", "request_getuser_info_event", "get_identification_event"})
        table.in_replay.successes.insert(id);
}

}  // namespace lumora
