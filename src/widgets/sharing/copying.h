// What every copy button does.
#pragma once

#include "core/views/toast.h"
#include "host/device/lua_bridge.h"

namespace lumora {

inline void copy_and_tell(const std::string& text) {
    g_lua_bridge->copy_text(text);
    show_finish_tip("复制成功", 1);
}

}  // namespace lumora
