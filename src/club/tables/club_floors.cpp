#include "club/tables/club_floors.h"

#include "club/events.h"
#include "club/protocol/requests.h"
#include "club/protocol/rights.h"
#include "club/tables/club_table_info_view.h"
#include "core/app/errand.h"
#include "core/views/buttons.h"
#include "core/views/screen_adapter.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "create_room/events.h"
#include "engine/system/settings.h"
#include "session/web/keep_true.h"

namespace lumora {

namespace {

constexpr auto last_click_floor = "last_click_floor";
constexpr auto fetching_rules = "获取亲友圈玩法规则中...";
constexpr float beside_floors = 270;  // the margin, and the buttons at the right
constexpr double rest = 3;  // seconds between two fetches of a floor, two refreshes, two quick joins

}  // namespace

club_floors::club_floors(club_screen& lobby, std::optional<entered_club>& club, loading_panel& loading)
    : lobby(lobby),
      club(club),
      loading(loading),
      bar(lobby, {.tap = [this](int floor) { tap_floor(floor); },
                  .edit = [this](int floor) { edit_rule(floor); },
                  .remove = [this](int floor) { ask_to_remove_rule(floor); }}),
      grid(lobby, [this](const club_table_record& table) {
          open<club_table_info_view>(this->lobby.root_node(), table, *this->club);
      }) {
    node& page = lobby.get("page_floor");
    page.set_scale(std::min(1.f, (winWidth() - beside_floors) / page.size().width));
    gt::addWidgetBtnTouchListener(
        lobby.get("btn_floor_refresh"), [this] { refresh(); }, gt::press_scale::much);
    hear_rules();
    hear_tables();
    reset();
}

void club_floors::reset() {
    cur_rule_datas.clear();
    all_rules.reset();
    clear_floor_tables();
    pushes = {};
    floor_being_made.reset();
    const int last = int(settings().integer(last_click_floor));
    sel_wanfa_idx = last >= FLOOR_MAIN && last <= FLOOR_MAX ? last : FLOOR_MAIN;
    for (const char* name : {"panel_floor", "panel_wanfa", "panel_no_wanfa"}) lobby.set_shown(name, false);
}

// ---- rules

void club_floors::hear_rules() {
    const auto saved = [this] {
        request_sel_wanfa();
        events().raise(ui_notify_create_succes);
    };
    lobby.listen(ui_notify_club_sel_wanfa_succes, [this](const club_rules& rules) {
        if (newest_rules.note()) update_wanfa_rule(rules);
    });
    lobby.listen(ui_notify_club_sel_wanfa_fail, [this](const club_question& asked) {
        if (asked.number == rules_asked.number && !the_errand) failed("获取玩法规则数据失败,请重试！");
    });
    lobby.listen(ui_notify_club_change_wanfa, saved);
    lobby.listen(ui_notify_club_wanfa_succes, saved);
    lobby.listen(ui_notify_club_delet_wanfa_succes, [this] { request_sel_wanfa(); });
    renew = keep_true(lobby, [this] {
        if (this->club) request_sel_wanfa();
    });
    lobby.listen(ui_notify_center_link_up, renew);  // the first may come late
    lobby.listen(ui_notify_refresh_club_gamerule_succes, [this](const nlohmann::json& push) {
        if (read_int(push, "code") == 200) renew();
    });
}

void club_floors::request_sel_wanfa() {
    if (!club) return show_finish_tip("亲友圈数据异常，无法获取玩法规则", 2);
    rules_asked = club_api::request_sel_wanfa(club->agId);
    loading.startLoadingTime(fetching_rules);
}

void club_floors::update_wanfa_rule(const club_rules& answer) {
    if (!club || answer.agId != club->agId) return;
    cur_rule_datas.clear();
    for (const club_rule_record& rule : answer.rule)
        if (rule.slotId != FLOOR_MAIN) cur_rule_datas[rule.slotId] = rule;
    all_rules = answer.rule;
    follow_rules();
    if (editor) editor->follow(game_of(editor->floor()), rule_to_edit(editor->floor()));
    floor_limites = {};
    if (floor_being_made && rule_of(*floor_being_made)) sel_wanfa_idx = *std::exchange(floor_being_made, {});
    updateCurFloorPage();
    if (shown_floor > FLOOR_MAIN && !rule_of(*shown_floor)) {
        clear_floor_tables();
        update_wanfa_panel(false);
    }
    request_room_tables();
}

// A floor's tables may come late, or be refused as too soon; what is pushed meanwhile belongs to its new
// rule.
void club_floors::follow_rules() {
    for (auto& [floor, kept] : tables_floor)
        if (floor == FLOOR_MAIN)
            kept.rules = *all_rules;
        else if (const club_rule_record* rule = rule_of(floor))
            kept.rule = *rule;
}

const club_rule_record* club_floors::rule_of(int floor) const {
    const auto found = cur_rule_datas.find(floor);
    return found == cur_rule_datas.end() ? nullptr : &found->second;
}

int club_floors::rule_id_of(int floor) const { return rule_of(floor) ? rule_of(floor)->id : 0; }
int club_floors::game_of(int floor) const { return rule_of(floor) ? rule_of(floor)->gameId : 0; }

// The one that was last drawn may have been changed or removed since.
std::optional<club_rule_record> club_floors::current_rule() const {
    if (!all_rules) return club->rule;
    if (all_rules->empty()) return {};
    const auto kept = std::ranges::find(*all_rules, club->rule ? club->rule->id : 0, &club_rule_record::id);
    return kept != all_rules->end() ? *kept : all_rules->back();
}

void club_floors::edit_rule(int floor) {
    editor = open<CreateRoomDlg>(lobby.root_node(), game_of(floor), rule_to_edit(floor));
}

club_floor_rule club_floors::rule_to_edit(int floor) const {
    constexpr int new_rule = -1;
    const club_rule_record* rule = rule_of(floor);
    return {.agId = club->agId,
            .ruleId = rule ? rule->id : new_rule,
            .slotId = floor,
            .options = rule ? rule->options : game_rules()};
}

void club_floors::ask_to_remove_rule(int floor) {
    const auto ended = [this](bool is_removed) {
        if (!is_removed) renew();  // or it is, and the word on it was lost
    };
    const auto remove = [=, this, agId = club->agId, ruleId = rule_id_of(floor)] {
        club_api::request_dele_wanfa(agId, ruleId, while_it_lasts(lobby, ended));
        loading.startLoadingTime(fetching_rules);
    };
    ask_player("确定移除该玩法？", while_it_lasts(lobby, remove));
}

// ---- tables

void club_floors::hear_tables() {
    lobby.listen(ui_notify_room_tables_succes, [this](const club_tables& answer) { take_tables(answer); });
    lobby.listen(ui_notify_room_tables_fail, [this] {
        if (the_errand) return;
        constexpr auto words = "获取桌子数据失败,请重试！";
        if (!tables_floor.empty()) show_finish_tip(words, 1);  // his tap brings nothing, and he learns why
        failed(words);
    });
    lobby.listen(ui_notify_club_table_update,
                 [this](const nlohmann::json& push) { take_push(read_club_table(push)); });
}

void club_floors::tap_floor(int floor) {
    if (floor != FLOOR_MAIN && !rule_of(floor)) {
        floor_being_made = floor;
        return edit_rule(floor);
    }
    floor_being_made.reset();
    select(floor);
    settings().set_integer(last_click_floor, floor);
    if (!floor_limites[std::size_t(floor)].begins(rest) && tables_floor.contains(floor))
        refresh_floor_tables();
    else
        request_room_tables();
}

void club_floors::select(int floor) {
    sel_wanfa_idx = floor;
    updateCurFloorPage();
}

// What shows stays until its newer tables are there: the server may find that it is too soon.
void club_floors::refresh() {
    node& button = lobby.get("btn_floor_refresh");
    button.set_visible(false);
    lobby.after(rest, [&button] { button.set_visible(true); });
    std::erase_if(tables_floor, [this](const auto& kept) { return kept.first != shown_floor; });
    catch_up();
}

// The tables of the selected floor, and first the rules if those never came.
void club_floors::catch_up() {
    if (all_rules)
        request_room_tables();
    else
        request_sel_wanfa();
}

void club_floors::request_room_tables() {
    if (!club) return;
    club_api::request_room_tables(club->agId, sel_wanfa_idx, rule_id_of(sel_wanfa_idx),
                                  the_errand ? request_ended() : await_tables(sel_wanfa_idx));
    loading.startLoadingTime("获取桌子列表数据中...");
}

// The mark goes back when none of his requests for the floor has brought its tables. An errand asks again.
request_ended club_floors::await_tables(int floor) {
    ++tables_awaited[std::size_t(floor)];
    return while_it_lasts(lobby, [=, this](bool) {
        if (--tables_awaited[std::size_t(floor)] > 0) return;
        if (shown_floor && floor == sel_wanfa_idx) select(*shown_floor);
    });
}

// A floor that has lost its rule is answered with the whole club, and so leads to the main floor.
void club_floors::take_tables(const club_tables& answer) {
    if (!club || answer.agId != club->agId) return;
    const int floor = answer.rule ? answer.asked_floor : FLOOR_MAIN;
    const bool is_awaited = answer.asked_floor == sel_wanfa_idx;
    if (floor != answer.asked_floor && !is_awaited) return;
    if (floor != FLOOR_MAIN && answer.rule->slotId != floor) return;
    if (!newest_tables[floor].note()) return;

    club_tables& kept = tables_floor[floor] = answer;
    if (floor == FLOOR_MAIN) kept.rule.reset();
    pushes.unknown_to_answer([&](const club_table_record& pushed) { apply_table_push(kept, pushed); });
    if (!is_awaited) return;
    sel_wanfa_idx = floor;
    refresh_floor_tables();
}

// Into every floor that is kept, so that a quick change back shows no table that has gone.
void club_floors::take_push(const club_table_record& pushed) {
    if (pushed.tableId == 0) return;
    pushes.hear(pushed);
    for (auto& [floor, kept] : tables_floor) apply_table_push(kept, pushed);
    if (shown_floor && tables_floor.contains(*shown_floor))
        grid.update(lay_out_shown_floor().cells, tables_floor[*shown_floor].tables.size());
}

void club_floors::failed(const std::string& words) {
    loading.stopLoadingTime();
    if (!club || !tables_floor.empty()) return;
    lobby.set_shown("panel_no_wanfa", false);
    loading.offer_retry(words);
}

void club_floors::clear_floor_tables() {
    tables_floor.clear();
    shown_floor.reset();
    grid.clear();
}

// ---- what shows

// A floor that is only told anew, as after each break of the center's link, stays under the finger.
void club_floors::refresh_floor_tables() {
    const bool stays = std::exchange(shown_floor, sel_wanfa_idx) == sel_wanfa_idx && !grid.is_empty();
    loading.withdraw_retry();
    updateCurFloorPage();
    auto draw = stays ? &table_grid::update : &table_grid::fade_in;
    (grid.*draw)(lay_out_shown_floor().cells, tables_floor[*shown_floor].tables.size());
}

floor_cards club_floors::lay_out_shown_floor() {
    const club_tables& floor = tables_floor[*shown_floor];
    floor_cards cards = order_cards(floor);
    if (const auto& current = floor.rule ? floor.rule : cards.offered_rule) club->rule = current;
    update_wanfa_panel(!cards.cells.empty());
    return cards;
}

void club_floors::updateCurFloorPage() {
    bar.draw(cur_rule_datas, sel_wanfa_idx, may(*club, club_right::keep_floors));
}

void club_floors::update_wanfa_panel(bool has_cards) {
    lobby.set_shown("panel_wanfa", has_cards);
    lobby.set_shown("panel_no_wanfa", !has_cards);
    if (has_cards) return;
    const bool is_quiet = shown_floor == FLOOR_MAIN && !cur_rule_datas.empty();
    lobby.set_shown("table_quick_join", is_quiet);
    lobby.set_text("label_empty", is_quiet ? "当前大厅还未有人在玩,\n可前往其他楼层看看"
                                  : shown_floor == FLOOR_MAIN ? "圈主还未创建玩法"
                                                              : "当前楼层圈主还未创建玩法");
}

// Where the floor has no rule any will do, and the request only needs a game. But until the rules are there,
// his last floor may have one.
void club_floors::requset_quick_join() {
    if (sel_wanfa_idx != FLOOR_MAIN && !all_rules) return;
    if (!click_bt.begins(rest)) return;
    if (const club_rule_record* rule = rule_of(sel_wanfa_idx))
        club_api::request_quick_join(club->agId, rule->id, rule->gameId);
    else if (const auto current = current_rule())
        club_api::request_quick_join(club->agId, 0, current->gameId);
}

}  // namespace lumora
