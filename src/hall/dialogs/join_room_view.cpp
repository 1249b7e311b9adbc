/*
 * Collects a six-digit room number and sends it as soon as the sixth digit is typed. Each change
 * of the number goes through show_code, which keeps record_code and the six labels alike; OK sends
 * a full number again. The panel slides in from the right, and leaves by sliding out or, once the
 * room is joined, at once.
 */
#include "hall/dialogs/join_room_view.h"

#include "core/app/notify_center.h"
#include "core/views/buttons.h"
#include "core/views/screen_adapter.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "engine/scene/action.h"
#include "engine/scene/touches.h"
#include "hall/events.h"

namespace lumora {

namespace {

constexpr std::size_t digits = 6;
constexpr double slide_seconds = 0.2;
constexpr color sand_to_gold{255, 216, 90};

}  // namespace

void join_room::opened() {
    listen(ui_notify_join_succes, [this] { remove(); });
    listen(ui_notify_clear_join_code, [this] { show_code(""); });
    // Key 10 is the zero: 10 % 10 is 0, so it types '0', while keys 1 to 9 type their own number.
    for (int key = 1; key <= 10; ++key)
        gt::addWidgetBtnTouchListener(get("bt_" + std::to_string(key)),
                                      [this, key] { type(char('0' + key % 10)); });
    // On an empty number size() - 1 wraps round to the largest size_t, and substr cuts that to
    // what there is, so it stays empty.
    on_press("bt_delete", [this] { show_code(record_code.substr(0, record_code.size() - 1)); });
    on_press("bt_reset", [this] { show_code(""); });
    on_press("bt_ok", [this] {
        if (record_code.size() == digits)
            requset_join_room();
        else
            show_box("请输入6位房间号！");
    });
    for (const char* name : {"bt_close", "f_panel_bg"}) on_press(name, [this] { slide_out(); });
    show_code("");

    node& panel = get("auto_bg");
    const vec2 rest = panel.position();
    // The place of rest has to be read before this line moves the panel away.
    panel.set_position(outside());
    panel.run(move_to(slide_seconds, rest).eased(ease::cubic_out));
    get("f_panel_bg").set_opacity(0);
    get("f_panel_bg").run(fade_to(slide_seconds, 255));
}

vec2 join_room::outside() { return {winWidth() + 640, get("auto_bg").position().y}; }

void join_room::slide_out() {
    // The view lives on for the length of the slide, so it is put to rest now and not at its
    // removal.
    let_rest(*this, for_good);
    get("f_panel_bg").stop_actions();
    get("f_panel_bg").run(fade_to(slide_seconds, 0));
    get("auto_bg").stop_actions();
    get("auto_bg").run(sequence(move_to(slide_seconds, outside()).eased(ease::cubic_in), wait(0.01),
                                call([this] { remove(); })));
}

void join_room::type(char digit) {
    // The old number stands there still. He sees what makes room for another.
    if (record_code.size() == digits) return get("bt_reset").set_color(sand_to_gold);
    show_code(record_code + digit);
    if (record_code.size() == digits) requset_join_room();
}

void join_room::show_code(std::string code) {
    record_code = std::move(code);
    for (std::size_t slot = 0; slot < digits; ++slot)
        set_text("label_num" + std::to_string(slot + 1),
                 slot < record_code.size() ? record_code.substr(slot, 1) : "");
    get("bt_reset").set_color({});
}

// Needs digits in record_code, since std::stoi throws on an empty text; both callers check for six
// of them first. Six digits fit an int, and 012345 goes out as 12345.
void join_room::requset_join_room() {
    lock_screen(10);
    g_notifyer->request_http_event(
        {.event_name = "join_gameid_event",
         .url = join_gameid_url,
         .method = "POST",
         .data = "data=" + nlohmann::json{{"tableId", std::stoi(record_code)}}.dump()});
}

}  // namespace lumora
