/*
 * Sends forms to the web API and sorts out what may be made of the answers. http_post encodes the
 * fields, notes the session it was asked in, and hands on either a decoded object or a failure.
 * request_order builds on it: it adds the session id, drops the answer when the buyer has left,
 * and tells the player of each failure in a box.
 */
#include "host/stores/form_post.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/net/http.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

namespace {

// Fields come out in the map's name order, and only their values are escaped: goods 7 and sid 3
// give goods=7&sid=3.
std::string form_body(const form_fields& fields) {
    std::string body;
    for (const auto& [name, value] : fields)
        body += (body.empty() ? "" : "&") + name + "=" + url_encode(value);
    return body;
}

// In which something was asked.
struct session {
    // Weak, so that it expires once the log-in it was taken from is let go.
    std::weak_ptr<int> log_in = g_client.log_in;
    bool is_over() const { return log_in.expired() || g_client.is_shut_out(); }
};

// 200 and -1 both tell how an order stands, so they are heard even after a log-out.
bool is_refusal(const json& answer) {
    const int code = read_int(answer, "code");
    return code != 200 && code != -1;
}

}  // namespace

void http_post(const std::string& url, form_answer done, const form_fields& fields) {
    web().send({.url = url, .method = "POST", .header = {}, .body = form_body(fields), .timeout = 30},
               [url, done = std::move(done), asked_in = session()](const http_answer& answer) {
                   if (!answer.ok())
                       log_warning("post to ", url, ": status ", answer.status, " ", answer.error);
                   const auto decoded = answer.ok() ? parse_json(answer.body, url) : std::nullopt;
                   // What is refused to a session that is over says nothing about the matter itself.
                   const bool is_heard =
                       decoded && decoded->is_object() && !(asked_in.is_over() && is_refusal(*decoded));
                   // On failure the answer is an empty JSON string without any keys, so done has
                   // to look at result first.
                   if (is_heard)
                       done(*decoded, 0);
                   else
                       done("", -1);
               });
}

void request_order(const std::string& path, form_fields fields, fairy_type fairy,
                   std::function<bool(const json&)> made) {
    fields["sid"] = get_my_sid();
    auto answered = [=, buyer = get_my_id(), asked_in = session()](const json& answer, int result) {
        unlock_screen();
        // Comes after unlocking, or the screen would stay locked for whoever plays now.
        if (buyer != get_my_id() || asked_in.is_over()) return;
        if (result != 0)
            show_box("获取订单失败，连接服务器失败", fairy);
        else if (read_int(answer, "code") != 200)
            show_box("获取订单失败，error:" + error_text(answer, "msg"), fairy);
        else if (!has(answer, "data") || !made(answer["data"]))
            show_box("获取订单失败，error:data=null", fairy);
    };
    http_post(web_api() + path, answered, fields);
}

std::optional<int> answered_code(const json& answer, int result) {
    return result == 0 ? std::optional(read_int(answer, "code")) : std::nullopt;
}

std::string error_text(const json& answer, std::string_view key) { return read_text(answer, key, "nil"); }

}  // namespace lumora
