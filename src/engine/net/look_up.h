// Finds the numeric addresses behind servers' names without a frame waiting for the answer. With a name
// server that is dead each look-up takes seconds, so it is never in vain: who gives up leaves it running, and
// the next who asks for that name has its answer. Old addresses hold until there are new ones, and nobody
// waits for those. Owned by the engine.
#pragma once

namespace lumora {

class name_book {
public:
    using found = std::function<void(std::vector<std::string> addresses)>;

    name_book();
    ~name_book();
    name_book(const name_book&) = delete;

    // Calls from the frame loop and never inside this call, with nothing when the name is unknown.
    void look_up(const std::string& host, found done);

private:
    struct entry {
        std::vector<std::string> addresses;
        double found_at = 0;  // on the clock
        bool renews = false;
        std::map<std::uint64_t, found> waiting;
    };

    void answered(const std::string& host, std::uint64_t which, const std::vector<std::string>& addresses);

    std::map<std::string, entry> names;
    std::uint64_t last = 0;
};

name_book& the_names();

}  // namespace lumora
