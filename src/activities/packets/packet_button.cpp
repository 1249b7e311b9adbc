/*
 * Draws the red packet button from the shared progress in comonData, and answers which packet
 * waits to be opened. A progress that is missing or over counts as none, and running_progress
 * makes that choice for both uses. Showing the button again is how it is brought up to date.
 */
#include "activities/packets/packet_button.h"

#include "engine/scene/clip.h"
#include "engine/scene/decorating.h"
#include "engine/scene/text.h"
#include "session/web/common_data.h"

namespace lumora {

namespace {

const red_packet_progress* running_progress() {
    const auto& heard = comonData->hb_data;
    return heard && !heard->isOver ? &*heard : nullptr;
}

void let_packet_shake(node& place) {
    auto shaking = clip::from_file("common/animation/pa_hb.json");
    if (!shaking) return;
    shaking->set_position({place.size().width / 2, place.size().height / 2});
    static_cast<clip&>(place.adopt(std::move(shaking))).play("pz_hb", true);
}

}  // namespace

void show_packet_progress(node& img_hb_btn, double seconds_a_turn_of_light) {
    const red_packet_progress* progress = running_progress();
    node *light = img_hb_btn.find("img_hb_light"), *shakes = img_hb_btn.find("node_ani");
    auto* games_left = img_hb_btn.find<label>("img_hb_num2");
    img_hb_btn.set_visible(progress);
    // The visibility is set even for a button that lacks these parts.
    if (!light || !shakes || !games_left) return;
    // The last call's light and shaking are cleared first, so repeated calls do not pile them up.
    light->stop_actions();
    shakes->remove_children();
    if (!progress) return;

    light->run(as_decoration(for_ever(rotate_by(seconds_a_turn_of_light, 360))));
    // With maxNum 10 and playNum 3, 7 games are left.
    games_left->set_text(std::to_string(std::int64_t(progress->maxNum) - progress->playNum));
    const bool earned = !progress->redPacketId.empty();
    for (const auto& [name, shown] : {std::pair{"img_hb_finish", earned},
                                      {"node_ani", earned},
                                      {"img_hb_num", !earned},
                                      {"img_hb_show", !earned}})
        if (node* part = img_hb_btn.find(name)) part->set_visible(shown);
    if (earned) let_packet_shake(*shakes);
}

std::string waiting_red_packet() {
    const red_packet_progress* progress = running_progress();
    return progress ? progress->redPacketId : "";
}

void forget_red_packet(const std::string& id) {
    // A progress that has moved on to another packet is kept.
    if (id == waiting_red_packet()) comonData->take_progress({});
}

}  // namespace lumora
