#include "session/web/picture_file.h"

#include <mutex>

#include "core/views/resources.h"
#include "engine/drawing/bitmap.h"
#include "engine/system/files.h"
#include "engine/system/io.h"

namespace lumora {

namespace fs = std::filesystem;

namespace {

constexpr int head_side = 256;                    // the largest is 132 points wide, at two pixels each
constexpr std::size_t heaviest_head = 300 << 10;  // as many pixels of noise, as PNG
constexpr std::uintmax_t folder_room = 64 << 20;
constexpr std::uintmax_t spare_room = 8 << 20;  // made in one go

bool is_light(std::string_view bytes) {
    const extent size = picture_size(bytes);
    return bytes.size() <= heaviest_head && std::max(size.width, size.height) <= head_side;
}

// Empty for an unsound one.
std::string as_it_is_kept(const std::string& bytes, picture_use use) {
    bitmap small = decode_picture(bytes, head_side);
    if (!small) return "";
    return use == picture_use::head && !is_light(bytes) ? encode_png(std::move(small)) : bytes;
}

// A disk gives room in blocks, and most heads are hardly larger than one.
std::uintmax_t on_disk(std::uintmax_t bytes) {
    constexpr std::uintmax_t block = 4096;
    return (bytes / block + 1) * block;
}

// Removes the oldest files until they leave so much room. What the others take comes back.
std::uintmax_t tidy(const fs::path& folder, std::uintmax_t room) {
    std::multimap<fs::file_time_type, fs::directory_entry, std::greater<>> newest_first;
    std::error_code failed;
    for (fs::directory_iterator one(folder, failed), end; one != end; one.increment(failed))
        if (one->is_regular_file(failed)) newest_first.emplace(one->last_write_time(failed), *one);

    std::uintmax_t taken = 0, kept = 0;
    for (const auto& [written, file] : newest_first) {
        taken += on_disk(file.file_size(failed));
        if (taken < room)
            kept = taken;
        else
            fs::remove(file, failed);
    }
    return kept;
}

// There may be thousands of heads in it, so it is listed only when it may be full.
void make_room(const fs::path& folder, std::size_t for_bytes) {
    static fs::path counted;
    static std::uintmax_t taken = 0;
    const std::uintmax_t more = on_disk(for_bytes);
    if (folder != std::exchange(counted, folder) || taken + more >= folder_room)
        taken = tidy(folder, folder_room - spare_room);
    taken += more;
}

}  // namespace

bool is_light_head(const fs::path& file) {
    std::error_code missing;
    if (fs::file_size(file, missing) > heaviest_head || missing) return false;
    const std::string bytes = read_whole(file.string()).value_or("");
    return is_light(bytes) && decode_picture(bytes);
}

void store_picture(std::string bytes, picture_use use, fs::path save_to,
                   std::function<void(picture_fate)> done) {
    const bool is_cached = save_to.parent_path() == custom_user_head_path();
    io().beside(
        [bytes = std::move(bytes), use, save_to = std::move(save_to), is_cached] {
            // Each may take much memory, and two screens may want the same file.
            static std::mutex one_by_one;
            const std::lock_guard turn(one_by_one);
            const std::string kept = as_it_is_kept(bytes, use);
            if (kept.empty()) return picture_fate::refused;
            if (is_cached) make_room(save_to.parent_path(), kept.size());
            return write_whole(save_to, kept) ? picture_fate::stored : picture_fate::not_written;
        },
        std::move(done));
}

}  // namespace lumora
