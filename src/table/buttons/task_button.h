// `auto_bt_task` with its dot `redtip`: the tasks, which only coin matches outside clubs lead to.
#pragma once

namespace lumora {

class table_screen;

void wire_task_button(table_screen& table);

}  // namespace lumora
