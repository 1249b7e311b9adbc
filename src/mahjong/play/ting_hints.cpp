#include "mahjong/play/ting_hints.h"

#include "core/app/client.h"
#include "core/views/display_levels.h"
#include "core/views/screen_adapter.h"
#include "mahjong/tiles/mj_card.h"
#include "session/messages/table_requests.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

namespace {

constexpr int panel_columns = 9;
constexpr float panel_scale = 0.8f, strip_scale = 0.32f;
constexpr float cap_overhang = 40, cap_width = 160;
constexpr float screen_margin = 8;
constexpr image::nine_slice corners{26, 26, 26, 26};

constexpr color count_color{143, 94, 68}, none_left_color{120, 120, 120}, total_color{228, 75, 38};
constexpr color none_left_tint{160, 160, 160};

extent tile_size() { return get_cur_mj_size_by_ming(ming::open, mj_type_id::HandCard); }
vec2 panel_step() { return {tile_size().width * panel_scale + 14, tile_size().height * panel_scale + 30}; }

waiting_tiles shown_of(const waiting_tiles& awaited, bool drop_empty) {
    waiting_tiles shown = api_mahjong_sort_hu_card(awaited);
    std::erase_if(shown, [&](waiting_tile one) { return !isTingRemove(one, drop_empty, g_client.game_id); });
    return shown;
}

extent panel_size(int entries) {
    const int columns = std::clamp(entries, 1, panel_columns),
              more_rows = std::max(entries - 1, 0) / panel_columns;
    return {140 + panel_step().x * float(columns), 150 + panel_step().y * float(more_rows)};
}

vec2 panel_place(extent size, std::size_t entries) {
    const float x = (winWidth() - size.width) / 2 - (entries > panel_columns ? 20.f : 0.f);
    const float y = entries > 28 ? 164 : 220;
    return {std::max(x, cap_overhang + screen_margin),
            std::min(y, winHeight() - screen_margin - size.height)};
}

image& add_ground(node& to, const char* picture, extent size, vec2 at) {
    auto& ground = to.add<image>(picture);
    ground.set_nine_slice(corners);
    ground.set_anchor({0, 0});
    ground.set_size(size);
    ground.set_position(at);
    return ground;
}

}  // namespace

ting_hints::ting_hints(table_screen& table, const wild_tiles& wild) : table(table), wild(wild) {
    table.on_press("auto_op_btn", request_cancel_auto);
    table.on_press("panel_ting_touch", [this] { remove_ting_tips(); });
}

void ting_hints::attached_ting_tips(int selected, const hu_hints& hints) {
    remove_ting_tips();
    const hu_hint* hint = hint_for(hints, selected);
    if (!hint) return;
    showTipngTips(hint->huCardMap);
    show_strip({});
}

void ting_hints::updateMyLastCard(int discarded, const hu_hints& hints) {
    const hu_hint* hint = hint_for(hints, discarded);
    remove_ting_tips();
    table.show_part("auto_op_btn", hint != nullptr);
    show_strip(hint ? hint->huCardMap : waiting_tiles{});
}

void ting_hints::remove_ting_tips() {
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
    const waiting_tiles shown = shown_of(awaited, false);
    const extent size = panel_size(int(shown.size()));
    ting_tips = add_ground(table.root_node(), "game_mj_bg_ting.png", size, panel_place(size, awaited.size()));
    ting_tips->set_name("ting_tips");
    ting_tips->set_z_order(*game_show_level("mj_layout"));
    add_ground(*ting_tips, "game_mj_bg_ting2.png", {cap_width, size.height}, {-cap_overhang, 0});
    for (int i = 0; i < std::ssize(shown); ++i) add_entry(shown[i], i);
    add_total(tiles_left(awaited));
}

void ting_hints::add_entry(waiting_tile entry, int index) {
    const vec2 at =
        vec2{132, 35} + panel_step() * vec2{float(index % panel_columns), float(index / panel_columns)};
    node& tile = add_tile(*ting_tips, entry.key, at, panel_scale);
    if (entry.value == 0) tile.set_color(none_left_tint);
    ting_tips->add<label>(std::to_string(entry.value) + "张", 22, entry.value ? count_color : none_left_color)
        .set_position(at + vec2{tile_size().width / 2 - 5, -15});
}

void ting_hints::add_total(std::int64_t total) {
    const vec2 middle{42, ting_tips->size().height / 2};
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
    strip.set_visible(!shown.empty());
    row.remove_children();
    const float step = tile_size().width * strip_scale + 0.3f;
    for (std::size_t i = 0; i < shown.size(); ++i)
        add_tile(row, shown[i].key, {60 + step * float(i), 1}, strip_scale);
    row.set_size({64 + step * float(shown.size()), row.size().height});

    const float room = winWidth() - screen_margin - strip.position().x;
    row.set_scale(std::min(1.f, room / row.size().width));
}

}  // namespace lumora::mahjong
