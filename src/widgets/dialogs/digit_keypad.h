// Collects a number that a player is told or knows by heart: a replay's code, a club's, another player's id.
// Owned by the screen that opens it. What differs between its uses is in the rules.
#pragma once

#include "core/views/view.h"

namespace lumora {

struct keypad_rules {
    std::function<void(const std::string& code)> okFunc;  // with the digits as typed, and never without one
    std::string title = "搜索";
    std::string layout =
        "common/hall_view/hall_common_serch";  // a `label_tips` in it shows while nothing is typed
    std::size_t longest = 10;
    bool ok_closes = true;             // else whoever hears the answer does
    std::function<void()> if_empty{};  // for OK without a digit; the keypad then stays
    std::function<void()> if_full{};   // for a digit too many
};

class digit_keypad : public view {
public:
    static constexpr auto class_name = "digit_keypad";
    const std::string layout;

    explicit digit_keypad(keypad_rules rules);

protected:
    void opened() override;

private:
    void type(char digit);
    void take_back();
    void confirm();
    void show_tips();

    keypad_rules rules;
    std::string code;
    std::vector<node*> digits;  // on `Panel_num`, in the order of typing
};

// The general one, for codes and invitations.
class input_common_view final : public digit_keypad {
public:
    static constexpr auto class_name = "input_common_view";

    explicit input_common_view(std::function<void(const std::string& code)> okFunc,
                               std::string title = "请输入数字");

private:
    void opened() override;
};

}  // namespace lumora
