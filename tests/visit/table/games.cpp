// Which file tells of which game.
#include "core/games/catalogue.h"
#include "engine/screen.h"
#include "visit/table/chudadi.h"
#include "visit/table/doudizhu.h"
#include "visit/table/game_at_table.h"
#include "visit/table/mahjong.h"

namespace lumora {

namespace {

// With the bare dealer there are seats, and nothing to play with.
class bare_game final : public game_at_table {
public:
    std::vector<int> cards(const std::string&) const override {
        throw step_failed("this table has no cards");
    }
    // The words are not looked at: whatever is said, the move is WIN, which mahjong names `end`.
    table_message move(std::span<const script_word>) const override { return {"WIN"}; }
    std::string play_differs(const visitor&, const stand_in_table&) const override { return ""; }
    void make(visitor&, const stand_in_table&, const table_message&) const override {}
    void go_on(visitor& who) const override { press_any(who, {"auto_bt_ready"}); }

    // In Dou Dizhu the view is the panel, so three seats have 1, 2 and 3 and not the 1, 2 and 4 of
    // the base class.
    int panel_of(const stand_in_table& table, int seat) const override {
        return gt::isDDZGame(table.room.gameId) ? view_of(table, seat) : game_at_table::panel_of(table, seat);
    }
};

}  // namespace

const game_at_table& game_at(const stand_in_table& table) {
    static const bare_game bare;
    // Asked before the game's id, so that a mahjong or card table with this switch is bare too. An
    // id that none of the tests below knows also ends as bare.
    if (table.switched("bare")) return bare;

    if (gt::isMjGame(table.room.gameId)) return mahjong_at_table();

    if (gt::isDDZGame(table.room.gameId)) return doudizhu_at_table();

    if (gt::isCDDGame(table.room.gameId)) return chudadi_at_table();

    return bare;
}

const game_at_table* game_on_screen() {
    // Goes by the namespace in the class names of the shown views, and the first that matches
    // decides. It needs no table, so it also works for a replay.
    for (const node* one : shown_views(*the_screen().scene())) {
        const std::string name = class_of(*one);
        if (name.starts_with("mahjong::")) return &mahjong_at_table();
        if (name.starts_with("ddz::")) return &doudizhu_at_table();
        if (name.starts_with("cdd::")) return &chudadi_at_table();
    }
    return nullptr;
}

}  // namespace lumora
