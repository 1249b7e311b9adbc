/*
 * Shows which tiles would complete the hand, in two forms: a panel with the number left of each
 * for the tile he has selected, and a narrow strip for the discard he has made. attached_ting_tips
 * opens the panel and empties the strip, updateMyLastCard removes the panel and fills the strip,
 * so the two do not stand together. Both choose and sort their tiles through shown_of. The menu is
 * only asked whether it is open, which decides the space the panel has to fit into.
 */
#include "mahjong/play/ting_hints.h"

#include "core/app/client.h"
#include "core/views/display_levels.h"
#include "core/views/screen_adapter.h"
#include "mahjong/play/operation_menu.h"
#include "mahjong/tiles/free_space.h"
#include "mahjong/tiles/mj_card.h"
#include "session/messages/table_requests.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

namespace {

constexpr int most_rows = 4;
constexpr float panel_scale = 0.8f, strip_scale = 0.32f;
constexpr float cap_overhang = 40, cap_width = 160;
constexpr float panel_y = 220;
constexpr vec2 first_entry{cap_width + 12, 35};
constexpr float count_font = 22, least_font = 19, font_that_fills_gap = 34;
constexpr image::nine_slice corners{26, 26, 26, 26};

constexpr color count_color{143, 94, 68}, none_left_color{120, 120, 120}, total_color{228, 75, 38};
constexpr color none_left_tint{160, 160, 160};

extent tile_size() { return get_cur_mj_size_by_ming(ming::open, mj_type_id::HandCard); }
// The distance from one entry to the next: the scaled tile plus a gap, the taller one leaving room
// for the count below each tile.
vec2 panel_step() { return {tile_size().width * panel_scale + 14, tile_size().height * panel_scale + 30}; }

waiting_tiles shown_of(const waiting_tiles& awaited, bool drop_empty) {
    waiting_tiles shown = api_mahjong_sort_hu_card(awaited);
    // Read the call by its result: an entry stays when isTingRemove returns true. The list is a
    // copy, so the caller's stays whole.
    std::erase_if(shown, [&](waiting_tile one) { return !isTingRemove(one, drop_empty, g_client.game_id); });
    return shown;
}

extent panel_size(int entries, int columns) {
    // Rows beyond the first: seven entries in three columns give (7 - 1) / 3 = 2. The maximum
    // keeps an empty list at one row, where a single column would otherwise give -1.
    const int more_rows = std::max(entries - 1, 0) / columns;
    return {cap_width + 20 + panel_step().x * float(columns), 150 + panel_step().y * float(more_rows)};
}

// So many to a row that the tiles come out largest.
int columns_for(int entries, const node& space) {
    const auto scale_with = [&](int columns) { return scale_within(panel_size(entries, columns), space); };
    // Starts from a single row and tries two to four, rounding the columns up: nine entries are
    // tried as 9, 5, 3 and 3 columns. On a tie the fewer rows stay, because only a larger scale
    // replaces the best. The start is at least 1, so panel_size never divides by zero.
    int best = std::max(entries, 1);
    for (int rows = 2; rows <= std::min(entries, most_rows); ++rows)
        if (const int columns = (entries + rows - 1) / rows; scale_with(columns) > scale_with(best))
            best = columns;
    return best;
}

image& add_ground(node& to, const char* picture, extent size) {
    auto& ground = to.add<image>(picture);
    ground.set_nine_slice(corners);
    ground.set_anchor({0, 0});
    ground.set_size(size);
    return ground;
}

}  // namespace

ting_hints::ting_hints(table_screen& table, const wild_tiles& wild, const operation_menu& menu)
    : table(table), wild(wild), menu(menu) {
    table.on_press("auto_op_btn", request_cancel_auto);
    table.on_press("panel_ting_touch", [this] { remove_ting_tips(); });
}

void ting_hints::attached_ting_tips(int selected, const hu_hints& hints) {
    // The panel of the tile selected before goes even when the new one has no hint.
    remove_ting_tips();
    const hu_hint* hint = hint_for(hints, selected);
    if (!hint) return;
    showTipngTips(hint->huCardMap);
    show_strip({});
}

// Null means that the discard leaves him waiting for nothing: the button is hidden and the strip
// emptied. The hint is read during the call and not kept.
void ting_hints::updateMyLastCard(const hu_hint* hint) {
    remove_ting_tips();
    table.show_part("auto_op_btn", hint != nullptr);
    show_strip(hint ? hint->huCardMap : waiting_tiles{});
}

void ting_hints::remove_ting_tips() {
    // The handle is emptied before the node is removed, so it does not stay behind on a panel that
    // is gone.
    if (ting_tips) std::exchange(ting_tips, {})->remove();
    table.show_part("panel_ting_touch", false);
}

void ting_hints::hide_auto_button() {
    remove_ting_tips();
    table.show_part("auto_op_btn", false);
}

void ting_hints::updateAutoHuBtn(bool on) {
    table.get<image>("auto_op_btn").show_picture(on ? "game_mj_auto_2.png" : "game_mj_auto_1.png");
}

void ting_hints::clear() {
    hide_auto_button();
    show_strip({});
}

node& ting_hints::add_tile(node& to, int code, vec2 at, float scale) const {
    auto& tile = to.add<mj_card>(ming::open, mj_type_id::HandCard, code, vec2{0, 0});
    tile.set_position(at);
    tile.set_scale(scale);
    tile.isRoundOverCard = true;  // its grey says that none is left, whatever is selected
    if (wild.is_ghost(code)) tile.mark_ghost();
    return tile;
}

void ting_hints::showTipngTips(const waiting_tiles& awaited) {
    // Tiles of which none is left are not dropped for that reason, but greyed in add_entry; the
    // strip asks for them to be dropped.
    const waiting_tiles shown = shown_of(awaited, false);
    const node& space = table.get(menu.is_open() ? "auto_space_over_clock" : "auto_space_under_clock");
    const int entries = int(shown.size()), columns = columns_for(entries, space);
    const extent size = panel_size(entries, columns);
    ting_tips = add_ground(table.root_node(), "game_mj_bg_ting.png", size);
    ting_tips->set_name("ting_tips");
    ting_tips->set_z_order(*game_show_level("mj_layout"));
    ting_tips->set_anchor({0.5f, 0});
    ting_tips->set_position({(winWidth() - cap_overhang) / 2, panel_y});
    // Must come before the entries, because add_entry reads the scale that the panel has now to
    // choose its font.
    keep_within(*ting_tips, space);

    add_ground(*ting_tips, "game_mj_bg_ting2.png", {cap_width, size.height});
    // Fills row by row: in three columns entry 4 stands in column 1 of row 1, both counted from 0.
    for (int i = 0; i < entries; ++i)
        add_entry(shown[i], first_entry + panel_step() * vec2{float(i % columns), float(i / columns)});
    add_total(tiles_left(awaited));
}

// The count stays large enough to read in a panel that has shrunk, as far as the gap below its tile allows.
void ting_hints::add_entry(waiting_tile entry, vec2 at) {
    node& tile = add_tile(*ting_tips, entry.key, at, panel_scale);
    if (entry.value == 0) tile.set_color(none_left_tint);
    const float shrunk = ting_tips->scale().x;
    // At full size the limits are 22 and 34, which gives 22. At 0.8 they are 17.6 and 27.2, so the
    // least font of 19 holds. At 0.5 the gap allows no more than 17.
    const float font = std::clamp(least_font, count_font * shrunk, font_that_fills_gap * shrunk);
    auto& count = ting_tips->add<label>(std::to_string(entry.value) + "张", font,
                                        entry.value ? count_color : none_left_color);
    // Undoes the scale of the panel, so that the font chosen above is the size seen on the screen.
    count.set_scale(1 / shrunk);
    count.set_position(at + vec2{tile_size().width / 2 - 5, -15});
}

void ting_hints::add_total(std::int64_t total) {
    const vec2 middle{cap_width / 2, ting_tips->size().height / 2};
    auto& number = ting_tips->add<label>(std::to_string(total), 54, total_color);
    number.set_name("label_ting_total");
    number.set_weight(weight::bold);
    number.set_position(middle);
    ting_tips->add<image>("game_mj_bg_ting3.png").set_position(middle + vec2{0, 50});
    ting_tips->add<label>("张", 32, count_color).set_position(middle - vec2{0, 45});
}

void ting_hints::show_strip(const waiting_tiles& awaited) {
    const waiting_tiles shown = shown_of(awaited, true);
    node &strip = table.get("panel_ting_card"), &row = table.get("panel_ting_bg");
    // An empty list hides the strip, which is how the other methods clear it.
    strip.set_visible(!shown.empty());
    row.remove_children();
    const float step = tile_size().width * strip_scale + 0.3f;
    for (std::size_t i = 0; i < shown.size(); ++i)
        add_tile(row, shown[i].key, {60 + step * float(i), 1}, strip_scale);
    row.set_size({64 + step * float(shown.size()), row.size().height});
    // The row shrinks only when it is wider than the strip: 400 in a strip of 300 gives 0.75,
    // while a shorter row keeps its size. Even without tiles its width is 64, so the division
    // holds.
    row.set_scale(std::min(1.f, strip.size().width / row.size().width));
}

}  // namespace lumora::mahjong
