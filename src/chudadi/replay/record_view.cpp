/*
 * Shows a recorded round one step at a time. Opening draws the hands of entry 1 and starts
 * listening to the replay's stepper; each step then goes through show_step(), which lays out the
 * hands as they stood, marks who acts and puts the play or the pass on the table through played.
 * Seats become panels through panel_of(), where 0 means none and is skipped.
 */
#include "chudadi/replay/record_view.h"

#include "chudadi/game_config.h"
#include "chudadi/rules/cards.h"
#include "chudadi/voices.h"
#include "core/player/room_users.h"
#include "core/player/user_cache.h"
#include "core/views/screen_adapter.h"
#include "core/views/time_text.h"
#include "core/wire/read_json.h"
#include "hall/dialogs/hall_user_info_view.h"
#include "table/cards/recorded_hands.h"
#include "table/dialogs/game_info_dlg.h"

namespace lumora::cdd {

namespace {

namespace record_operatortype {
enum : int { outcard = 4, pass = 5, yaobuqi = 6 };
}

// A replay has four seats whatever the room had, so that a view is its panel.
int panel_of(int seat) { return seat < 0 ? 0 : deskid_to_viewid(seat).value_or(0); }

// The own row steps by 150 * 0.4 = 60 a card. The others use small cards at 0.666 of their size,
// which step by half their scaled width in rows of 10.
row_shape open_hand(int panel) {
    if (panel == own_panel) return {.step = card_width * 0.4f, .alignment = align::centre};
    constexpr float scale = 0.666f, room_on_tablets = 284;
    const extent card = get_cur_zp_size(small_cards);
    return {.scale = scale,
            .step = card.width * scale / 2,
            .alignment = panel == left_panel ? align::left : align::right,
            .viewid = small_cards,
            .row_length = 10,
            .row_step = -(card.height * scale - 5) / 2,
            .widest = is_ipa() ? room_on_tablets : 0};
}

}  // namespace

record_view::record_view()
    : played(*this, replayed_plays),
      clock([this](double) { set_text("label_cur_time", time_text("%H:%M")); }) {
    load_sheets();
}

void record_view::opened() {
    clear_notch(root_node());
    const room_info& room = get_room_info();
    set_text("label_round_value", std::to_string(room.currentRound) + "/" + std::to_string(room.totalRound));
    show_hands(1);
    wire_portraits();
    on_press("auto_game_rule", [this] { game_info_dlg::toggle(root_node(), get_game_info()); });
    clock.run();

    listen(notify_record_play_next_ui, [this](const record_step& step) { show_step(step); });
    listen(notify_record_play_prev_ui, [this](const record_step& step) {
        // Going back, the plays on the table belong to steps that have not happened yet. They are
        // cleared first, and only the play of the step gone back to is drawn again.
        played.clear_all();
        show_step(step);
    });
}

void record_view::uninit() {
    view::uninit();
    clock.stop();
}

void record_view::wire_portraits() {
    // The id is captured by value, as the callback outlives the loop; the nickname is looked up
    // only at the press.
    for (const room_user& user : get_room_users_info())
        if (const int panel = panel_of(user.position))
            on_press("auto_user_portrait_" + std::to_string(panel), [this, id = user.userId] {
                open<hall_user_info_view>(root_node(), id, UserCacheMgr.getUserByID(id).nickName);
            });
}

void record_view::show_step(const record_step& step) {
    const nlohmann::json& entry = step.cur_step_data;
    show_hands(step.cur_play_step);

    // An entry may name its player in outCardsUserId; if it does not, userId is taken. When
    // neither leads to a room user, acting is 0, which matches no panel: the turn marks all go out
    // and nothing is played.
    const room_user* actor =
        get_room_user_by_id(read_int(entry, "outCardsUserId", read_int(entry, "userId")));
    const int acting = actor ? panel_of(actor->position) : 0;
    for (const int panel : all_panels)
        get(seat_node(*this, "auto_user_portrait_", panel), "im_curturn").set_visible(panel == acting);
    if (!acting) return;

    const int act = read_int(entry, "act");
    if (act == record_operatortype::outcard) {
        const card_bytes cards = read_cards(entry, "changeCards");
        played.show_out_cards(acting, CDD::getSpecialSort(CDD::sortHoldCardTiles(cards)), false);
        play_type_voice(actor, cards);
    } else if (act == record_operatortype::pass || act == record_operatortype::yaobuqi) {
        played.play_buchu_ani(acting);
        api_play_cdd_buchu(actor);
    }
}

void record_view::show_hands(int entry) {
    for (const auto& [seat, cards] : recorded_hands(entry))
        if (const int panel = panel_of(seat))
            lay_out_cards(seat_node(*this, "auto_card_pos", panel), CDD::sortHoldCardTiles(cards),
                          open_hand(panel));
}

}  // namespace lumora::cdd
