#include "widgets/msg_box.h"

namespace lumora {

namespace {

constexpr float smallest_letters = 20;

// Servers send notices of any length: what doesn't fit is set in smaller letters.
void show_whole(label& into, const std::string& text) {
    const extent area = into.area();
    text_style letters = into.style();
    while (letters.size > smallest_letters && measure_text(text, letters, area.width).height > area.height)
        letters.size -= 2;
    into.set_style(letters);
    into.set_text(text);
}

}  // namespace

msg_box::msg_box(msg_box_data data) : data(std::move(data)) { is_easebackout = true; }

void msg_box::opened() {
    const bool choice = data.type == msgbox_type::confirm;
    get("bt_ok").set_visible(choice);
    get("bt_cancel").set_visible(choice);
    get("bt_kown").set_visible(!choice);

    show_whole(get<label>("label_node"), data.text);
    if (!data.title.empty()) set_text("label_title", data.title);
    if (!data.cancelText.empty()) set_text("bt_cancel", data.cancelText);
    if (!data.okText.empty()) {
        set_text("bt_ok", data.okText);
        set_text("bt_kown", data.okText);
    }

    on_press("bt_ok", [this] { answer(data.confirm); });
    on_press("bt_kown", [this] { answer(data.confirm); });
    on_press("bt_cancel", [this] { answer(data.cancel); });
}

// The wish comes before the close: it may ask for another box, which then takes this one's place.
void msg_box::answer(const std::function<void()>& wish) {
    if (wish) wish();
    remove();
}

}  // namespace lumora
