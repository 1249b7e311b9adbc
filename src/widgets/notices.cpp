/*
 * Lets a root view answer requests for message boxes, locks and unlocks, on the nodes that the
 * rules name or else on its root node. A new box replaces the standing one, while a new lock
 * updates the standing overlay. Nothing is remembered here: each request looks for the box or
 * overlay among the node's children by its class tag.
 */
#include "widgets/notices.h"

#include "core/display_levels.h"
#include "widgets/loading.h"
#include "widgets/msg_box.h"

namespace lumora {

namespace {

template <class View>
View* standing(node& on) {
    // Null when no child has the tag, and also when the child that has it is of another type.
    return dynamic_cast<View*>(on.child(game_scene_tag(View::class_name).value()));
}

// The latest request wins, and the answers of the one before are never asked for.
void show_box(node& on, msg_box_data data) {
    if (node* old = standing<msg_box>(on)) old->remove();
    open<msg_box>(on, std::move(data));
}

void lock(node& on, const notice_rules& rules, const lock_request& request) {
    auto* overlay = standing<loading>(on);
    if (overlay)
        overlay->update(request);
    else
        overlay = open<loading>(on, request);
    if (!overlay) return;

    if (rules.reports_names) overlay->updateLoadingName(request.loading_name);
    // Strength only adds up: a weak request after a strong one leaves the lock strong, so a weak
    // unlock still can't end it.
    if (rules.knows_strong_locks) overlay->is_strong |= request.is_strong;
    if (rules.dims > 0) overlay->setIsShowBg(request.isShowBg, rules.dims);
}

void unlock(node& on, const unlock_request& request) {
    auto* overlay = standing<loading>(on);
    if (overlay && (!overlay->is_strong || request.is_strong)) overlay->leave();
}

}  // namespace

void show_notices(view& root, notice_rules rules) {
    node& boxes = rules.boxes ? *rules.boxes : root.root_node();
    node& locks = rules.locks ? *rules.locks : root.root_node();
    // Holds its own copy of the rules, as the listeners use it after this call has returned. The
    // question is put anew at each lock and unlock.
    auto ignored = [rules] { return rules.ignores_locks && rules.ignores_locks(); };

    events().listen(root, ui_notify_open_msg_box, [&boxes, rules](const msg_box_data& asked) {
        msg_box_data data = asked;
        if (rules.change_box) rules.change_box(data);
        show_box(boxes, std::move(data));
    });
    events().listen(root, ui_notify_lock_screen, [&locks, rules, ignored](const lock_request& request) {
        if (!ignored()) lock(locks, rules, request);
    });
    events().listen(root, ui_notify_unlock_screen, [&locks, ignored](const unlock_request& request) {
        if (!ignored()) unlock(locks, request);
    });
}

}  // namespace lumora
