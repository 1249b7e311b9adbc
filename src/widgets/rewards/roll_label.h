// Lets a number climb (or fall) to its new value in a second, as coins do after a win. Owned by the screen
// that owns the label; what runs ends with either.
#pragma once

#include "engine/scene/text.h"

namespace lumora {

class RollLabel {
public:
    using wording = std::string(std::int64_t);

    explicit RollLabel(
        label& shows, wording* reads = [](std::int64_t number) { return std::to_string(number); });
    ~RollLabel();
    RollLabel(const RollLabel&) = delete;

    void showPlus(bool yes) { isShowPlus = yes; }  // before numbers above 0, while they roll

    void setStillValue(std::int64_t number);
    void setRollValue(std::int64_t number, int steps = 20);

private:
    void show(std::int64_t number);
    void swell();

    handle<label> shows;
    wording* reads;
    node::action_id rolling = 0;
    node::action_id swelling = 0;
    vec2 rest{1, 1};  // the size before a swell
    std::int64_t value = 0;
    bool isShowPlus = false;
};

// What a roll shows, one after the other; the last one is the target.
std::vector<std::int64_t> getRollList(std::int64_t from, std::int64_t to, int steps);

}  // namespace lumora
