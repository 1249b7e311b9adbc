// Chu Dadi's place in the hall: its table, for rooms and coin matches, and its replay.
#pragma once

namespace lumora {

struct module_hooks;

void install_chudadi(module_hooks& hooks);

}  // namespace lumora
