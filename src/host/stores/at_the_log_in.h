// A store may answer a log-in twice, or when the player has come in another way. Another question to the
// server would then cost him the session that he has.
#pragma once

#include "core/app/client.h"

namespace lumora {

template <class Call>
auto at_the_log_in(Call call) {
    return [call = std::move(call)](const auto& answer) {
        if (g_client.CURRENT_SCENE == app_state::login && !g_client.log_in_question) call(answer);
    };
}

}  // namespace lumora
