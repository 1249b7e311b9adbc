/*
 * Puts a lamp for a seat on the layer, with a tip below it if one was given, and removes them
 * together. The node's name carries the seat's number and tells whether its lamp is there; `shown`
 * keeps handles for the removal.
 */
#include "table/cards/warning_lamps.h"

#include "engine/scene/clip.h"
#include "engine/scene/image.h"
#include "table/cards/card_sounds.h"

namespace lumora {

namespace {

constexpr int lamp_level = 5;
constexpr double each_picture = 0.1;
constexpr vec2 tip_way{0, -40};

}  // namespace

void warning_lamps::play_warning_action(int seat_number, vec2 at) {
    const std::string number = std::to_string(seat_number);
    // Returning here also skips the tip and the sound, so repeated calls for a burning lamp stay
    // silent.
    if (layer.child("play_warning_action" + number)) return;

    const auto put = [&](std::unique_ptr<node> made, const std::string& name, vec2 place) {
        made->set_name(name + number);
        made->set_position(place);
        shown.emplace_back(layer.adopt(std::move(made), lamp_level));
    };
    const std::string folder = "game_common/doudizhu/landloard/";
    put(flip_book({folder + "warn1.png", folder + "warn2.png"}, each_picture), "play_warning_action", at);
    if (!tip.empty()) put(std::make_unique<image>(tip), "warn_tips_", at + tip_way);
    api_play_ddz_warning_voice();
}

void warning_lamps::remove_warning_action() {
    // The list is emptied before the nodes go, and empty handles are passed over.
    for (const auto& one : std::exchange(shown, {}))
        if (one) one->remove();
}

}  // namespace lumora
