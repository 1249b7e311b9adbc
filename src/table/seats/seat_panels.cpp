/*
 * Draws the users of the room on the numbered panels of the layout. The constructor collects the
 * panels once; lookups by view, seat or user then end in panel(), which gives null outside the
 * range, so a failed lookup travels as 0. refresh() first sorts the users by panel, then draws or
 * hides each panel. show_score and show_trusteeship find the panel again by seat, so they also
 * work alone.
 */
#include "table/seats/seat_panels.h"

#include "core/app/client.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"
#include "table/table_state.h"

namespace lumora {

namespace {

const seat_style& style() { return g_game.seats; }

void show_child(node& panel, std::string_view name, bool shown) {
    if (node* mark = panel.find(name)) mark->set_visible(shown);
}

// A coin match is tested first and so outweighs the league. Without a `totalScore`, a user with
// 300 coins shows 300 where coin_stands_in is set, else 0.
std::int64_t score_of(const room_user& user) {
    const bool in_league = get_game_info().value("matchType") == MATCH_TYPE::league;
    if (is_coin_match()) return user.coin.value_or(0);
    if (in_league && style().shows_league_coins) return user.leagueCoin;
    return user.totalScore.value_or(style().coin_stands_in ? user.coin.value_or(0) : 0);
}

bool banker_is_known() { return !table_is_idle() && g_table.GAME_STATE != g_game.game_state.callscore; }

}  // namespace

seat_panels::seat_panels(view& table) : heads(table) {
    // The search stops at the first gap: of panels 1, 2 and 4 it keeps two. Each push_back raises
    // count() and so moves the search on.
    while (node* found = table.root_node().find("auto_user_portrait_" + std::to_string(count() + 1))) {
        panels.push_back({*found});
        found->set_visible(false);
    }
}

node* seat_panels::panel(int number) const {
    return number >= 1 && number <= count() ? panels[number - 1].shown.get() : nullptr;
}

node* seat_panels::of_view(int view_id) const { return panel(GetRotationViewId(view_id)); }

node* seat_panels::of_seat(int seat) const { return panel(panel_of_seat(seat).value_or(0)); }

node* seat_panels::of_user(int user) const { return panel(panel_of_user(user).value_or(0)); }

void seat_panels::refresh() {
    // One slot more than there are panels, so that the panel number is the index. If two users
    // fold onto one panel, the later one is drawn.
    std::vector<const room_user*> seated(panels.size() + 1);
    for (const room_user& user : get_room_users_info()) {
        const int number = panel_of_seat(user.position).value_or(0);
        if (panel(number)) seated[number] = &user;
        keep_own_coins(user);
    }
    for (int number = 1; number <= count(); ++number) {
        if (seated[number])
            show_player(number, *seated[number]);
        else if (node* empty = panel(number))
            empty->set_visible(false);
    }
}

node* seat_panels::show_occupant(int number, const room_user& user, float name_font, float name_width) {
    node* on = panel(number);
    if (!on) return nullptr;
    on->set_visible(true);
    // The new user is stored before the comparison. A hidden panel keeps its user, so the same
    // player coming back needs no new head.
    if (std::exchange(panels[number - 1].user, user.userId) != user.userId) {
        if (auto* head = on->find<image>("im_head_ico")) heads.show(*head, user.userId);
        show_child(*on, "im_voice", false);
    }
    if (auto* name = on->find<label>("label_name"))
        api_show_StringWithEllipsis(*name, user.nickname, name_font, name_width);
    return on;
}

void seat_panels::show_player(int number, const room_user& user) {
    // Dereferenced unchecked, because refresh() fills a slot only where panel() gave a node.
    node& on = *show_occupant(number, user, style().name_font, style().name_width);
    show_score(user);
    show_marks(on, user);
    show_trusteeship(user);
}

void seat_panels::show_marks(node& on, const room_user& user) const {
    const bool is_ready = user.state == g_game.game_state.ready;
    const bool is_banker = user.position == g_room.current_table_Banker;
    const bool under_result = style().hides_away_under_result && round_result_pending();
    show_child(on, "im_text_chatting", false);
    show_child(on, "im_offline", user.onLine != 0 && !under_result);
    show_child(on, "im_ready", is_ready && table_is_idle() && !is_coin_match());
    show_child(on, "im_banker", is_banker && style().shows_banker && banker_is_known());
}

// Only a change counts: the account may know of a reward that the table has not heard of.
void seat_panels::keep_own_coins(const room_user& user) {
    if (user.userId != get_my_id() || !user.coin) return;
    if (g_client.CURRENT_SCENE != app_state::game || !is_coin_match()) return;
    // The first sum seen counts as a change, since own_coins starts empty. After 500, another 500
    // leaves the account alone and 450 is written.
    if (std::exchange(own_coins, user.coin) != user.coin) set_my_coin_game(*user.coin);
}

void seat_panels::show_mark(const std::string& name, int number) {
    for (int each = 1; each <= count(); ++each)
        if (node* on = panel(each)) show_child(*on, name, each == number);
}

void seat_panels::show_score(const room_user& user) {
    node* on = of_seat(user.position);
    if (auto* shown = on ? on->find<label>("label_score") : nullptr)
        api_format_label_number(*shown, double(score_of(user)));
}

void seat_panels::show_trusteeship(const room_user& user) {
    if (node* on = of_seat(user.position))
        show_child(*on, "im_tuoguan", user.isAuto && style().shows_trusteeship);
}

}  // namespace lumora
