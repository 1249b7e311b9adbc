// The keypad for a room's number. The sixth digit sends it; the digits stay, so that a slip can be mended.
// Owned by the lobby.
#pragma once

#include "core/views/view.h"

namespace lumora {

class join_room final : public view {
public:
    static constexpr auto layout = "common/hall_view/join_room";
    static constexpr auto class_name = "join_room";

private:
    void opened() override;
    void type(char digit);
    void show_code(std::string code);
    void requset_join_room();
    void slide_out();
    vec2 outside();

    std::string record_code;
};

}  // namespace lumora
