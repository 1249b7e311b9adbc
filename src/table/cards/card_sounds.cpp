/*
 * Loads the three picture sheets that card tables share, and plays the deal and the warning from
 * the folder `poker_sounds`.
 */
#include "table/cards/card_sounds.h"

#include "core/views/audio_manager.h"
#include "engine/drawing/picture.h"

namespace lumora {

void load_card_sheets() {
    for (const std::string sheet : {"landloard_ui", "public", "ddz_old"})
        pictures().load_sheet("game_common/doudizhu/plist/" + sheet + ".plist");
}

void api_play_ddz_ddz_card_voice() { play_anim_voice(std::string(poker_sounds) + "sendcard.mp3"); }

void api_play_ddz_warning_voice() {
    play_anim_voice(std::string(poker_sounds) + "Special_Baojingjiacheng.mp3");
}

}  // namespace lumora
