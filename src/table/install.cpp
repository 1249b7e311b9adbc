/*
 * Clears the current game and sets how web answers are shown at a table and in a replay, where
 * failures share one handler.
 */
#include "table/install.h"

#include <nlohmann/json.hpp>

#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "session/web/routes.h"
#include "table/frame/game_frame.h"

namespace lumora {

namespace {

void tell_of_failure(const http_failure& failure) {
    // Only a text can be shown; a failure with any other body, or an empty text, passes without a
    // box.
    const std::string text = failure.response_data.is_string() ? read_text(failure.response_data) : "";
    if (!text.empty()) show_box(text, fairy_type::cry);
}

void invitation_is_bound(const http_response& answer) {
    if (read_int(answer.response_data, "passive") == 0) show_box("绑定邀请码成功！");
}

}  // namespace

void install_table(module_hooks&) {
    g_game = {};
    routes().failure_at_table = tell_of_failure;
    routes().in_replay.failure = tell_of_failure;
    routes().on_success("uploading_code_event", tested(invitation_is_bound));
}

}  // namespace lumora
