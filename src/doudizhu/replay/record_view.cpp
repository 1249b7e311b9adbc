/*
 * Redraws a recorded round at whichever entry the stepper stands. A step has two parts: recall
 * works out anew, from the opening up to that entry, what lasts (calls, landlord, wild card,
 * bottom cards, multiple, hands), and show_step then draws what belongs to this step alone, such
 * as a play or a pass. Steps forward and back therefore share one path. round is shared with
 * cloth, so recall fills it before hands are drawn, and cur_oper_seat remembers whose cards a step
 * back has to clear.
 */
#include "doudizhu/replay/record_view.h"

#include "core/player/replay_content.h"
#include "core/player/room_users.h"
#include "core/views/screen_adapter.h"
#include "core/views/time_text.h"
#include "core/wire/read_json.h"
#include "doudizhu/events.h"
#include "doudizhu/rules/plays.h"
#include "doudizhu/table/effects.h"
#include "table/cards/recorded_hands.h"

namespace lumora::ddz {

using nlohmann::json;

namespace {

// Entry 0 is passed over. recall(1) settles no step at all; only the search for the multiple looks
// further.
constexpr int opening_entry = 1;

// The rule's value is an index into its texts: 1 gives the second. A value outside the list gives
// an empty text instead of a read past its end.
std::string rule_text(const char* key, std::initializer_list<const char*> texts) {
    const int choice = get_game_info().value(key);
    return choice >= 0 && choice < std::ssize(texts) ? texts.begin()[choice] : "";
}

// -1 for somebody who had none.
int seat_of(const json& step, std::string_view key) {
    const room_user* user = get_room_user_by_id(read_int(step, key));
    return user && is_table_seat(user->position) ? user->position : -1;
}

// What the steps up to an entry have settled, however one got there.
struct so_far {
    // Here 0 and -1 stand for what is not settled yet. A times of 0 is also what makes the
    // constructor look ahead.
    int highest_call = 0;
    int landlord = -1, wild_card = 0;
    card_bytes bottom{0, 0, 0};
    int times = 0, doublings = 0;

    so_far(const ddz_config& config, int entry) {
        const json& content = read_list(g_record_data, "content");
        const int size = int(content.size());
        // Takes entries 1 to entry - 1; the entry itself stays out. An entry past the end stops at
        // the last step.
        int at = opening_entry;
        for (; at < std::min(entry, size); ++at) take(config, content[at]);

        // The first play is the first step to name the multiple. What lies between has doubled it.
        so_far later = *this;
        while (later.times == 0 && at < size) later.take(config, content[at++]);
        // If the first multiple named is 12 and two doublings came after this entry, 12 / 2^2
        // gives 3 here. Once a multiple is known, nothing is looked up and the divisor is 2^0 = 1.
        // A recording that names none yields 0, which is raised to 1.
        times = std::max(1, int(later.times / std::exp2(later.doublings - doublings)));
    }

    void take(const ddz_config& config, const json& step) {
        // An act that the config doesn't know leaves kind empty. That equals none of the steps
        // below, so such an entry changes nothing.
        const auto kind = config.step(read_int(step, "act", -1));
        if (kind == ddz_step::roblord) take_call(read_int(step, "score"));
        if (kind == ddz_step::outcard)
            doublings += is_bomb(api_get_type(read_cards(step, "changeCards"), wild_card));
        // A step without curTimes keeps the multiple known so far. A bomb in the same step has
        // been counted just above, so that multiple and doublings belong to the same moment when
        // the constructor divides.
        if (kind == ddz_step::outcard || kind == ddz_step::gameend) times = read_int(step, "curTimes", times);
        if (kind != ddz_step::surelord) return;
        landlord = read_int(step, "zhuangPos", -1);
        // Later plays are judged as bombs or not with this wild card, so the steps have to be
        // taken in recorded order.
        wild_card = wild_card_of(read_int(step, "godCard"));
        bottom = read_cards(step, "leftCards");
    }

    void take_call(int score) {
        // With scores 1, 0, 1 the first only sets highest_call, the 0 changes nothing and the last
        // adds a doubling. The test comes before the update, or the first call would double too.
        if (isSpecialMode() && score > 0 && highest_call > 0) ++doublings;  // a rob
        highest_call = std::max(highest_call, score);
    }
};

}  // namespace

record_view::record_view(const ddz_config& config) : layout(config.replay_layout), config(config) {
    load_table_art();
}

void record_view::opened() {
    refresh_panel_size(get<panel>("panel_ui"));
    // The cloth has to exist before record_ready and before a listener runs, since they all draw
    // on it.
    cloth.emplace(root_node(), config, ddz_replay_felt, round);
    init_rule();
    record_ready();
    listen(notify_record_clear_table_and_bet, [this] { record_ready(); });
    listen(notify_record_play_next_ui, [this](const record_step& step) { show_step(step); });
    listen(notify_record_play_prev_ui, [this](const record_step& step) { step_back(step); });
    listen(ui_notify_record_jump, [this](const std::vector<seat_cards>& users) {
        for (const seat_cards& user : users) show_hand(user.position, user.handCards);
        events().raise(notify_record_set_state, {game_record_state::stop});  // releases the play button
    });
}

void record_view::init_rule() {
    const room_info& room = get_room_info();
    const std::pair<const char*, std::string> texts[] = {
        {"label_rule1", rule_text("hasLaizi", {"无赖子", "赖子玩法"})},
        {"label_rule2", rule_text("wanfa", {"经典斗地主", "二人斗地主"})},
        {"label_rule3", rule_text("maxBomb", {"3炸封顶", "4炸封顶", "5炸封顶"})},
        {"label_round_value", std::to_string(room.currentRound) + "/" + std::to_string(room.totalRound)},
        {"label_time", time_text("%m/%d %H:%M", read_integer(g_record_data, "createTime") / 1000)}};
    // A layout may lack some of these labels; those are passed over.
    for (const auto& [name, text] : texts)
        if (has(name)) set_text(name, text);
}

void record_view::record_ready() {
    cloth->clear_out_cards();
    // Nobody has acted yet, so a step back from here has no seat to clear.
    cur_oper_seat = -1;
    recall(opening_entry);
}

// ---- steps

void record_view::show_step(const record_step& step) {
    const json& data = step.cur_step_data;
    const auto kind = config.step(read_int(data, "act", -1));
    if (!kind) return;
    // cur_play_step lies one past the step to show, so this takes in the step itself. At surelord
    // the landlord and the bottom cards come from here, and the case below has only the calls to
    // clear away.
    recall(step.cur_play_step);
    switch (*kind) {
        case ddz_step::sendcard:
        case ddz_step::showall: return;
        case ddz_step::roblord: return show_call(step);
        case ddz_step::surelord: return cloth->clear_out_cards();
        case ddz_step::outcard: return show_play(data);
        case ddz_step::pass:
        case ddz_step::yaobuqi: return show_pass(seat_of(data, "userId"));
        case ddz_step::gameend:
            return play_spring_action(cloth->layer_effect(), read_int(data, "springInfo"));
        case ddz_step::trusteeship:
        case ddz_step::cancel_auto:
            // The mark is turned over, not worked out from the entry, so it depends on how often
            // this runs. Steps made by hand leave it as it is.
            if (!step.by_hand) toggle_trusteeship(read_int(data, "userId"));
    }
}

// What was played or said last is taken back; what lies before the other seats stays.
void record_view::step_back(const record_step& step) {
    // Has to come first, because show_step may overwrite cur_oper_seat with the seat of the step
    // it draws.
    if (cur_oper_seat >= 0) cloth->clear_out_cards(cur_oper_seat);
    // show_step recalls the same entry, but returns before that for an act the config doesn't
    // know. This call covers that case.
    recall(step.cur_play_step);
    show_step(step);
}

void record_view::show_call(const record_step& step) {
    cur_oper_seat = seat_of(step.cur_step_data, "userId");
    // One entry less leaves this call itself out. Counted in, a first call of 1 would find
    // highest_call at 1 already and be shown as a rob.
    const bool robs = so_far(config, step.cur_play_step - 1).highest_call > 0;
    if (cur_oper_seat >= 0) cloth->show_call(cur_oper_seat, read_int(step.cur_step_data, "score"), robs);
}

void record_view::show_play(const json& step) {
    cur_oper_seat = seat_of(step, "outCardsUserId");
    // Without a table seat cur_oper_seat stays at -1, and the next step back clears no cards.
    if (cur_oper_seat < 0) return;
    play_spring_action(cloth->layer_effect(), read_int(step, "sringInfo"));  // so the servers spell it here
    const card_bytes played = read_cards(step, "changeCards");
    cloth->show_out_cards(cur_oper_seat, played);
    cloth->announce_play(cur_oper_seat, played);
}

void record_view::show_pass(int seat) {
    cur_oper_seat = seat;
    if (seat < 0) return;
    const int players = std::ssize(get_room_users_info()) == ddz_config::max_user_count ? 3 : 2;
    // The remainder wraps round the table: after seat 2 of three comes 0, and after seat 1 of two
    // as well.
    if (config.replay_pass_clears_next) cloth->clear_out_cards((seat + 1) % players);
    cloth->show_pass(seat);
}

// Both kinds of step turn the mark over. It has no picture.
void record_view::toggle_trusteeship(int userId) {
    if (room_user* user = get_room_user_by_id(userId)) user->isAuto = !user->isAuto;
}

// ---- all that outlasts a step

void record_view::recall(int entry) {
    const so_far settled(config, entry);
    // Landlord and wild card go into round before the loop below, as show_hand compares each seat
    // with round.landlord. Until a landlord is settled it is -1, which no table seat matches.
    set_current_table_Banker(round.landlord = settled.landlord);
    round.current_laizi_card = settled.wild_card;
    cloth->show_base_score(settled.highest_call);
    cloth->show_times(settled.times);
    cloth->show_base_card(settled.bottom);
    for (const auto& [seat, cards] : recorded_hands(entry)) show_hand(seat, cards);
}

void record_view::show_hand(int seat, const card_bytes& cards) {
    if (!is_table_seat(seat)) return;
    // round takes the cards first, since the cloth is told only the seat. The portrait is found
    // through place_of, because the layout's names go by place and not by seat.
    round.hold(seat, cards);
    cloth->show_hand_cards(seat);
    get("auto_user_portrait_" + std::to_string(cloth->place_of(seat)) + "/im_banker")
        .set_visible(seat == round.landlord);
}

}  // namespace lumora::ddz
