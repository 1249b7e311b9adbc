/*
 * Fills the closing layout from a finished standing once the view is opened. The constructor takes
 * over style and standing, so the view works on its own copies; only the room's number and creator
 * are read from `g_room`. Players get the numbered panels in the order of the list, and a panel is
 * given a special place only if the style has an entry for this number of players.
 */
#include "table/cards/final_result.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "table/dialogs/share_screen.h"
#include "table/seats/final_card.h"

namespace lumora {

int big_winner(const std::vector<final_player>& users) {
    // The first of equal totals is found, so the count decides whether it stands alone: 8, 3 and
    // -11 give the user with 8, while 8, 8 and -16 give 0, as does an empty list.
    const auto best = std::ranges::max_element(users, {}, &final_player::totalScore);
    if (best == users.end()) return 0;
    return std::ranges::count(users, best->totalScore, &final_player::totalScore) == 1 ? best->userId : 0;
}

// Members are initialised as they are declared: `layout` comes before `style` and is copied while
// `of_game` is still whole. In the other order it would read a string already moved from.
poker_allend::poker_allend(final_style of_game, final_standing result)
    : layout(of_game.layout), style(std::move(of_game)), standing(std::move(result)) {
    is_frame_deal = false;
}

void poker_allend::opened() {
    set_text("label_time", standing.time);
    set_text("label_roomid", std::to_string(g_room.current_table_id));
    set_text("label_round",
             std::to_string(standing.currentRound) + "/" + std::to_string(standing.totalRound));

    const int count = std::min(int(standing.users.size()), largest_table);
    const auto places = style.places.find(count);
    for (int slot = 0; slot < count; ++slot) {
        node& card = get("auto_im_context" + std::to_string(slot + 1));
        show_player(card, standing.users[slot]);
        // The style's list must have at least as many entries as the number of players it is filed
        // under, since the slot indexes it unchecked.
        if (places != style.places.end()) place_final_card(card, places->second[slot]);
    }
    on_press("bt_share", [this] { share_screen(*this); });
    on_press("bt_return", [this] { leave(); });
}

void poker_allend::show_player(node& card, const final_player& player) {
    show_final_card(get<image>(card, card.name()), get<label>(card, "scroce"),
                    {.userId = player.userId,
                     .nickname = player.nickname,
                     .totalScore = player.totalScore,
                     .is_owner = player.userId == g_room.current_table_creator,
                     .is_winner = player.userId == big_winner(standing.users)});
    show_portrait(get<image>(card, "icon"), player.userId);
    for (std::size_t i = 0; i < player.values.size(); ++i) {
        set_text(card, "label_desc" + std::to_string(i + 1), style.titles[i]);
        set_text(card, "label_value" + std::to_string(i + 1), std::to_string(player.values[i]));
    }
}

void poker_allend::leave() {
    g_notifyer->replace_app_scene(app_state::hall);
    remove();
}

}  // namespace lumora
