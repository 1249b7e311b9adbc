/*
 * Unpacks a zip archive with libzip in portions. The constructor opens the archive and looks
 * through its entries before anything is written. The caller then repeats some() for as long as it
 * answers going_on, and `next` remembers where to continue. An archive that is missing, refused or
 * empty leaves `entries` at 0, which some() reports as failed.
 */
#include "host/device/unpacking.h"

#include <zip.h>

#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr std::uint64_t bytes_a_frame = 1 << 20;
constexpr std::uint64_t most_bytes = 1 << 30;  // in all

zip_uint64_t unpacked_size(zip* archive, std::uint64_t entry) {
    zip_stat_t about;
    const bool known = zip_stat_index(archive, entry, 0, &about) == 0 && (about.valid & ZIP_STAT_SIZE);
    // An entry of unknown size counts as one byte over the limit, so its archive is refused.
    return known ? about.size : most_bytes + 1;
}

}  // namespace

unpacking::unpacking(const std::filesystem::path& archive, std::filesystem::path into)
    : archive(zip_open(archive.c_str(), ZIP_RDONLY, nullptr)), into(std::move(into)) {
    if (this->archive && is_sound()) entries = zip_get_num_entries(this->archive, 0);
}

unpacking::~unpacking() {
    if (archive) zip_discard(archive);
}

bool unpacking::is_sound() const {
    std::uint64_t size = 0;
    for (zip_int64_t entry = 0; entry < zip_get_num_entries(archive, 0); ++entry) {
        const char* name = zip_get_name(archive, entry, 0);
        // Capping each size keeps the sum from wrapping around: it was at most 2^30 before, so it
        // is at most 2^31 + 1 now.
        size += std::min(unpacked_size(archive, entry), most_bytes + 1);
        if (name && stays_below(name) && size <= most_bytes) continue;
        log_warning("refused an archive for its entry ", name ? name : "without a name");
        return false;
    }
    return true;
}

// Piece by piece: the size that an entry claims is a bound, and no reason to set memory aside.
std::optional<std::string> unpacking::read(std::uint64_t entry) const {
    zip_file_t* file = zip_fopen_index(archive, entry, 0);
    if (!file) return {};
    const zip_uint64_t claimed = unpacked_size(archive, entry);
    std::string bytes;
    char piece[1 << 16];
    zip_int64_t count = 0;  // reading on to the end is what compares the checksum
    // Stops as soon as there is more than claimed, so an entry that understates its size costs at
    // most one piece too much.
    while (bytes.size() <= claimed && (count = zip_fread(file, piece, sizeof piece)) > 0)
        bytes.append(piece, count);
    // A negative count is a read error, and a positive one means that the loop broke off over the
    // claimed size.
    const bool whole = count == 0 && bytes.size() == claimed;
    zip_fclose(file);
    return whole ? std::optional(std::move(bytes)) : std::nullopt;
}

unpacking::stage unpacking::some() {
    if (entries == 0) return stage::failed;
    // The budget is looked at between entries, so a file larger than 1 MiB still goes through
    // whole in one frame.
    for (std::uint64_t written = 0; next < entries && written < bytes_a_frame; ++next) {
        const std::string name = zip_get_name(archive, next, 0);
        // An entry for a folder has no bytes to write.
        if (name.ends_with('/')) continue;
        const auto bytes = read(next);
        if (!bytes || !write_whole(into / name, *bytes)) return stage::failed;
        // The extra 1 makes empty files count too; otherwise any number of them would fit into one
        // frame.
        written += bytes->size() + 1;
    }
    return next == entries ? stage::complete : stage::going_on;
}

// Counts entries, not bytes: 3 of 4 are 75 percent, however large the fourth is.
double unpacking::percent() const { return entries ? 100. * next / entries : 0; }

}  // namespace lumora
