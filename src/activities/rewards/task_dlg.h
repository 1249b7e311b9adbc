// Daily and weekly tasks: claiming the finished ones, and setting out for the others, which a player who sits
// at a table is not offered. Owned by the screen that opens it.
#pragma once

#include "activities/events.h"
#include "activities/rewards/tasks.h"
#include "core/views/view.h"
#include "session/web/newest_word.h"

namespace lumora {

class TaskDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/task_dlg";
    static constexpr auto class_name = "TaskDlg";

    TaskDlg() { is_easebackout = true; }

private:
    enum page { daily = 1, weekly = 2 };

    void opened() override;
    void request_taskinfo_message();
    void initTabBtns();
    void set_layer(page chosen);
    void fill_page(page which, const std::vector<task_record>& tasks);
    void fill_row(node& row, const task_record& task, page on);
    void show_reward(node& row, const std::vector<award>& rewards, std::size_t which);
    void show_button(node& row, const task_record& task);
    void claimed(const collected& reward);

    void share_document_came(const share_document& document);
    void shareImg(const std::string& picture);

    newest_word newest_tasks;
    std::vector<node*> tabs;
    std::set<int> awards_shown;  // by task
};

}  // namespace lumora
