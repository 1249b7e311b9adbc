#include "table/cards/final_result.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "table/dialogs/share_screen.h"

namespace lumora {

namespace {

constexpr color gained{240, 122, 8}, not_gained{84, 99, 123};
constexpr float card_height = 0.52f, scale_on_tablets = 0.75f;

}  // namespace

int big_winner(const std::vector<final_player>& users) {
    const auto best = std::ranges::max_element(users, {}, &final_player::totalScore);
    if (best == users.end()) return 0;
    return std::ranges::count(users, best->totalScore, &final_player::totalScore) == 1 ? best->userId : 0;
}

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
        if (is_ipa()) card.set_scale(scale_on_tablets);
        if (places != style.places.end())
            card.set_position({winWidth(places->second[slot]), winHeight(card_height)});
    }
    on_press("bt_share", [this] { share_screen(*this); });
    on_press("bt_return", [this] { leave(); });
}

void poker_allend::show_player(node& card, const final_player& player) {
    const bool won = player.totalScore > 0;
    card.set_visible(true);
    get<image>(card, card.name()).show_picture(won ? "mj_final_item_1.png" : "mj_final_item_2.png", true);
    show_portrait(get<image>(card, "icon"), player.userId);
    get(card, "im_creator").set_visible(player.userId == g_room.current_table_creator);
    get(card, "im_winner").set_visible(player.userId == big_winner(standing.users));

    api_show_StringWithEllipsis(get<label>(card, "label_name"), player.nickname, 24, 120);
    set_text(card, "label_id", "ID:" + std::to_string(player.userId));
    set_text(card, "scroce", (won ? "+" : "") + std::to_string(player.totalScore));
    get(card, "scroce").set_color(won ? gained : not_gained);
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
