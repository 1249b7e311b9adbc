/*
 * Leads from a round's result to its panel through timed steps that all hang on one node, stage.
 * game_round_end ends the turns, locks the layout and updates the players; run_sequence then
 * schedules every step at once, with growing delays, and returns the moment at which open_panel is
 * due. open_panel shows the result and clears the table for the next round. Stopping the actions
 * of stage therefore cancels whatever has not yet happened, which clearAllRound relies on.
 */
#include "mahjong/play/round_end.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "engine/scene/action.h"
#include "mahjong/events.h"
#include "mahjong/game_config.h"
#include "mahjong/panels/game_end.h"
#include "session/web/awards.h"

namespace lumora::mahjong {

namespace {

// One horse takes 1 second, two to five take 1.6, and each further one adds 0.2. Eight take 2.2,
// or 2.7 in a coin match. The maximum is taken before subtracting because the unsigned count would
// wrap below five.
double seconds_for_horses(std::size_t count) {
    const double turning = count == 1 ? 1 : 1.6 + 0.2 * double(std::max<std::size_t>(count, 5) - 5);
    return turning + (is_coin_match() ? 0.5 : 0);
}

bool has_lost(const player_result& player) { return player.currentScore < 0; }
bool has_patterns(const player_result& player) { return !score_types_of(player).empty(); }

// The head's position is relative to its seat; window coordinates let coins fly between two seats.
vec2 head_of(node& seat) {
    const node& head = *seat.find("im_head_ico");
    return seat.to_window(head.position());
}

void showWinScore(node& seat, std::int64_t score, double after) {
    node* result = seat.find("label_result");
    if (!result || score == 0) return;
    label &win = *result->find<label>("label_win"), &lose = *result->find<label>("label_lose");
    win.set_text(score > 0 ? "+" + std::to_string(score) : "");
    lose.set_text(score < 0 ? std::to_string(score) : "");

    // The place of rest is stored at the first call. An animation that was cut off may have left
    // the label 20 too low, and reading its position again would make it sink further each time.
    const vec2 rest = result->value("rest", result->position());
    result->set_value("rest", rest);
    result->stop_actions();
    result->set_position(rest - vec2{0, 20});
    result->run(sequence(wait(after), show(), move_to(0.2, rest), wait(1.5), hide()));
}

}  // namespace

round_end::round_end(table_parts& parts, round_play& play)
    : parts(parts), play(play), stage(parts.screen.get("round_end")) {}

void round_end::game_round_end(const round_outcome& round) {
    // Steps left over from an earlier round must not run into this one.
    stage.stop_actions();
    events().raise(ui_notify_close_game_end);
    parts.watch.play_goes_on();
    play.end_turns();
    parts.layout.lock(true, true);
    parts.chips.clear();  // the patterns will stand where the word of a last kong does
    // Spent by the next render_game_start_scene, so the next ghosts are turned up even if that
    // round is first seen through a snapshot that is not a deal.
    parts.needFanGuiAniing = true;
    take_players(round);
    stage.after(run_sequence(round), [this] { open_panel(); });
}

// Trusteeship ends with the round.
void round_end::take_players(const round_outcome& round) {
    std::vector<room_user> users;
    // emplace_back returns the new copy, so isAuto is cleared there and the result itself stays
    // unchanged.
    for (const player_result& player : round.users) users.emplace_back(player.user).isAuto = false;
    set_room_users_info(std::move(users));
    parts.screen.show_part("auto_auto_mask", false);

    const int gameType = get_game_info().value("gameType");
    const bool frees_players = gameType == 1 || gameType == 2;
    if (frees_players) set_room_all_users_state(game_state::free);
    // A watcher has no row of his own, and a result may come without coins; in both cases his
    // stored coins stay as they are.
    const player_result* mine = round.row_of(get_my_id());
    if (mine && mine->user.coin && (frees_players || is_coin_match())) set_my_coin_game(*mine->user.coin);
}

// Returns the seconds until the panel is due.
double round_end::run_sequence(const round_outcome& record) {
    // The steps run after this call has returned, so they share a copy instead of referring to the
    // caller's result.
    const auto round = std::make_shared<const round_outcome>(record);
    // In a coin match with patterns, eight horses and a loser, the patterns come at 0.1 seconds,
    // the horses at 0.6, the coins at 3.3, the scores at 4.8 and the panel at 5.4.
    double time = 0.1;
    stage.after(time, [this, round] { push_cards_down(*round); });
    if (round->huResult == hu_result::wall_exhausted) {
        parts.chips.showCardTypeAni("mj_txt_liuju.png", side::none, 3);
        time += 2;
    }
    if (std::ranges::any_of(round->users, has_patterns)) {
        stage.after(time, [this, round] { play_add_score(*round); });
        time += 0.5;
    }
    if (!round->mapai.empty()) {
        stage.after(time, [this, round] {
            parts.centre.play_mapai(round->mapai, GetZhongmaMjs(*round, get_my_id()));
        });
        time += seconds_for_horses(round->mapai.size());
    }
    const bool coins_fly = is_coin_match() && std::ranges::any_of(round->users, has_lost);
    if (coins_fly) stage.after(time, [this, round] { fly_coins(*round); });
    // A coin needs 0.8 seconds to arrive, so after 1.5 the new scores appear with the coins
    // already landed.
    stage.after(time + (coins_fly ? 1.5 : 0), [this, round] { update_user_score(*round); });
    return time + (coins_fly ? 2 : 0) + 0.1;
}

void round_end::push_cards_down(const round_outcome& round) {
    for (const player_result& player : round.users) {
        seat_tiles cards = player.cards.sorted(parts.wild);
        // Only the first winner gets the winning tile set apart, even if several have won.
        if (round.is_first_winner(player.user.userId)) cards.set_apart(round.discard);
        if (const auto position = panel_of_seat(player.user.position))
            parts.layout.refresh_user_card(ming::open, *position, cards);
    }
}

void round_end::play_add_score(const round_outcome& round) {
    for (const player_result& player : round.users)
        if (const auto position = panel_of_seat(player.user.position))
            parts.chips.play_add_score(*position, score_types_of(player));
}

void round_end::fly_coins(const round_outcome& round) {
    parts.centre.removeAllFanAniCards();
    const seat_panels& seats = parts.screen.seats();
    for (const player_result& player : round.users) {
        node* seat = seats.of_seat(player.user.position);
        if (!seat) continue;
        showWinScore(*seat, player.currentScore, 0.7);
        // Coins fly from each loser to each player with a gain. Scores of 30, -10 and -20 make two
        // flights; the amounts do not change the number of coins.
        for (const player_result& payer : round.users)
            if (node* from = seats.of_seat(payer.user.position);
                from && has_lost(payer) && player.currentScore > 0)
                fly_coins(*from, *seat);
    }
}

void round_end::fly_coins(node& loser, node& winner) {
    const int count = random_between(10, 12);
    for (int i = 0; i < count; ++i) {
        auto& coin = stage.add<image>("fly_icon_coin.png");
        coin.set_name("fly_coin");
        coin.set_position(head_of(loser) +
                          vec2{float(random_between(-40, 40)), float(random_between(-40, 50))});
        // Only the first coin of a flight sounds, since all arrive together. For the others
        // wait(0) fills its place in the sequence.
        const action arrival = i == 0 ? call([] { gt::playAwardSound(); }) : wait(0);
        coin.run(sequence(wait(0.2), move_to(0.6, head_of(winner)), arrival, remove_self()));
    }
}

void round_end::update_user_score(const round_outcome& round) {
    for (const player_result& player : round.users) parts.screen.seats().show_score(player.user);
}

void round_end::open_panel() {
    // The result is fetched again rather than captured. If it has been dropped in the meantime no
    // panel opens, but the table is still cleared.
    if (const auto* round = round_result<round_outcome>()) {
        open<game_end>(*parts.screen.parent(), *round);
        parts.red_packet.ask_for_progress();
    }
    stage.remove_children();
    play.initGameView();
}

void round_end::clearAllRound() {
    // Cancels the steps to come, open_panel among them. Coins already in the air are children of
    // stage and have to be removed as well.
    stage.stop_actions();
    stage.remove_children();
    events().raise(ui_notify_close_game_end);
    drop_round_result();
}

}  // namespace lumora::mahjong
