// What a regular does between two matches, and who else uses his phone.
#include <nlohmann/json.hpp>

#include "core/games/catalogue.h"
#include "core/wire/read_json.h"
#include "engine/scene/events.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/shop/shop.h"
#include "visit/evening/regular.h"
#include "visit/steps.h"
#include "visit/visit.h"

namespace lumora {

// Who has opened the room tells him its number.
void regular::visit_friend() {
    constexpr std::array games{GAME_IDS::HZGMJ, GAME_IDS::TDHMJ, GAME_IDS::P2MJ, GAME_IDS::DDZ,
                               GAME_IDS::CDD};
    const auto host = std::ranges::find_if(hall.players, [&](auto& one) { return one.first != hall.my_id; });
    const stand_in_room& room = open_room(
        hall,
        {.gameId = chance.one_of(games), .users = {host->first}, .seed = unsigned(1 + chance.below(999))});
    const int number = room.tableId;
    const auto dial = [this, number] {
        pursue("the keypad", [this] { return !who.shown("join_room").empty(); },
               {"msg_box/bt_kown", "join_room/bt_close", "hall_coins_view/bt_back", "club_view/bt_back",
                "bt_join_game"});
        who.press("join_room/bt_reset");
        for (const char digit : std::to_string(number))
            who.press("join_room/bt_" + (digit == '0' ? "10" : std::string(1, digit)));
    };
    take_seat("the room of a friend", dial, {"msg_box/bt_ok", "msg_box/bt_kown", "join_room/bt_ok"},
              [number](const stand_in_table& at) { return at.room.tableId == number; });
    play_round();
    dissolve_room();
}

// What he confirms once is paid for once, and has come.
void regular::go_shopping() {
    constexpr int coins_for_vouchers = 21;
    pursue("the shop", [this] { return !who.shown("mall_view").empty(); },
           {"msg_box/bt_kown", "hall_coins_view/bt_back", "club_view/bt_back", "bt_liquan"});
    check();
    const stand_in_player before = hall.me();
    const auto is_asked = [this] { return first_reached(who, {"msg_box/bt_ok", "msg_box/bt_kown"}); };
    pursue("coins for vouchers", is_asked, {"goods_21"});
    if (first_reached(who, {"msg_box/bt_ok"})) wish("to pay", [] { return false; }, {"msg_box/bt_ok"});
    const auto all = exchange_goods(hall);
    const auto goods = std::ranges::find_if(
        all, [](const nlohmann::json& one) { return read_int(one, "id") == coins_for_vouchers; });
    const auto paid = before.ticket - hall.me().ticket;
    if (paid != 0 && paid != read_int(*goods, "price"))
        throw step_failed("he has confirmed once, and paid " + std::to_string(paid));
    check();
    pursue("to leave the shop", [this] { return who.shown("mall_view").empty(); },
           {"msg_box/bt_kown", "panel_side/bt_close"});
}

// He sleeps, and takes up the phone as it lies there.
void regular::come_back_tomorrow() {
    constexpr double half_a_day = 12 * 3600;
    note("he comes back on the next day");
    events().raise(notify_app_background);
    who.pass(1);
    turn_calendar(half_a_day);
    events().raise(notify_app_resume);
    who.pass(1);
    check();
}

// The next player has an account of his own, and is in the same club.
void regular::hand_over_phone() {
    constexpr int their_club = 12345;
    pursue("to log out", [this] { return !who.shown("login_view").empty(); },
           {"msg_box/bt_kown", "hall_coins_view/bt_back", "club_view/bt_back", "bt_relogin", "bt_setting",
            "bt_more"});
    if (stand_in_table* left = table()) left->leave_unnoticed();  // his last word may still be on its way
    const int next = hall.players.rbegin()->first + 1;
    hall.players[next] = {.userId = next, .nickname = "阿英", .coin = 700000, .headImg = "/heads/1.png"};
    hall.my_id = next;
    add_member(clubs_of(hall).all.at(their_club), {.userId = next});
    note("another player logs in on his phone");
    find_step("lobby")->run(who, {});
    check();
}

// The application is in the background for as long as he talks.
void regular::take_call() {
    note("he takes a call");
    events().raise(notify_app_background);
    who.pass(chance.up_to(chance.percent(70) ? 8 : 90));
    events().raise(notify_app_resume);
    who.pass(2);  // and he sees what has become of the table
}

}  // namespace lumora
