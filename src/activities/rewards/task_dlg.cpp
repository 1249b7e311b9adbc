/*
 * Shows the daily and weekly tasks on two pages, with a button on each row that fits the task's
 * state. Both pages are refilled from each accepted answer, whichever is in front. A claimed
 * reward or a reported share leads to a new request, so the rows change only by what the server
 * sends. Page numbers run from 1 and serve as tab order and as part of the node names.
 */
#include "activities/rewards/task_dlg.h"

#include "activities/collecting.h"
#include "activities/share_document.h"
#include "activities/side_tabs.h"
#include "core/app/client.h"
#include "core/views/buttons.h"
#include "core/views/texts.h"
#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "session/web/ask.h"
#include "session/web/keep_true.h"
#include "widgets/lists/refilling.h"

namespace lumora {

namespace {

void request_tasks() { ask_web("request_taskinfo_event", "api/task/getTaskInfo"); }

void request_receive_taskreward(int taskId) {
    collect("receive_taskreward_event", "api/task/doReceiveTaskReward", "taskId", taskId);
}

}  // namespace

void TaskDlg::opened() {
    listen(ui_notify_get_taskinfo_success, [this](const task_lists& tasks) {
        // A list that is turned down reaches neither page, which keeps the two from showing
        // different answers.
        if (!newest_tasks.note()) return;
        fill_page(daily, tasks.dayTasks);
        fill_page(weekly, tasks.weekTasks);
    });
    listen(ui_notify_receive_taskreward_success, [this](const collected& reward) { claimed(reward); });
    listen(ui_notify_completed_sharetask_success, [this] { request_taskinfo_message(); });
    on_press("btn_close", [this] { remove(); });
    request_taskinfo_message();
    keep_true(*this, request_tasks);
    // Fills `tabs`, which fill_page needs: on an empty vector its at() would throw. The lists must
    // therefore not arrive before this has run.
    initTabBtns();
}

void TaskDlg::request_taskinfo_message() {
    events().raise(ui_notify_lock_screen, {.text = "正在加载任务数据,请稍等.."});
    request_tasks();
}

void TaskDlg::initTabBtns() {
    auto& list = get<list_view>("listview_tab");
    // The order must follow the enum, since fill_page finds a page's tab at its number less 1:
    // daily at 0, weekly at 1.
    tabs = {&add_side_tab(list, get("tab_btn_clone"), daily, "每日任务", [this] { set_layer(daily); }),
            &add_side_tab(list, get("tab_btn_clone"), weekly, "每周任务", [this] { set_layer(weekly); })};
    set_layer(daily);
}

void TaskDlg::set_layer(page chosen) {
    mark_side_tabs(get<list_view>("listview_tab"), chosen);
    get("layer_1").set_visible(chosen == daily);
    get("layer_2").set_visible(chosen == weekly);
}

// ---- rows

void TaskDlg::fill_page(page which, const std::vector<task_record>& tasks) {
    // Marks the tab when at least one task can be claimed, also for the page that isn't in front.
    const bool any_waits = std::ranges::count(tasks, int(task_record::claimable), &task_record::state) > 0;
    get(*tabs.at(which - 1), "img_red").set_visible(any_waits);

    auto& list = get<list_view>("layer_" + std::to_string(which) + "/list_view");
    refill(list, [&] {
        for (const task_record& task : tasks) {
            auto row = get("im_item_" + std::to_string(which)).clone();
            row->set_name("task_" + std::to_string(task.taskId));
            // Counted before the push, so the first row gets tag 1.
            row->set_tag(int(list.items().size()) + 1);
            row->set_visible(true);
            fill_row(list.push(std::move(row)), task, which);
        }
    });
}

// The row must already be in the list's care, as fill_page passes what push returned. The count,
// such as 3/10, is hidden only for a claimed weekly task.
void TaskDlg::fill_row(node& row, const task_record& task, page on) {
    api_show_StringWithEllipsis(get<label>(row, "label_des"), task.taskName, 26, 500);
    show_reward(row, task.rewards, 0);
    show_reward(row, task.rewards, 1);
    get<loading_bar>(row, "progress").set_percent(task.percent());
    set_text(row, "label_process", std::to_string(task.progress) + "/" + std::to_string(task.reach));
    get(row, "label_process").set_visible(on == daily || task.state != task_record::claimed);
    show_button(row, task);
}

// The layout's own picture is the room card.
void TaskDlg::show_reward(node& row, const std::vector<award>& rewards, std::size_t which) {
    auto& icon = get<image>(row, "im_icon_" + std::to_string(which + 1));
    icon.set_visible(which < rewards.size());
    // Leaves before `rewards` is indexed: with a single reward the second icon is hidden and
    // nothing is read for it.
    if (!icon.visible()) return;
    if (rewards[which].type == good_type::jb) icon.show_picture("task_im_coin.png");
    if (rewards[which].type == good_type::hb) icon.show_picture("task_im_ticket.png");
    set_text(icon, "label_jiangli", std::to_string(rewards[which].num));
}

void TaskDlg::show_button(node& row, const task_record& task) {
    // Only turns a button on. The others stay as the cloned template has them, which is why a row
    // is made anew and not reused.
    const auto show = [&](const char* button, std::function<void()> pressed = {}) {
        get(row, button).set_visible(true);
        gt::addWidgetBtnTouchListener(get(row, button), std::move(pressed));
    };
    // The order matters: a finished task can be claimed at a table too, while an unfinished one
    // there gets a button that does nothing. Elsewhere the button leads to sharing or to a game.
    if (task.state == task_record::claimable)
        show("bt_lingqu", [id = task.taskId] { request_receive_taskreward(id); });
    else if (task.state == task_record::claimed)
        show("bt_finish");
    else if (g_client.CURRENT_SCENE == app_state::game)
        show("btn_not_finish");
    else if (task.done_by_sharing)
        show("btn_task",
             [this] { share_game_picture(*this, picture_of::task_share, [this] { report_share(); }); });
    else
        show("btn_task", [] { events().raise(ui_notify_open_play_coin_game); });
}

void TaskDlg::claimed(const collected& reward) {
    newest_tasks.refuse_earlier();
    // Nothing here takes a task out of the set again, so each shows its reward once for as long as
    // the dialog lives.
    if (awards_shown.insert(reward.for_what).second) reward.show(*parent());
    request_taskinfo_message();
    events().raise(ui_notify_update_taskred_dot);
}

// Not all phones tell that a share is over, so one counts as made once the phone has taken it.
void TaskDlg::report_share() {
    // The answer comes back as ui_notify_completed_sharetask_success, on which opened() has the
    // lists loaded again.
    delayViewFun("report", 1, [] { ask_web("completed_sharetask_event", "api/task/completedShareTask"); });
}

}  // namespace lumora
