/*
 * Answers three methods by number and gives an empty result for the others; copy_text needs a
 * string as its first argument.
 */
#include "host/device/desktop_phone.h"

#include "engine/screen.h"

namespace lumora {

std::optional<int> desktop_phone::call(const phone_call& what) {
    if (what.method == "weixin_install") return 1;  // not installed
    // Here 1 means granted, unlike the 1 above.
    if (what.method == "is_audio_open_permission") return 1;
    if (what.method != "copy_text") return {};
    the_screen().set_clipboard(std::get<std::string>(what.arguments.at(0).value));
    return 0;
}

}  // namespace lumora
