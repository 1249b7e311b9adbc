// A folder that is gone with whoever works in it.
#pragma once

#include <unistd.h>

namespace lumora {

class temporary_folder {
public:
    temporary_folder() {
        // mkdtemp writes the final name over the X's, so it needs a string of its own that may be
        // changed.
        std::string name = (std::filesystem::temp_directory_path() / "lumora-test-XXXXXX").string();
        if (!::mkdtemp(name.data())) throw std::runtime_error("no place for " + name);
        place = name;
    }
    ~temporary_folder() {
        // With an error code remove_all reports failure instead of throwing, which a destructor
        // must not do.
        std::error_code ignored;
        std::filesystem::remove_all(place, ignored);
    }
    // Two copies would both delete the one folder.
    temporary_folder(const temporary_folder&) = delete;

    const std::filesystem::path& path() const { return place; }
    std::filesystem::path operator/(const std::filesystem::path& name) const { return place / name; }

private:
    std::filesystem::path place;
};

}  // namespace lumora
