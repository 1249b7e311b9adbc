/*
 * Sends requests to the web API and raises success or failure events for what comes back. An API
 * answer passes from http_request through hear to hear_body, where is_success chooses between
 * succeed and refuse; an answer that failed or has no bytes is settled in hear itself. Pictures go
 * through download_picture, which tells its caller their fate, and each public download function
 * makes its own event of that. A download's time-out bypasses the caller and is raised as a
 * failure with an empty text.
 */
#include "session/web/web_requests.h"

#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "core/wire/reading_of.h"
#include "core/wire/redact.h"
#include "engine/net/http.h"
#include "engine/system/log.h"
#include "session/events.h"
#include "session/web/head_cache.h"
#include "session/web/keep_true.h"
#include "session/web/newest_word.h"
#include "session/web/picture_file.h"
#include "session/web/routes.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr auto browser = "User-Agent: Mozilla/5.0";

bool is_web_address(const std::string& url) {
    if (url.starts_with("http")) return true;
    log_warning("http创建失败 ", redacted(url));
    return false;
}

void succeed(const std::string& event_name, json answer, const std::any& about = {}) {
    events().raise(core_notify_http_response_successful, {event_name, answer, about});
}

void fail(const std::string& event_name, json reason, const std::any& about = {}, bool was_sent = true) {
    events().raise(core_notify_http_response_failed,
                   {.event_name = event_name, .response_data = reason, .about = about, .was_sent = was_sent});
}

// 0, an empty text and null are there too.
bool is_there(const json& answer, const char* key) { return answer.contains(key) && answer[key] != false; }

// The web API has grown over the years, and with it the ways to say yes. Code 300 is none: with it come
// refusals.
bool is_success(const json& answer) {
    // No code, a false one or a list with entries means yes at once. {"code":0} goes on to the
    // checks below, since 0 counts as there, and is refused unless one of them speaks for it.
    if (!is_there(answer, "code") || (answer["code"].is_array() && !answer["code"].empty())) return true;
    for (const char* key : {"share", "array", "img", "passive"})
        if (is_there(answer, key)) return true;
    // One of the three is enough: {"code":1,"state":200} is a success, {"code":300,"msg":"x"} is
    // not.
    const auto code = find_integer(answer, "code");
    return code == 200 || read_int(answer, "state") == 200 || read_text(answer, "msg") == "请求成功";
}

// Some refusals leave here without a failure event: location_request while DEBUG is above 0, and
// code -1 for the club's tables, which goes to the errand or, without one, into a short tip.
void refuse(const http_event& request, json& answer) {
    const int code = read_int(answer, "code");
    const std::string text = read_text(answer, "msg");
    if (request.event_name == "location_request" && the_build().DEBUG > 0) return;
    const bool is_too_soon = request.event_name == "club_room_tables_event" && code == -1;
    if (is_too_soon && the_errand) return the_errand->goes_unheard();  // it asks again
    if (is_too_soon) return show_finish_tip(text, 1);
    json reason = text.empty() ? "请求错误!" : text;  // an empty one would read as a time-out
    // The answer goes along by address and belongs to hear_body, so a listener must copy what it
    // wants to keep.
    events().raise(core_notify_http_response_failed,
                   {request.event_name, reason, code, read_int(answer, "gameId"), &answer, request.about});
    if (!routes().is_quiet(request.event_name)) events().raise(ui_notify_refused);
}

// These two raise the event that is due, and tell whether it was a success.

bool hear_body(const http_event& request, const std::string& body) {
    const std::string& id = request.event_name;
    auto answer = parse_json(body, id);
    // A bare number, text or null parses, but is no answer either. Where the request may be
    // booked, the failure says so instead of naming a format error.
    if (!answer || !answer->is_structured()) {
        fail(id, routes().may_be_booked(id) ? perhaps_booked : "解析格式错误!", request.about);
        return false;
    }
    constexpr std::size_t longest_logged = 4096;
    if (id != "request_headurl_event" && body.size() <= longest_logged)
        log_info(id, " ", redacted_json(*answer));
    // From here on a list is an empty object. That has no code, so [1,2] is heard as a success
    // with {} as its data.
    if (answer->is_array()) answer = json::object();
    const bool succeeded = is_success(*answer);
    if (succeeded)
        succeed(id, std::move(*answer), request.about);
    else
        refuse(request, *answer);
    return succeeded;
}

bool hear(const http_event& request, const http_answer& answer) {
    if (answer.ok() && !answer.body.empty()) return hear_body(request, answer.body);
    if (the_errand) the_errand->goes_unheard();
    const std::string& id = request.event_name;
    if (!answer.ok() && !answer.timed_out)
        log_info("http_connector.status === ", answer.status, " ", answer.error);
    // An answer that isn't ok raises a failure whatever the route; an ok one of no bytes does so
    // only where the route minds silence.
    if (!answer.ok() || routes().minds_silence(id)) {
        const bool is_silence = answer.ok() || answer.timed_out;
        const std::string text = answer.was_sent && routes().may_be_booked(id)
                                     ? perhaps_booked
                                     : "网络开小差~获取数据失败，请重试!erro:" + id;
        // Time-outs and ok answers of no bytes get the empty text. A status of 500 after sending
        // gives perhaps_booked where the route may book, otherwise the network text with the id at
        // its end.
        fail(id, is_silence ? "" : text, request.about, answer.was_sent);
    }
    if (routes().is_sent_once(id)) events().raise(ui_notify_refused);  // it may be booked all the same
    return false;
}

// `done` isn't called when the id or path is empty, the address is turned down or the time is
// over, so no caller may rely on it for tidying up.
void download_picture(const picture_download& request, std::function<void(picture_fate)> done,
                      picture_use use = picture_use::any) {
    if (request.event_name.empty() || request.save_to.empty() || !is_web_address(request.url)) return;
    // 8 << 20 is 8 * 1,048,576 = 8,388,608 bytes. An answer flagged as too long ends as refused,
    // and a head download remembers its address for that.
    constexpr std::size_t largest_picture = 8 << 20;
    web().send(
        {.url = request.url, .header = browser, .timeout = request.timeout, .most_bytes = largest_picture},
        [request, use, done = std::move(done)](const http_answer& answer) {
            if (answer.timed_out) return fail(request.event_name, "");
            if (answer.ok()) return store_picture(answer.body, use, request.save_to, done);
            log_info(request.event_name, ": status ", answer.status, " ", answer.error);
            done(answer.too_long ? picture_fate::refused : picture_fate::not_fetched);
        });
}

}  // namespace

void http_request(http_event request) {
    if (request.event_name.empty() || request.url.empty() || !is_web_address(request.url))
        return end_unsent(request);
    log_info(request.event_name, " ", redacted(request.url));
    // The callback holds its own copy of the request, but only a weak hold on the log-in. Once
    // that has expired, hear is skipped and raises nothing, yet `ended` is still called, with
    // false. The errand of this moment is kept too, so that the answer is heard on behalf of
    // whoever asked.
    web().send({.url = request.url,
                .method = request.method,
                .header = browser,
                .body = request.data,
                .timeout = request.timeout,
                .once = routes().is_sent_once(request.event_name)},
               [request, log_in = std::weak_ptr(g_client.log_in), asked = next_moment(),
                by = the_errand](const http_answer& answer) {
                   const answer_heard now(asked);
                   const on_errand still(by);
                   const reading_of its(request.event_name);
                   // Whoever has logged out meanwhile waits for nothing, and the next player even less.
                   const bool succeeded = !log_in.expired() && hear(request, answer);
                   if (request.ended) request.ended(succeeded);
               });
}

void http_download_request(head_download request) {
    const auto announce = [=](picture_fate fate) {
        if (fate == picture_fate::stored)
            events().raise(ui_notify_headimg_download_success, {request.user, request.save_to.string()});
        if (fate == picture_fate::refused && HeadCacheMgr) HeadCacheMgr->refused.insert(request.url);
    };
    download_picture({request.event_name, request.url, request.save_to, request.timeout}, announce,
                     picture_use::head);
}

void http_share_download_request(picture_download request, std::string title, std::string content,
                                 std::string app_url) {
    download_picture(request, [=](picture_fate fate) {
        const bool stored = fate == picture_fate::stored;
        // Both events carry this object. A time-out doesn't come here: download_picture raises it
        // with a plain empty text, so whoever hears the failure must be ready for either shape.
        json told = {{"title", title},
                     {"content", content},
                     {"app_url", app_url},
                     {"img_path", stored ? request.save_to.string() : ""}};
        if (stored)
            succeed(request.event_name, told);
        else
            fail(request.event_name, told);
    });
}

void http_download_imcode_request(picture_download request) {
    download_picture(request, [=](picture_fate fate) {
        if (fate == picture_fate::stored)
            return succeed(request.event_name, {{"img_path", request.save_to.string()}});
        fail(request.event_name,
             fate == picture_fate::not_written ? json::object() : json::array({"下载失败"}));
    });
}

// The failure carries an empty object, so it doesn't name the product; nor does the time-out.
void http_download_im_withid_request(picture_download request, int product_id) {
    download_picture(request, [=](picture_fate fate) {
        if (fate == picture_fate::stored)
            succeed(request.event_name, {{"img_path", request.save_to.string()}, {"product_id", product_id}});
        else
            fail(request.event_name, json::object());
    });
}

}  // namespace lumora
