// All that a table needs to know of a game's cards: each game has a dealer, who deals, judges moves, chooses
// those of the bots, shows the round as the client may see it, scores, and writes the replay. The table owns
// him for the whole room and does the rest; table.h lists what he may ask of it.
#pragma once

#include "stand_in/table/wire.h"

namespace lumora {

class stand_in_table;

struct refusal {
    std::string error;     // by its name in the schema
    std::string msg = {};  // for JSON frames
};

class dealer {
public:
    explicit dealer(stand_in_table& table) : table(table) {}
    virtual ~dealer() = default;

    // A round has begun: push the deal, open the record, and await the first move.
    virtual void deal() = 0;

    // Any request that the table does not know itself, from a seat during a round, on turn or not. One that
    // is refused changes nothing.
    virtual std::optional<refusal> take(int seat, const table_message& move) = 0;

    // What an awaited seat does if a bot has it, if it is played for, or if a visit's `play` presses for it.
    virtual table_message choose(int seat) const = 0;

    // Adds the play to the table's snapshot, whose `users` are in seat order. Asked during and between
    // rounds. The viewer is a seat, or -1 for a watcher.
    virtual void show(nlohmann::json& snapshot, int viewer) const = 0;

    // The room is dissolved, in or after a round, and all scores are 0: push the round result that is due.
    virtual void break_off() = 0;

    // Adds the game's counts to a player of the final result.
    virtual void add_totals(nlohmann::json& /*user*/, int /*seat*/) const {}

    // Whether CANCEL_AUTO from a seat that plays for itself begins its trusteeship.
    virtual bool offers_auto(int /*seat*/) const { return false; }

    // A seat's trusteeship began or ended during the round: for the record.
    virtual void note_auto(int /*seat*/, bool /*on*/) {}

protected:
    stand_in_table& table;
};

// The game's own; the bare one for a game without, and under the switch "bare".
std::unique_ptr<dealer> make_dealer(stand_in_table& table);

// Has no cards. The move WIN ends a round for the seat that makes it; bots make it only among themselves.
std::unique_ptr<dealer> make_bare_dealer(stand_in_table& table);

}  // namespace lumora
