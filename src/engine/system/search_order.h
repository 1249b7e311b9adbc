// The folders in which a name is searched, one after the other. Thousands of names are looked up in them
// while a screen opens, so it remembers which of the folders exist, and forgets that as soon as something
// comes or goes in one of them, whoever does it. Owned by the file store.
#pragma once

namespace lumora {

class search_order {
public:
    search_order() = default;
    ~search_order();
    search_order(const search_order&) = delete;

    // Searched before all others from now on.
    void put_in_front(const std::filesystem::path& folder);

    // The first place that holds such a file now, or empty.
    std::string find(const std::string& name);

private:
    void forget();
    bool changed();
    bool watch(const std::string& folder);
    bool exists(const std::string& folder);
    const std::vector<std::string>& with(const std::string& subfolder);

    std::vector<std::string> folders;  // in that order; each ends in a slash

    int watcher = -1;
    bool watches_all = false;                                           // what it remembers can be relied on
    std::unordered_map<std::string, bool> known;                        // folder to whether it exists
    std::unordered_map<std::string, std::vector<std::string>> holding;  // subfolder to where it exists
};

bool is_file(const std::string& place);

}  // namespace lumora
