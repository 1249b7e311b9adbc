/*
 * Finds, reads and writes the client's files. A name is looked for in the search folders in turn,
 * and the first that has it wins; the store writes below its own folder. Content goes to a new
 * file beside the target, which takes the target's name once it is on the disk. Reading and
 * writing tell of failure by their result, nothing or false.
 */
#include "engine/system/files.h"

#include <SDL2/SDL_filesystem.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/system/ended_by.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

namespace fs = std::filesystem;

file_store* current = nullptr;

// Takes over a string that SDL has allocated and frees it once the path has its copy; null becomes
// an empty path.
fs::path taken(char* from_sdl) {
    const std::unique_ptr<char, ended_by<SDL_free>> text(from_sdl);
    return text ? fs::path(text.get()) : fs::path();
}

// What can't be looked at is none.
bool is_folder(const fs::path& place) {
    std::error_code unseen;
    return fs::is_directory(place, unseen);
}

bool is_file(const fs::path& place) {
    std::error_code unseen;
    return fs::is_regular_file(place, unseen);
}

// Beside the program or a little above it, where a build leaves it; or as installed: bin/ next to share/.
fs::path find_package() {
    // SDL ends the folder with a slash, and parent_path() takes off no more than that.
    const fs::path program = taken(SDL_GetBasePath()).parent_path();
    fs::path place = program;
    // Looks in the program's folder and two above: from /usr/bin the second round finds
    // /usr/share/lumora, if there is a res in it.
    for (int up = 0; up < 3; ++up, place = place.parent_path())
        for (const char* name : {"package", "share/lumora"})
            if (is_folder(place / name / "res")) return place / name;
    return program / "package";
}

fs::path data_folder() {
    const fs::path place = taken(SDL_GetPrefPath("", "lumora"));
    if (place.empty())
        throw std::runtime_error("nowhere to store anything: neither XDG_DATA_HOME nor HOME is set");
    return place;
}

// On the disk, not only on its way there.
bool write_through(const fs::path& place, std::string_view bytes) {
    const int file = ::open(place.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return false;
    // Has to be done before write_whole() renames the file, or a crash could leave the target's
    // name on bytes that were lost.
    const bool written = write_all(file, bytes) && ::fsync(file) == 0;
    // close() stands first, so that it runs even after a failed write.
    return ::close(file) == 0 && written;
}

// Climbs to the nearest folder that exists and makes the missing ones on the way back: with only
// /a there, /a/b/c makes /a/b, then /a/b/c. The empty parent of a relative name counts as there.
bool make_private_folders(const fs::path& folder) {
    if (folder.empty() || is_folder(folder)) return true;
    if (!make_private_folders(folder.parent_path())) return false;
    if (::mkdir(folder.c_str(), 0700) == 0) return true;
    return errno == EEXIST && is_folder(folder);  // somebody else was faster
}

}  // namespace

file_store::file_store(path package, path writable)
    : packaged(fs::absolute(package.empty() ? find_package() : std::move(package))),
      own(fs::absolute(writable.empty() ? data_folder() : std::move(writable))),
      searched{resources(), own} {
    // own is absolute and so replaces the left side when make_folders() joins the two. A failure
    // is only logged, as reading can go on.
    if (!make_folders(own)) log_warning("can't store anything in ", own.string());
    current = this;
}

file_store::~file_store() { current = nullptr; }

// In front, so the folder added last is searched first.
void file_store::add_search_path(const path& folder) { searched.insert(searched.begin(), packaged / folder); }

std::string file_store::full_path(std::string_view name) const {
    for (const path& folder : searched)
        if (const path place = folder / name; is_file(place)) return place.string();
    return {};
}

std::optional<std::string> file_store::read(std::string_view name) const {
    const std::string place = full_path(name);
    return place.empty() ? std::nullopt : read_whole(place);
}

bool file_store::write(const path& target, std::string_view bytes) const {
    return write_whole(own / target, bytes);
}

bool file_store::remove(const path& target) const {
    // An empty target would be the whole writable folder.
    if (target.empty()) return false;
    std::error_code failed;
    fs::remove_all(own / target, failed);
    // A target that wasn't there is no failure.
    return !failed;
}

bool file_store::make_folders(const path& folder) const {
    // The empty last part makes the path end in a slash, so its parent is the folder itself and
    // not the one above.
    return make_private_folders((own / folder / "").parent_path());
}

file_store& files() { return *current; }

bool write_whole(const fs::path& target, std::string_view bytes) {
    // In the same folder, because rename() can't move a file to another file system.
    const std::string fresh = target.string() + ".new";
    if (make_private_folders(target.parent_path()) && write_through(fresh, bytes) &&
        ::rename(fresh.c_str(), target.c_str()) == 0)
        return true;
    // Logged before unlink(), which may change errno.
    log_warning("can't write ", target.string(), ": ", std::strerror(errno));
    ::unlink(fresh.c_str());
    return false;
}

bool write_all(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR) return false;
        // write() may take less than it is given: 4 of 10 bytes leave 6 for the next round. An
        // interrupted call gives -1, counts as 0 and is tried again.
        bytes.remove_prefix(std::max<ssize_t>(written, 0));
    }
    return true;
}

std::optional<std::string> read_whole(const std::string& place) {
    const int file = ::open(place.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;
    std::string bytes;
    // The size only saves reallocations; the loop reads to the end whatever it says.
    if (struct stat about; ::fstat(file, &about) == 0 && S_ISREG(about.st_mode))
        bytes.reserve(std::size_t(about.st_size));
    char part[1 << 16];
    ssize_t count;
    while ((count = ::read(file, part, sizeof part)) > 0) bytes.append(part, count);
    ::close(file);
    // 0 is the end, less is an error, and then what was read so far is dropped.
    if (count < 0) return std::nullopt;
    return bytes;
}

// Judges the text alone: a/b and a..b pass, while /a, ../a and even a/../b don't. A zero byte is
// refused because calls of C would end the name there.
bool stays_below(std::string_view name) {
    const fs::path place(name);
    return !name.empty() && !place.is_absolute() && name.find('\0') == std::string_view::npos &&
           std::find(place.begin(), place.end(), "..") == place.end();
}

}  // namespace lumora
