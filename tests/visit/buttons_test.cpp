// Every button of the lobby, the club and the tables opens what it should. One that is added to a screen and
// not to its list here fails the test.
#include "engine/screen.h"
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

// By the end of a button's path: the class of the view that it opens. Empty for those that do something
// else, which visits of their own tell.
using openings = std::map<std::string, std::string>;

// Checks a screen both ways. opens() presses the listed buttons and compares the views that
// appear, then goes through all that is within reach and fails for a named node that no list
// mentions. `listed` grows over the calls within one test, so a second call for a menu still knows
// the buttons of the first.
struct every_button : in_the_lobby {
    static node& scene() { return *the_screen().scene(); }

    // `menu` is pressed before each, for those that lie in one.
    void opens(const openings& wanted, const std::string& menu = "") {
        // The map hands the buttons out in the order of their names, not as they are written, so
        // no entry may count on another having been pressed before it.
        for (const auto& [name, view_class] : wanted) {
            // Only the last part of a path is kept, as the sweep below compares plain node names:
            // "panel/bt_ok" gives "bt_ok". Without a slash rfind() returns npos, and npos + 1 is
            // 0, the whole name.
            listed.insert(name.substr(name.rfind('/') + 1));
            // Listed for the sweep, but not pressed here.
            if (view_class.empty()) continue;
            // The menu may still be open from the button before, so it is pressed only if the
            // wanted one can not be reached.
            if (!menu.empty() && !is_within_reach(name)) who.press(menu);
            // Other views may come up along with the wanted one, hence Contains.
            EXPECT_THAT(opened_by(name), testing::Contains(view_class)) << name;
        }
        if (!menu.empty()) who.press(menu);
        who.pass(0.5);
        // Nodes without a name pass, since there is nothing to list them by.
        for (const node* one : within_reach(scene()))
            EXPECT_TRUE(one->name().empty() || is_listed(one->name())) << path_of(*one) << " is not listed";
    }

private:
    // Being in the scene is not enough: a button that something covers counts as out of reach.
    bool is_within_reach(const std::string& name) {
        const node* one = who.find(name);
        return one && who.obstacle(*one).empty();
    }

    // "tab_" stands for all that begin so.
    bool is_listed(const std::string& name) const {
        // With "table_" in the list "table_500102" passes, while an entry without the final
        // underscore has to match in full.
        return std::ranges::any_of(listed, [&](const std::string& one) {
            return one.ends_with('_') ? name.starts_with(one) : name == one;
        });
    }

    // Gives handles, not pointers, because views may go while a button is being tried, and a
    // handle tells when its node is gone.
    static std::vector<handle<node>> standing() {
        std::vector<handle<node>> all;
        for (const node* one : shown_views(scene())) all.emplace_back(const_cast<node&>(*one));
        return all;
    }

    // They are closed again.
    std::vector<std::string> opened_by(const std::string& name) {
        const auto before = standing();
        who.press(name);
        who.pass(0.6);
        auto fresh = standing();
        // What stood before the press is struck out by address. An old view that has gone is
        // skipped, as a new one may lie at the same address and would be taken for it.
        std::erase_if(fresh, [&](auto& one) {
            return std::ranges::any_of(before, [&](auto& old) { return old && &*old == &*one; });
        });
        std::vector<std::string> classes;
        // All classes are read before the first removal, since closing one view may take another
        // with it. That is also why each handle is tested again below.
        for (auto& one : fresh) classes.push_back(class_of(*one));
        for (auto& one : fresh)
            if (one) static_cast<view&>(*one).remove();
        // Gives the closed views time to leave, or they would lie in the way of the next button.
        who.pass(0.6);
        return classes;
    }

    std::set<std::string> listed;
};

TEST_F(every_button, of_the_lobby) {
    run("packet\nlobby");
    opens({{"user_info", "hall_user_info_view"},
           {"im_head_view", "hall_user_info_view"},
           {"user_coins", "mall_view"},
           {"user_diamonds", "mall_view"},
           {"bt_buy_liquan", "RedpacketMyDlg"},
           {"bt_liquan", "mall_view"},
           {"bt_vip_recruit", "BecomeVip"},
           {"bt_not_cheat", "CheatDlg"},
           {"bt_ggame", "ReportDlg"},
           {"ImageRankBg", "hall_rank_list_view"},
           {"im_icon", "hall_rank_list_view"},
           {"btn_rank_open", "hall_rank_list_view"},
           {"btn_ldsjj", "CreateRoomDlg"},
           {"bt_f_invite", "InviteFriendDlg"},
           {"img_hb_btn", "RedpacketAwardDlg"},
           {"bt_join_game", "join_room"},
           {"bt_create_game", "CreateRoomDlg"},
           {"bt_clube", "club_view"},
           {"btn_icon_1", "hall_coins_view"},
           {"btn_icon_2", "hall_coins_view"},
           {"btn_icon_3", "hall_coins_view"},
           {"btn_icon_4", "hall_coins_view"},
           {"btn_icon_5", "hall_coins_view"},
           {"btn_icon_6", "hall_coins_view"},
           {"bt_shangcheng", "mall_view"},
           {"bt_active", "ActivityDlg"},
           {"bt_battle", "battle_room_list"},
           {"bt_match", "hall_march_rank"},
           {"bt_mail", "mail_view"},
           {"bt_task", "TaskDlg"},
           {"bt_sign", "SignDlg"},
           {"bt_share", ""},
           {"bt_quick", ""},
           {"bt_more", ""}});
    // These lie in the menu behind bt_more, which the first list had to name, as the first sweep
    // already meets it.
    opens({{"bt_setting", "setting_view"},
           {"bt_rule", "rule"},
           {"bt_customer_service", "ContactDlg"},
           {"bt_notice", "ActivityDlg"},
           {"bt_renzheng", "identification_view"},
           {"bt_quit", "msg_box"},
           {"bt_lean", ""},
           {"touch_bg", ""}},
          "bt_more");
}

TEST_F(every_button, of_the_club) {
    the_profile().device = platform::android;  // a desktop sells no room cards there
    // The script waits for a table to appear, so that the lists below do not meet a club still
    // being filled.
    run("phone\nlobby\npress bt_clube\nsee table_500101");
    // One table is pressed by its full name. "table_" and "panel_item_floor_" merely let the
    // others of their kind through the sweep.
    opens({{"bt_buy_card", "mall_view"},
           {"bt_club_gl", "club_manager"},
           {"bt_record", "club_record"},
           {"bt_player", "club_player_view"},
           {"bt_yaoqing", "club_invite_view"},
           {"table_500101", "club_table_info_view"},
           {"table_", ""},
           {"panel_item_floor_", ""},
           {"btn_floor_refresh", ""},
           {"btn_create", ""},
           {"bt_quck_invite", ""},
           {"bt_quick_join", ""},
           {"bt_back", ""}});
}

// At every table with room cards.
const openings of_all_rooms = {{"auto_user_portrait_1", "user_info_panel"},
                               {"bt_cheat", "game_cheat_dlg"},
                               {"auto_bt_invite", "InviteDlg"},
                               {"auto_bt_voice", ""}};
// And what lies in the side menu of those that have one.
const openings of_the_side_menu = {{"btn_rule", "rule"},
                                   {"auto_bt_settings", "at_table::setting_view"},
                                   {"btn_touch_bg", ""},
                                   {"img_tab_btn", ""}};

// Where both have a button, the second holds.
openings operator+(const openings& some, openings more) {
    // insert() leaves keys that exist untouched, so the second operand wins: "auto_bt_invite" with
    // InviteDlg in `some` and msg_box in `more` ends as msg_box.
    more.insert(some.begin(), some.end());
    return more;
}

TEST_F(every_button, at_mahjong) {
    // The rules are closed first, since their dialog stands open here and would cover the buttons
    // below.
    run("table TDHMJ alone\nwait 2\npress game_info_dlg_view/bt_close");
    // Its invitation goes straight to WeChat, which a desktop lacks.
    opens(of_all_rooms + openings{{"auto_bt_invite", "msg_box"},
                                  {"auto_bt_info", "game_info_dlg"},
                                  {"auto_bt_chatting", "game_chatting"},
                                  {"auto_bt_solution", "msg_box"},
                                  {"auto_bt_ready", ""},
                                  {"auto_handcard_1", ""},
                                  {"btn_more", ""}});
    opens(of_the_side_menu + openings{{"auto_bt_settings", "mahjong::game_setting"}}, "btn_more");
}

TEST_F(every_button, at_chu_dadi) {
    run("table CDD alone");
    // The card nodes share the prefix "auto_card_", so one entry covers them however many there
    // are.
    opens(of_all_rooms + openings{{"auto_game_rule", "game_info_dlg"},
                                  {"auto_game_gps", "game_gps"},
                                  {"auto_bt_chatting", "game_chatting"},
                                  {"auto_bt_solution_1", "msg_box"},
                                  {"auto_bt_ready", ""},
                                  {"auto_card_", ""},
                                  {"btn_more", ""}});
    opens(of_the_side_menu, "btn_more");
}

TEST_F(every_button, at_dou_dizhu) {
    run("table DDZ alone");
    // One call is enough, as this table has its settings button on the table itself and no list
    // for a side menu.
    opens(of_all_rooms + openings{{"auto_game_rule", "game_info_dlg"},
                                  {"auto_game_gps", "game_gps"},
                                  {"auto_bt_chatting_1", "game_chatting"},
                                  {"auto_bt_setting_1", "at_table::setting_view"},
                                  {"auto_bt_solution_1", "msg_box"},
                                  {"auto_bt_start", "msg_box"},
                                  {"auto_card_", ""}});
}

TEST_F(every_button, at_a_coin_match) {
    run("table TDH_COIN seat 1\nsee auto_handcard_1/hand_1\nbot all wait\nwait 3");
    // Does not build on of_all_rooms, as that list holds what belongs to tables with room cards.
    // One opponent's portrait is pressed, and the prefix admits the others.
    opens({{"auto_bt_task", "TaskDlg"},
           {"auto_bt_info", "game_info_dlg"},
           {"auto_bt_chatting", "game_chatting"},
           {"auto_user_portrait_3", "user_info_panel"},
           {"auto_user_portrait_", ""},
           {"auto_handcard_1", ""},
           {"btn_more", ""}});
    // The menu here also holds btn_dismiss, which the shared list lacks, and it opens mahjong's
    // own settings.
    opens(of_the_side_menu +
              openings{{"auto_bt_settings", "mahjong::game_setting"}, {"btn_dismiss", "msg_box"}},
          "btn_more");
}

}  // namespace
}  // namespace lumora
