// Downloaded pictures on their way into the folder that keeps them. What lies there can be shown.
#pragma once

namespace lumora {

// Whether a PNG or JPEG is all there, told by its ends alone, so that a screen full of heads costs nothing.
bool is_whole_picture(std::string_view bytes);

enum class picture_fate { stored, not_fetched, not_written };  // an unsound one counts as not fetched

// Decodes it beside the frame loop to see whether it is sound, then writes it.
void store_picture(std::string bytes, std::filesystem::path save_to, std::function<void(picture_fate)> done);

}  // namespace lumora
