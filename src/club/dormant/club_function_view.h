// Two dialogs that are ready for the day when something opens them.
#pragma once

#include "widgets/dialogs/digit_keypad.h"

namespace lumora {

// What clubs are good for, page by page.
class club_function_view final : public view {
public:
    static constexpr auto layout = "common/club_view/com/club_function_view";
    static constexpr auto class_name = "club_function_view";

    club_function_view() { is_easebackout = true; }

private:
    void opened() override;
    void turn_to(int wanted);

    int page = 0;
};

// A keypad for long numbers.
class club_input_view final : public digit_keypad {
public:
    static constexpr auto class_name = "club_input_view";

    explicit club_input_view(std::function<void(const std::string& number)> okFunc)
        : digit_keypad({.okFunc = std::move(okFunc),
                        .title = "请输入数字",
                        .layout = "common/club_view/com/club_input",
                        .longest = 20}) {}
};

}  // namespace lumora
