/*
 * Supplies the Chu Dadi table with its settings for music, seats, replay and final result, loads
 * its picture sheets, and shifts the nodes that lie beside a notch.
 */
#include "chudadi/game_config.h"

#include "core/views/screen_adapter.h"
#include "table/cards/card_sounds.h"

namespace lumora::cdd {

table_game chudadi_table() {
    return {.game_musics = {2, 3, 4},
            .seats = {.shows_banker = false, .ready_lists_states = true, .ready_sound = common_ready_sound},
            .ready = {.unasked_after = 0.1},
            .chat = {.chat_phrase = cantonese_phrases()}};
}

replay_rules chudadi_replay() { return {.first_step = 3, .back = step_back::runs_past_opening, .seats = 4}; }

final_style chudadi_final_result() {
    // Positions are given as fractions of a width of 1280, so 320 * unit would be 0.25. Each key
    // below has as many positions as its number says.
    constexpr float unit = 1.f / 1280;
    return {"game_res/game_old/20000200/game_allend_cdd",
            {"赢牌次数", "被二炒次数", "被三炒次数", "被四炒次数"},
            {{2, {438 * unit, 842 * unit}},
             {3, {246 * unit, 641 * unit, 1036 * unit}},
             {4, {197 * unit, 492 * unit, 787 * unit, 1083 * unit}}}};
}

void load_sheets() {
    load_card_sheets();
    pictures().load_sheet("game_common/common_ui/plist/game_cdd.plist");
}

void clear_notch(node& table) {
    // Other screens need no shift. Nodes that a table lacks are passed over.
    if (!is_iphonex()) return;
    for (const char* by_notch :
         {"auto_user_portrait_4", "auto_card_pos4", "auto_card_num4", "auto_outcard_pos_4", "turn_time_4",
          "lamp_place_4", "img_tuoshou_4", "auto_game_gps"})
        if (node* found = table.find(by_notch)) gt::setadaptationPos(*found, 40);
}

}  // namespace lumora::cdd
