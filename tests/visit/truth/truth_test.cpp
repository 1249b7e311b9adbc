// Each comparison of a screen with the hall fails when the hall has something else.
#include "core/games/catalogue.h"
#include "engine/screen.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/open_books.h"
#include "visit/in_the_lobby.h"
#include "visit/truth/judge.h"

namespace lumora {
namespace {

// One case: way leads to a screen, done alters the books, and told is a part of the words that
// hall_differs must then give. Since only the first mismatch is worded, a change must not upset
// something that is compared earlier.
struct change {
    const char* name;
    const char* way;                    // to the screen
    void (*done)(stand_in_hall& hall);  // in the books, and nobody is told
    const char* told;

    // GoogleTest finds this by argument lookup and prints the name in place of the object's bytes.
    friend void PrintTo(const change& one, std::ostream* to) { *to << one.name; }
};

// at throws where the hall has no club 12345, so the case fails there.
stand_in_club& own_club(stand_in_hall& hall) { return clubs_of(hall).all.at(12345); }

// Scripts for run, one step a line. Those that leave the lobby end with a see of nodes that belong
// to the screen, such as goods_21, whose label the gift case changes.
const char *in_lobby = "lobby", *in_club = "lobby\npress bt_clube\nsee table_500101 panel_icon4",
           *at_members = "lobby\npress bt_clube bt_player\nsee member_2001",
           *at_table = "lobby\npress bt_clube table_500101\nsee label_game_rule",
           *at_groups = "lobby\npress bt_clube bt_player tab_6\nsee group_1",
           *in_records = "lobby\npress bt_clube bt_record\nsee row_1",
           *in_mail = "lobby\npress bt_mail\nsee mail_1", *in_shop = "lobby\npress bt_liquan\nsee goods_21",
           *in_coin_hall = "lobby\npress btn_icon_1\nsee panel_cards/item_c_1";

// The lambdas capture nothing, so they turn into the plain function pointers of done. told takes
// three forms: a path that differs, a row that shows without being in the books, and a row that is
// missing. read_mail swaps two states rather than setting one, which keeps the number of unread
// mails, and so the lobby's im_mail_tip, as it was.
const change changes[] = {
    {"coins", in_lobby, [](auto& hall) { hall.me().coin = 7; }, "hall_view/label_coins_count"},
    {"room_cards", in_lobby, [](auto& hall) { hall.me().diamond = 7; }, "hall_view/label_diamonds_count"},
    {"vouchers", in_lobby, [](auto& hall) { hall.me().ticket = 7; }, "hall_view/label_liquan_count"},
    {"lobby_notice", in_lobby, [](auto& hall) { lobby_notice(hall) = ""; }, "hall_view/label_notice"},
    {"club_name", in_club, [](auto& hall) { own_club(hall).name = "别的"; }, "label_guanname"},
    {"notice", in_club, [](auto& hall) { own_club(hall).notice = ""; }, "label_notice"},
    {"rights", in_club, [](auto& hall) { own_club(hall).member(hall.my_id)->rank = 1; }, "bt_player"},
    {"applications", in_club, [](auto& hall) { own_club(hall).applications.clear(); }, "im_tips"},
    {"no_floor", in_club, [](auto& hall) { own_club(hall).rules.pop_back(); }, "panel_item_floor_2"},
    {"other_game", in_club, [](auto& hall) { own_club(hall).rules[0].gameId = GAME_IDS::DDZ; },
     "label_un_floor"},
    {"floor_rules", in_club, [](auto& hall) { own_club(hall).rules[0].gameInfo["peopleNum"] = 2; },
     "txt_un_rule"},
    {"table_rules", in_club, [](auto& hall) { own_club(hall).tables[0].rule.gameInfo["maMode"] = 4; },
     "txt_num"},
    {"online", in_club, [](auto& hall) { own_club(hall).member(2001)->online ^= true; },
     "label_player_online"},
    {"club_cards", in_club, [](auto& hall) { own_club(hall).diamond = 7; }, "label_fangka"},
    {"dialog_rules", at_table,
     [](auto& hall) {
         // Tables and club rules get the same limit, so the books still agree with each other.
         for (auto& table : own_club(hall).tables) table.rule.gameInfo["gpsLimit"] = 1;
         for (auto& rule : own_club(hall).rules) rule.gameInfo["gpsLimit"] = 1;
     },
     "label_game_rule"},
    {"group", at_groups, [](auto& hall) { own_club(hall).groups[1].pop_back(); },
     "group_1/userinfo_2/label_id"},
    {"record", in_records, [](auto& hall) { hall.records.clear(); }, "row_1 shows, and the hall has none"},
    {"ended_table", in_club, [](auto& hall) { own_club(hall).tables.pop_back(); },
     "table_500109 shows, and the hall has none"},
    {"new_table", in_club, [](auto& hall) { open_club_table(hall, own_club(hall), own_club(hall).rules[0]); },
     "is missing"},
    {"seats", in_club, [](auto& hall) { own_club(hall).tables[0].users.pop_back(); },
     "panel_icon2/user_name"},
    {"round", in_club, [](auto& hall) { ++own_club(hall).tables[1].currentRound; }, "label_round"},
    {"level", in_coin_hall,
     [](auto& hall) {
         // Level 0 is card item_c_1. label_score and label_coin are compared before label_player,
         // so they must still agree after the closing.
         closed_levels(hall).insert({GAME_IDS::HZG_COIN, 0});
     },
     "item_c_1/label_player"},
    {"lost_member", at_members, [](auto& hall) { drop_member(own_club(hall), 2001); },
     "member_2001 shows, and the hall has none"},
    {"job", at_members, [](auto& hall) { own_club(hall).member(2001)->rank = 1; }, "label_job"},
    {"mail", in_mail, [](auto& hall) { mails_of(hall).erase(4); }, "mail_5 shows, and the hall has none"},
    {"read_mail", in_mail,
     [](auto& hall) { std::swap(mails_of(hall)[0]["state"], mails_of(hall)[4]["state"]); }, "img_read"},
    {"gift", in_shop, [](auto& hall) { gifts_left(hall, 21) = 0; }, "goods_21/label_process"},
};

struct what_a_screen_shows : in_the_lobby, testing::WithParamInterface<change> {};

TEST_P(what_a_screen_shows, is_what_the_hall_has) {
    run(GetParam().way);
    // The screen has to agree first; otherwise an earlier mismatch could pass for the one that the
    // change makes.
    check_hall(who);
    GetParam().done(hall());
    // Asked once and without waiting, since the screen is to differ at once.
    EXPECT_THAT(hall_differs(*the_screen().scene(), hall()), testing::HasSubstr(GetParam().told));
}

// The names become parts of test names, so they must be unique and hold only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(truth, what_a_screen_shows, testing::ValuesIn(changes),
                         [](const auto& one) { return one.param.name; });

}  // namespace
}  // namespace lumora
