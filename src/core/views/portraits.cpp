/*
 * Brings players' heads into images in two steps that may both take time: first the address, then
 * the file. A request either notes the user as waiting for an address or starts the download, and
 * two events on the owner carry it on from there. The list of shown images decides where an
 * arriving file goes.
 */
#include "core/views/portraits.h"

#include "core/app/hooks.h"
#include "core/events.h"
#include "core/views/resources.h"
#include "engine/scene/image.h"

namespace lumora {

void portraits::show(image& head, int user) {
    // Forgets images that are gone, and whoever this image showed before; otherwise a late file of
    // the earlier player would replace the new one.
    std::erase_if(shown, [&](auto& one) { return !one.first || one.first.get() == &head; });
    shown.emplace_back(head, user);
    const std::string known = hooks().heads.at_hand(user);
    head.show_picture(known.empty() ? HEAD_COMMON_URL : known, true);
    head.set_effect(round_effect());
    request(user);
}

void portraits::request(int user) {
    listen();
    // User 0 keeps the usual head, and nothing is fetched.
    if (user == 0) return;
    if (hooks().heads.await_address(user)) {
        load_head_uid_list.insert(user);
        return;
    }
    // A frame later, so that who asks while opening hears of a picture that is there already.
    owner.after(1. / 60, [user] { hooks().heads.download(user, hooks().heads.address(user)); });
}

void portraits::listen() {
    // Registers once, however many heads are asked for. After uninit the next request registers
    // again.
    if (std::exchange(hears, true)) return;
    events().listen(owner, ui_notify_update_new_head_url, [this](const head_address& known) {
        // Only an id that was waiting asks again, so a repeated event starts no second download.
        if (load_head_uid_list.erase(known.uid)) request(known.uid);
    });
    events().listen(owner, ui_notify_headimg_download_success, [this](const head_image& arrived) {
        for (auto& [head, user] : shown)
            if (head && user == arrived.user && !head->show_picture(arrived.img_path, true))
                head->show_picture(HEAD_COMMON_URL, true);
    });
}

node* api_create_circle_ImageView(const std::string& picture, node& place, node* parent) {
    constexpr const char* ring_picture = "common/load_img/common/hall_headbg.png";
    constexpr const char* ring_name = "head_frame_im999";

    const frame head = pictures().find(picture);
    const frame mask = pictures().find(HEAD_MASK_URL);
    // Checked before the old head is removed, so a missing picture leaves that one standing.
    if (!head || !mask || !parent) return nullptr;

    constexpr const char* its_head = "round_head";
    if (const auto old = place.value<handle<>>(its_head)) old->remove();
    // A place that is itself the parent must stay visible, or the new head would vanish with it.
    const bool inside = &place == parent;
    place.set_visible(inside);

    // One node for picture and ring, so that the next head replaces both.
    auto& round = parent->add<node>();
    round.set_name(ring_name);
    place.set_value(its_head, handle<>(round));
    const extent full = mask.part.size;
    const extent room = place.size();
    round.set_scale(std::min(room.width / full.width, room.height / full.height));
    round.set_position(inside ? vec2{room.width / 2, room.height / 2} : place.position());

    auto& face = round.add<image>();
    face.set_size(full);
    face.show_frame(head, true);
    face.set_effect(round_effect());
    round.add<image>(ring_picture);
    return &round;
}

}  // namespace lumora
