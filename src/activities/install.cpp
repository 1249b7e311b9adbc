/*
 * Connects the activities to the client at start-up. install_activities() fills the hook that
 * opens the voucher dialog, lets each group of activities enter its own routes, and then enters
 * the idle ones from a table that pairs a request id with an event.
 */
#include "activities/install.h"

#include "activities/packets/redpacket_my_dlg.h"
#include "activities/routes.h"

namespace lumora {

namespace {

// Of activities that have ended: nobody asks, and nobody listens.
constexpr std::pair<const char*, event<nlohmann::json>> idle_routes[] = {
    {"item_mail_message_event", {"ui_notify_mail_state"}},
    {"task_message_event", {"ui_notify_task_message"}},
    {"task_lingqu_event", {"ui_notify_lingjiangli"}},
    {"liquan_message_event", {"ui_notify_liquan_message"}},
    {"old_user_play_event", {"ui_notify_play_info"}},
    {"receive_award_event", {"ui_notify_receive_award"}},
    {"zhuanpan_request_choujiang_state", {"ui_notify_updata_choujiang_state"}},
    {"zhuanpan_request_choujiang", {"ui_notify_updata_choujiang"}},
    {"zhuanpan_request_myitem", {"ui_notify_updata_myitem"}},
    {"zhuanpan_request_choujiang_rollInfo", {"ui_notify_updata_rollInfo"}},
    {"request_superActivity_state", {"ui_notify_superActivity_state"}},
    {"request_hall_superActivity_state", {"ui_notify_hall_superActivity_state"}},
    {"change_sign_event", {"ui_notify_change_sign_success"}},
    {"request_update_user_chat_info", {"ui_notify_update_user_chat_info"}},
};

}  // namespace

void install_activities(module_hooks& hooks) {
    // Captures nothing: whoever calls the hook hands over the node on which the dialog opens.
    hooks.open.vouchers = [](node& root) { open<RedpacketMyDlg>(root); };

    enter_share_document_route();
    enter_sign_in_routes();
    enter_task_routes();
    enter_notice_routes();
    enter_invitation_routes();
    enter_union_routes();
    // One relay for each pair, so an answer to "task_message_event" is raised as
    // ui_notify_task_message. An entry in the table is enough for a route that needs no handling
    // of its own.
    for (auto [id, raised] : idle_routes) routes().on_success(id, relay_answer(raised));
}

}  // namespace lumora
