// Looks whether all that updates have brought is still there and sound.
#pragma once

#include "host/device/lifeline.h"
#include "launch/update/file_list.h"

namespace lumora {

// Told of the first file that is not, or of an empty name; never inside this call, nor after the end of
// whoever asks.
void check_updated_files(const lifeline& asks, const file_list& resources, const file_list& modules,
                         std::function<void(const std::string& broken)> told);

}  // namespace lumora
