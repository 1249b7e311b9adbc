/*
 * Plays a scan over each seated player's head and ends it with a fixed verdict, by timers alone.
 * opened() collects the players and gives each a row cloned from the model; the row's own timer
 * then leads from start_scan() to stop_scan().
 */
#include "table/dialogs/game_cheat_dlg.h"

#include "core/player/room_users.h"
#include "core/views/texts.h"
#include "engine/scene/action.h"

namespace lumora {

namespace {

constexpr float row_spacing = 280, name_width = 220, scan_way = 140;
// The slowest row takes a base delay of 2 plus 20 / 10. seconds. Raise this along with those
// bounds, or the close button appears while a row is still scanning.
constexpr double longest_scan = 4;
constexpr color scanning{173, 233, 255}, passed{108, 226, 36};

}  // namespace

void game_cheat_dlg::opened() {
    checkIpaScale();
    on_press("btn_close", [this] { remove(); });
    get("btn_close").set_visible(false);
    after(longest_scan, [this] { get("btn_close").set_visible(true); });

    std::vector<const room_user*> users;
    for (int view_id = 1; view_id <= std::min(seats, g_room.max_user_count); ++view_id)
        if (const room_user* user = get_room_user_by_viewid(view_id)) users.push_back(user);

    const int base_delay = random_between(1, 2);
    for (std::size_t i = 0; i < users.size(); ++i) {
        // Centres the rows on the model's place: three players get shifts of -280, 0 and 280, two
        // get -140 and 140.
        node& row = add_row(*users[i], row_spacing * (float(i) - float(users.size() - 1) / 2));
        start_scan(row);
        // The point in 10. keeps the tenths: 13 gives 1.3 seconds, where whole numbers would give
        // 1.
        row.after(base_delay + random_between(5, 20) / 10., [this, &row] { stop_scan(row); });
    }
}

node& game_cheat_dlg::add_row(const room_user& user, float shift) {
    node& model = get("panel_user");
    node& row = model.parent()->adopt(model.clone(), 0, user.userId);
    row.set_x(model.position().x + shift);
    row.set_visible(true);
    auto& name = get<label>(row, "label_name");
    api_show_StringWithEllipsis(name, user.nickname, name.style().size, name_width);
    show_portrait(get<image>(row, "img_head"), user.userId);
    return row;
}

// The two moves cancel out, so the line loops without drifting until stop_scan() stops it.
void game_cheat_dlg::start_scan(node& row) {
    set_text(row, "label_check", "正在检测...");
    get(row, "label_check").set_color(scanning);
    get(row, "img_line").run(for_ever(sequence(move_by(0.5, {0, -scan_way}), move_by(0.5, {0, scan_way}))));
}

void game_cheat_dlg::stop_scan(node& row) {
    get(row, "img_line").stop_actions();
    get(row, "img_check").set_visible(false);
    auto& verdict = get<label>(row, "label_check");
    verdict.set_text("检测正常");
    verdict.set_color(passed);
    verdict.set_opacity(0);
    verdict.run(fade_to(0.3, 255));
}

}  // namespace lumora
