#include "table/dialogs/result_page.h"

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/games/rule_texts.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/screen_adapter.h"
#include "engine/system/clock.h"
#include "shop/events.h"
#include "table/events.h"
#include "table/table_state.h"
#include "widgets/events.h"

namespace lumora {

namespace {

constexpr double hair = 1e-3;  // seconds: the next number is due, not nearly so

std::string room_line(const std::string& rounds) {
    const std::string game = gt::getNameByGameID(g_client.game_id);
    if (is_coin_match()) return gt::getTableType(get_game_info().find("tableType")) + " " + game;
    return (rounds.empty() ? game : "局数:" + rounds) + " 房号:" + std::to_string(g_room.current_table_id);
}

}  // namespace

// What he has asked for since the round has ended would cover it.
result_page::result_page() { events().raise(ui_notify_question_lapses); }

// A deal that has overtaken it leaves it its turn.
bool result_page::may_open() {
    return round_result_pending() || !(room_is_over() || g_table.is_room_dissmiss);
}

bool result_page::next_round_is_open() {
    return g_client.CURRENT_SCENE == app_state::game && table_is_idle() && !g_table.is_room_dissmiss &&
           !g_table.g_game_over;
}

void result_page::fit_page(const std::string& rounds) {
    rest_if_unasked();
    const float fit = std::min(1.f, game_adapter->getScreenScale().x);
    for (const char* name : {"panel_rows", "panel_foot"}) get(name).set_scale(fit);
    // What has an "auto_" name would shrink twice.
    for (auto& way : get("panel_foot").children()) way->set_scale(1);
    set_text("label_room_id_value", room_line(rounds));
}

// By what he has now: a payment may be heard after the round, and under the open page. One that only the
// center has told of is seen in his account.
void result_page::offer_next_table(node& way_on, node& way_back) {
    const auto judge = [this, &way_on, &way_back, beside = way_back.position()] {
        const room_user* me = get_room_user_by_id(get_my_id());
        const std::int64_t coins = me ? me->coin.value_or(0) : get_my_coin();
        const bool lacks = coins < get_game_info().value("minCoinLimit");
        set_text("label_desc", lacks ? "您携带金币不够了，请及时充值!" : "");
        way_on.set_visible(!lacks);
        way_back.set_position(lacks ? way_on.position() : beside);
    };
    judge();
    listen(ui_notify_pay_result, judge);
    listen(ui_notify_update_coin, [judge] {
        if (room_user* me = get_room_user_by_id(get_my_id())) me->coin = get_my_coin();
        judge();
    });
}

// By the clock, which a phone that stood still has not stopped.
void result_page::count_down_to_ready() {
    const int autoReady = get_game_info().value("autoReady");
    if (autoReady <= 0 || !round_result_pending()) return;
    if (!next_round_is_open()) return set_text("label_desc", "");
    const double left = std::max(0.0, g_table.round_ended_at + autoReady - the_clock().now());
    const double shown = std::floor(left + 0.5);
    set_text("label_desc", std::to_string(int(shown)) + "秒后自动准备下一局");
    if (shown > 0) after(left + 0.5 - shown + hair, [this] { count_down_to_ready(); });
}

const char* result_row_picture(bool gained) {
    return gained ? "mj_result_item_2.png" : "mj_result_item_1.png";
}

}  // namespace lumora
