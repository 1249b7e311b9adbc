// An archive on its way into a folder, a few files at a time, so that no frame waits for it. Nothing is
// written of an archive that names a place outside the folder.
#pragma once

struct zip;

namespace lumora {

class unpacking {
public:
    unpacking(const std::filesystem::path& archive, std::filesystem::path into);
    ~unpacking();
    unpacking(const unpacking&) = delete;

    enum class stage { going_on, complete, failed };
    stage some();  // as much as fits into a frame
    double percent() const;

private:
    bool is_sound() const;
    std::optional<std::string> read(std::uint64_t entry) const;

    zip* archive;
    std::filesystem::path into;
    std::uint64_t entries = 0;
    std::uint64_t next = 0;
};

}  // namespace lumora
