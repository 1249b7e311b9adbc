/*
 * Maps a tile's kind and facing to its strip, cell size and mark places. The tables are read by
 * the number of the kind less one, so their rows must keep the order of `mj_type_id`. Picture and
 * size both come from `strip_of`, which keeps the cut in step with the file.
 */
#include "mahjong/tiles/tile_kinds.h"

#include "core/player/stored_settings.h"
#include "core/views/resources.h"
#include "mahjong/game_config.h"

namespace lumora::mahjong {

namespace {

struct strip {
    const char* file;
    extent cell;
};

constexpr strip strips[] = {
    {"card_me.png", {87, 129}},          {"card_right.png", {29, 72}},
    {"card_up.png", {42, 62}},           {"card_left.png", {29, 72}},
    {"card_out_up.png", {49, 71}},       {"card_out_right.png", {65, 57}},
    {"card_out_up.png", {49, 71}},       {"card_out_left.png", {65, 57}},
    {"card_operator_me.png", {82, 119}}, {"card_operator_right.png", {49, 44}},
    {"card_operator_up.png", {40, 58}},  {"card_operator_left.png", {49, 44}},
    {"card_out_up.png", {39, 56}},
};

// For each kind of hand and of discard: live, and open.
constexpr mark_place ghost_places[][2] = {
    {{{0, 1}, {0, 130}}, {{0, 1}, {0, 120}}},
    {{{0, 1}, {0, 13}, -90, 0.4f}, {{1, 0}, {32, 28}, 90, 0.4f}},
    {{{0, 1}, {-42, 40}, 0, 0.4f}, {{0, 1}, {0, 58}, 0, 0.4f}},
    {{{0, 1}, {0, 0}, 90, 0.4f}, {{1, 0}, {32, 28}, 90, 0.4f}},
    {{{0, 1}, {0, 71}, 0, 0.6f}, {{0, 1}, {0, 71}, 0, 0.6f}},
    {{{0, 1}, {63, 57}, 90, 0.6f}, {{0, 1}, {65, 57}, 90, 0.6f}},
    {{{0, 1}, {0, 71}, 0, 0.6f}, {{0, 1}, {0, 71}, 0, 0.6f}},
    {{{0, 1}, {63, 57}, 90, 0.6f}, {{0, 1}, {65, 57}, 90, 0.6f}},
};

constexpr int last_skin = 3;
constexpr int usual_face_design = 2;

// Relies on the four hands being the first kinds.
bool is_hand(mj_type_id kind) { return kind <= mj_type_id::LHandCard; }

const strip& strip_of(ming is_ming, mj_type_id kind) {
    // An open hand borrows the strip of its seat's melds: the top hand, 3, becomes 11 and gets
    // cells of 40 by 58. Discards and melds look the same in both facings.
    if (is_ming == ming::open && is_hand(kind)) kind = viewid_to_opcard_id(int(kind));
    return strips[int(kind) - 1];
}

}  // namespace

std::string get_cur_mj_res_by_ming(ming is_ming, mj_type_id kind) {
    const int chosen = get_user_mj_style();
    // A stored skin outside 1 to 3 falls back to 3, so the path never names another folder.
    const std::string skin = std::to_string(chosen >= 1 && chosen <= last_skin ? chosen : last_skin);
    const char* file = strip_of(is_ming, kind).file;
    if (get_user_hand_mj_style() == usual_face_design) return game_file("mahjong/" + skin + "/" + file);
    return "game_res/" + game_res_id + "/mahjong/res/" + skin + "/mj_cloth/" + file;
}

extent get_cur_mj_size_by_ming(ming is_ming, mj_type_id kind) { return strip_of(is_ming, kind).cell; }

bool shows_faces(ming is_ming, mj_type_id kind) {
    // Of the live hands only the own one shows its faces.
    return is_ming == ming::open || !is_hand(kind) || kind == mj_type_id::HandCard;
}

std::optional<mark_place> laiziCard_config(mj_type_id kind, ming is_ming) {
    // The table ends with the discards, so this check also keeps later kinds from reading past it.
    if (kind > mj_type_id::LOutCard) return {};
    return ghost_places[int(kind) - 1][int(is_ming)];
}

mark_place tingCard_config(ming is_ming) { return {{0, 1}, {0, is_ming == ming::live ? 104.f : 129.f}}; }

}  // namespace lumora::mahjong
