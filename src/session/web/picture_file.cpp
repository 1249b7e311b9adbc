#include "session/web/picture_file.h"

#include <mutex>

#include "engine/drawing/bitmap.h"
#include "engine/system/files.h"
#include "engine/system/io.h"

namespace lumora {

bool is_whole_picture(std::string_view bytes) {
    constexpr float longest_side = 4096;
    const extent size = picture_size(bytes);
    if (size.width < 1 || size.height < 1 || size.width > longest_side || size.height > longest_side)
        return false;
    if (bytes.starts_with("\x89PNG")) return bytes.ends_with("IEND\xae\x42\x60\x82");
    const auto pixels = bytes.rfind("\xff\xda"), end = bytes.rfind("\xff\xd9");
    return pixels != bytes.npos && end != bytes.npos && end > pixels;
}

void store_picture(std::string bytes, std::filesystem::path save_to, std::function<void(picture_fate)> done) {
    io().beside(
        [bytes = std::move(bytes), save_to = std::move(save_to)] {
            if (!is_whole_picture(bytes) || !decode_picture(bytes)) return picture_fate::not_fetched;
            static std::mutex one_by_one;  // two screens may want the same picture
            const std::lock_guard turn(one_by_one);
            return write_whole(save_to, bytes) ? picture_fate::stored : picture_fate::not_written;
        },
        std::move(done));
}

}  // namespace lumora
