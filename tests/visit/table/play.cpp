// The step `play`: the client's seat plays by pressing, with or without a link that keeps breaking.
#include "visit/table/play.h"

#include "core/app/client.h"

namespace lumora {

namespace {

constexpr double frame_seconds = 1. / 60;
constexpr double longest_step = 1.5;
constexpr double longest_lull = 30;  // seconds in which nothing happens at the table

// There 下一局 leads behind a lost link: the client was logged in straight to the table, and doesn't know its
// rule.
bool has_gone_to_club(const stand_in_table& left) {
    return left.room.agId > 0 && left.is_coin_match() && g_client.CURRENT_SCENE == app_state::hall;
}

// Drops the link at moments that the seed gives, and never again before the client is back.
class link_cutter {
public:
    link_cutter(visitor& who, unsigned seed, bool wanted)
        : who(who), luck(seed), patience(who.patience), is_wanted(wanted) {}
    ~link_cutter() {
        rest();
        who.patience = patience;
    }

    void rest() { the_clock().cancel(next); }
    void note_step() { step_began = the_clock().now(); }

    void plan() {
        if (!is_wanted) return;
        constexpr int soonest = 30, spread = 400;  // frames
        next = the_clock().after((soonest + luck.below(spread)) * frame_seconds, [this] { cut(); });
    }

    bool has_cut() const { return is_cut; }

    void await_return() {
        who.patience = patience;
        who.until("the client does not come back after a cut", [&] {
            const stand_in_table& table = clients_table(who);
            return &table != left || table.tally.entries > entries || table.is_over() ||
                   !table.has_client() || has_gone_to_club(table);
        });
        // The answer lays the table out anew, and may still be on its way.
        if (const double late = open_hall(who).game.lateness(); late > 0) who.pass(late + 2 * frame_seconds);
        is_cut = false;
    }

private:
    // A step that is stuck is left to fail: the return would mend the screen, and hide what was wrong with
    // it.
    void cut() {
        if (the_clock().now() - step_began > longest_step) return plan();
        is_cut = true;
        left = &clients_table(who);
        entries = left->tally.entries;
        open_hall(who).game.drop_all();
        who.patience = 0;  // whatever a finger waits for may never come now
    }

    visitor& who;
    table_luck luck;
    double patience;
    bool is_wanted;
    double step_began = 0;
    frame_clock::handle next = 0;
    bool is_cut = false;
    const stand_in_table* left = nullptr;
    int entries = 0;
};

class player {
public:
    player(visitor& who, bool cutting)
        : who(who), hall(open_hall(who)), cutter(who, clients_table(who).room.seed, cutting) {
        cutter.plan();
    }

    void play(int rounds) {
        const int goal = rounds_kept() + rounds;
        while (rounds_kept() < goal) {
            cutter.note_step();
            try {
                step(clients_table(who));
            } catch (const step_failed&) {
                if (!cutter.has_cut()) throw;
            }
            if (cutter.has_cut()) come_back();
            check_progress(clients_table(who));
        }
    }

private:
    int rounds_kept() const {
        int rounds = 0;
        for (const kept_room& room : hall.records) rounds += int(room.rounds.size());
        return rounds;
    }

    void step(stand_in_table& table) {
        const int me = table.viewer();
        if (hall.my_room == 0)
            enter_anew(table);
        else if (me >= 0 && table.seat(me).isAuto)
            take_over(table);
        else if (me >= 0 && table.awaits(me))
            take_turn(table);
        else if (me >= 0 && !table.running() && !table.seat(me).ready && !press_any(who, {"msg_box/bt_kown"}))
            game_at(table).go_on(who);
        who.pass(frame_seconds);
    }

    void take_turn(stand_in_table& table) {
        check_table(who);
        if (table.awaits(table.viewer()) && !cutter.has_cut()) make_move(who, table);
    }

    void take_over(stand_in_table& table) {
        const standstill meanwhile(table);
        game_at(table).take_over(who);
        who.until("the trusteeship does not end", [&] { return !table.seat(table.viewer()).isAuto; });
    }

    void come_back() {
        cutter.await_return();
        if (hall.my_room == 0) return;
        if (has_gone_to_club(clients_table(who))) return enter_anew(clients_table(who));
        check_table(who);
        cutter.plan();
    }

    void enter_anew(const stand_in_table& left) {
        if (!left.is_coin_match()) throw step_failed("the room has ended, or the client has left it");
        cutter.rest();  // a client that is at no table has nothing to come back to
        who.restart();
        enter_room(who, open_room_like(hall, left.room));
        cutter.plan();
    }

    void check_progress(const stand_in_table& table) {
        who.check_warnings();
        if (table.tally.refusals.size() > refusals_before[&table])
            throw step_failed("a move was refused: " + table.tally.refusals.back());
        if (std::exchange(last_seen, table.tally.all_moves) != table.tally.all_moves)
            since = the_clock().now();
        if (the_clock().now() - since > longest_lull)
            throw step_failed("the table waits, and nothing can be pressed");
    }

    visitor& who;
    stand_in_hall& hall;
    link_cutter cutter;
    std::map<const stand_in_table*, std::size_t> refusals_before = {
        {&clients_table(who), clients_table(who).tally.refusals.size()}};
    int last_seen = -1;
    double since = 0;
};

}  // namespace

void make_move(visitor& who, stand_in_table& table) {
    const auto before = table.tally;
    const table_message move = table.the_dealer().choose(table.viewer());
    const standstill meanwhile(table);
    game_at(table).make(who, table, move);
    who.until("the presses for " + move.cmd + " " + move.body.dump() + " send nothing",
              [&] { return table.tally.moves > before.moves || table.tally.refusals != before.refusals; });
}

void play_rounds(visitor& who, int rounds, bool cutting) {
    const unsigned seed = clients_table(who).room.seed;
    try {
        player(who, cutting).play(rounds);
    } catch (const std::exception& failed) {
        const stand_in_room& room = clients_table(who).room;
        throw step_failed(std::string(failed.what()) + "\nseed " + std::to_string(seed) + ", room " +
                          std::to_string(room.tableId) + ", round " + std::to_string(room.currentRound));
    }
}

}  // namespace lumora
