#include "core/views/portraits.h"

#include "core/app/hooks.h"
#include "core/events.h"
#include "core/views/resources.h"
#include "engine/scene/round.h"

namespace lumora {

void portraits::show(image& head, int user) {
    std::erase_if(shown, [&](auto& one) { return !one.first || one.first.get() == &head; });
    shown.emplace_back(head, user);
    head.show_picture(HEAD_COMMON_URL, true);
    head.set_effect(round_effect());
    request(user);
}

void portraits::request(int user) {
    listen();
    if (user == 0) return;
    if (hooks().heads.await_address(user)) {
        load_head_uid_list.insert(user);
        return;
    }
    // A frame later, so that who asks while opening hears of a picture that is there already.
    owner.after(1. / 60, [user] { hooks().heads.download(user, hooks().heads.address(user)); });
}

void portraits::listen() {
    if (std::exchange(hears, true)) return;
    events().listen(owner, ui_notify_update_new_head_url, [this](const head_address& known) {
        if (load_head_uid_list.erase(known.uid)) request(known.uid);
    });
    events().listen(owner, ui_notify_headimg_download_success, [this](const head_image& arrived) {
        for (auto& [head, user] : shown)
            if (head && user == arrived.user && !head->show_picture(arrived.img_path, true))
                head->show_picture(HEAD_COMMON_URL, true);
    });
}

}  // namespace lumora
