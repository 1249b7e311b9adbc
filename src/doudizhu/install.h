// Gives Dou Dizhu's two folders, rooms and coin matches, their table and their replay.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_doudizhu(module_hooks& hooks);

}  // namespace lumora
