#include "widgets/notices/msg_box.h"

#include "engine/system/guard.h"
#include "widgets/events.h"

namespace lumora {

namespace {

constexpr float smallest_letters = 20;

using measure = std::function<bool(const std::string& text)>;

std::string longest_beginning(const std::string& text, const measure& fits) {
    std::size_t shorter = 0, longer = text.size();
    while (longer - shorter > 1) {
        const std::size_t middle = (shorter + longer) / 2;
        (fits(text.substr(0, middle) + "…") ? shorter : longer) = middle;
    }
    while ((text[shorter] & 0xC0) == 0x80) --shorter;  // no half characters
    return text.substr(0, shorter) + "…";
}

// Servers send notices of any length: what doesn't fit is set in smaller letters, and cut when they would be
// too small to read.
void show_fitting(label& into, const std::string& text) {
    const extent area = into.area();
    text_style letters = into.style();
    const measure fits = [&](const std::string& shown) {
        return measure_text(shown, letters, area.width).height <= area.height;
    };
    while (letters.size > smallest_letters && !fits(text)) letters.size -= 2;
    into.set_style(letters);
    into.set_text(fits(text) ? text : longest_beginning(text, fits));
}

}  // namespace

msg_box::msg_box(msg_box_data data) : data(std::move(data)) { is_easebackout = true; }

void msg_box::opened() {
    rest_if_unasked();
    const bool choice = data.type == msgbox_type::confirm;
    get("bt_ok").set_visible(choice);
    get("bt_cancel").set_visible(choice);
    get("bt_kown").set_visible(!choice);

    show_fitting(get<label>("label_node"), data.text);
    if (!data.title.empty()) set_text("label_title", data.title);
    if (!data.cancelText.empty()) set_text("bt_cancel", data.cancelText);
    if (!data.okText.empty()) {
        set_text("bt_ok", data.okText);
        set_text("bt_kown", data.okText);
    }

    on_press("bt_ok", [this] { answer(data.confirm); });
    on_press("bt_kown", [this] { answer(data.confirm); });
    on_press("bt_cancel", [this] { answer(data.cancel); });
    if (data.may_lapse) listen(ui_notify_question_lapses, [this] { remove(); });
}

// The wish comes before the close: it may ask for another box, which then takes this one's place.
void msg_box::answer(const std::function<void()>& wish) {
    if (wish) guarded("answering a box", wish);
    remove();
}

}  // namespace lumora
