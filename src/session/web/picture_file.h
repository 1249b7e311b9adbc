// Downloaded pictures on their way into the folder that keeps them. What lies there can be shown.
#pragma once

namespace lumora {

// Whether a PNG or JPEG is all there, told by its ends alone, so that a screen full of heads costs nothing.
bool is_whole_picture(std::string_view bytes);

// Decodes it beside the frame loop to see whether it is sound, then writes it; calls with whether it lies
// there.
void store_picture(std::string bytes, std::filesystem::path save_to, std::function<void(bool stored)> done);

}  // namespace lumora
