/*
 * Drops a repeat of the last deal or result, and learns which frame was which by comparing the
 * round's state before and after.
 */
#include "table/frame/heard_once.h"

#include "table/table_state.h"

namespace lumora {

void heard_once::take(std::string_view said, const std::function<void()>& take_it) {
    if (!said.empty() && (said == deal || said == result)) return;
    const double ended_at = g_table.round_ended_at;
    const bool round_ran = round_runs();
    take_it();
    if (g_table.round_ended_at > ended_at) result = said;
    if (!round_ran && round_runs()) deal = said;
}

}  // namespace lumora
