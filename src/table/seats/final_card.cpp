/*
 * Fills a player's final card and places it on the screen. Labels and marks inside the card are
 * optional: one that the layout lacks is skipped.
 */
#include "table/seats/final_card.h"

#include "core/views/screen_adapter.h"
#include "core/views/texts.h"

namespace lumora {

namespace {

constexpr color gained{208, 104, 6}, not_gained{84, 99, 123};
constexpr float card_height = 0.52f, card_margin = 20;
constexpr int letters_of_name = 5;

}  // namespace

void show_final_card(image& card, label& total, const final_card& player) {
    // A total of 0 counts as not gained and stands without a sign; a negative one brings its own
    // minus.
    const bool won = player.totalScore > 0;
    card.set_visible(true);
    card.show_picture(won ? "mj_final_item_1.png" : "mj_final_item_2.png", true);
    total.set_text((won ? "+" : "") + std::to_string(player.totalScore));
    // Leaves 20 free on either side: on a card 240 wide the total gets 200.
    total.set_widest(card.size().width - 2 * card_margin);
    total.set_color(won ? gained : not_gained);

    if (auto* name = card.find<label>("label_name"))
        api_show_StringWithEllipsis(*name, player.nickname, name->style().size,
                                    letters_of_name * name->style().size);
    if (auto* id = card.find<label>("label_id")) id->set_text("ID:" + std::to_string(player.userId));
    if (node* mark = card.find("im_creator")) mark->set_visible(player.is_owner);
    if (node* mark = card.find("im_winner")) mark->set_visible(player.is_winner);
}

void place_final_card(node& card, float across) {
    // Shrinks but never enlarges: 0.8 stays 0.8, while 1.2 becomes 1.
    card.set_scale(std::min(1.f, game_adapter->getScreenScale().x));
    card.set_position({winWidth(across), winHeight(card_height)});
}

}  // namespace lumora
