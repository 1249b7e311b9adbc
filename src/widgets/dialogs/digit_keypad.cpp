/*
 * Lets a player type digits on a keypad and hands them to a callback. What is typed is held twice,
 * as text in `code` and as label nodes in `digits`, and typing and taking back must change both
 * together. The rules decide what happens on OK, when nothing is typed and when the number is
 * full.
 */
#include "widgets/dialogs/digit_keypad.h"

#include "core/views/tell_player.h"
#include "session/events.h"

namespace lumora {

namespace {

constexpr float digit_step = 40, digit_height = 40;

}  // namespace

// `layout` is copied before `given` is moved from, because it is declared before `rules`. The
// other order of members would read an emptied string.
digit_keypad::digit_keypad(keypad_rules given) : layout(given.layout), rules(std::move(given)) {
    is_easebackout = true;
}

void digit_keypad::opened() {
    set_text("label_title", rules.title);
    get("label_num").set_visible(false);
    // bt_10 is the zero key, as 10 % 10 is 0.
    for (int key = 1; key <= 10; ++key)
        on_press("bt_" + std::to_string(key), [this, key] { type(char('0' + key % 10)); });
    on_press("bt_delete", [this] { take_back(); });
    on_press("bt_ok", [this] { confirm(); });
    on_press("bt_close", [this] { remove(); });
}

void digit_keypad::type(char digit) {
    if (code.size() >= rules.longest) {
        if (rules.if_full) rules.if_full();
        return;
    }
    code += digit;
    node& area = get("Panel_num");
    auto& shown = static_cast<label&>(area.adopt(get<label>("label_num").clone(), 10));
    shown.set_name("label_digit");
    shown.set_text({digit});
    shown.set_visible(true);
    digits.push_back(&shown);

    // Whole-number division: three digits stand at -40, 0 and 40 from the centre, and four at -40,
    // 0, 40 and 80, so the row shifts only with every second digit.
    const auto middle = float((digits.size() - 1) / 2);
    for (std::size_t i = 0; i < digits.size(); ++i)
        digits[i]->set_position({area.size().width / 2 + (float(i) - middle) * digit_step, digit_height});
    show_tips();
}

// The other digits stay where the eye has them.
void digit_keypad::take_back() {
    if (code.empty()) return;
    code.pop_back();
    digits.back()->remove();
    digits.pop_back();
    show_tips();
}

void digit_keypad::show_tips() {
    if (has("label_tips")) get("label_tips").set_visible(code.empty());
}

void digit_keypad::confirm() {
    // Without if_empty, an empty OK calls nothing and merely closes the keypad, if ok_closes is
    // set.
    if (code.empty() && rules.if_empty) return rules.if_empty();
    if (!code.empty() && rules.okFunc) rules.okFunc(code);
    if (rules.ok_closes) remove();
}

input_common_view::input_common_view(std::function<void(const std::string&)> okFunc, std::string title)
    : digit_keypad({.okFunc = std::move(okFunc), .title = std::move(title), .if_empty = [] {
                        show_box("请输入邀请码!");
                    }}) {}

void input_common_view::opened() {
    digit_keypad::opened();
    listen(ui_notify_close_common_code_input, [this] { remove(); });
}

}  // namespace lumora
