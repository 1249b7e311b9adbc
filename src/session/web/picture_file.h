// Downloaded pictures on their way into the folder that keeps them. What lies there can be shown.
#pragma once

namespace lumora {

// Another player chooses his head, and screens are full of them. So a head is kept no larger than it is ever
// shown, in a file that a frame decodes on the side.
enum class picture_use { any, head };

// Whether a kept file is such a head. An earlier version may have left another, or a disk half of one.
bool is_light_head(const std::filesystem::path& file);

// Refused is what came and is unsound or too large.
enum class picture_fate { stored, not_fetched, refused, not_written };

// Decodes it beside the frame loop to see whether it is sound, then writes it. In the folder for heads the
// oldest files make room for it.
void store_picture(std::string bytes, picture_use use, std::filesystem::path save_to,
                   std::function<void(picture_fate)> done);

}  // namespace lumora
