/*
 * Turns the server's task answer into sorted daily and weekly records, and ties the task requests
 * to their events. The sorting is done here, so a listener can show the records in the order they
 * come.
 */
#include "activities/rewards/tasks.h"

#include "activities/collecting.h"
#include "activities/events.h"
#include "activities/routes.h"

namespace lumora {

using nlohmann::json;

namespace {

task_record read_task(const json& from) {
    constexpr int shares = 2, invited_friends = 6;
    const int subType = read_int(from, "subType");
    return {.taskId = read_int(from, "taskId"),
            .taskName = read_text(from, "taskName"),
            .done_by_sharing = subType == shares || subType == invited_friends,
            .progress = read_int(from, "progress"),
            .reach = read_int(from, "reach"),
            .state = read_int(from, "state"),
            .rewards = gt::getAwardDataByStr(read_text(from, "rewards"))};
}

std::vector<task_record> read_tasks(const json& data, const char* key) {
    auto tasks = read_each(data, key, read_task);
    // The pair puts claimable (false, 1) before unfinished (true, 0) and claimed (true, 2); by
    // state alone, unfinished would lead. Being stable, the sort keeps the server's order among
    // equals.
    std::ranges::stable_sort(tasks, {}, [](const task_record& task) {
        return std::pair(task.state != task_record::claimable, task.state);
    });
    return tasks;
}

}  // namespace

// 3 of 10 gives 30, and 12 of 10 is held at 100. A reach of 0 gives 0 instead of a division by
// zero, and a claimed task is full whatever its counts say.
float task_record::percent() const {
    if (state == claimed) return 100;
    return reach > 0 ? std::clamp(100 * float(progress) / float(reach), 0.f, 100.f) : 0;
}

task_lists read_task_lists(const json& data) {
    return {read_tasks(data, "dayTasks"), read_tasks(data, "weekTasks")};
}

void enter_task_routes() {
    routes().on_awaited("request_taskinfo_event",
                        tested(relay_read(ui_notify_get_taskinfo_success, read_task_lists), tell_msg));
    routes().on_awaited("receive_taskreward_event", announce(ui_notify_receive_taskreward_success));
    routes().never_repeat("completed_sharetask_event");
    routes().on_success("completed_sharetask_event", relay(ui_notify_completed_sharetask_success));
    routes().on_success("request_taskreward_state_event", relay_answer(ui_notify_taskreward_state));
    routes().quiet("request_taskreward_state_event");
}

}  // namespace lumora
