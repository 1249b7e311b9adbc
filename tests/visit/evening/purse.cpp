#include "visit/evening/purse.h"

#include "stand_in/table/table.h"
#include "visit/visitor.h"

namespace lumora {

namespace {

// The cards of the coin hall's levels, and what leads on from a result or at an idle table.
constexpr const char* asking[] = {"item_c_", "auto_bt_ready", "auto_bt_change", "auto_bt_close",
                                  "bt_change_room"};
constexpr const char* refraining[] = {"bt_ok", "bt_back",
                                      "bt_quit"};  // the first confirms that he leaves, or returns

bool is_among(std::span<const char* const> stems, const std::string& button) {
    return std::ranges::any_of(stems, [&](auto* stem) { return button.starts_with(stem); });
}

}  // namespace

void purse::presses(const std::string& button) {
    watch();  // until now it was as he wished before
    if (is_among(asking, button)) wishes_round = true;
    if (is_among(refraining, button)) wishes_round = false;
}

void purse::watch() {
    const auto room = hall.rooms.find(hall.my_room);
    const stand_in_table* table = room == hall.rooms.end() ? nullptr : room->second.table.get();
    for (; heard < hall.requests.size(); ++heard)
        if (hall.requests[heard].cmd == "USER_READY" && table && table->is_coin_match() && !wishes_round)
            throw step_failed("a round is paid for that he has not asked for");
    if (table && table->running()) wishes_round = false;
}

}  // namespace lumora
