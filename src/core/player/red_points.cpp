/*
 * Asks anew for what the red dots depend on: requestUpdateRedPoint sends the red packet request
 * through the hooks, then the task reward request with the player's sid.
 */
#include "core/player/red_points.h"

#include "core/app/hooks.h"
#include "core/app/notify_center.h"
#include "core/player/user_record.h"
#include "core/wire/endpoints.h"
#include "core/wire/web_query.h"

namespace lumora::gt {

void requestUpdateRedPoint() {
    hooks().request_red_packets();
    request_task_reward();
}

void request_task_reward() {
    g_notifyer->request_http_event(
        {.event_name = "request_taskreward_state_event",
         .url = with_query(web_api() + "api/task/taskRewardState", {{"sid", get_my_sid()}})});
}

}  // namespace lumora::gt
