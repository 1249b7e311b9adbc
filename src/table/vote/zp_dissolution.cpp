/*
 * Shows a running vote and sends the player's answer. The applicant, the time limit, the start and
 * the order of rows are read once, when the panel is made; the votes are read afresh from the
 * room's user records at each announced update. A press of a button only sends a request, and the
 * rows change once those records do. A timer drives the countdown. The panel goes on the close
 * notice, on an error while its vote is pending, or when the time is well past.
 */
#include "table/vote/zp_dissolution.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"
#include "session/events.h"
#include "session/messages/game_messages.h"
#include "session/messages/table_requests.h"
#include "table/events.h"

namespace lumora {

namespace {

constexpr float name_width = 160;
constexpr float row_step = 180;

// A move may have crossed the application, and the server's result takes its time.
constexpr int seconds_of_grace = 5;

// get_server_time() serves as an offset, the phone's clock less the server's: a wall time of 1000
// with an offset of 10 gives 990.
std::int64_t server_now() { return std::int64_t(the_world().wall()) - std::int64_t(get_server_time()); }

// Where the server does not say when it began, it begins now.
std::int64_t start_of_vote() {
    // Told in milliseconds; anything under 1000 becomes 0 and counts as not told.
    const std::int64_t told = get_room_info().startApplyTime / 1000;
    return told ? told : server_now();
}

std::string two_digits(std::int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); }

bool has_to_vote(const room_user& user, int applicant) {
    return user.userId == get_my_id() && user.userId != applicant && user.agree == 0;
}

// The applicant comes first.
std::vector<int> order_of_rows(int applicant, bool own_due_last) {
    std::vector<room_user> users = get_room_users_info();
    // The sort is stable, so equals keep the room's order. With users 7, 3, 9, applicant 9 and the
    // own vote of 7 still due, the rows are 9, 3, 7. The cap cuts from the end, so the applicant
    // keeps his row.
    std::ranges::stable_sort(users, {}, [=](const room_user& user) {
        return user.userId == applicant ? 0 : own_due_last && has_to_vote(user, applicant) ? 2 : 1;
    });
    std::vector<int> ids;
    for (const room_user& user : users)
        if (std::ssize(ids) < largest_table) ids.push_back(user.userId);
    return ids;
}

}  // namespace

zp_dissolution::zp_dissolution(bool lists_own_due_vote)
    : lists_own_due_vote(lists_own_due_vote),
      applicant(get_room_info().applicant),
      apply_time_limit(get_room_info().applyTime),
      start_time(start_of_vote()),
      remaining_time(apply_time_limit),
      voters(order_of_rows(applicant, !lists_own_due_vote)),
      counting([this](double) { update_user_vote_time(); }) {}

void zp_dissolution::opened() {
    rest_if_unasked();
    listen(frame_notify_close_dissolution, [this] { remove(); });
    listen(ui_notify_update_user_vote_state, [this] { show_votes(); });
    listen(ui_notify_update_user_state, [this] { show_votes(); });
    listen(core_notify_ws_response_pb, [this](const ws_response_pb& frame) {
        if (awaits_echo && frame.message && frame.message->error != 0) remove();
    });
    on_press("bt_agree", [this] { vote(true); });
    on_press("bt_refuse", [this] { vote(false); });

    fill_rows();
    show_votes();
    counting.run();
}

void zp_dissolution::vote(bool agrees) {
    if (!own_vote.begins()) return;
    awaits_echo = true;
    request_agree_dismiss(agrees);
}

void zp_dissolution::uninit() {
    view::uninit();
    counting.stop();
}

node& zp_dissolution::row(std::size_t index) { return get("panel_container" + std::to_string(index + 1)); }

void zp_dissolution::fill_rows() {
    for (std::size_t index = 0; index < voters.size(); ++index) {
        const room_user& user = *get_room_user_by_id(voters[index]);
        auto& name = get<label>(row(index), "label_name");
        api_show_StringWithEllipsis(name, user.nickname, name.style().size, name_width);
        set_text(row(index), "label_id", "ID:" + std::to_string(user.userId));
        get(row(index), "im_applyer").set_visible(user.userId == applicant);
        show_portrait(get<image>(row(index), "im_portrait"), user.userId);
    }
}

void zp_dissolution::show_votes() {
    bool vote_is_due = false;
    std::vector<node*> shown;
    for (std::size_t index = 0; index < voters.size(); ++index) {
        // Somebody who has left the room has no record any more: his row is hidden and the others
        // close up.
        const room_user* user = get_room_user_by_id(voters[index]);
        const bool due = user && has_to_vote(*user, applicant);
        vote_is_due |= due;
        row(index).set_visible(user && (!due || lists_own_due_vote));
        if (!row(index).visible()) continue;

        const bool votes = user->userId != applicant;
        get(row(index), "label_waitting").set_visible(votes && user->agree == 0);
        get(row(index), "label_agree").set_visible(votes && user->agree == 1);
        get(row(index), "im_offline").set_visible(user->onLine != 0);
        shown.push_back(&row(index));
    }
    // Centres the shown rows: three in a width of 900 start at (900 - 360) / 2 = 270 and stand at
    // 270, 450 and 630.
    float x = (get("auto_bg").size().width - row_step * (float(shown.size()) - 1)) / 2;
    for (node* each : shown) each->set_x(std::exchange(x, x + row_step));

    // Other players' votes lead here too, so the wait ends only when the own vote is no longer
    // due.
    awaits_echo &= vote_is_due;
    get("img_btn").set_visible(vote_is_due);
    get("label_waitting_other_tips").set_visible(!vote_is_due);
}

// Each tick shows what the one before has worked out.
void zp_dissolution::update_user_vote_time() {
    if (apply_time_limit <= 0) return;  // none was told
    // Each tick without time left counts one: five of them show 00:00, and the sixth removes the
    // panel.
    seconds_overdue = remaining_time > 0 ? 0 : seconds_overdue + 1;
    if (seconds_overdue > seconds_of_grace) return remove();
    set_text("lable_tips",
             two_digits(remaining_time / 60) + ":" + two_digits(remaining_time % 60) + "后将解散房间");
    // With a limit of 60 and a start at 1000, the time 1015 leaves 45. The upper bound holds if
    // the clocks put now before the start.
    remaining_time =
        std::clamp<std::int64_t>(apply_time_limit - (server_now() - start_time), 0, apply_time_limit);
}

}  // namespace lumora
