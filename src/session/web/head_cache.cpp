/*
 * Finds out the addresses of users' head pictures and fetches the pictures to disk. Wishes gather
 * in need_request_list until a timer sends up to five of them in one request; the answers fill
 * head_datas and raise an event for each user. download_headimg then takes an address, and either
 * announces a file that is already there or starts a download. Arrivals come back as an event,
 * from which the cache learns the path.
 */
#include "session/web/head_cache.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/player/user_record.h"
#include "core/views/resources.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "engine/drawing/picture.h"
#include "session/web/picture_file.h"

namespace lumora {

namespace {

constexpr std::size_t every_max = 5;  // users in one request
constexpr int request_every = 2;      // requests for one user, in the whole run
constexpr double request_interval = 0.5;

void announce(int user, const std::string& path) {
    events().raise(ui_notify_headimg_download_success, {user, path});
}

}  // namespace

head_cache::head_cache() {
    HeadCacheMgr = this;
    answers = events().listen(core_notify_http_response_successful,
                              [this](const http_response& answer) { hear(answer); });
    arrivals = events().listen(ui_notify_headimg_download_success, [this](const head_image& arrived) {
        head_datas[arrived.user].file = arrived.img_path;
    });
}

head_cache::~head_cache() {
    // The timer's callback holds `this`, so it must not outlive the cache.
    the_clock().cancel(batch);
    HeadCacheMgr = nullptr;
}

// True while an address may still come. False means that it is known, or that both requests were
// used up and none is under way.
bool head_cache::await_address(int user) {
    head_data& head = head_datas[user];
    // Tested first, because requestIng stays set after the address has come.
    if (head.hasLoading) return false;
    if (!head.requestIng && head.requestNum < request_every) {
        // Asking again renews the time, which moves the user to the front of the next batch.
        need_request_list[user] = the_clock().now();
        checkDelayRequest();
    }
    return head.requestIng || need_request_list.contains(user);
}

std::string head_cache::at_hand(int user) {
    const std::string& file = head_datas[user].file;
    // A known path is not enough: if the picture is no longer loaded, the result is empty.
    return !file.empty() && pictures().has(file) ? file : "";
}

void head_cache::checkDelayRequest() {
    // A batch other than 0 means that a timer is running, so there is one at most.
    if (!batch && !need_request_list.empty())
        batch = the_clock().after(request_interval, [this] { checkRequestHeadList(); });
}

std::string head_cache::getHeadUrlByID(int user) { return head_datas[user].head_url; }

// The latest wishes first: the rows that a list shows now must not wait behind those that it has flown past.
void head_cache::checkRequestHeadList() {
    std::string users;
    for (std::size_t count = 0; count < every_max && !need_request_list.empty(); ++count) {
        // Of seven wishes the five newest go now, and the other two wait for the next timer.
        const auto latest =
            std::ranges::max_element(need_request_list, {}, [](auto& one) { return one.second; });
        const int user = need_request_list.extract(latest).key();
        head_data& head = head_datas[user];
        head.requestIng = true;
        ++head.requestNum;
        users += (users.empty() ? "" : ",") + std::to_string(user);
    }
    // Cleared first, or checkDelayRequest() would believe the timer still running and leave the
    // remaining wishes without one.
    batch = 0;
    checkDelayRequest();
    // The wishes may have gone since the timer was set, by an answer or at the log-in.
    if (!users.empty())
        g_notifyer->request_http_event(
            {.event_name = "request_headurl_event",
             .url = with_query(web_api() + "user/userHeadImg",
                               {{"sid", get_my_sid()}, {"userIds", encoded{users}}})});
}

void head_cache::hear(const http_response& answer) {
    if (answer.event_name != "request_headurl_event") return;
    for (const auto& each : read_list(read_object(answer.response_data, "data"), "headImgArr"))
        if (const int user = read_int(each, "userId")) setHeadDataSuc(user, read_text(each, "headImg"));
}

void head_cache::setHeadDataSuc(int user, const std::string& url) {
    head_data& head = head_datas[user];
    head.head_url = url;
    // An empty address counts as an answer too: the user is not asked for again, and
    // download_headimg() gives him the common picture.
    head.hasLoading = true;
    need_request_list.erase(user);
    events().raise(ui_notify_update_new_head_url, {user});
}

// Users whose answer never came may be asked for again, but requestNum stays, so the limit holds.
// Refused addresses get another chance.
void head_cache::clearAllRequestIng() {
    for (auto& [user, head] : head_datas) head.requestIng = false;
    refused.clear();
    if (g_client.CURRENT_SCENE == app_state::login) need_request_list.clear();
}

// The cache must exist by now, unless the address is empty.
void download_headimg(int user, const std::string& url) {
    if (url.empty()) return announce(user, HEAD_COMMON_URL);
    if (HeadCacheMgr->refused.contains(url)) return;
    // The address is part of the name, so a changed picture gets a file of its own instead of the
    // old one.
    const auto file = custom_user_head_path() / (std::to_string(user) + "_" + to_md5(url) + ".jpg");
    if (is_light_head(file)) return announce(user, file.string());

    // Whoever asks while it is on its way hears of its arrival too.
    static std::map<std::filesystem::path, std::weak_ptr<void>> arriving;
    std::erase_if(arriving, [](auto& one) { return one.second.expired(); });
    if (arriving.contains(file)) return;
    // After the return only the request holds this token. Once it is released the entry counts as
    // expired, and the same file may be fetched again.
    const auto under_way = std::make_shared<int>();
    arriving[file] = under_way;
    g_notifyer->request_http_download_event({.event_name = "download_head_img",
                                             .url = url,
                                             .user = user,
                                             .save_to = file,
                                             .timeout = 15,
                                             .under_way = under_way});
}

}  // namespace lumora
