/*
 * Slides in the card of the player's clubs and fills its list with one copied row for each club.
 * What was last drawn is kept in `shown`, so an answer that changes nothing leaves the rows alone.
 * Pressing a row's button hides the panel and passes the club's id to the callback given at
 * construction.
 */
#include "club/lobby/my_clubs_panel.h"

#include "core/player/user_record.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/action.h"
#include "engine/scene/touches.h"
#include "widgets/lists/refilling.h"

namespace lumora {

namespace {

constexpr vec2 slide{400, 0};
constexpr double slide_seconds = 0.2;
constexpr float name_width = 270;
constexpr color usual_words{127, 86, 53}, entered_words{164, 59, 13};

}  // namespace

// The resting place is read once, before any slide has moved the card; read later, it could be a
// point halfway.
my_clubs_panel::my_clubs_panel(club_screen& lobby, std::function<void(int)> enter)
    : lobby(lobby), enter(std::move(enter)), resting_place(lobby.get("img_club_list").position()) {}

void my_clubs_panel::showMyClubs() {
    node& card = lobby.get("img_club_list");
    lobby.set_shown("panel_club_list", true);
    let_rest(lobby.get("panel_bg_list"), slide_seconds);
    card.stop_actions();
    card.set_position(resting_place - slide);
    card.run(move_to(slide_seconds, resting_place).eased(ease::cubic_out));
}

void my_clubs_panel::updateMyClubs(const club_info& clubs, int entered) {
    if (!shows()) return;
    // Absent rooms count as no clubs. The entered club is compared too, since a change of it alone
    // must move the mark.
    std::pair next{clubs.rooms.value_or(std::vector<club_entry>{}), entered};
    if (next == shown) return;  // a finger may be on a row
    shown = std::move(next);
    auto& list = lobby.get<list_view>("list_view_clubs");
    refill(list, [&] {
        list.clear_items();
        for (const club_entry& club : shown.first)
            fill(list.push(copy_of(lobby.get("list_view_item"), "club_" + std::to_string(club.agId))), club,
                 club.agId == entered);
    });
}

void my_clubs_panel::fill(node& row, const club_entry& club, bool is_entered) {
    lobby.set_cut_text(row, "label_club_name", club.agentroom, name_width);
    lobby.set_text(row, "label_club_number", "成员：" + std::to_string(club.memberNum));
    for (const char* name : {"label_club_name", "label_club_number"})
        lobby.get(row, name).set_color(is_entered ? entered_words : usual_words);
    lobby.set_shown(row, "im_club_select", is_entered);
    lobby.set_shown(row, "bt_enter", !is_entered);
    lobby.set_shown(row, "img_my_create", club.agentowner == get_my_id());
    // The id is copied because `club` refers into `shown`, which the next update replaces.
    lobby.on_press(row, "bt_enter", [this, agId = club.agId] {
        hide();
        enter(agId);
    });
}

}  // namespace lumora
