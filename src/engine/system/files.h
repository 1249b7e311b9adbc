// Every file that the client reads or keeps: what came with it, and what it stores in a folder of its own.
// Owned by the engine; everybody reaches it by files().
#pragma once

namespace lumora {

class file_store {
public:
    using path = std::filesystem::path;

    // Empty ones stand for the places where an installed client has them.
    explicit file_store(path package = {}, path writable = {});
    ~file_store();
    file_store(const file_store&) = delete;

    // What came with the client; found from the program's own place, wherever it was started.
    const path& package() const { return packaged; }
    path resources() const { return packaged / "res"; }

    // What the client stores; nobody but its user can read it. Relative names that are written or removed lie
    // here.
    const path& writable() const { return own; }

    // --- looking up

    // The folder is searched before all others from now on. A relative one lies among the packaged files.
    // At first there are the resources, then the writable folder.
    void add_search_path(const path& folder);

    // Where a file lies, or empty when there is none. Each call searches afresh, so that a file that an
    // update has brought is found. An absolute name is its own place.
    std::string full_path(std::string_view name) const;
    bool exists(std::string_view name) const { return !full_path(name).empty(); }
    std::optional<std::string> read(std::string_view name) const;

    // --- storing; false where the disk refuses

    // The file has the new content or the old one, whatever happens meanwhile. Missing folders are made.
    bool write(const path& target, std::string_view bytes) const;
    // A file, or a folder with all that is in it. What is not there counts as removed.
    bool remove(const path& target) const;
    bool make_folders(const path& folder) const;

private:
    path packaged;
    path own;
    std::vector<path> searched;  // in that order
};

file_store& files();

// The same for those that know the whole path: the new content or the old one, for the user's eyes alone.
bool write_whole(const std::filesystem::path& target, std::string_view bytes);
std::optional<std::string> read_whole(const std::string& place);
// To an open file; false when it can't take all of it.
bool write_all(int file, std::string_view bytes);

// Whether a name from outside (a list of updates, an archive) stays below the folder that it is put behind.
bool stays_below(std::string_view name);

}  // namespace lumora
