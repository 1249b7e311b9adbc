/*
 * Fills the lobby's header from two sources. Name, number and notice come from the entered club's
 * record; room cards and players online come from summaries, which are asked for on a repeating
 * timer and arrive as events. The constructor sets the listeners, and show_club() then needs an
 * entered club.
 */
#include "club/lobby/club_header.h"

#include "club/events.h"
#include "club/protocol/requests.h"
#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "engine/scene/decorating.h"
#include "session/events.h"

namespace lumora {

namespace {

constexpr double summary_interval = 60;
constexpr float beside_the_name = 664;  // what else the header's line holds
constexpr double notice_passes_in = 15, notice_rests = 1;

}  // namespace

club_header::club_header(club_screen& lobby, std::optional<entered_club>& club) : lobby(lobby), club(club) {
    lobby.set_shown("im_board", false);
    lobby.listen(ui_notify_club_newinfo_succes, [this](const club_summary& summary) {
        // Summaries are kept by club id, so one that arrives late for another club is stored but
        // not shown.
        club_room_info_list[summary.agId] = summary;
        updateNewInfo();
    });
    for (const auto& changed : {ui_notify_club_pay_success, ui_notify_club_renewed})
        lobby.listen(changed, [this] { refreshClubOnline(); });
    lobby.listen(ui_notify_refresh_club_notice_succes,
                 [this](const std::string& text) { show_notice(text); });
    lobby.listen(ui_notify_set_club_name_success, [this](const std::string& name) {
        if (!this->club || name.empty()) return;
        this->club->agentroom = name;
        show_name();
    });
}

void club_header::show_club() {
    refreshClubOnline();
    lobby.set_text("label_guanhao", std::to_string(club->agId));
    show_name();
    checkNotice();
}

void club_header::checkNotice() {
    // Told as an event instead of a call to show_notice(), so that club_view's own listener hears
    // it too.
    events().raise(ui_notify_refresh_club_notice_succes, std::string(club->agentnotice));
}

void club_header::refreshClubOnline() {
    if (club) club_api::request_summary(club->agId);
    // Set again even without a club, or the polling would end there.
    lobby.delayViewFun("refresh_club_online_delay", summary_interval, [this] { refreshClubOnline(); });
}

void club_header::show_name() {
    lobby.set_cut_text(lobby.get("panel_club"), "label_guanname", club->agentroom,
                       winWidth() - beside_the_name);
    // The online count stands to the right of the name, so a name of another width has to move it.
    updateNewInfo();
}

void club_header::updateNewInfo() {
    // Without a club, or before its first summary, both labels are left blank.
    const auto found = club ? club_room_info_list.find(club->agId) : club_room_info_list.end();
    const bool known = found != club_room_info_list.end();
    lobby.set_text("label_fangka", known ? found->second.diamond : "");
    lobby.set_text("label_player_online",
                   known ? "(" + std::to_string(found->second.onlineCount) + "人在线)" : "");
    const node& name = lobby.get("label_guanname");
    lobby.get("label_player_online").set_x(name.position().x + name.size().width + 30);
}

void club_header::show_notice(const std::string& notice) {
    if (club) club->agentnotice = notice;
    auto& words = lobby.get<label>("label_notice");
    // A renewed club brings its notice again; the same words go on running instead of jumping back
    // to the start.
    if (!notice.empty() && lobby.get("im_board").visible() && words.text() == one_line(notice)) return;
    words.stop_actions();
    lobby.set_shown("im_board", !notice.empty());
    if (notice.empty()) return;

    words.set_text(one_line(notice));
    const float start = lobby.get("im_bill_board").size().width - 20;
    // On a board 500 wide, words 300 wide run from 480 to -300 in 15 seconds. The time is fixed,
    // so longer notices move faster.
    const action pass =
        progress(notice_passes_in, start, -words.size().width, [](node& moved, float x) { moved.set_x(x); });
    words.set_x(start);
    words.run(as_decoration(for_ever(sequence(pass, wait(notice_rests)))));
}

}  // namespace lumora
