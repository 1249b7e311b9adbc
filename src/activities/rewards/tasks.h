// The player's daily and weekly tasks, as the server counts them.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

struct task_record {
    enum : int { unfinished = 0, claimable = 1, claimed = 2 };

    int taskId = 0;
    std::string taskName;
    bool done_by_sharing = false;  // all others by playing
    int progress = 0;
    int reach = 0;
    int state = unfinished;
    std::vector<award> rewards;

    float percent() const;
};

// Each in the order shown: what can be claimed, what is unfinished, what is done with.
struct task_lists {
    std::vector<task_record> dayTasks;
    std::vector<task_record> weekTasks;
};
task_lists read_task_lists(const nlohmann::json& data);

}  // namespace lumora
