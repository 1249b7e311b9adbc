#include "table/table_data.h"

#include "core/events.h"

namespace lumora {

table_data::table_data() {
    listen(core_notify_ws_response_pb, [this](const ws_response_pb& frame) {
        if (frame.message && frame.message->error == 0) hear_message(*frame.message);
    });
    listen(core_notify_ws_response, [this](ws_response& frame) {
        if (frame.from == server_kind::game) hear_json(frame.event_name, frame.response_data);
    });
}

}  // namespace lumora
