#include "mail/mail_data.h"

#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_each.h"
#include "mail/events.h"
#include "mail/mail_manager.h"
#include "session/web/ask.h"
#include "session/web/awards.h"
#include "session/web/booking.h"
#include "shop/events.h"

namespace lumora {

namespace {

constexpr const char* list_request = "request_mail_list_event";
constexpr const char* read_request = "send_mail_read";
constexpr const char* reward_request = "request_mail_reward";
constexpr const char* invitation_request = "request_club_invite";

void credit(const award& gift) {
    if (gift.type == good_type::fk) {
        set_my_diamond(get_my_diamond() + gift.num);
        events().raise(ui_notify_update_diamond);
    } else if (gift.type == good_type::jb) {
        set_my_coin_game(get_my_coin() + gift.num);
        events().raise(ui_notify_update_coin);
    } else if (gift.type == good_type::hb) {
        set_my_ticket(get_my_ticket() + gift.num);
        events().raise(ui_notify_update_ticket);
    }
}

}  // namespace

struct mail_data::claim {
    std::int64_t id;
    balances before = my_balances();
    std::shared_ptr<bool> credited = std::make_shared<bool>(false);
};

mail_data::mail_data() {
    listen(core_notify_http_response_successful, [this](const http_response& answer) { succeeded(answer); });
}

const mail_record* mail_data::find(std::int64_t id) const {
    const auto found = std::ranges::find(list, id, &mail_record::id);
    return found == list.end() ? nullptr : &*found;
}

mail_record* mail_data::own(std::int64_t id) { return const_cast<mail_record*>(find(id)); }

// ---- requests

void mail_data::request_list() {
    events().raise(ui_notify_lock_screen, {.text = "正在请求邮件列表...."});
    ask_web(list_request, "api/mail/list");
}

// The count goes out with the word that changes it, and may overtake that: it is asked for once more when the
// last unread mail has been answered.
void mail_data::send_read(std::int64_t id) {
    ask_web(read_request, "api/mail/read", {{"mailId", id}}, which_mail{id});
    request_unread_count();
}

// Gifts that were paid out and not credited here, as when the dialog has closed, come with the balances.
void mail_data::request_reward(std::int64_t id) {
    const claim asked{id};
    ask_to_book(reward_request, "api/mail/reward", {{"mailId", id}}, asked,
                [credited = asked.credited](bool paid) {
                    if (paid && !*credited) request_balances();
                });
}

void mail_data::answer_invitation(std::int64_t id, bool agree) {
    ask_web(invitation_request, "vip/inviteOperate", {{"mailId", id}, {"agree", int(agree)}}, which_mail{id});
}

// ---- answers

void mail_data::succeeded(const http_response& answer) {
    const std::string& id = answer.event_name;
    if (id != list_request && id != read_request && id != reward_request && id != invitation_request &&
        id != new_mail_push)
        return;
    unlock_screen();
    if (id == new_mail_push) pushed_while_open = true;
    if (id == list_request) listed(answer.response_data);

    if (const auto* asked = asked_about<claim>(answer))
        if (mail_record* mail = own(asked->id)) rewarded(*mail, *asked);
    if (const auto* asked = asked_about<which_mail>(answer))
        if (mail_record* mail = own(asked->id))
            id == read_request ? was_read(*mail) : invitation_answered(*mail, answer.response_data);
}

void mail_data::listed(const nlohmann::json& answer) {
    list = read_each(answer, "data", read_mail);
    sort_mails(list);
    check_badge();
    events().raise(ui_notify_mail_info);
}

void mail_data::was_read(mail_record& mail) {
    if (mail.state == mail_state::not_read) mail.state = mail_state::read;
    check_badge();
}

// Balances that have changed since the claim may be the server's, with these gifts in them.
void mail_data::rewarded(mail_record& mail, const claim& asked) {
    if (std::exchange(mail.state, mail_state::reward) == mail_state::reward) return;
    *asked.credited = my_balances() == asked.before;
    if (*asked.credited) std::ranges::for_each(mail.gifts, credit);
    events().raise(ui_notify_mail_reward, {mail.id, {mail.gifts, asked.before}});
}

void mail_data::invitation_answered(const mail_record& mail, const nlohmann::json& answer) {
    if (find_int(answer, "agree") != 0) return events().raise(ui_notify_close_mail_view);
    std::erase_if(list, [id = mail.id](const mail_record& one) { return one.id == id; });
    events().raise(ui_notify_mail_info);
}

void mail_data::check_badge() const {
    if (pushed_while_open || std::ranges::count(list, int(mail_state::not_read), &mail_record::state) > 0)
        return;
    g_mail_mgr->set_new_mail_state(false);
    events().raise(ui_notify_update_red_dot);
}

}  // namespace lumora
