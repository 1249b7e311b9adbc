/*
 * Brings pictures to nodes by way of files. await_picture hangs a picture_wish on the asker,
 * entered under the path that the file will have; a frame later fetch_now either finds that file
 * or starts a download. Both ways end in fulfil_all, the second through the routes set below, and
 * it serves the running wishes for that path. So the path given to a download must come back
 * unchanged as img_path, or no wish is met.
 */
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
constexpr const char* wish_name = "picture_wish";

// What one node waits for. It is his child, so that it ends with him.
class picture_wish final : public node {
public:
    picture_wish(std::string file, std::function<void(const std::string&)> arrived)
        : arrived(std::move(arrived)), place(all.emplace(std::move(file), this)) {
        set_name(wish_name);
    }
    // A multimap's iterator holds while other entries come and go, so this takes out just its own
    // entry, though several may share the path.
    ~picture_wish() override { all.erase(place); }

    static void fulfil_all(const std::string& file) {
        // Collected first, since arrived may add or remove wishes and so change the range; the
        // handles tell which are gone by their turn.
        std::vector<handle<picture_wish>> waiting;
        for (auto [one, end] = all.equal_range(file); one != end; ++one) waiting.emplace_back(*one->second);
        for (const auto& wish : waiting)
            if (wish && wish->running()) wish->fulfil(file);
    }

private:
    void fulfil(const std::string& file) {
        // Taken off before arrived runs, so that a wish which arrived makes for the same node
        // finds no earlier one.
        remove();
        arrived(file);
    }

    // A shop has hundreds of pictures, and each is news to a single card.
    static inline std::multimap<std::string, picture_wish*> all;

    std::function<void(const std::string&)> arrived;
    decltype(all)::iterator place;
};

void fetch_now(const picture_kind& kind, const std::string& url, int product_id) {
    const std::string path = cached_picture_path(kind, url, product_id);
    if (files().exists(path)) return picture_wish::fulfil_all(path);
    const picture_download download{kind.request_id, url, path, picture_patience};
    if (product_id)
        http_download_im_withid_request(download, product_id);
    else
        http_download_imcode_request(download);
}

}  // namespace

// The address goes in as its MD5, so a changed address gives a new file. Product 12 of goods gives
// exchange12_, the hash and .jpg; vip without a product gives share_vip_, the hash and .png.
std::string cached_picture_path(const picture_kind& kind, const std::string& url, int product_id) {
    const std::string name =
        product_id ? std::to_string(product_id) + "_" + to_md5(url) + ".jpg" : to_md5(url) + ".png";
    return (custom_user_head_path() / (kind.prefix + name)).string();
}

void await_picture(node& asker, const picture_kind& kind, const std::string& url,
                   std::function<void(const std::string&)> arrived, int product_id) {
    if (node* earlier = asker.child(wish_name)) earlier->remove();
    if (url.empty()) return;
    auto& wish = asker.add<picture_wish>(cached_picture_path(kind, url, product_id), std::move(arrived));
    // The timer belongs to the wish, not to the asker: a wish replaced within the frame takes its
    // fetch with it.
    wish.after(one_frame, [=] { fetch_now(kind, url, product_id); });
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
        table.on_success(kind.request_id, [](const http_response& answer) {
            picture_wish::fulfil_all(read_text(answer.response_data, "img_path"));
        });
    // Screens ask for these by themselves; the others he shares, and waits for.
    for (const auto& kind : {vip, buy_card, share, activity, union_share, union_card, goods})
        table.quiet(kind.request_id);
    for (const char* of_heads : {"request_headurl_event", "download_head_img"}) table.quiet(of_heads);
}

}  // namespace lumora
