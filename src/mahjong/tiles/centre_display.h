// The middle of the table, where tiles are turned up for all to see: the ghosts before a round, which then
// move to their corner, and the horses after it. Owned by a table or a replay, each with its own pace.
#pragma once

#include "mahjong/model/results.h"
#include "mahjong/tiles/mj_card.h"

namespace lumora::mahjong {

struct centre_style {
    double ghosts_rest;    // in the middle
    double ghosts_travel;  // to their corner

    bool halves_short_rows;  // six to eight horses lie in two even rows
    float row_heights[2];
    double horse_interval;
    bool horses_swell;   // as they turn
    double count_delay;  // after the last horse has begun to
    double count_rest;   // before the number shrinks
    double count_shrink;
};
inline constexpr centre_style table_centre{.ghosts_rest = 0.5,
                                           .ghosts_travel = 0.1,
                                           .halves_short_rows = true,
                                           .row_heights = {130, 260},
                                           .horse_interval = 0.15,
                                           .horses_swell = true,
                                           .count_delay = 0,
                                           .count_rest = 0,
                                           .count_shrink = 0.1};
inline constexpr centre_style replay_centre{.ghosts_rest = 1,
                                            .ghosts_travel = 0.2,
                                            .halves_short_rows = false,
                                            .row_heights = {120, 250},
                                            .horse_interval = 0.2,
                                            .horses_swell = false,
                                            .count_delay = 0.5,
                                            .count_rest = 0.2,
                                            .count_shrink = 0.2};

// Where a horse lies, from the caption below them, and when it turns.
struct horse_slot {
    vec2 at;
    double turns_after;
};
std::vector<horse_slot> horse_slots(int count, const centre_style& style);

class centre_display {
public:
    centre_display(node& table, const centre_style& style);  // the root of the table's layout

    // The tiles are called ghost_1.. and horse_1..
    void init_game_fanCards(const wild_tiles& wild, bool animated);
    void play_mapai(const tiles& mapai, const won_horses& won);

    // Takes all of it away, and ends what was still to come.
    void removeAllFanAniCards();
    void hide_backdrop() { img_fanma_bg.set_visible(false); }
    bool is_revealing() const { return revealing; }  // the ghosts have not reached their corner yet

private:
    mj_card& add_tile(const std::string& name, int code, vec2 at, int z);
    void show_backdrop(rect ground);
    void fit_horses(const std::vector<horse_slot>& horses);

    void flip(int fanCard, const tiles& ghosts);
    void lay_out_ghosts(const tiles& ghosts, bool after_flip);
    mj_card& add_ghost(const tiles& ghosts, std::size_t index, vec2 at);
    vec2 corner_of(const tiles& ghosts, std::size_t index) const;
    float corner_scale() const;
    void hide_captions();

    void turn_horse(mj_card& tile, int code, bool hit, double after);
    void show_count(int count);

    node& table;
    centre_style style;
    node &node_fanpai, &fan_node, &maima_node, &img_fanma_bg;
    float init_label_gui_x;
    rect horses_ground;  // as laid out
    bool revealing = false;
};

}  // namespace lumora::mahjong
