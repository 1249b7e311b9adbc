// Whose move it is, the clock that runs for it, and who makes it when the player does not.
#include "stand_in/table/table.h"

namespace lumora {

namespace {
constexpr int turn_countdown = 2;  // `type`; 1 would count down to leaving
}

void stand_in_table::await(std::vector<int> to_move, double delay) {
    // Lets make() see whether the dealer has called await() while he took a move.
    ++turn;
    later.cancel(turn_clock);
    // The map is emptied as a whole, so no seat of the former turn stays awaited and no move
    // planned for it can still be made.
    for (const auto& [which, bots_move] : std::exchange(awaited, {})) later.cancel(bots_move);
    for (int which : to_move) prompt(which, delay);
    // Bots among themselves need no clock: it runs only if the rules set a time, a client is there
    // and somebody is to move.
    if (const int seconds = rule("auto"); seconds > 0 && line && !awaited.empty())
        turn_clock = later.after(delay, [this, seconds] { count_down(seconds); });
}

bool stand_in_table::awaits(int which) const { return awaited.contains(which); }

void stand_in_table::prompt(int which, double delay) {
    // The entry is made even if no move is planned; 0 means that the seat is awaited and must move
    // by itself. A move planned earlier is cancelled, so a seat can be prompted again without
    // moving twice.
    later.cancel(std::exchange(awaited[which], 0));
    // A seat that a test holds stays still, even on auto.
    if (seat(which).waits || !(is_bot(which) || seat(which).isAuto)) return;
    awaited[which] = later.after(delay + room.pace, [this, which] {
        // Chosen when the time has come, not when it was planned, so that it fits the cards as
        // they are then.
        const table_message chosen = cards->choose(which);
        if (const auto refused = make(which, chosen))
            throw std::logic_error("a bot's " + chosen.cmd + " " + chosen.body.dump() + " met " +
                                   refused->error);
    });
}

void stand_in_table::hurry() {
    // Each seat is asked about anew, since a move may call await() and change who is to move.
    for (int which = 0; which < seats(); ++which)
        if (awaits(which)) make(which, cards->choose(which));
}

void stand_in_table::count_down(int seconds) {
    if (awaited.empty()) return;
    const bool is_clients = awaits(viewer());
    // The client's own clock goes first; otherwise it is shown for the lowest seat that is
    // awaited.
    const int whose = is_clients ? viewer() : awaited.begin()->first;
    push("SEND_REMAIN_TIME", {{"time", seconds}, {"type", turn_countdown}, {"userId", user_at(whose)}});
    // With 15 seconds the client hears 15, 14 and so on down to 0. At 0 he is put on auto, which
    // makes his move; for a bot's seat the clock just stops.
    if (seconds > 0)
        turn_clock = later.after(1, [this, seconds] { count_down(seconds - 1); });
    else if (is_clients && !seat(whose).isAuto)
        set_auto(whose, true);
}

void stand_in_table::set_auto(int which, bool on) {
    seat(which).isAuto = on;
    push("SEND_AUTO_STATE", {{"userId", user_at(which)}, {"isAuto", on}});
    if (running()) cards->note_auto(which, on);
    // Switched on, this plans the move that auto makes. Switched off, it cancels that move and the
    // player is awaited himself.
    if (awaits(which)) prompt(which, 0);
}

std::optional<refusal> stand_in_table::cancel_auto(int which) {
    // The command works both ways: it ends auto, or begins it where the dealer offers that in a
    // running round.
    const bool begins = !seat(which).isAuto;
    if (begins && !(running() && cards->offers_auto(which)))
        return refusal{"USER_AUTO_STATE_ERROR", "您没有在托管"};
    set_auto(which, begins);
    // He gets the full time again. The old clock is cancelled first, or two would count side by
    // side.
    if (!begins && awaits(which) && rule("auto") > 0) {
        later.cancel(turn_clock);
        count_down(rule("auto"));
    }
    return {};
}

std::optional<refusal> stand_in_table::move(int which, const table_message& request) {
    const bool is_clients = which == viewer();
    // While auto is on his moves are refused before the dealer sees them, so he can not move
    // beside it.
    const auto refused = !running()           ? refusal{"DISCARD_ERROR", "现在不能出牌"}
                         : seat(which).isAuto ? refusal{"USER_AUTO_ERROR", "请先取消托管"}
                                              : make(which, request);
    if (is_clients && refused)
        tally.refusals.push_back(request.cmd + " " + request.body.dump() + ": " + refused->error);
    if (is_clients && !refused) ++tally.moves;
    return refused;
}

std::optional<refusal> stand_in_table::make(int which, const table_message& request) {
    // If take() has called await(), the list is already that of the next turn, and the same seat
    // may be in it again. Only when the number is unchanged is this seat struck off while the
    // others are still awaited.
    const int before = turn;
    const auto refused = cards->take(which, request);
    if (refused) return refused;
    ++tally.all_moves;
    if (turn == before)
        if (const auto done = awaited.extract(which)) later.cancel(done.mapped());
    return {};
}

}  // namespace lumora
