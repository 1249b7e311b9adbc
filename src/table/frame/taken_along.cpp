#include "table/frame/taken_along.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/display_levels.h"
#include "engine/scene/moving.h"
#include "table/table_screen.h"
#include "widgets/notices/msg_box.h"

namespace lumora {

namespace {

// While he is asked whether he leaves, he pays for nothing. Who is ready there has paid.
void let_him_decide(node& box) {
    if (get_room_user_ready(get_my_id())) return;
    auto* question = dynamic_cast<msg_box*>(&box);
    const auto play = [] { events().raise(ui_notify_user_ready); };
    if (g_table.wish == wish_for::next_round && question && question->holds_back(play))
        keep_wish(wish_for::nothing);
}

}  // namespace

taken_along::taken_along(const table_screen* last) {
    if (!last || !is_coin_match()) return;
    node& root = last->root_node();
    std::vector<node*> his;
    for (const auto& each : root.children())
        if (each->z_order() == dialog_level) his.push_back(each.get());
    // Where a round runs, whether to leave is another question.
    node* box = root.child(game_scene_tag(msg_box::class_name).value());
    if (box && !round_runs()) {
        let_him_decide(*box);
        his.push_back(box);
    }
    for (node* each : his) open.push_back(lift(*each));
}

void taken_along::show_at(const table_screen& next) {
    for (auto& each : open) set_down(std::move(each), next.root_node());
}

}  // namespace lumora
