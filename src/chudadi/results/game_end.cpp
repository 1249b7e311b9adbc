#include "chudadi/results/game_end.h"

#include "chudadi/events.h"
#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "table/events.h"
#include "table/table_state.h"

namespace lumora::cdd {

namespace {

// The table beneath has ended, and somebody offers another game.
bool table_is_gone() { return g_client.CURRENT_SCENE == app_state::again; }

}  // namespace

game_end::game_end(round_end round_info) : round_info(std::move(round_info)) { is_frame_deal = false; }

void game_end::opened() {
    fit_page();
    show_title();
    for (const player_result& player : round_info.users) fill_row(player);
    place_rows();
    set_up_buttons();
    listen(ui_notify_close_game_end, [this] { close(); });
}

// Who only watches has neither won nor lost.
void game_end::show_title() {
    const auto me = std::ranges::find(round_info.users, get_my_id(), &player_result::userId);
    const bool decided = me != round_info.users.end() && me->currentScore != 0;
    get("label_title").set_visible(!decided);
    auto& title = get<image>("im_title");
    title.set_visible(decided);
    if (decided) title.show_picture(me->currentScore > 0 ? "mj_result_win.png" : "mj_result_lose.png");
}

// Once: a final result that comes later changes no button, and follows the confirmation. Who watches a coin
// match only closes its result: the next table is for those who play.
void game_end::set_up_buttons() {
    const bool leads_on = is_coin_match() ? !g_table.isLookIng : room_is_over();
    get("bt_confirm").set_visible(!leads_on);
    get("auto_bt_close").set_visible(leads_on);
    get("bt_back").set_visible(is_coin_match());
    on_press("bt_confirm", [this] { confirm(); });
    gt::addWidgetBtnTouchListener(get("auto_bt_close"), [this] { go_on(); });
    gt::addWidgetBtnTouchListener(get("bt_back"), [this] { leave_table(); });

    if (is_coin_match() && leads_on) {
        set_text("auto_bt_close/label", "下一局");
        offer_next_table(get("auto_bt_close"), get("bt_back"));
    } else if (!leads_on) {
        count_down_to_ready();
    }
}

void game_end::confirm() {
    if (table_is_gone()) return leave_table();
    if (!g_table.isLookIng && next_round_is_open()) events().raise(ui_notify_user_start_ready);
    close();
}

void game_end::go_on() {
    if (table_is_gone()) return leave_table();
    close();
    if (is_coin_match())
        events().raise(ui_notify_user_change_room);
    else
        events().raise(ui_notify_gameend_cancelauto);
}

void game_end::close() {
    remove();
    close_round_result();
}

void game_end::leave_table() {
    remove();
    drop_round_result();
    g_notifyer->replace_app_scene(app_state::hall);
}

}  // namespace lumora::cdd
