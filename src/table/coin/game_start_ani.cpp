/*
 * Gathers the players in the order of their view ids, gives each one of four slots, and starts
 * heads, title and backdrop together as separate sequences. None waits for another; they fit
 * together only through their durations.
 */
#include "table/coin/game_start_ani.h"

#include "core/player/room_users.h"
#include "core/views/audio_manager.h"
#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "engine/scene/action.h"
#include "table/table_game.h"

namespace lumora {

namespace {

constexpr float name_width = 220;

// Slots lie at the bottom, right, top and left.
vec2 beyond_edge(int slot, vec2 place) {
    // One coordinate changes, so a head flies in a straight line: slot 2 in a window 1280 wide
    // starts at x = 1580, at its own height.
    constexpr float far = 300;
    switch (slot) {
        case 1: return {place.x, -far};
        case 2: return {winWidth() + far, place.y};
        case 3: return {place.x, winHeight() + far};
        default: return {-far, place.y};
    }
}

}  // namespace

void game_start_ani::opened() {
    std::vector<const room_user*> players;
    for (int view_id = 1; view_id <= g_room.max_user_count; ++view_id)
        if (const room_user* player = get_room_user_by_viewid(view_id)) players.push_back(player);

    // Counts players, not seats: with view ids 1 and 3 taken, the calls pass (1, 2) and (2, 2).
    int place = 0;
    for (const room_user* player : players)
        fly_in(fold_onto_four_panels(++place, int(players.size())), *player);
    zoom_title();
    get("f_panel_bg").run(sequence(fade_to(0.2, 255), wait(1.5), fade_to(0.2, 0)));
    // The longest sequences take 1.9 seconds; one made longer than two would be cut off here.
    after(2, [this] { remove(); });
}

void game_start_ani::zoom_title() {
    node& title = get("label_title");
    title.set_scale(2);
    title.run(sequence(wait(0.2), show(),
                       call([] { g_audio->play_voice("game_common/audio/audio_game_start.mp3", false); }),
                       scale_to(0.2, 1).eased(ease::cubic_out), wait(1.3), fade_to(0.2, 0)));
}

void game_start_ani::fly_in(int slot, const room_user& player) {
    node& head = get("user_head_" + std::to_string(slot));
    auto& name = get<label>(head, "label_name");
    api_show_StringWithEllipsis(name, player.nickname, name.style().size, name_width);
    show_portrait(get<image>(head, "im_icon"), player.userId);

    // The layout's position must be read before the head is moved, as it is the goal of the
    // flight.
    const vec2 place = head.position(), outside = beyond_edge(slot, place);
    head.set_visible(true);
    head.set_position(outside);
    head.run(sequence(move_to(0.2, place).eased(ease::cubic_out), wait(1.4), move_to(0.2, outside)));
}

}  // namespace lumora
