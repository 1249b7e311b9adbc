// The routes of this module's answers, a function for each subject. They read an answer into its records
// once, in the hall and at a table alike.
#pragma once

#include "core/wire/read_each.h"
#include "session/web/routes.h"

namespace lumora {

void enter_share_document_route();
void enter_sign_in_routes();
void enter_task_routes();
void enter_notice_routes();
void enter_invitation_routes();
void enter_union_routes();

// Raises what `read` makes of the answer's `data`; nothing for an answer without one.
template <class Record>
success_route relay_read(event<Record> what, Record (*read)(const nlohmann::json& data)) {
    return [what, read](const http_response& answer) {
        if (has(answer.response_data, "data"))
            events().raise(what, read(read_object(answer.response_data, "data")));
    };
}

}  // namespace lumora
