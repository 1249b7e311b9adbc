// While it lives, what is read belongs to this answer: the log names it beside each member that is wrong.
//     const reading_of its("frame 20007");
#pragma once

namespace lumora {

class reading_of {
public:
    explicit reading_of(std::string answer) : before(std::exchange(current, std::move(answer))) {}
    ~reading_of() { current = std::move(before); }
    reading_of(const reading_of&) = delete;
    reading_of& operator=(const reading_of&) = delete;

    static const std::string& what() { return current; }  // empty: none that is known

private:
    static inline std::string current;
    std::string before;
};

}  // namespace lumora
