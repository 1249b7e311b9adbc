#include "mahjong/tiles/centre_display.h"

#include "core/views/screen_adapter.h"
#include "engine/scene/action.h"
#include "engine/scene/text.h"
#include "mahjong/voices.h"

namespace lumora::mahjong {

namespace {

constexpr float column_step = 100;
constexpr float corner_step = 41;
constexpr int longest_first_row = 5;
constexpr color missed{177, 177, 177};
constexpr double flip_seconds = 0.2;

enum level { frames, ghost_tiles, turned_tiles };

template <class Node = node>
Node& part(node& of, const char* name) {
    Node* found = of.find<Node>(name);
    if (!found) throw std::runtime_error(std::string("the table's layout has no ") + name);
    return *found;
}

action turn_over(mj_card& tile, int code) {
    const auto show_face = [&tile, code] {
        tile.turn_up(code);
        play_tile_click();
    };
    return sequence(scale_to(flip_seconds / 2, {0, 1}), call(show_face), scale_to(flip_seconds / 2, 1));
}

action turn_and_swell(mj_card& tile, int code) {
    return sequence(scale_to(0.15, {0, 1.2f}), call([&tile, code] { tile.turn_up(code); }),
                    scale_to(0.05, {0.5f, 1.1f}), call(play_tile_click), scale_to(0.05, 1));
}

}  // namespace

// The upper row turns first.
std::vector<horse_slot> horse_slots(int count, const centre_style& style) {
    const bool halved = style.halves_short_rows && count > longest_first_row && count <= 8;
    const int lower = halved ? count / 2 : std::min(count, longest_first_row);
    const int upper = count - lower;
    std::vector<horse_slot> slots;
    for (int i = 0; i < count; ++i) {
        const bool is_upper = i >= lower;
        const int column = is_upper ? i - lower : i;
        const float x = (float(column) - float(lower - 1) / 2) * column_step;
        slots.push_back(
            {{x, style.row_heights[is_upper]}, (is_upper ? column : upper + i) * style.horse_interval});
    }
    return slots;
}

centre_display::centre_display(node& table, const centre_style& style)
    : table(table),
      style(style),
      node_fanpai(part(table, "node_fanpai")),
      fan_node(part(table, "fan_node")),
      maima_node(part(table, "maima_node")),
      img_fanma_bg(part(table, "img_fanma_bg")),
      init_label_gui_x(part(fan_node, "label_gui").position().x),
      horses_ground(img_fanma_bg.bounds()) {}

void centre_display::removeAllFanAniCards() {
    node_fanpai.stop_actions();
    node_fanpai.remove_children();
    node_fanpai.set_scale(1);
    node_fanpai.set_position({});
    for (node* each : {&fan_node, &maima_node, &img_fanma_bg}) each->set_visible(false);
    revealing = false;
}

mj_card& centre_display::add_tile(const std::string& name, int code, vec2 at, int z) {
    auto& tile = node_fanpai.add<mj_card>(ming::open, mj_type_id::MeOprateCard, code);
    tile.set_name(name);
    tile.set_position(at);
    tile.set_z_order(z);
    return tile;
}

// Between the winners' words there is room for five in a row: a longer one makes them all smaller.
void centre_display::fit_horses(const std::vector<horse_slot>& horses) {
    const auto [left, right] = std::ranges::minmax(horses, {}, [](auto& horse) { return horse.at.x; });
    const float width = right.at.x - left.at.x, room = (longest_first_row - 1) * column_step;
    if (width <= room) return;

    const float fit = room / width;
    const vec2 rows{(left.at.x + right.at.x) / 2, (style.row_heights[0] + style.row_heights[1]) / 2};
    const vec2 caption = part(maima_node, "img_noma").position();
    node_fanpai.set_scale(fit);
    node_fanpai.set_position(caption + vec2{0, rows.y} - (caption + rows) * fit);
}

void centre_display::show_backdrop(rect ground) {
    img_fanma_bg.set_position(ground.origin);
    img_fanma_bg.set_size(ground.size);
    img_fanma_bg.set_visible(true);
}

// ---- ghosts

void centre_display::init_game_fanCards(const wild_tiles& wild, bool animated) {
    removeAllFanAniCards();
    const tiles ghosts = wild.ghosts();
    if (ghosts.empty()) return;
    if (!animated) {
        for (std::size_t i = 0; i < ghosts.size(); ++i)
            add_ghost(ghosts, i, corner_of(ghosts, i)).set_scale(corner_scale());
        return;
    }
    revealing = true;
    show_backdrop(part(fan_node, "fan_ground").bounds());
    fan_node.set_visible(true);
    if (wild.fanCard > 0)
        flip(wild.fanCard, ghosts);
    else
        lay_out_ghosts(ghosts, false);
}

void centre_display::flip(int fanCard, const tiles& ghosts) {
    part(fan_node, "label_fan").set_visible(true);
    part(fan_node, "label_gui").set_visible(false);
    mj_card& tile = add_tile("fan_card", face_down, part(fan_node, "card_fan").position(), turned_tiles);
    tile.run(sequence(turn_over(tile, fanCard), call([this, ghosts] { lay_out_ghosts(ghosts, true); })));
}

// They come out from behind the flipped tile, or stand alone in the middle.
void centre_display::lay_out_ghosts(const tiles& ghosts, bool after_flip) {
    const vec2 flipped = part(fan_node, "card_fan").position();
    const float middle = after_flip ? init_label_gui_x : fan_node.size().width / 2;
    part(fan_node, "label_fan").set_visible(after_flip);
    part(fan_node, "label_gui").set_visible(true);
    part(fan_node, "label_gui").set_x(middle);

    const double arriving = after_flip ? flip_seconds : 0;
    for (std::size_t i = 0; i < ghosts.size(); ++i) {
        const vec2 shown{ghosts.size() == 1 ? middle : middle + (float(i) - 0.5f) * column_step, flipped.y};
        add_ghost(ghosts, i, after_flip ? flipped : shown)
            .run(sequence(move_to(arriving, shown), wait(style.ghosts_rest),
                          together(move_to(style.ghosts_travel, corner_of(ghosts, i)),
                                   scale_to(style.ghosts_travel, corner_scale()))));
    }
    const auto arrived = [this] {
        revealing = false;
        hide_backdrop();
        play_tile_click();
    };
    node_fanpai.run(sequence(wait(arriving + style.ghosts_rest), call([this] { hide_captions(); }),
                             wait(style.ghosts_travel), call(arrived)));
}

mj_card& centre_display::add_ghost(const tiles& ghosts, std::size_t index, vec2 at) {
    mj_card& tile = add_tile("ghost_" + std::to_string(index + 1), ghosts[index], at, ghost_tiles);
    mark_place mark = *laiziCard_config(mj_type_id::MeOutCard, ming::live);
    mark.at.y += 50;
    mark.scale = 1;
    tile.mark_ghost_at(mark);
    return tile;
}

vec2 centre_display::corner_of(const tiles& ghosts, std::size_t index) const {
    const vec2 in_row{ghosts.size() == 1 ? 15 : corner_step * float(index), 0};
    return node_fanpai.from_window(part(table, "card_show_gui").to_window(in_row));
}

// The corner's size, however much smaller the layout shows the middle.
float centre_display::corner_scale() const {
    return (is_ipa() ? 0.35f : 0.5f) / node_fanpai.parent()->scale().x;
}

void centre_display::hide_captions() {
    fan_node.set_visible(false);
    if (node* flipped = node_fanpai.child("fan_card")) flipped->remove();
}

// ---- horses

void centre_display::play_mapai(const tiles& mapai, const won_horses& won) {
    removeAllFanAniCards();
    const int count = int(mapai.size());
    const auto slots = horse_slots(count, style);
    fit_horses(slots);
    show_backdrop(
        {horses_ground.origin, {horses_ground.size.width, count > longest_first_row ? 396.f : 280.f}});
    maima_node.set_visible(true);
    node& caption = part(maima_node, "img_noma");
    caption.set_visible(false);
    part(maima_node, "font_zhongma").set_visible(false);

    for (std::size_t i = 0; i < slots.size(); ++i) {
        const vec2 at = caption.position() + slots[i].at;
        mj_card& tile = add_tile("horse_" + std::to_string(i + 1), face_down, at, turned_tiles);
        turn_horse(tile, mapai[i], holds(won.hit, mapai[i]), slots[i].turns_after);
    }
    if (won.no_count) return;
    node_fanpai.after(count * style.horse_interval + style.count_delay,
                      [this, won] { show_count(won.count); });
}

void centre_display::turn_horse(mj_card& tile, int code, bool hit, double after) {
    const auto judge = [this, &tile, hit] {
        if (!hit) return tile.set_color(missed);
        auto& frame = node_fanpai.add<image>("game_mj_zhongmakuang.png");
        frame.set_position(tile.position());
        frame.set_scale(0.98f);
        frame.set_z_order(frames);
    };
    tile.isRoundOverCard = true;
    tile.run(sequence(wait(after), style.horses_swell ? turn_and_swell(tile, code) : turn_over(tile, code),
                      call(judge)));
}

void centre_display::show_count(int count) {
    if (count == 0) return part(maima_node, "img_noma").set_visible(true);
    auto& words = part<label>(maima_node, "font_zhongma");
    words.set_text("中" + std::to_string(count) + "马");
    words.set_visible(true);
    words.set_scale(3);
    words.stop_actions();
    words.run(sequence(wait(style.count_rest), scale_to(style.count_shrink, 1.8f),
                       call([] { api_play_voice_file("common/audio_bingo.mp3"); })));
}

}  // namespace lumora::mahjong
