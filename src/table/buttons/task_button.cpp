/*
 * Shows the task button where it is offered and keeps its dot current: a request goes out, its
 * answer comes back as ui_notify_taskreward_state, and a taskReceive above 0 lights the dot.
 */
#include "table/buttons/task_button.h"

#include <nlohmann/json.hpp>

#include "activities/events.h"
#include "activities/rewards/task_dlg.h"
#include "core/player/red_points.h"
#include "core/wire/read_json.h"
#include "table/table_screen.h"

namespace lumora {

void wire_task_button(table_screen& table) {
    const bool offered = table.has("auto_bt_task") && is_coin_match() && !is_club_room();
    table.show_part("auto_bt_task", offered);
    // Hidden before the return, so that no dot stays where there is no button, and none shows
    // before the first answer.
    table.show_part("redtip", false);
    if (!offered) return;

    table.on_press("auto_bt_task", [&table] { open<TaskDlg>(table.root_node()); });
    table.listen(ui_notify_update_taskred_dot, gt::request_task_reward);
    table.listen(ui_notify_taskreward_state, [&table](const nlohmann::json& answer) {
        // An answer without data leaves the dot as it was.
        if (has(answer, "data"))
            table.show_part("redtip", read_int(read_object(answer, "data"), "taskReceive") > 0);
    });
    // Asked last, when the listener for the answer is in place.
    gt::request_task_reward();
}

}  // namespace lumora
