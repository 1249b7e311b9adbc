// The red dots that tell a player of something unseen. The center server says when they may have changed.
#pragma once

namespace lumora::gt {

void request_task_reward();    // ui_notify_taskreward_state
void requestUpdateRedPoint();  // asks for red packets and task rewards; the hall hears the answers

}  // namespace lumora::gt
