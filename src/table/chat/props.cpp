/*
 * Looks a prop up by its index and plays it on one of four paths: thrown as a picture, fired as a
 * hail of bullets, given as a gift, or played in place at the target. show_prop picks the path;
 * what follows is chained through actions and the callbacks of finished clips, so most of the work
 * happens after it has returned. The nodes made here share one tag, by which clear_props finds
 * those on the layer it is given.
 */
#include "table/chat/props.h"

#include "core/views/armature.h"
#include "core/views/audio_manager.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "engine/system/clock.h"
#include "table/table_state.h"

namespace lumora {

namespace {

const std::string art = "game_common/game_chatting/face_ani/";
constexpr int prop_level = 1;
constexpr int prop_tag = 4000;  // of all that a prop puts on the layer
constexpr int own_panel = 1;

enum class path { thrown, gun, gift, in_place };

struct prop {
    path goes;
    const char* lands;         // the clip at the target
    const char* picture = "";  // what flies
    float scale = 1;
    float spin = 0;          // degrees in a fifth of a second
    bool big_on_me = false;  // it lands in the middle of the screen, twice the size
    bool sided = false;      // its clip has a movement for each side of the table
    const char* then = "";   // a second clip
};

// A prop's index is its place in this list, and other things hang on it: the number of its sound
// file and, from first_with_offset on, its entry in prop_offsets. A new row in the middle would
// shift both for those behind it.
constexpr std::array<prop, prop_count> props{{
    {path::thrown, "mjchuizi", "im_chuizi", 0.5},
    {path::thrown, "dianzan", "im_dianzan", 0.5, 0, true},
    {path::thrown, "mjfanqie", "im_fanqie", 1, 720, true},
    {path::thrown, "jidan2", "im_jidan", 1, 720, true},
    {path::gun, "mjjiqiangzidan", "im_zidan"},
    {path::thrown, "mjshuaizi", "im_maobi", 1, 270},
    {.goes = path::thrown,
     .lands = "meiguiqiand",
     .picture = "im_meigui",
     .big_on_me = true,
     .then = "meigui"},
    {.goes = path::gift, .lands = "mjpaoche", .picture = "im_lihe", .scale = 0.7f, .sided = true},
    {path::thrown, "mjtxi2", "im_tuoxie", 1, 270, true},
    {path::thrown, "mjzadan", "im_zhadan", 1, 720},
    {.goes = path::in_place, .lands = "mjxishou", .sided = true},
    {path::in_place, "juanzhoushizi"},
    {path::in_place, "mjcaishenjiaose"},
    {path::in_place, "mjshaoxiang"},
}};
constexpr int first_with_offset = 11;

constexpr std::array clip_files{
    "chuizi/mjchuizi",        "dankong/mjjiqiangzidan", "dianzan/dianzan",         "fanqie/mjfanqie",
    "jidan/jidan2",           "jiqiang/jiqiang4",       "maobi/mjshuaizi",         "meigui/meigui",
    "meiguiqian/meiguiqiand", "paoche/mjpaoche",        "tuoxie/mjtxi2",           "zhadan/mjzadan",
    "xishou/mjxishou",        "shizi/juanzhoushizi",    "caishen/mjcaishenjiaose", "shaoxiang/mjshaoxiang"};

// Sound files count from one: index 6 plays 7.mp3, and with the part "_1" it plays 7_1.mp3.
void sound(int index, const char* part = "") {
    play_anim_voice("game_common/game_chatting/sound/anim/" + std::to_string(index + 1) + part + ".mp3");
}

// Null means that no clip was made, so a caller must check before using the result.
clip* play_clip(node& layer, const std::string& name, vec2 at, float scale = 1, armature_play how = {}) {
    how.z_order = prop_level;
    clip* played = api_play_armature_by_name(layer, at, name, std::move(how));
    if (!played) return nullptr;
    played->set_scale(scale);
    played->set_tag(prop_tag);
    return played;
}

node& add_picture(node& layer, const prop& thing, vec2 at) {
    node& picture = layer.adopt(std::make_unique<image>(art + thing.picture + ".png"), prop_level, prop_tag);
    picture.set_name(thing.picture);
    picture.set_position(at);
    picture.set_scale(thing.scale);
    return picture;
}

// Plays the clip twice at the same spot: in a clipping pane on `front` that is as large as the
// face, and on the layer itself. The caller's `done` goes to the layer's copy alone; given to
// both, it would run twice.
void play_on_head(node& layer, const prop_way& way, const std::string& name, armature_play how = {}) {
    auto made = std::make_unique<panel>(way.face.size);
    made->set_clipping(true);
    node& pane = way.front->adopt(std::move(made), prop_level, prop_tag);
    // With its anchor at the lower left corner, the pane can take the origin of the face as its
    // position.
    pane.set_anchor({0, 0});
    pane.set_position(way.front->from_window(way.face.origin));
    // The target is known on the layer, so it goes through window coordinates to reach the pane's
    // own.
    const vec2 in_pane = pane.from_window(layer.to_window(way.to));
    // The pane goes with the end of its clip; where no clip starts there is no end to wait for, so
    // it goes at once. The movement is copied here because `how` is moved away below.
    if (!play_clip(pane, name, in_pane, 1, {.movement = how.movement, .done = [&pane] { pane.remove(); }}))
        pane.remove();
    play_clip(layer, name, way.to, 1, std::move(how));
}

bool lands_in_the_middle(int index, const prop_way& way) {
    return props[index].big_on_me && way.target_panel == own_panel;
}

vec2 middle_of(const node& layer) { return {layer.size().width / 2, layer.size().height / 2}; }

void burst(node& layer, int index, const prop_way& way, const char* name, armature_play how = {}) {
    if (lands_in_the_middle(index, way))
        play_clip(layer, name, middle_of(layer), 2, std::move(how));
    else
        play_on_head(layer, way, name, std::move(how));
}

void land(node& layer, int index, const prop_way& way) {
    const prop& thing = props[index];
    sound(index);
    // This callback runs long after the function has returned. `thing` may be held by reference,
    // since the table of props is static, but `way` has to be copied. Only a row with a second
    // clip, such as index 6, goes on from here.
    burst(layer, index, way, thing.lands, {.done = [&layer, &thing, index, way] {
              if (!*thing.then) return;
              sound(index, "_1");
              burst(layer, index, way, thing.then);
          }});
}

void throw_prop(node& layer, int index, const prop_way& way) {
    constexpr double wind_up = 0.5, flight = 0.5;
    const prop& thing = props[index];
    const bool big = lands_in_the_middle(index, way);
    const vec2 to = big ? middle_of(layer) : way.to;

    node& picture = add_picture(layer, thing, way.from);
    // The picture waits half a second, then moves, scales and turns together for another half.
    // Spin is given per fifth of a second, so 720 becomes 720 * 0.5 / 0.2 = 1800 degrees, five
    // full turns.
    picture.run(sequence(wait(wind_up),
                         together(move_to(flight, to), scale_to(flight, big ? 2 : thing.scale),
                                  rotate_by(flight, thing.spin * float(flight / 0.2))),
                         call([&layer, index, way] { land(layer, index, way); }), remove_self()));
}

// Clockwise from upwards, as the pictures point.
float bearing(vec2 from, vec2 to) { return 90 - api_get_rotation_by_pos(from, to); }

// Both coordinates are drawn separately from the same range, so the points fill a square.
vec2 scatter(int least, int greatest) {
    return {float(random_between(least, greatest)), float(random_between(least, greatest))};
}

void fire_bullets(node& layer, const prop& gun, const prop_way& way) {
    constexpr int bullets = 39;
    constexpr float barrel = 240;
    const chat_style& style = g_game.chat;
    const float range = distance(way.from, way.to);
    // At close range only the bullets are left out; the gun and the hit still play. With a
    // gun_range of zero or more, this also keeps a zero range out of the division below.
    if (range <= style.gun_range) return;

    const vec2 muzzle = way.from + (way.to - way.from) * (barrel / range);
    // Reckoned from the whole way between the heads, not from the muzzle: a range of 600 at speed
    // 1200 takes 0.5 seconds. A speed of zero or less falls back to 0.5.
    const double flight = style.bullet_speed > 0 ? range / style.bullet_speed : 0.5;
    for (int shot = 0; shot < bullets; ++shot) {
        const vec2 from = muzzle + scatter(-20, 20), aim = way.to + scatter(-20, 50);
        node& bullet = add_picture(layer, gun, from);
        bullet.set_rotation(bearing(from, aim));
        bullet.set_visible(false);
        // All bullets are made at once and stay hidden until their turn: shot 0 leaves
        // immediately, shot 38, the last, after 1.9 seconds.
        bullet.run(sequence(wait(0.05 * shot), show(), move_to(flight, aim), remove_self()));
    }
}

void fire_gun(node& layer, const prop& gun, const prop_way& way) {
    if (clip* shown = play_clip(layer, "jiqiang4", way.from)) shown->set_rotation(bearing(way.from, way.to));
    fire_bullets(layer, gun, way);
    // An empty node serves as the timer for the hit. It bears the tag too, so clear_props takes it
    // away with the rest.
    layer.adopt(std::make_unique<node>(), prop_level, prop_tag)
        .run(sequence(wait(0.5), call([&layer, &gun, way] { play_on_head(layer, way, gun.lands); }),
                      remove_self()));
}

void play_at_target(node& layer, int index, prop_way way) {
    const prop& thing = props[index];
    const bool on_the_left = way.target_panel == own_panel || way.target_panel == 4;
    // `way` is this function's own copy, so the shift touches nobody else. Index 11 takes the
    // first offset, 13 the third.
    if (index >= first_with_offset) way.to = way.to + g_game.chat.prop_offsets[index - first_with_offset];
    // The movement is named after the clip and the side: mjpaoche at panel 4 plays mjpaoche2, at
    // panel 2 mjpaoche1.
    play_on_head(layer, way, thing.lands,
                 {.movement = thing.sided ? std::string(thing.lands) + (on_the_left ? "2" : "1") : ""});
}

}  // namespace

void load_face_anim_res() {
    for (const char* file : clip_files) clip::add_file(art + file + ".json");
}

void clear_face_anim_res() {
    for (const char* file : clip_files) clip::drop_file(art + file + ".json");
}

void show_prop(node& layer, int index, prop_way way) {
    // The one checked access: a wrong index throws here, before anything is shown, and the
    // functions below index without a check.
    const prop& thing = props.at(index);
    // Thrown props leave before the sound, which land plays on impact; the others are heard at
    // once.
    if (thing.goes == path::thrown) return throw_prop(layer, index, way);
    sound(index);
    if (thing.goes == path::gun) return fire_gun(layer, thing, way);
    // No return here: while the picture rises and fades at the giver's seat, the gift's clip
    // already plays at the target.
    if (thing.goes == path::gift)
        add_picture(layer, thing, way.from)
            .run(sequence(move_by(0.6, {0, 100}), wait(0.2), fade_to(0.3, 0), remove_self()));
    play_at_target(layer, index, way);
}

void clear_props(node& layer) {
    while (node* part = layer.child(prop_tag)) part->remove();
}

}  // namespace lumora
