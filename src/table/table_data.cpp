/*
 * Subscribes on construction and passes binary messages and JSON frames to the game's virtual
 * handlers.
 */
#include "table/table_data.h"

#include "table/events.h"

namespace lumora {

table_data::table_data() {
    listen(notify_frame_game_message, [this](const game_message* message) { hear_message(*message); });
    listen(notify_frame_game_json,
           [this](ws_response& frame) { hear_json(frame.event_name, frame.response_data); });
}

}  // namespace lumora
