/*
 * Offers the player the operations open to him and sends his choice to the server. generate_menu()
 * stores the offer and shows its buttons; a press removes them and either sends at once or, when a
 * chow or a kong can be made in several ways, opens a picker whose choices send. The stored offer
 * outlives its buttons, since the later steps still read it. Trusteeship hides the nodes without
 * ending the offer. Each request also starts a watchdog that waits for the answer.
 */
#include "mahjong/play/operation_menu.h"

#include "core/player/room_users.h"
#include "core/views/buttons.h"
#include "core/views/display_levels.h"
#include "core/views/screen_adapter.h"
#include "mahjong/events.h"
#include "mahjong/game_config.h"
#include "mahjong/messages/game_proto.h"
#include "mahjong/shell/watchdogs.h"
#include "mahjong/tiles/free_space.h"
#include "mahjong/tiles/mj_card.h"
#include "mahjong/tiles/op_buttons.h"
#include "mahjong/voices.h"
#include "table/seats/own_seat.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

using namespace operatortype;

namespace {

constexpr int menu_level = 5;  // over the words that pop up, under the side menu
constexpr const char* own_flag = "auto_tips_pos_flag1";
constexpr float picker_y = 210;
constexpr vec2 picker_margin{10, 10};
constexpr float title_width = 170;
constexpr float tile_gap = 5;

extent tile_size() { return get_mj_size_by_id(mj_type_id::HandCard); }

// The choice grows with it.
mj_card& add_tile(node& choice, int code) {
    // The size of the choice tells where the next tile goes: with tiles 80 wide the second lies at
    // 85, and the choice is then 165 wide.
    const float x = choice.children().empty() ? 0 : choice.size().width + tile_gap;
    auto& tile = choice.add<mj_card>(ming::live, mj_type_id::HandCard, code, vec2{0, 0});
    tile.set_x(x);
    choice.set_size({x + tile.size().width, tile.size().height});
    return tile;
}

// One tile alone would be too narrow for a thumb, so the gaps beside it take the touch as well.
void widen(node& choice, float width) {
    // The choice moves left by as much as its tile moves right, so the tile stays where it was:
    // from 80 to 130 both move 25. Only the first child is moved, so this suits a choice of one
    // tile.
    const float more = (width - choice.size().width) / 2;
    choice.set_size({width, choice.size().height});
    choice.set_x(choice.position().x - more);
    choice.children().front()->set_x(more);
}

}  // namespace

void operation_menu::generate_menu(const op_tips& tips, int from) {
    // Returning before close() leaves an earlier menu as it is.
    if (!tips.is_tips() || g_table.isLookIng) return;
    close();
    offered = tips;
    offered_from = from;
    buttons =
        mahjong_generate_tips_buttons(table.root_node(), tips, table.get(own_flag), from == side::bottom,
                                      [this](int operation) { pressed(operation); });
    buttons->set_z_order(menu_level);
    follow_trusteeship();
    api_play_voice_file("common/op_tips.mp3");
}

void operation_menu::follow_trusteeship() {
    for (auto& shown : {buttons, picker})
        if (shown) shown->set_visible(!in_trusteeship());
}

void operation_menu::close() {
    // The member is emptied before the node is removed, so nothing that runs during remove() finds
    // the old node here.
    if (buttons) std::exchange(buttons, {})->remove();
    if (picker) std::exchange(picker, {})->remove();
    cache_guo = false;
}

void operation_menu::somebody_draws(int position) {
    // If the offer came from another player, his own draw leaves the menu open, as his kong may
    // still be robbed, while a third player's draw closes it. With side::none no other player's
    // draw closes it. The player's own draw closes it in any case.
    const bool can_be_robbed = position == offered_from || offered_from == side::none;
    if (position == side::bottom || !can_be_robbed) close();
}

void operation_menu::pressed(int operation) {
    if (!get_mine_sitting_state() || in_trusteeship()) return;
    // Comes before the operations, since close() clears cache_guo and pass() may set it.
    close();
    if (operation == guo) return pass();
    if (operation == hu) return send(hu, {});
    if (operation == chi || operation == peng || operation == gang)
        choose(operation, offered.data[operation]);
}

void operation_menu::pass() {
    // Declining a win on the player's own turn sends nothing and is only noted in cache_guo, until
    // the next close(). Any other pass goes to the server.
    cache_guo = offered_from == side::bottom && offered.offers(hu);
    if (!cache_guo) send(guo, {});
}

void operation_menu::choose(int operation, std::vector<option> options) {
    // peng takes the first option however many there are, so its list must not be empty.
    if (options.size() == 1 || operation == peng) return send(operation, options.front());
    if (operation == gang)
        show_gang_tips(std::move(options));
    else
        show_chi_tips(options);
}

void operation_menu::send(int operation, const option& chosen) {
    switch (operation) {
        case chi: request_user_chicard(chosen.card, chosen.cards); break;
        case peng: request_user_pengcard(chosen.card); break;
        case gang: request_user_gangcard(chosen.card); break;
        case hu: request_user_hucard(); break;
        // Reached by guo, the one other operation that is sent.
        default: request_user_passcard();
    }
    watch.startCheckWaitForSeverBack(watchdogs::waits_for::players);
}

// ---- pickers; they stay until the server has answered

void operation_menu::show_gang_tips(std::vector<option> options) {
    // Whole options are sorted, not just their tiles, so a press still sends the card it shows.
    // Ghosts come first, then laiCard.
    std::ranges::sort(options, {}, [&](const option& one) { return wild.weight(one.card); });
    const float step = tile_size().width + 50;
    // With tiles 80 wide the step is 130, and three options take 130 * 3 - 26 = 364.
    open_picker(step * float(options.size()) - 26);
    for (std::size_t n = 0; n < options.size(); ++n) {
        node& choice = add_choice(gang, n, step, options[n]);
        mj_card& tile = add_tile(choice, options[n].card);
        if (wild.is_ghost(options[n].card)) tile.mark_ghost(true);
        widen(choice, step);
    }
}

void operation_menu::show_chi_tips(const std::vector<option>& options) {
    // Room for three tiles with their gaps, and 30 more between choices: with tiles 80 wide, 3 *
    // 85 + 30 = 285.
    const float step = 3 * (tile_size().width + tile_gap) + 30;
    open_picker(step * float(options.size()) - 16);
    for (std::size_t n = 0; n < options.size(); ++n) {
        node& choice = add_choice(chi, n, step, options[n]);
        for (const int code : options[n].cards) add_tile(choice, code);
    }
    events().raise(ui_notify_lock_card, {.lock = true});
}

void operation_menu::open_picker(float width) {
    const extent size{title_width + width, tile_size().height + 2 * picker_margin.y};
    picker = add_well(table.root_node(), "op_picker", size, {winWidth(0.5f), picker_y});
    picker->set_z_order(*game_show_level("mj_layout"));
    keep_within(*picker, table.get(own_flag));
    picker->add<image>("im_select_gang_title.png").set_position({title_width / 2, size.height / 2});
}

node& operation_menu::add_choice(int operation, std::size_t index, float step, const option& chosen) {
    auto& choice = picker->add<node>();
    choice.set_name((operation == gang ? "gang_card_" : "chi_card_") + std::to_string(index + 1));
    // The choices begin after the margin and the title: at a step of 130 the second lies at 10 +
    // 170 + 130 = 310.
    choice.set_position(picker_margin + vec2{title_width + step * float(index), 0});
    // Keeps its own copy of the option, because the list it came from is gone by the time of a
    // press.
    const auto pressed = [this, operation, chosen] { send(operation, chosen); };
    gt::addWidgetBtnTouchListener(choice, pressed, gt::press_scale::none);
    return choice;
}

}  // namespace lumora::mahjong
