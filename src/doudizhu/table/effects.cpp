/*
 * Plays the clips that go with a play, a spring or a notice, each as a child of the node it is
 * given. load_table_art registers the clip files that the other functions ask for by name. A
 * ranked play is matched to one clip: words go into the box of the play, the rest across the
 * table. Notices and bombs remove themselves at the end of their action sequence.
 */
#include "doudizhu/table/effects.h"

#include "core/views/armature.h"
#include "core/views/display_levels.h"
#include "doudizhu/messages/moves.h"
#include "doudizhu/table/window_fit.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "table/cards/card_sounds.h"

namespace lumora::ddz {

namespace {

constexpr int clip_level = 100;
constexpr float foot_of_play = 16;  // below its ranks and suits
constexpr double bomb_flight = 0.6;

struct bomb_curve {
    vec2 start, bend;
};
constexpr vec2 bomb_target{640, 432};
// One curve for each place, in the order own, right, left: place 2 takes index 1 and starts at
// {1200, 500}.
constexpr bomb_curve bomb_curves[] = {
    {{60, 60}, {180, 472}}, {{1200, 500}, {920, 832}}, {{60, 500}, {580, 832}}};

void throw_bomb(node& table, int place) {
    const vec2 start = stretched(bomb_curves[place - 1].start), target = stretched(bomb_target);
    // Looping keeps the flying clip alive until remove_self at the end of its path. Without that
    // clip there is no explosion either, as the explosion is a step of its sequence.
    clip* flying = api_play_armature(table, "zadanxz", start, true);
    if (!flying) return;
    flying->run(sequence(bezier_to(bomb_flight, start, stretched(bomb_curves[place - 1].bend), target),
                         call([&table, target] { api_play_armature(table, "zadan", target); }),
                         remove_self()));
}

void name_run(node& box, const std::string& word) {
    if (clip* playing = api_play_armature(box, word, {box.size().width / 2, foot_of_play}))
        playing->set_z_order(game_show_level("niuniu_ani").value());
}

}  // namespace

void load_table_art() {
    load_card_sheets();
    for (const std::string name :
         {"feiji", "zadan", "shunzi", "liandui", "huojian", "chuntian", "daochun", "zadanxz"})
        clip::add_file("game_common/doudizhu/armature/" + name + "/" + name + ".json");
}

clip* api_play_armature(node& parent, const std::string& name, vec2 at, bool loop) {
    clip* playing = api_play_armature_by_name(parent, at, name, {.z_order = clip_level});
    if (playing) playing->stay_at_end(loop);
    return playing;
}

// The first match wins. The missile is asked for before is_bomb, so it gets its own clip even if
// is_bomb holds for it as well. Plays that match nothing are shown without a clip.
void api_play_out_card_anmi(node& table, const ranked_play& play, int place, node& box) {
    if (play.type == card_type::CT_SINGLE_LINE)
        name_run(box, "shunzi");
    else if (play.type == card_type::CT_DOUBLE_LINE)
        name_run(box, "liandui");
    else if (is_plane(play))
        api_play_armature(table, "feiji", {winWidth(0.5), winHeight(0.4)});
    else if (play.type == card_type::CT_MISSILE_CARD)
        api_play_armature(table, "huojian", {winWidth(0.5), winHeight(0.5)});
    else if (is_bomb(play.type))
        throw_bomb(table, place);
}

void play_spring_action(node& table, int springInfo) {
    const vec2 centre{winWidth(0.5), winHeight(0.5)};
    if (springInfo == spring::of_landlord) api_play_armature(table, "chuntian", centre);
    if (springInfo == spring::of_farmers) api_play_armature(table, "daochun", centre);
}

void play_tips_ani(node& table, int kind) {
    auto& notice = table.add<image>(kind == 2   ? "niuniu_scene/im_meiyoudapai.png"
                                    : kind == 3 ? "niuniu_scene/im_notype.png"
                                                : "landloard_img_buchu.png");
    notice.set_name("play_tips_ani");
    notice.set_position({winWidth(0.5), 100});
    notice.set_scale(0.1f);
    // Rises from 100 to 320 in the first second at a tenth of its size, grows to full size in the
    // next, stays for two and is gone after four.
    notice.run(sequence(move_by(1, {0, 220}), scale_to(1, 1.f), wait(2), remove_self()));
}

}  // namespace lumora::ddz
