#include "core/red_points.h"

#include "core/client.h"
#include "core/notify_center.h"
#include "core/rooms.h"
#include "core/user_record.h"

namespace lumora::gt {

void requestUpdateRedPoint() {
    rooms().request_red_packets();
    g_notifyer->request_http_event(
        {.event_name = "request_taskreward_state_event",
         .url = g_client.PHP_URL + "api/task/taskRewardState?sid=" + get_my_sid()});
}

}  // namespace lumora::gt
