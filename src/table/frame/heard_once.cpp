#include "table/frame/heard_once.h"

#include "table/table_state.h"

namespace lumora {

void heard_once::take(std::string_view said, const std::function<void()>& take_it) {
    if (!said.empty() && (said == deal || said == result)) return;
    const int ended = g_table.rounds_ended;
    const bool round_ran = round_runs();
    take_it();
    if (g_table.rounds_ended > ended) result = said;
    if (!round_ran && round_runs()) deal = said;
}

}  // namespace lumora
