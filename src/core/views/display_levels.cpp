#include "core/views/display_levels.h"

namespace lumora {

namespace {

struct place {
    std::string_view name;
    int level;
    int tag = 0;  // 0: none
};

constexpr place places[] = {
    {"login_view", 1, 1},
    {"hall_view", 1, 3},
    {"game_view", 1},
    {"record_view", 1, 1},  // never in one scene with the log-in

    // What lies and moves on a table. The cards of a row take the levels that follow.
    {"mj_layout", 200},
    {"niuniu_ani", 260},
    {"drag_mj", 270},
    {"animation", 280},

    {"hall_coins_view", 400, 4},
    {"club_view", 400},

    {"user_agreement", dialog_level, 2},
    {"battle_look_up", dialog_level, 6},
    {"rule", dialog_level, 7},
    {"msg_add_coin", dialog_level, 50},
    {"msg_shop_tips", dialog_level},
    {"login_dialog_view", dialog_level},
    {"WebviewDlg", dialog_level},
    {"user_info_panel", dialog_level},
    {"setting_view", dialog_level},
    {"zp_setting", dialog_level},
    {"zp_dissolution", dialog_level},
    {"game_chatting", dialog_level},
    {"game_info_dlg", dialog_level},
    {"game_gps", dialog_level},
    {"game_cheat_dlg", dialog_level},
    {"game_end", dialog_level},
    {"game_allend", dialog_level},
    {"stencil_view", 900, 900},

    // The box lies over the lock, under which it could not be pressed. Tag 1101 is its second slot.
    {"loading", 1000, 1000},
    {"msg_box", 1001, 1001},
};

const place* find_place(std::string_view name) {
    const auto found = std::ranges::find(places, name, &place::name);
    return found != std::end(places) ? found : nullptr;
}

}  // namespace

std::optional<int> game_show_level(std::string_view name) {
    const place* found = find_place(name);
    return found ? std::optional(found->level) : std::nullopt;
}

std::optional<int> game_scene_tag(std::string_view name) {
    const place* found = find_place(name);
    return found && found->tag ? std::optional(found->tag) : std::nullopt;
}

}  // namespace lumora
