/*
 * Keeps the list of the open mailbox, sends its requests and works their answers into the list.
 * The routes only raise each answer as an event, and an open `mail_data` listens for it and tells
 * the dialog by events of its own. A request carries its subject, by which the answer finds its
 * mail again. Answers can come late or out of order, so a mail's state only ever rises here.
 */
#include "mail/mail_data.h"

#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_each.h"
#include "mail/events.h"
#include "mail/mail_manager.h"
#include "session/web/ask.h"
#include "session/web/balances.h"
#include "shop/events.h"

namespace lumora {

namespace {

using claim = mail_manager::claim;

// A request's id, and the event by which its route hands the answer to the mailbox that is open.
constexpr event<http_response> list_request{"request_mail_list_event"};
constexpr event<http_response> read_request{"send_mail_read"};
constexpr event<http_response> reward_request{"request_mail_reward"};
constexpr event<http_response> invitation_request{"request_club_invite"};
constexpr event<http_response> new_mail{new_mail_push};

auto is_mail(std::int64_t id) {
    // The id is copied into the test, as callers pass that of a record which the erasing moves or
    // destroys.
    return [id](const mail_record& one) { return one.id == id; };
}

void credit(const award& gift) {
    // Other kinds of gift change no balance here.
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

mail_data::mail_data() {
    newest_list.refuse_earlier();
    listen(list_request, [this](const http_response& answer) { listed(answer); });
    listen(read_request, [this](const http_response& answer) { was_read(answer); });
    // Answers taken by `hear` unlock the screen first. The two above do not: `listed` unlocks by
    // itself once it accepts the answer, and `was_read` leaves the lock alone.
    hear(reward_request, &mail_data::rewarded);
    hear(invitation_request, &mail_data::invitation_answered);
    hear(new_mail, &mail_data::pushed);
}

void mail_data::enter_routes(route_table& table) {
    table.never_repeat(invitation_request.name);
    table.quiet(read_request.name);
    for (const auto what : {list_request, read_request, reward_request, invitation_request, new_mail})
        table.on_success(what.name, [what](http_response answer) { events().raise(what, answer); });
    table.on_failure(reward_request.name, [&table](const http_failure& failure) {
        const auto* asked = asked_about<claim>(failure);
        // This goes to the manager, not to a `mail_data`, so a refusal is noted even when no
        // mailbox is open. The general handling follows in either case.
        if (asked && failure.lua_json) g_mail_mgr->claim_refused(*asked);
        table.general_failure(failure);
    });
}

void mail_data::hear(event<http_response> what, void (mail_data::*take)(const http_response&)) {
    listen(what, [this, take](const http_response& answer) {
        unlock_screen();
        (this->*take)(answer);
    });
}

const mail_record* mail_data::find(std::int64_t id) const {
    const auto found = std::ranges::find(list, id, &mail_record::id);
    // The pointer goes into `list`, and holds only until the list is changed.
    return found == list.end() ? nullptr : &*found;
}

// `Subject` must be the type that the request was sent with: `claim` for a reward, `which_mail`
// for the others. The result is null if the answer has no such subject or its mail has left the
// list.
template <class Subject>
mail_record* mail_data::mail_of(const http_response& answer) {
    const auto* asked = asked_about<Subject>(answer);
    return asked ? const_cast<mail_record*>(find(asked->id)) : nullptr;
}

// ---- requests

void mail_data::request_list() {
    events().raise(ui_notify_lock_screen, {.text = "正在请求邮件列表...."});
    ask_web(list_request.name, "api/mail/list");
}

// The count would overtake the word that changes it.
void mail_data::send_read(std::int64_t id) {
    ask_web(read_request.name, "api/mail/read", {{"mailId", id}}, which_mail{id},
            [](bool) { events().raise(ui_notify_update_red_dot); });
}

void mail_data::request_reward(std::int64_t id) {
    // The claim is begun before the request goes out, and comes back with the answer for
    // `rewarded` to compare.
    ask_to_book(reward_request.name, "api/mail/reward", {{"mailId", id}}, g_mail_mgr->begin_claim(id));
}

void mail_data::answer_invitation(std::int64_t id, bool agree, request_ended ended) {
    ask_web(invitation_request.name, "vip/inviteOperate", {{"mailId", id}, {"agree", int(agree)}},
            which_mail{id}, std::move(ended));
}

// ---- answers

// What an earlier opening has asked for may come first, or when the player is reading already.
void mail_data::listed(const http_response& answer) {
    // An outdated answer leaves the screen locked, for the newer one to unlock.
    if (!newest_list.note()) return;
    unlock_screen();
    auto came = read_each(answer.response_data, "data", read_mail);
    declined.unknown_to_answer([&](std::int64_t id) { std::erase_if(came, is_mail(id)); });
    // What he has read or taken since he asked for it stays so.
    for (mail_record& mail : came)
        if (const mail_record* before = find(mail.id)) mail.state = std::max(mail.state, before->state);
    sort_mails(came);
    // Those that he has before him stay where they are.
    std::ranges::stable_sort(came, {}, [this](const mail_record& mail) {
        const mail_record* before = find(mail.id);
        // New mails get -1 and come first, in the order just sorted. With A, B in the old list, an
        // answer C, B, A, D becomes C, D, A, B. The old list is needed for this, so it is replaced
        // only afterwards.
        return before ? before - list.data() : -1;
    });
    list = std::move(came);
    if (has_read_all()) {
        g_mail_mgr->set_new_mail_state(false);
        events().raise(ui_notify_update_red_dot);
    }
    events().raise(ui_notify_mail_info);
}

void mail_data::was_read(const http_response& answer) {
    mail_record* mail = mail_of<which_mail>(answer);
    if (!mail) return;
    // A mail whose gifts were taken meanwhile must not fall back to read.
    if (mail->state == mail_state::not_read) mail->state = mail_state::read;
    if (has_read_all()) g_mail_mgr->set_new_mail_state(false);
}

// The record may hold the gifts already: by an earlier claim, or by balances that have overtaken this answer.
void mail_data::rewarded(const http_response& answer) {
    mail_record* mail = mail_of<claim>(answer);
    // A second answer for the same mail ends here, without credit or event.
    if (!mail || std::exchange(mail->state, mail_state::reward) == mail_state::reward) return;
    const claim& asked = *asked_about<claim>(answer);
    // Credited only while the balances are those from before the claim. With 100 before and a gift
    // of 20, 100 becomes 120; if 120 has arrived already, nothing is added. The dialog is told in
    // both cases.
    if (asked.is_first && my_balances() == asked.before) std::ranges::for_each(mail->gifts, credit);
    events().raise(ui_notify_mail_reward, {mail->id, {mail->gifts, asked.before}});
}

void mail_data::invitation_answered(const http_response& answer) {
    const mail_record* mail = mail_of<which_mail>(answer);
    if (!mail) return;
    if (find_int(answer.response_data, "agree") != 0) return events().raise(ui_notify_close_mail_view);
    // Noted before the erasing, since `mail` points into the list.
    declined.hear(mail->id);
    std::erase_if(list, is_mail(mail->id));
    events().raise(ui_notify_mail_info);
}

bool mail_data::has_read_all() const {
    // A mail pushed while the box is open counts as unread though the list may not hold it. An
    // empty list counts as read.
    return !pushed_while_open &&
           std::ranges::count(list, int(mail_state::not_read), &mail_record::state) == 0;
}

}  // namespace lumora
