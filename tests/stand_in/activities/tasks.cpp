// Daily and weekly tasks, which advance by what the player does.
#include "stand_in/activities/activities.h"

namespace lumora {

using nlohmann::json;

namespace {

// The state is not stored but follows from `taken`, `progress` and `reach`, so it cannot disagree
// with them.
struct task {
    int id;  // the weekly ones from 11
    std::string name;
    deed counts;
    int progress;
    int reach;
    std::string rewards;
    bool taken = false;

    // `taken` is asked first, because a claimed task still has its full progress and would
    // otherwise look claimable again.
    reward_state state() const { return taken ? claimed : progress >= reach ? claimable : not_earned; }
};

// At the start tasks 1 and 11 are claimed, 2 and 12 are claimable, and the others are short of
// their reach.
struct task_book {
    std::vector<task> tasks = {{1, "登录游戏", deed::log_in, 1, 1, "1,500", true},
                               {2, "打完 3 局", deed::round, 3, 3, "1,1000#2,10"},
                               {3, "打完 5 局", deed::round, 3, 5, "1,2000#2,20"},
                               {4, "把游戏分享给好友", deed::share, 0, 1, "0,1"},
                               {5, "自摸 2 次", deed::self_draw, 0, 2, "1,1500"},
                               {11, "本周登录 2 天", deed::log_in, 2, 2, "1,1000", true},
                               {12, "本周打完 10 局", deed::round, 10, 10, "1,5000#2,50"},
                               {13, "本周开 5 个红包", deed::red_packet, 2, 5, "2,100"},
                               {14, "邀请 3 位好友", deed::invitation, 1, 3, "0,5#2,200"}};
};

// The id alone decides the list: those above 10 go under weekTasks. Each list comes into being
// with its first task.
json task_list(stand_in_hall& hall, const web_question&) {
    json told;
    for (auto& one : hall.ledger<task_book>().tasks)
        told[one.id > 10 ? "weekTasks" : "dayTasks"].push_back({{"taskId", one.id},
                                                                {"taskName", one.name},
                                                                {"subType", one.counts},
                                                                {"progress", one.progress},
                                                                {"reach", one.reach},
                                                                {"state", one.state()},
                                                                {"rewards", one.rewards}});
    return agreed(told);
}

// An unknown id, an unfinished task and a claimed one get the same refusal.
json claim(stand_in_hall& hall, const web_question& asked) {
    auto& tasks = hall.ledger<task_book>().tasks;
    const auto one = std::ranges::find(tasks, number_asked(asked, "taskId"), &task::id);
    if (one == tasks.end() || one->state() != claimable) return refused("现在不能领取这个任务的奖励");
    one->taken = true;
    json answer = paid(hall, one->rewards);
    // Added after paying, because the answer that paid() makes does not know of tasks.
    answer["data"]["taskId"] = one->id;
    return answer;
}

}  // namespace

// One deed advances each task that counts it, daily and weekly alike, but none beyond its reach.
// From the start, one more round takes task 3 from 3 to 4 and leaves 2 and 12 full.
void count_deed(stand_in_hall& hall, deed done) {
    for (auto& one : hall.ledger<task_book>().tasks)
        if (one.counts == done && one.progress < one.reach) ++one.progress;
}

// Calls state() on each task and counts the claimable ones, which are 2 at the start.
int tasks_to_claim(stand_in_hall& hall) {
    return int(std::ranges::count(hall.ledger<task_book>().tasks, claimable, &task::state));
}

void serve_tasks(stand_in_hall& hall) {
    serve_json(hall, "/api/task/getTaskInfo", task_list);
    serve_json(hall, "/api/task/doReceiveTaskReward", claim);
    // The client only reports that it has shared. The first report fills task 4; later ones are
    // agreed to and change nothing.
    serve_json(hall, "/api/task/completedShareTask", [](stand_in_hall& hall, const web_question&) {
        count_deed(hall, deed::share);
        return agreed();
    });
}

}  // namespace lumora
