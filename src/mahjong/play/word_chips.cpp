#include "mahjong/play/word_chips.h"

#include "core/views/screen_adapter.h"
#include "engine/scene/action.h"
#include "mahjong/game_config.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

namespace {

constexpr std::size_t most_side_by_side = 5;
constexpr double pattern_hold = 2;
constexpr float off_the_hand = 8;  // at the sides, where it is opened beside them

// On a narrow screen they are as much smaller as the horses between them.
float word_scale() { return std::min(game_adapter->getScreenScale().x, 1.f); }

}  // namespace

word_chips::word_chips(table_screen& table)
    : table(table), card_type_root_node(table.get("card_type_root_node")) {}

vec2 word_chips::getOperationAniPos(int position) const {
    const node* discards = table.part("auto_outcard_" + std::to_string(position));
    return discards ? discards->position() : vec2{winWidth(0.5f), winHeight(0.5f)};
}

node& word_chips::pop(const std::string& picture, vec2 at, double hold, double delay) {
    auto& word = card_type_root_node.add<image>(picture);
    word.set_name(picture.substr(0, picture.find('.')));
    word.set_position(at);
    word.set_scale(3);
    word.set_visible(false);
    word.run(sequence(wait(delay), show(), scale_to(0.2, 0.8f * word_scale()), scale_to(0.3, word_scale()),
                      wait(hold), remove_self()));
    return word;
}

void word_chips::showCardTypeAni(const std::string& picture, int position, double hold, double delay) {
    pop(picture, getOperationAniPos(position), hold, delay).set_tag(position);
}

// In a row at the bottom and the top, clear of the horses; in a column at the sides.
void word_chips::play_add_score(int position, const std::vector<score_type>& patterns) {
    const bool in_row = position == side::bottom || position == side::top;
    const vec2 apart = patterns.size() > most_side_by_side ? vec2{} : in_row ? vec2{200, 0} : vec2{0, 80};
    const vec2 step = apart * word_scale();
    vec2 at = getOperationAniPos(position) - step * ((float(patterns.size()) - 1) / 2);
    if (in_row)
        at.y += position == side::top ? 60.f : -46.f;
    else
        at.x += position == side::left ? off_the_hand : -off_the_hand;
    for (const score_type& pattern : patterns) {
        pop(pattern.img, at, pattern_hold, 0);
        at = at + step;
    }
}

void word_chips::clear_at(int position) {
    while (node* word = card_type_root_node.child(position)) word->remove();
}

void word_chips::clear() { card_type_root_node.remove_children(); }

}  // namespace lumora::mahjong
