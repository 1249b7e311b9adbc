#include "widgets/notices/notices.h"

#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/views/display_levels.h"
#include "session/entry/update_manager.h"
#include "session/events.h"
#include "session/links/shut_out.h"
#include "widgets/events.h"
#include "widgets/notices/loading.h"
#include "widgets/notices/msg_box.h"

namespace lumora {

namespace {

const int box_tag = game_scene_tag(msg_box::class_name).value();
const int second_box_tag = box_tag + 100;
const int lock_tag = game_scene_tag(loading::class_name).value();

// The latest request wins, and the answers of the one before are never asked for.
void show_box(node& on, const msg_box_data& data, int tag) {
    if (node* old = on.child(tag)) old->node::remove();  // at once, though it may be popping out
    if (auto* box = open<msg_box>(on, data)) box->set_tag(tag);
}

loading* standing_lock(node& on) { return dynamic_cast<loading*>(on.child(lock_tag)); }

void lock(node& on, const notice_rules& rules, const lock_request& request) {
    if (g_client.is_shut_out()) return;
    loading* overlay = standing_lock(on);
    if (overlay)
        overlay->update(request);
    else
        overlay = open<loading>(on, request);
    if (!overlay) return;

    if (rules.enters_rooms) overlay->updateLoadingName(request.loading_name);
    if (rules.knows_strong_locks) overlay->is_strong |= request.is_strong;
    if (rules.dims > 0) overlay->setIsShowBg(request.isShowBg, rules.dims);
}

void unlock(node& on, const unlock_request& request) {
    loading* overlay = standing_lock(on);
    if (overlay && (!overlay->is_strong || request.is_strong)) overlay->remove();
}

void show_boxes(view& root, const notice_rules& rules) {
    node& on = rules.boxes ? *rules.boxes : root.root_node();
    events().listen(root, ui_notify_open_msg_box, [&on, change = rules.change_box](msg_box_data asked) {
        if (g_client.is_shut_out()) return;
        if (change) change(asked);
        show_box(on, asked, box_tag);
    });
    if (rules.closes_boxes)
        events().listen(root, ui_notify_close_msg_box, [&on] {
            if (auto* box = dynamic_cast<msg_box*>(on.child(box_tag))) box->remove();
        });

    // Beside the first: a table has closed, and the player may have been asked something else.
    events().listen(root, ui_notify_open_msg_box_1, [&root](const msg_box_data& asked) {
        show_box(root.root_node(), g_client.is_shut_out() ? shut_out_box() : asked, second_box_tag);
    });
    // Comes with each press while the connection is gone; once is enough.
    events().listen(root, ui_notify_socket_msg_box, [&root](const msg_box_data& asked) {
        if (!root.child(box_tag) && !g_client.is_shut_out()) show_box(root, asked, box_tag);
    });
}

void show_locks(view& root, const notice_rules& rules) {
    node& on = rules.locks ? *rules.locks : root.root_node();
    events().listen(root, ui_notify_lock_screen, [&on, rules](const lock_request& request) {
        if (!the_errand && (!rules.ignores_locks || !rules.ignores_locks())) lock(on, rules, request);
    });
    events().listen(root, ui_notify_unlock_screen, [&on, rules](const unlock_request& request) {
        if (g_client.is_shut_out() || !rules.ignores_unlocks || !rules.ignores_unlocks()) unlock(on, request);
    });
    if (rules.enters_rooms)
        events().listen(root, ui_notify_loading_timeout, [](const loading_timeout& over) {
            if (over.loading_name == connect_room_socket) give_up_entering();
        });
}

}  // namespace

void show_notices(view& root, notice_rules rules) {
    show_boxes(root, rules);
    show_locks(root, rules);
    // A screen hears nothing until its scene runs, and this may have been said before.
    root.after(0, [] {
        if (g_client.is_shut_out()) events().raise(ui_notify_open_msg_box_1, shut_out_box());
    });
}

}  // namespace lumora
