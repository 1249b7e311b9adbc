#include "core/views/display_levels.h"

#include "engine/scene/node.h"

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

    {"CheatDlg", 10},  // over the lobby's own panels, which stay in use, and under its dialogs

    // What lies and moves on a table. The cards of a row take the levels that follow.
    {"mj_layout", 200},
    {"niuniu_ani", 260},
    {"drag_mj", 270},
    {"animation", 280},

    // Dialogs that are found by their tags.
    {"user_agreement", dialog_level, 2},
    {"hall_coins_view", dialog_level, 4},
    {"battle_look_up", dialog_level, 6},
    {"rule", dialog_level, 7},
    {"msg_add_coin", dialog_level, 50},

    {"game_info_dlg_view", dialog_level},  // though it lets touches pass

    {"zp_dissolution", 800},  // a vote runs against the clock, whatever opens meanwhile
    {"stencil_view", 900, 900},
    {"reward_view", 997},  // the packet that opens it is followed by other dialogs
    {"reward_ani", 998},

    // The box lies over the lock, under which it could not be pressed. Tag 1101 is its second slot.
    {"loading", 1000, 1000},
    {"msg_box", 1001, 1001},
    {"WebviewDlg", 1002},  // as phones lay its page over everything: a box waits until he has closed it
};

const place* find_place(std::string_view name) {
    const auto found = std::ranges::find(places, name, &place::name);
    return found != std::end(places) ? found : nullptr;
}

int front_dialog(const node& branch) {
    int front = branch.global_order() < over_dialogs ? branch.global_order() : 0;
    for (auto& child : branch.children()) front = std::max(front, front_dialog(*child));
    return front;
}

int next_dialog_order(const node& parent) {
    const node* scene = &parent;
    while (scene->parent()) scene = scene->parent();
    return std::clamp(front_dialog(*scene) + 1, dialog_level, over_dialogs - 1);
}

}  // namespace

node& put_at_level(node& parent, std::unique_ptr<node> made, int level, int tag) {
    if (level >= dialog_level)
        made->set_global_order(level == dialog_level ? next_dialog_order(parent) : over_dialogs + level);
    return parent.adopt(std::move(made), level, tag);
}

std::optional<int> game_show_level(std::string_view name) {
    const place* found = find_place(name);
    return found ? std::optional(found->level) : std::nullopt;
}

std::optional<int> game_scene_tag(std::string_view name) {
    const place* found = find_place(name);
    return found && found->tag ? std::optional(found->tag) : std::nullopt;
}

}  // namespace lumora
