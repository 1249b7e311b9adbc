// One player's row in the result of a round.
#include "core/player/room_users.h"
#include "core/views/texts.h"
#include "engine/scene/action.h"
#include "mahjong/game_config.h"
#include "mahjong/panels/game_end.h"
#include "mahjong/tiles/mahjong_layout.h"
#include "mahjong/tiles/seat_geometry.h"
#include "table/table_state.h"

namespace lumora::mahjong {

namespace {

constexpr float row_gap = 5;
constexpr float hand_scale = 0.6f;
constexpr vec2 first_tile{10, 5};  // in the well
constexpr int letters_of_name = 5;

// A null picture means that no mark is shown; render_hu_type tests for it before it loads
// anything.
struct hu_image {
    const char* picture = nullptr;
    float scale = 1;
};

hu_image hu_image_of(const round_outcome& round, const player_result& player) {
    hu_image shown;
    // A win by own draw marks the first winner alone. A win on another's tile marks each player
    // whose huType is above 0, and a robbed kong has its own picture.
    if (!round.won_on_anothers_tile()) {
        if (!round.is_drawn() && round.is_first_winner(player.user.userId)) shown = {"mj_result_zimo.png"};
    } else if (player.huType > 0) {
        const bool robbed = round.huResult == hu_result::robbed_kong;
        shown = robbed ? hu_image{"mj_result_qg.png"} : hu_image{"mj_txt_hu.png", 0.6f};
    }
    // The file numbers do not follow the type: types 1, 2 and 3 show chengbao2, chengbao3 and
    // chengbao1. The index is the type less one, hence the range test.
    constexpr const char* liable[] = {"mj_result_chengbao2.png", "mj_result_chengbao3.png",
                                      "mj_result_chengbao1.png"};
    // Liability outranks the mark chosen above. Only the picture is replaced; the scale stays as
    // it was set.
    if (player.chengBaoType >= 1 && player.chengBaoType <= 3) shown.picture = liable[player.chengBaoType - 1];
    return shown;
}

// The seat layout starts the hand further in, and makes it smaller on a tablet; the well wants neither.
void add_hand_panel(node& well) {
    const row_geometry row = row_of(side::bottom, ming::open);
    auto& hand = well.add<node>();
    hand.set_name("auto_handcard_1");
    // row.scale is divided out because the layout applies it again: if it is 0.8, the panel gets
    // 0.75, and 0.75 * 0.8 = 0.6.
    hand.set_scale(hand_scale / row.scale);
    // Cancels the row's origin and reads the scale just set, so it must follow set_scale. With
    // scale 0.75 and an origin x of 100 the panel lies at 10 - 75 = -65, which puts the first tile
    // at 10 again.
    hand.set_position(first_tile - row.origin * hand.scale());
}

// By the side of the table on which he sits: one is empty for three players, and two for two.
const char* getDirectionStr(int seat) {
    constexpr const char* words[] = {"", "", "下家", "对家", "上家"};
    // The player's own seat is tested first. A seat without a panel falls to entry 0, whose empty
    // word makes init_user_panel hide the sign.
    return seat == g_room.my_seat_pos ? "本家" : words[panel_of_seat(seat).value_or(0)];
}

}  // namespace

// Fewer than four stand in the middle.
void game_end::init_rows() {
    node& model = get("auto_item_1");
    // Taken out of the tree, so that the model does not show beside its clones; blank owns it
    // until the method ends.
    const std::unique_ptr<node> blank = model.take();
    node& rows = get("panel_rows");
    const float step = blank->size().height + row_gap;
    // Centres the rows on the panel: with a height of 500, a step of 100 and three players, top is
    // (500 + 200) / 2 = 350, and the rows lie at 350, 250 and 150.
    const float top = (rows.size().height + step * (float(round.users.size()) - 1)) / 2;
    for (std::size_t i = 0; i < round.users.size(); ++i) {
        node& row = rows.adopt(blank->clone());
        row.set_name("auto_item_" + std::to_string(i + 1));
        row.set_scale(1);
        row.set_position({rows.size().width / 2, top - step * float(i)});
        init_user_panel(row, round.users[i]);
    }
}

void game_end::init_user_panel(node& row, const player_result& player) {
    const room_user& user = player.user;
    auto& name = get<label>(row, "label_name");
    // The name may be five times its font size wide, 100 at size 20; a longer one is shortened.
    api_show_StringWithEllipsis(name, user.nickname, name.style().size, letters_of_name * name.style().size);
    show_portrait(get<image>(row, "im_icon"), user.userId);
    get(row, "im_banker").set_visible(user.position == round.zhuangPos);

    const bool is_mine = user.position == g_room.my_seat_pos;
    get<image>(row, "img_position").show_picture(is_mine ? "mj_result_pos2.png" : "mj_result_pos1.png");
    set_text(row, "label_direction", getDirectionStr(user.position));
    get(row, "img_position").set_visible(!get<label>(row, "label_direction").text().empty());

    render_user_cards(row, player);
    // Must come before explain_score, which reads whether the two marks are visible.
    render_hu_type(row, player);
    explain_score(row, player.billingDetails);
    set_user_score(row, player.currentScore);
}

void game_end::render_user_cards(node& row, const player_result& player) {
    node& well = get(row, "im_hand");
    add_hand_panel(well);
    mahjong_layout tiles(root_node(), well);
    tiles.is_show_dir_flag = false;
    // Set before refresh_user_card, since that call draws the hand. Ghosts are marked only for
    // someone who sits at the table, and only on tiles that lie face up.
    tiles.draw_mj_callback = [this](int, mj_card& tile) {
        if (get_mine_sitting_state() && holds(round.piziCard, tile.get_data()) && tile.face_up())
            tile.mark_ghost();
    };
    // The sort is given round.fanCard as its laiCard and an empty piCard, so no tile counts as a
    // ghost in this order.
    seat_tiles cards = player.cards.sorted({.laiCard = round.fanCard});
    // A winner's hand has the winning tile set apart, and fell_card finds it below; when it gives
    // null, no mark is added.
    if (holds(round.winners, player.user.userId)) cards.set_apart(round.discard);
    tiles.refresh_user_card(ming::open, side::bottom, cards);
    if (mj_card* winning = tiles.fell_card(side::bottom))
        winning->add<image>("mj_result_hu.png").set_position({62, 102});
}

void game_end::render_hu_type(node& row, const player_result& player) {
    const hu_image shown = hu_image_of(round, player);
    auto& type = get<image>(row, "im_hu_type");
    // The null test comes first, so show_picture is not called without a name; a picture that
    // cannot be shown hides the mark.
    type.set_visible(shown.picture && type.show_picture(shown.picture));
    type.set_scale(shown.scale);

    auto& limit = get<image>(row, "im_pochan");
    limit.set_visible(player.fengding == 1 || player.fengding == 2);
    limit.show_picture(player.fengding == 1 ? "mj_result_fd.png" : "mj_result_pc.png");
    // A mark that stands alone moves to the middle of the row; two together keep the places that
    // the layout gave them.
    if (type.visible() != limit.visible()) (type.visible() ? type : limit).set_y(row.size().height / 2);
}

// Over the hand, and on to the score unless two marks stand between. Who pays for all is told why: letters
// become smaller before any is left out. A hand without words lies in the middle of its row.
void game_end::explain_score(node& row, const std::string& why) {
    node& hand = get(row, "im_hand");
    // In a row 120 high, a hand 80 high is put at 20.
    if (why.empty()) hand.set_y((row.size().height - hand.size().height) / 2);
    constexpr float room = 970, room_beside_marks = 740, least_font = 14;
    const bool has_two_marks = get(row, "im_hu_type").visible() && get(row, "im_pochan").visible();
    const float width = has_two_marks ? room_beside_marks : room;
    auto& shown = get<label>(row, "label_type");
    const float font = shown.style().size;
    shown.set_widest(width);
    // The limit is measured at the full font, although the label may shrink its letters to fit
    // width. At font 28 a width of 970 admits 970 * 28 / 14 = 1940, which fits once the letters
    // are down to 14; beyond that the text is cut.
    api_show_StringWithEllipsis(shown, why, font, width * font / least_font);
}

void game_end::set_user_score(node& row, std::int64_t score) {
    const bool gained = score > 0;
    get<image>(row, "img_item_bg").show_picture(result_row_picture(gained), true);

    // A score of 0 uses the losing label and has no sign; a loss brings its minus from to_string.
    auto& shown = get<label>(row, gained ? "label_total_score_win" : "label_total_score_lose");
    shown.set_text((gained ? "+" : "") + std::to_string(score));
    shown.set_visible(true);
    if (!gained) return;
    if (is_coin_match()) {
        // Held by the panel, because the roll goes on after this method has returned. In a list,
        // adding the next row's roll does not move the earlier ones.
        RollLabel& roll = rolling.emplace_back(shown);
        roll.showPlus(true);
        return roll.setRollValue(score, 10);
    }
    // The label is hidden again and made three times its size; after 0.2 seconds it appears and
    // shrinks to 1 within 0.1.
    shown.set_visible(false);
    shown.set_scale(3);
    shown.run(sequence(wait(0.2), show(), scale_to(0.1, 1)));
}

}  // namespace lumora::mahjong
