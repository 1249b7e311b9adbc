// Answers that no screen of this edition asks for. Most only pass on, under names that nobody hears.
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "engine/system/files.h"
#include "hall/data/hall_routes.h"
#include "hall/events.h"
#include "host/device/lua_bridge.h"
#include "session/web/awards.h"
#include "session/web/routes.h"
#include "session/web/web_requests.h"
#include "shop/events.h"
#include "widgets/events.h"

namespace lumora {

using nlohmann::json;

namespace {

// An answer's id on the left, the event raised for it on the right. The names are string literals,
// so the routes made from them can hold the pointers for as long as the program runs.
constexpr std::pair<const char*, const char*> passed_on[] = {
    {"bind_info", "ui_notify_update_bind_view"},
    {"take_diamonds_info", "ui_notify_update_friends_list_view"},
    {"bind_friend", "ui_notify_binding_successful"},
    {"wx_share_succes_event", "ui_notify_wx_share_state"},
    {"request_get_idcard_event", "ui_notify_get_idcard_success"},
    {"mall_exchange_list_event", "ui_notify_exchange_list_view"},
    {"exchange_record_event", "ui_notify_exchange_record"},
    {"request_h5_pay_order", "ui_notify_h5_pay_order_succes"},
    {"download_name_card_img", "ui_notify_name_card_download_success"},
    {"download_superUser_img_event", "ui_notify_download_superUser_img"},
    {"download_activity_superUser_img_event", "ui_notify_download_activity_superUser_img"},
    {"rank_user_coins_event", "ui_notify_rank_user"},
    {"rank_jinbi_list_event", "ui_notify_rank_coins"},
    {"rank_duiju_list_event", "ui_notify_rank_gameNum"},
    {"game_update_version", "notify_game_update_version"},
};

// What is to be shared is asked for, then its picture is fetched, and then WeChat opens.
struct share_chain {
    // The id under which the texts and the picture's address are asked for.
    const char* asked;
    // The id under which the picture is fetched; its answer leads on to WeChat.
    const char* fetched;
    // True in the chains for a circle, false in the others.
    bool timeline;
};

constexpr share_chain share_chains[] = {
    {"request_share_friends_with_diamonds", "open_wx_friends_with_diamonds", false},
    {"request_share_friends_circle_with_diamonds", "open_wx_friends_circle_with_diamonds", true},
    {"request_share_friends_circle", "open_wx_friends_circle", true},
    {"request_club_share_friends", "open_club_wx_friends", false},
    {"request_club_share_friends_circle", "open_club_wx_friends_circle", true},
};

void announce(const char* name) { events().raise(event<>{name}); }

// Joins several routes into one, for an entry that takes a single handler. The steps run in the
// order given, each with the same answer, and the list is copied in because it is used after this
// function has returned.
success_route in_turn(std::vector<success_route> steps) {
    return [steps](const http_response& answer) {
        for (const auto& step : steps) step(answer);
    };
}

// When the answer has no msg, the third argument stands in for it.
void good_news(const http_response& answer) { show_box(read_text(answer.response_data, "msg", "操作成功")); }

success_route pass_on(const char* name) { return relay_answer(event<json>{name}); }

void enter_share_routes(route_table& table) {
    for (const share_chain& chain : share_chains) {
        // The first half of a chain: the answer's share holds the texts and the picture's address.
        // The download goes out under chain.fetched, so its answer reaches the route entered
        // below.
        table.on_success(chain.asked, [chain](const http_response& answer) {
            const json& share = read_object(answer.response_data, "share");
            const shared_link card = read_shared_link(share);
            http_share_download_request(
                {chain.fetched, read_text(share, "img"), files().writable() / "img.png"}, card.title,
                card.content, card.url);
        });
        // The string_view makes this a comparison of text, where two const char* would compare
        // addresses. The whole name has to match, so of these chains just
        // request_share_friends_circle is told; those with diamonds or for a club are not.
        const bool is_told = chain.fetched == std::string_view("open_wx_friends_circle");
        table.on_success(chain.fetched, share_card(chain.timeline, [is_told] {
                             if (is_told) announce("ui_notify_wx_share_succes");
                         }));
    }
    // Without its picture a card is shared all the same.
    for (auto [id, timeline] :
         {std::pair{"request_share_friends_img", false}, {"request_share_friends_circle_img", true}})
        table.on_failure(id, [timeline = timeline](const http_failure& failure) {
            // The card is read from the failure's own data. This path takes no screen lock, so it
            // passes no callback to release one.
            g_lua_bridge->wx_share_image(read_shared_link(failure.response_data), timeline);
        });
}

void enter_phone_routes(route_table& table) {
    table.on_awaited("wzq_phone_bind_event", [](const http_response& answer) {
        // The number is stored before the events, so a listener that reads get_my_phone finds it.
        set_my_phone(read_text(answer.response_data, "phone"));
        events().raise(ui_notify_bind_close);
        announce("ui_notify_wzq_phone_bind");
    });
    table.on_success("verify_old_phone_event", [](const http_response&) {
        // The view for the old number is told to close before the one for the new number is asked
        // for.
        announce("ui_notify_verify_close");
        events().raise(ui_show_bind_new_phone, {.change = true});
    });
    table.on_success("task_iphone_code_event",
                     in_turn({relay(ui_notify_count_down_timer),
                              tell("请求验证码成功,如未收到短信请在倒计时后再次请求,验证码有效期为10分钟!",
                                   fairy_type::smile)}));
    table.on_success("task_iphone_num_event", in_turn({tell("恭喜您绑定成功！！！", fairy_type::smile),
                                                       relay(ui_notify_close_task_iphone_view),
                                                       pass_on("ui_notify_bangding_succse")}));
}

void enter_money_routes(route_table& table) {
    const success_route refresh = [](const http_response&) { request_balances(); };
    const success_route unlock = [](const http_response&) { unlock_screen(); };
    const success_route room_cards = [](const http_response& answer) {
        // The present count is the fallback, so an answer without diamond changes nothing; with 12
        // held and 15 in the answer, 15 is stored.
        set_my_diamond(read_integer(answer.response_data, "diamond", get_my_diamond()));
        events().raise(ui_notify_update_diamond);
    };
    table.on_success("request_diamond_event", room_cards);
    // room_cards comes first, so the new count is in place when the second event is heard.
    table.on_success("take_diamonds", in_turn({room_cards, pass_on("ui_notify_take_diamonds_successful")}));
    table.on_success("get_pay_orderid", in_turn({unlock, relay_answer(ui_notify_platform)}));
    // The box comes last, when the screen is unlocked and the listeners have been told.
    table.on_success("get_pay_result",
                     in_turn({refresh, unlock, relay(ui_notify_update_coin), relay(ui_notify_update_diamond),
                              relay(ui_notify_update_ticket), good_news}));
    table.on_success("mall_exchange_event",
                     in_turn({refresh, pass_on("ui_notify_close_exchange_view"), good_news}));
    table.on_awaited("bank_jinbi_event", refresh);
}

}  // namespace

void enter_dormant_routes(route_table& table) {
    // These answers need no more than passing on; the routes entered after them also store,
    // unlock, or tell the player something.
    for (const auto& [id, name] : passed_on) table.on_success(id, pass_on(name));
    enter_share_routes(table);
    enter_phone_routes(table);
    enter_money_routes(table);
    table.on_success("request_report_event", good_news);
    table.on_success("request_user_freindship", tested(relay_answer(ui_notify_user_freindship)));
    table.on_success("request_identification_state", [](const http_response& answer) {
        // The value is turned round: data true hides the button, as name_is_proved does after a
        // fresh proof.
        events().raise(ui_notify_show_identification_bt,
                       {.isshow = !read_bool(answer.response_data, "data")});
    });
}

}  // namespace lumora
