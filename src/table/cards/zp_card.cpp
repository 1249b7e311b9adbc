/*
 * Turns a card's byte into a cell of an atlas and shows that part of the picture. The low four
 * bits give the rank and the rest the suit, while the view decides which file is cut and how large
 * its cells are. `refresh_view` sets byte, view and wild mark together, after the checks have
 * passed, so a refused byte leaves the card as it was.
 */
#include "table/cards/zp_card.h"

#include "core/player/stored_settings.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr float margin = 6;  // of each cell, left and right
constexpr int last_row = 4;  // the jokers and the back
constexpr color plain_tint{255, 255, 255}, shade{180, 180, 180}, gray{150, 150, 150};

bool is_in_atlas(int card) {
    if (card == small_joker || card == big_joker) return true;
    // Four suits of thirteen ranks: this line passes 0x2d but refuses 0x2e and 0x41. Low bits of 0
    // pass as a back, whatever lies above them.
    return card >= 0 && (api_zp_data_to_value(card) == 0 || (card < 64 && api_zp_data_to_value(card) <= 13));
}

atlas_cell cell_of(int card) {
    if (card == big_joker) return {0, 0, last_row};
    if (card == small_joker) return {0, 1, last_row};
    return api_zp_data_to_uv(card);
}

}  // namespace

atlas_cell api_zp_data_to_uv(int card) {
    const int value = api_zp_data_to_value(card), colour = card >> 4;
    if (value == 0) return {colour * 13, 2, last_row};
    // 0x23 has rank 3 and suit 2, which gives index 29, column 2, row 2.
    return {colour * 13 + value, value - 1, colour};
}

std::string get_cur_zp_res(int viewid, int laizi) {
    const std::string folder =
        "game_res/game_old/poker/card/" + std::string(get_user_zp_style() == 2 ? "2" : "1");
    const bool large = viewid == large_cards;
    if (laizi == 0) return folder + (large ? "/card_cloth/im_all_card.png" : "/card_cloth/im_ming_card.png");
    return folder + (large ? "/laizi_cloth/" : "/laizi_cloth/open_") + std::to_string(GetLogicValue(laizi)) +
           ".png";
}

extent get_cur_zp_size(int viewid) { return viewid == large_cards ? extent{150, 186} : extent{100, 124}; }

zp_card::zp_card(int card, int viewid, int laizi) { refresh_view(card, viewid, laizi); }

void zp_card::refresh_view(int card, int of_view, int laizi) {
    if (card == card_data && laizi == 0) return;
    if (laizi == 0 && !is_in_atlas(card)) return log_warning("create mj card failed! data invalid = ", card);

    const extent whole = get_cur_zp_size(of_view);
    // A wild picture is a file of its own, so it is cut from column and row 0.
    const atlas_cell cell = laizi ? atlas_cell{} : cell_of(card);
    // In the large atlas column 2 starts at 300; with the margin the cut begins at 306 and is 138
    // wide.
    const vec2 corner{whole.width * float(cell.column) + margin, whole.height * float(cell.row)};
    set_size(whole);
    show_part(get_cur_zp_res(of_view, laizi), {corner, {whole.width - 2 * margin, whole.height}}, true);
    card_data = card;
    viewid = of_view;
    is_wild = laizi != 0;
    // A new face starts without grey or shade; whoever wants it grey must set that again
    // afterwards.
    set_gray(false);
}

bool zp_card::hit_test(vec2 point) const {
    const vec2 within = point - position();
    // The size is that of the whole cell, so both margins are taken off again: an unscaled large
    // card is hit across 138, not 150.
    return within.x >= 0 && within.x <= (size().width - 2 * margin) * scale().x && within.y >= 0 &&
           within.y <= size().height * scale().y;
}

void zp_card::stand_up() {
    // A large card rises to 186 / 3 - 12 = 50. The height is set, not added, so a second call
    // changes nothing.
    set_y(get_cur_zp_size(viewid).height / 3 - 12);
    is_stand = true;
}

void zp_card::sit_down() {
    set_y(0);
    is_stand = false;
}

void zp_card::set_gray(bool yes) {
    isSetGray = yes;
    set_shaded(false);
}

void zp_card::set_shaded(bool yes) { set_color(yes ? shade : isSetGray ? gray : plain_tint); }

}  // namespace lumora
