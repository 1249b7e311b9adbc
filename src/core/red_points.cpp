/*
 * Sends two requests, one through rooms() for the red packets and one over HTTP for the task
 * rewards, which carries the session id.
 */
#include "core/red_points.h"

#include "core/endpoints.h"
#include "core/notify_center.h"
#include "core/rooms.h"
#include "core/user_record.h"
#include "core/web_query.h"

namespace lumora::gt {

void requestUpdateRedPoint() {
    rooms().request_red_packets();
    g_notifyer->request_http_event(
        {.event_name = "request_taskreward_state_event",
         .url = with_query(web_api() + "api/task/taskRewardState", {{"sid", get_my_sid()}})});
}

}  // namespace lumora::gt
