/*
 * Looks an answer's event_name up in a fixed table and turns what it finds into UI events. A
 * picture code takes two rounds: the first answer brings a sid, with which the image is fetched,
 * and the end of that download comes back here under an id of its own, with the saved file's path.
 */
#include "session/web/phone_codes.h"

#include <nlohmann/json.hpp>

#include "core/player/stored_settings.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/net/http.h"
#include "engine/system/files.h"
#include "session/web/web_requests.h"

namespace lumora {

using nlohmann::json;

namespace {

void picture_code(const json& answer) {
    json code = read_object(answer, "data");
    http_download_imcode_request({.event_name = "request_get_im_code_image",
                                  .url = check_im_code_url + url_encode(read_text(code, "sid")),
                                  .save_to = files().writable() / "imcode.png"});
    // The whole data object goes out, not only the sid, and without waiting for the image.
    events().raise(ui_notify_save_sid, code);
}

void sms_code(const json&) {
    events().raise(ui_notify_close_im_code_view);
    events().raise(ui_notify_count_down_timer);
    events().raise(ui_notify_show_bt);
    show_box("请求验证码成功,如未收到短信请在倒计时后再次请求,验证码有效期为10分钟!");
}

void bound(const json& answer) {
    set_my_phone(read_text(answer, "phone"));
    events().raise(ui_notify_bind_close);
    events().raise(ui_notify_phone_bind);
}

}  // namespace

bool hear_phone_answer(const http_response& answer) {
    static const std::map<std::string, void (*)(const json&), std::less<>> handlers = {
        {"request_get_im_code_event", picture_code},
        {"request_get_im_code_image",
         [](const json& saved) { events().raise(ui_notify_show_im_code, {read_text(saved, "img_path")}); }},
        {"get_verify_code_event", sms_code},
        {"phone_bind_event", bound},
    };
    const auto found = handlers.find(answer.event_name);
    if (found != handlers.end()) found->second(answer.response_data);
    // An id outside the table raises nothing and gives false, so that the caller can try it
    // elsewhere.
    return found != handlers.end();
}

}  // namespace lumora
