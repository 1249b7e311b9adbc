// The switches under which a table says what a real server may say, and a well-behaved one never would. Rough
// walks turn them on and off at any moment; docs/stand_in.md tells what each does.
#pragma once

namespace lumora {

inline constexpr const char* impolite_switches[] = {
    "json_reentry",   "game_over_for_coins", "lingers",        "refuses_reentry", "refuses_ready",
    "refuses_probes", "bare_errors",         "omits_defaults", "quiet_auto_end",  "terse_draws",
    "open_deal",      "stray_auto",          "slow_choice",    "short_hands",     "dealt_state",
    "hangs_up",       "keeps_seat",          "late_game_over", "calls_off",       "refuses_change",
    "repeats_vote",   "seats_watcher",       "forgets",        "says_twice",      "forgets_ready",
};

}  // namespace lumora
