/*
 * Keeps a dialog about one table current, or about the table that a rule would open when the id is
 * 0. It starts from the record it was given and asks for the options of the rule. Pushes and lists
 * both end in take(), which judges their age, while hear_rules() counts just where no table
 * stands. What is accepted is drawn anew by draw_table(), so text, seats and button agree. When
 * the table or its rule is gone, close_after() shows why and hands the removal to the box.
 */
#include "club/tables/club_table_info_view.h"

#include "club/events.h"
#include "club/protocol/requests.h"
#include "club/protocol/rights.h"
#include "core/games/catalogue.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "session/events.h"

namespace lumora {

namespace {

constexpr int most_seats = 4;
constexpr float seat_step = 180, name_width = 100;
constexpr double join_rest = 1;

}  // namespace

// rule_id and game_id are read from the member, since `given` has been moved from by then. This
// needs `table` to be declared before them.
club_table_info_view::club_table_info_view(club_table_record given, entered_club club)
    : table(std::move(given)), club(std::move(club)), rule_id(table.ruleId), game_id(table.gameId) {
    is_easebackout = true;
}

void club_table_info_view::opened() {
    on_press("bt_close", [this] { remove(); });
    on_press("bt_delete", [this] { ask_to_dismiss(); });
    on_press("bt_join", [this] { join(); });
    // The names count from 1. The tapped seat isn't passed on, so a free seat does the same as the
    // join button.
    for (int seat = 1; seat <= most_seats; ++seat)
        on_press("user_enter_" + std::to_string(seat), [this] { join(); });
    listen(ui_notify_club_table_update, [this](const nlohmann::json& push) { hear_push(push); });
    listen(ui_notify_room_tables_succes, [this](const club_tables& floor) { hear_list(floor); });
    listen(ui_notify_club_sel_wanfa_succes, [this](const club_rules& rules) { hear_rules(rules); });
    listen(ui_notify_club_table_game_info_succes, [this](const rule_options& rule) {
        // Empty options are dropped because an empty gameInfo means that none have come.
        if (rule.ruleId != rule_id || rule.options.empty()) return;
        gameInfo = rule.options;
        draw_table();
    });

    set_shown("bt_delete", table.tableId != 0 && may(club, club_right::dismiss_table));
    set_text("label_game_name", gt::getNameByGameID(game_id));
    draw_table();
    if (rule_id)
        club_api::request_game_info(*rule_id);
    else
        close_after("该桌子ruleid参数异常,无法查看！", fairy_type::smile);
}

void club_table_info_view::hear_push(const nlohmann::json& push) {
    if (table.tableId != 0 && read_int(push, "code") == 200 && read_int(push, "tableId") == table.tableId)
        take(read_club_table(push));
}

// One that is missing where it belongs has ended.
void club_table_info_view::hear_list(const club_tables& floor) {
    // A list of another club or rule must not get further, or the table's absence from it would be
    // taken for its end. A list that names no rule is let through.
    if (table.tableId == 0 || floor.agId != club.agId || (floor.rule && floor.rule->id != rule_id)) return;
    const auto listed = std::ranges::find(floor.tables, table.tableId, &club_table_record::tableId);
    // The missing table becomes a record with little but its id, and so passes the same age check
    // in take() as a listed one.
    take(listed == floor.tables.end() ? club_table_record{.tableId = table.tableId} : *listed);
}

// Where no table stands he looks at what the next one will be played by. Its owner may give the floor another
// rule meanwhile.
void club_table_info_view::hear_rules(const club_rules& told) {
    if (table.tableId != 0 || told.agId != club.agId || holds_since() < table.known_since) return;
    const auto rule = std::ranges::find(told.rule, rule_id, &club_rule_record::id);
    // Another game closes the view too: game_id is const, and the title was set from it once.
    if (rule == told.rule.end() || rule->gameId != game_id)
        return close_after("该房间已经关闭了", fairy_type::cry);
    gameInfo = rule->options;
    // Moving the time forward lets the check above drop an older answer that arrives later.
    table.known_since = rule->known_since;
    draw_table();
}

void club_table_info_view::take(club_table_record told) {
    // Once closed, nothing more is taken, so the closing message isn't shown again by the next
    // push or list. A record of equal age still counts.
    if (table.is_closed() || told.known_since < table.known_since) return;
    table.follow(std::move(told));
    if (table.is_closed()) return close_after("该房间已经关闭了", fairy_type::cry);
    draw_table();
}

void club_table_info_view::close_after(const std::string& words, fairy_type fairy) {
    show_box(words, fairy, while_it_lasts(*this, [this] { remove(); }));
}

void club_table_info_view::draw_table() {
    if (table.tells_rules() || !gameInfo.empty())
        set_text("label_game_rule", gt::getRoomInfoStr(game_id, rules()));
    // Both must be present, but 0 is a value: round 0 of 8 reads 0/8.
    if (table.currentRound && table.totalRound)
        set_text("label_people",
                 "当前进度 " + std::to_string(*table.currentRound) + "/" + std::to_string(*table.totalRound));
    draw_seats();
    draw_join_button();
}

// A table is played by the rules that it was opened with, whatever its floor has been given since. The newest
// ones are for the next table.
const game_rules& club_table_info_view::rules() const {
    const bool stands = table.tableId != 0 && table.tells_rules();
    // The condition covers both parts of the `||`. Until gameInfo has come, the record's own
    // options serve even where no table stands.
    return stands || gameInfo.empty() ? table.options : gameInfo;
}

void club_table_info_view::draw_seats() {
    for (int seat = 0; seat < most_seats; ++seat) {
        node& taken = get("user_" + std::to_string(seat + 1));
        node& free = get("user_enter_" + std::to_string(seat + 1));
        // Centres the row on 0: four seats stand at -270, -90, 90 and 270, three at -180, 0 and
        // 180.
        const float x = (float(seat) - float(seats() - 1) / 2) * seat_step;
        taken.set_x(x);
        free.set_x(x);
        taken.set_visible(seat < seats() && std::size_t(seat) < seated());
        free.set_visible(seat < seats() && !taken.visible());
        if (!taken.visible()) continue;
        // A visible seat lies below seated(), which is 0 without users, so the list is there and
        // long enough.
        const club_player& player = (*table.users)[std::size_t(seat)];
        show_person(taken, player.userId, player.nickname, name_width);
    }
}

bool club_table_info_view::is_watchable() const {
    // A round that hasn't been told compares as not greater than 0, so such a table can't be
    // watched.
    return table.currentRound > 0 && (gt::isMjGame(game_id) || gt::isCDDGame(game_id)) &&
           may(club, club_right::watch);
}

// The server seats him at any table of the rule, so joining is offered only where there is a seat.
void club_table_info_view::draw_join_button() {
    const bool occupied = table.currentRound > 0 || seated() >= std::size_t(seats());
    // Watching outweighs a full or started table. In round 3 a player with the right gets an
    // enabled button to watch, if the game allows it; another gets a grey one to join.
    const bool leads_on = is_watchable() || !occupied;
    auto& words = get<label>("bt_join/label");
    words.set_text(is_watchable() ? "观战" : "加入");
    words.set_color(leads_on ? color{120, 8, 8} : color{57, 57, 57});
    get<button>("bt_join").set_enabled(leads_on);
}

void club_table_info_view::join() {
    if (!joining.begins(join_rest)) return;
    // Watching names this very table, joining just the rule. Without a rule id nothing is sent.
    if (is_watchable())
        club_api::request_watch_table(game_id, table.tableId);
    else if (rule_id)
        club_api::request_quick_join(club.agId, *rule_id, game_id);
}

void club_table_info_view::ask_to_dismiss() {
    const auto dismiss = [this] {
        remove();
        club_api::request_dismiss_table(club.agId, table.tableId);
    };
    ask_player("确定要解散该牌桌？", while_it_lasts(*this, dismiss), fairy_type::cry);
}

}  // namespace lumora
