#include "session/web/picture_cache.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/views/resources.h"
#include "core/wire/read_json.h"
#include "engine/scene/image.h"
#include "session/web/routes.h"
#include "session/web/web_requests.h"

namespace lumora {

namespace {

constexpr double one_frame = 1. / 60;
constexpr double patience = 15;
constexpr const char* wish_name = "picture_wish";

void fetch_now(const picture_kind& kind, const std::string& url, int product_id) {
    const std::string path = cached_picture_path(kind, url, product_id);
    if (files().exists(path)) return events().raise(kind.arrived, {path, product_id});
    const picture_download download{kind.request_id, url, path, patience};
    if (product_id)
        http_download_im_withid_request(download, product_id);
    else
        http_download_imcode_request(download);
}

}  // namespace

std::string cached_picture_path(const picture_kind& kind, const std::string& url, int product_id) {
    const std::string name =
        product_id ? std::to_string(product_id) + "_" + to_md5(url) + ".jpg" : to_md5(url) + ".png";
    return (custom_user_head_path() / (kind.prefix + name)).string();
}

void fetch_picture(node& asker, const picture_kind& kind, const std::string& url, int product_id) {
    if (!url.empty()) asker.after(one_frame, [=] { fetch_now(kind, url, product_id); });
}

// A wish is a child of the asker: its delay and its hearing end with it.
void await_picture(node& asker, const picture_kind& kind, const std::string& url,
                   std::function<void(const std::string&)> arrived, int product_id) {
    if (node* earlier = asker.child(wish_name)) earlier->remove();
    if (url.empty()) return;
    auto& wish = asker.add<node>();
    wish.set_name(wish_name);
    events().listen(
        wish, kind.arrived,
        [&wish, wanted = cached_picture_path(kind, url, product_id), arrived](const cached_picture& came) {
            if (came.img_path != wanted) return;
            wish.remove();
            arrived(came.img_path);
        });
    fetch_picture(wish, kind, url, product_id);
}

void show_cached_picture(image& into, const picture_kind& kind, const std::string& url, int product_id) {
    auto show = [&into](const std::string& img_path) {
        into.show_picture(img_path, true);
        into.set_visible(true);
    };
    await_picture(into, kind, url, show, product_id);
}

void enter_picture_routes(route_table& table) {
    using namespace picture_of;
    // The promoter's pictures come under the id of shares.
    for (const auto& kind :
         {vip, buy_card, share, activity, task_share, union_share, union_card, hall_share, goods})
        table.on_success(kind.request_id, [arrived = kind.arrived](const http_response& answer) {
            const auto& told = answer.response_data;
            events().raise(arrived, {read_text(told, "img_path"), read_int(told, "product_id")});
        });
}

}  // namespace lumora
