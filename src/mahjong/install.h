// Brings the mahjong table, which serves all kinds of mahjong and their coin matches.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_mahjong(module_hooks& hooks);

}  // namespace lumora
