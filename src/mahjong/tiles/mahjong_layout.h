// Draws the tiles of every seat into the panels `auto_handcard_N`, `auto_outcard_N` and `auto_huacard_N` of a
// layout, N being the draw position. It draws what it is given, and neither sorts nor judges. Owned by a
// table, by a replay, or for a moment by a row of the round's result, which has only the first hand's panel.
//
// In their panels tiles are called hand_1.., drawn, meld_1.., out_1.. and hua_1..; the other tiles of a meld
// hang on its first, with the tags 2 to 4.
#pragma once

#include "mahjong/model/snapshot.h"
#include "mahjong/tiles/hand_input.h"

namespace lumora::mahjong {

class mahjong_layout {
public:
    mahjong_layout(node& scene, node& layout);
    mahjong_layout(const mahjong_layout&) = delete;

    // ---- set by its owner

    bool isIntable = false;        // drawn tiles drop in, and a winning one blinks
    bool isRecordView = false;     // but not in a replay
    bool isLookIng = false;        // a watcher: hands lie open, and his own takes no discard
    bool is_show_dir_flag = true;  // melds point to who gave their tile
    bool isFirstShow = false;      // a deal: hands drop in whole
    bool isPengIng = false;        // the tile that stands apart was not drawn, and doesn't drop in

    // Gets each tile that may bear a mark, bare: own and open hands, discards, flowers.
    std::function<void(int position, mj_card& tile)> draw_mj_callback = [](int, mj_card&) {};
    // And each tile of a new meld, but for those of other seats that are drawn open.
    std::function<void(int position, mj_card& tile)> draw_down_mj_callback = [](int, mj_card&) {};
    std::function<void(int code)> ting_tips_callback = [](int) {};
    std::function<void(int code)> out_card_callback = [](int) {};

    // ---- drawing. A seat is named by its draw position

    // Melds and the drawn tile are made anew, hand tiles are reused. Discards are only ever added; the new
    // one with the code `flying` flies in from the hand.
    void refresh_user_card(ming is_ming, int position, const seat_tiles& cards, int flying = no_tile);
    void clear_card();  // all seats; the table may have another number of them from now on

    // The pointer over the seat's last discard; it stays where it is when the seat has none.
    void refresh_out_card_flag(int position);
    // Somebody has claimed it. Where another tile lies, none was taken: a kong from the own hand may name its
    // maker as the giver.
    void remove_last_outcard(int position, int taken = face_down);
    int discards_shown(int position) const;
    mj_card* fell_card(int position) const;

    // ---- the own hand

    void take_touches();  // from now on, and for as long as its panel stands
    // With `force` it takes no touches at all, until the next call without.
    void lock(bool locked, bool force = false);
    void clear_select() { input.clear_select(); }
    std::optional<hand_input::choice> chosen() const { return input.chosen(); }
    void choose(const hand_input::choice& again) { input.choose(again); }

private:
    using tile_list = std::vector<handle<mj_card>>;

    struct seat {
        int position = 0;
        handle<> hand_panel, out_panel, hua_panel;
        bool has_long_rows = false;

        vec2 cursor;    // where the next meld or tile goes
        int order = 0;  // and its z
        tile_list card_down, hand_card, out_card;
        handle<mj_card> fell_card;
    };

    seat& seat_at(int position) { return seats.at(std::size_t(position - 1)); }
    const seat& seat_at(int position) const { return seats.at(std::size_t(position - 1)); }
    void bind_panels();
    void ready(seat& at);

    void refresh_user_down_card(seat& at, ming is_ming, const melds& down);
    void add_down_card(seat& at, ming is_ming, const meld& one);
    void point_to_provider(const seat& at, const meld& one, mj_card& carrier) const;
    void refresh_user_hua_card(seat& at, ming is_ming, const melds& down);

    void refresh_user_hand_card(seat& at, ming is_ming, const tiles& hand);
    void update_card_count(seat& at, ming is_ming, std::size_t count);
    void refresh_user_fell_card(seat& at, ming is_ming, int code);
    void drop_whole_hand(seat& at);
    void mark_in_hand(const seat& at, mj_card& tile) const;
    std::vector<mj_card*> tiles_in_hand(const seat& at) const;
    void discarded(mj_card& tile, vec2 left_at);

    void refresh_user_out_card(seat& at, ming is_ming, const tiles& discards, int flying);
    void add_out_card(seat& at, ming is_ming, int code, bool lifted, bool flies);
    void lower_first_discard(seat& at);
    std::optional<vec2> getOutCardPosFromPos(const seat& at);
    void remove_out_card_flag();

    node& layout;
    std::array<seat, 4> seats;
    hand_input input;
    handle<> out_card_flag;

    // What a discard of the player leaves for the next drawing.
    struct flying_tile {
        int card_data;
        vec2 card_pos;
    };
    std::optional<flying_tile> needFlyFellCardData;  // the drawn tile, which now joins the hand
    std::optional<vec2> lastMyCardPos;               // in the window
};

}  // namespace lumora::mahjong
