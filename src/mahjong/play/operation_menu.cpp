#include "mahjong/play/operation_menu.h"

#include "core/player/room_users.h"
#include "core/views/buttons.h"
#include "core/views/display_levels.h"
#include "core/views/screen_adapter.h"
#include "mahjong/events.h"
#include "mahjong/game_config.h"
#include "mahjong/messages/game_proto.h"
#include "mahjong/shell/watchdogs.h"
#include "mahjong/tiles/mj_card.h"
#include "mahjong/tiles/op_buttons.h"
#include "mahjong/voices.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

using namespace operatortype;

namespace {

constexpr int menu_level = 3;  // over the table's own buttons, under its side menu
constexpr float picker_y = 210, title_y = 560;
constexpr vec2 picker_margin{10, 5};
constexpr float tile_gap = 5;

extent tile_size() { return get_mj_size_by_id(mj_type_id::HandCard); }

// The choice grows with it.
mj_card& add_tile(node& choice, int code) {
    const float x = choice.children().empty() ? 0 : choice.size().width + tile_gap;
    auto& tile = choice.add<mj_card>(ming::live, mj_type_id::HandCard, code, vec2{0, 0});
    tile.set_x(x);
    choice.set_size({x + tile.size().width, tile.size().height});
    return tile;
}

}  // namespace

void operation_menu::generate_menu(const op_tips& tips, bool own_turn) {
    if (!tips.is_tips() || g_table.isLookIng) return;
    close();
    offered = tips;
    on_own_turn = own_turn;
    buttons =
        mahjong_generate_tips_buttons(table.root_node(), tips, table.get("auto_tips_pos_flag1").position(),
                                      own_turn, [this](int operation) { pressed(operation); });
    buttons->set_z_order(menu_level);
    api_play_voice_file("common/op_tips.mp3");
}

void operation_menu::close() {
    if (buttons) std::exchange(buttons, {})->remove();
    if (picker) std::exchange(picker, {})->remove();
    cache_guo = false;
}

void operation_menu::pressed(int operation) {
    if (!get_mine_sitting_state() || in_trusteeship()) return;
    close();
    if (operation == guo) return pass();
    if (operation == hu) return send(hu, {});
    if (operation == chi || operation == peng || operation == gang)
        choose(operation, offered.data[operation]);
}

void operation_menu::pass() {
    cache_guo = on_own_turn && offered.offers(hu);
    if (!cache_guo) send(guo, {});
}

void operation_menu::choose(int operation, std::vector<option> options) {
    if (options.size() == 1 || operation == peng) return send(operation, options.front());
    operation == gang ? show_gang_tips(std::move(options)) : show_chi_tips(options);
}

void operation_menu::send(int operation, const option& chosen) {
    switch (operation) {
        case chi: request_user_chicard(chosen.card, chosen.cards); break;
        case peng: request_user_pengcard(chosen.card); break;
        case gang: request_user_gangcard(chosen.card); break;
        case hu: request_user_hucard(); break;
        default: request_user_passcard();
    }
    watch.startCheckWaitForSeverBack();
}

// ---- pickers; they stay until the server has answered

void operation_menu::show_gang_tips(std::vector<option> options) {
    std::ranges::sort(options, {}, [&](const option& one) { return wild.weight(one.card); });
    const float step = tile_size().width + 50;
    open_picker(step * float(options.size()) - 26);
    for (std::size_t n = 0; n < options.size(); ++n) {
        node& choice = add_choice(gang, n, step, options[n]);
        mj_card& tile = add_tile(choice, options[n].card);
        if (wild.is_ghost(options[n].card)) tile.mark_ghost(true);
    }
}

void operation_menu::show_chi_tips(const std::vector<option>& options) {
    const float step = 3 * (tile_size().width + tile_gap) + 30;
    open_picker(step * float(options.size()) - 16);
    for (std::size_t n = 0; n < options.size(); ++n) {
        node& choice = add_choice(chi, n, step, options[n]);
        for (const int code : options[n].cards) add_tile(choice, code);
    }
    events().raise(ui_notify_lock_card, {.lock = true});
}

void operation_menu::open_picker(float width) {
    auto& ground = table.root_node().add<image>("huhint_bg.png");
    ground.set_name("op_picker");
    ground.set_nine_slice({26, 26, 26, 26});
    ground.set_size({width, tile_size().height + 2 * picker_margin.y});
    ground.set_position({winWidth(0.5f), picker_y});
    ground.set_z_order(*game_show_level("mj_layout"));
    ground.add<image>("im_select_gang_title.png").set_position(ground.from_window({winWidth(0.5f), title_y}));
    picker = ground;
}

node& operation_menu::add_choice(int operation, std::size_t index, float step, const option& chosen) {
    auto& choice = picker->add<node>();
    choice.set_name((operation == gang ? "gang_card_" : "chi_card_") + std::to_string(index + 1));
    choice.set_position(picker_margin + vec2{step * float(index), 0});
    const auto pressed = [this, operation, chosen] { send(operation, chosen); };
    gt::addWidgetBtnTouchListener(choice, pressed, gt::press_scale::none);
    return choice;
}

}  // namespace lumora::mahjong
