// The rows of a round's result, and how they come alive one thing after the other.

#include "chudadi/results/game_end.h"
#include "chudadi/rules/cards.h"
#include "chudadi/table/played_cards.h"
#include "chudadi/voices.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"
#include "engine/scene/action.h"
#include "session/web/awards.h"
#include "table/table_state.h"

namespace lumora::cdd {

namespace {

// Seconds from the opening. The plate with the score rises from 1 to 1.5, just when the scoring
// lines begin, and the total changes at 2.
constexpr double score_after = 1, lines_after = 1.5, total_after = 2;
constexpr int cards_in_first_row = 6;
constexpr float card_step = 42, second_row_rise = 56;
constexpr float lines_that_fit = 6;
constexpr float row_gap = 8;

// From the marker, for the card's bottom centre.
vec2 place_of_card(int index, int count) {
    // Six cards span x from -105 to 105, as 42 * 0 - 21 * 5 and 42 * 5 - 21 * 5 give. With nine,
    // the card of index 6 starts the row behind, at -105 and 56 higher. Only a full hand moves its
    // second row 20 to the left.
    const int first_row = std::min(count, cards_in_first_row);
    const bool behind = index >= first_row;
    const float shift = behind && count >= CDD::every_card_num ? -20 : 0;
    const int column = behind ? index - first_row : index;
    return {shift + card_step * float(column) - card_step / 2 * float(first_row - 1),
            behind ? second_row_rise : 0};
}

// Hidden at first, then shown below its place, which it moves up to.
void rise(node& what, double delay, float below, double seconds, vec2 place) {
    // The place comes by value, so a caller can pass the node's own position: it was read before
    // the node is lowered here.
    what.set_y(what.position().y - below);
    what.run(sequence(wait(delay), show(), move_to(seconds, place)));
}

void stamp(node& mark) {
    mark.set_scale(3);
    mark.run(sequence(wait(score_after), show(), wait(0.05), scale_to(0.2, 1)));
}

}  // namespace

// Has to run for the players before place_rows(), which counts only visible rows. A player whose
// seat has no panel gets no row. A score of 0 takes the same picture as a loss.
void game_end::fill_row(const player_result& player) {
    const auto slot = panel_of_seat(player.position);
    if (!slot) return;
    auto& row = get<image>("user_layer" + std::to_string(*slot));
    row.set_visible(true);
    row.show_picture(result_row_picture(player.currentScore > 0), true);

    api_show_StringWithEllipsis(get<label>(row, "label_name"), player.nickname, 26, 130);
    show_portrait(get<image>(row, "im_head"), player.userId);
    show_total(row, player);
    show_round_score(row, player);
    show_scoring_lines(row, player.billingDetails);
    show_cards_left(row, *slot, player.handCards);
    if (player.isChengBao) stamp(get(row, "img_chengbao"));
}

// Two by two in the order of play, the own one first; those that are fewer stand in the middle.
void game_end::place_rows() {
    const node& all = get("panel_rows");
    std::vector<node*> rows;
    for (auto& row : all.children())
        if (row->visible()) rows.push_back(row.get());
    const int count = int(rows.size());
    // With three rows, the first two get the cells (-0.5, 0.5) and (0.5, 0.5), and the third,
    // alone in its line, (0, -0.5). One or two rows stay at height 0. A cell is measured in row
    // sizes plus row_gap, from the middle of the panel.
    for (int i = 0; i < count; ++i) {
        const bool alone = i == count - 1 && i % 2 == 0;
        const vec2 cell{alone ? 0 : float(i % 2) - 0.5f, count <= 2 ? 0 : 0.5f - float(i / 2)};
        const vec2 step{rows[i]->size().width + row_gap, rows[i]->size().height + row_gap};
        rows[i]->set_position(vec2{all.size().width, all.size().height} * 0.5f + cell * step);
    }
}

void game_end::show_round_score(node& row, const player_result& player) {
    const bool won = player.currentScore > 0;
    set_text(row, won ? "label_win" : "label_lose", (won ? "+" : "") + std::to_string(player.currentScore));
    get(row, won ? "label_lose" : "label_win").set_visible(false);
    node& plate = get(row, "img_score_di");
    rise(plate, score_after, 50, 0.5, plate.position());
}

void game_end::show_scoring_lines(node& row, const std::vector<std::string>& lines) {
    const node& pattern = get(row, "panel_card_type");
    // Four lines keep their full size; eight are scaled to 6/8 = 0.75, and their spacing shrinks
    // with them. The maximum with 1 avoids a division by zero when there are no lines.
    const float squeeze = std::min(1.f, lines_that_fit / float(std::max<std::size_t>(lines.size(), 1)));
    for (int below = 0; const std::string& text : lines) {
        node& line = row.adopt(pattern.clone());
        line.set_name("scoring_line");
        line.set_scale(squeeze);
        set_text(line, "label", text);
        // The lines start together, but each takes 0.1 seconds longer than the one above it, so
        // they settle from the top down.
        rise(line, lines_after, 20, 0.3 + 0.1 * below,
             pattern.position() - vec2{0, pattern.size().height * squeeze * float(below)});
        ++below;
    }
}

void game_end::show_cards_left(node& row, int slot, const card_bytes& bytes) {
    get(row, "img_tuoshou").set_visible(bytes.empty());
    const int count = int(bytes.size());
    // Two rows stand at 0 and 56, so a single row is raised by 28 to stand halfway between.
    const float to_middle = count > cards_in_first_row ? 0 : second_row_rise / 2;
    const vec2 marker = get(row, "img_card").position() + vec2{0, to_middle};
    std::vector<zp_card*> cards;
    for (int i = 0; i < count; ++i) {
        const int level =
            i < cards_in_first_row ? CDD::every_card_num + i : i;  // the first row covers the second
        zp_card& card = add_card(get(row, "panel_card"), bytes[i], level);
        card.set_anchor({0.5f, 0});
        card.set_scale(0.5f);
        card.set_position(marker + place_of_card(i, count));
        cards.push_back(&card);
    }
    fly_in(cards, slot, 0.1);
}

// What he had first, and then what he has.
void game_end::show_total(node& row, const player_result& player) {
    const bool coins = is_coin_match();
    get(row, "im_result").set_visible(coins);
    get(row, "label_total").set_visible(!coins);
    auto& total = get<label>(row, "label_score");
    const std::int64_t old_total = player.had.value_or(0);
    const std::int64_t new_total = coins ? player.coin : player.totalScore;
    if (player.had) total.set_text(std::to_string(old_total));

    // Only the viewer's own win rolls up. For the others, and where the old total is unknown, the
    // new figure is set in one step.
    if (!player.had || player.userId != get_my_id() || player.currentScore <= 0) {
        after(total_after, [&total, new_total] { total.set_text(std::to_string(new_total)); });
        return;
    }
    // A member, as the roll goes on after this returns. It has to exist before the delayed
    // callback below runs, and let_coins_fly() relies on it too.
    own_total.emplace(total).setStillValue(old_total);
    after(total_after, [this, &row, coins, new_total] {
        api_play_cdd_win_voice(get_room_user_by_id(get_my_id()));
        if (coins)
            let_coins_fly(row, new_total);
        else
            own_total->setRollValue(new_total);
    });
}

void game_end::let_coins_fly(node& row, std::int64_t coins) {
    const vec2 purse = get(row, "im_result").position() + vec2{20, 0};
    const int count = random_between(6, 8);
    for (int i = 0; i < count; ++i) {
        // Coin i is under way for 0.5 + 0.1 * i seconds, so the first lands at 0.5 and starts the
        // roll, and an eighth would land at 1.2.
        const auto arrives = [this, coins, first = i == 0, last = i == count - 1] {
            if (first) own_total->setRollValue(coins);
            if (first || last) gt::playAwardSound();
        };
        auto& coin = row.add<image>("fly_icon_coin.png");
        coin.set_name("flying_coin");
        coin.set_position(get(row, "img_score_di").position());
        coin.run(sequence(move_to(0.5 + 0.1 * i, purse), call(arrives), remove_self()));
    }
}

}  // namespace lumora::cdd
