// The players round a table or a replay, each on the panel that his view is folded onto:
// `auto_user_portrait_1` and so on, made of the layout game_common/common_ui/layout/seat. Owned by a table's
// view, or by the frame of a replay.
#pragma once

#include "core/player/room.h"
#include "core/views/view.h"

namespace lumora {

class seat_panels {
public:
    explicit seat_panels(view& table);

    // Null where the layout has no such panel, or the player or seat none at this table.
    node* panel(int number) const;
    node* of_view(int view_id) const;
    node* of_seat(int seat) const;
    node* of_user(int user) const;
    int count() const { return int(panels.size()); }

    // Shows the panel with his head and name, and gives it. It alone needs no table, and so serves a replay.
    node* show_occupant(int number, const room_user& user, float name_font, float name_width);

    // Heads, names, scores and marks, from the room. The turn's ring and `label_result` are left alone.
    void refresh();

    // A child of the panels (`im_banker`, `im_curturn`, `im_ready` …) on that one alone; 0: on none.
    void show_mark(const std::string& name, int number);
    void show_score(const room_user& user);  // or his coins, by what this room is played for
    void show_trusteeship(const room_user& user);
    void keep_own_coins(const room_user& user);  // in the account, if he is the player and this a coin match

private:
    void show_player(int number, const room_user& user);
    void show_marks(node& on, const room_user& user) const;

    struct place {
        handle<> shown;
        int user = 0;  // whose head it has
    };
    std::vector<place> panels;
    portraits heads;
    std::optional<std::int64_t> own_coins;  // as last drawn
};

}  // namespace lumora
