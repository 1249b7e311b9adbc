/*
 * Registers one plain table screen under four game ids, each with its own phases and settings.
 * bare_game() fills in what they share, the chat phrases and the chat button, and
 * install_bare_tables() adds the differences. The screen has no play of its own: it readies the
 * player unasked, begins the round after a delay of 2 once the game starts, and shows the same set
 * of buttons in every phase.
 */
#include "table/bare/bare_table.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "table/install_game.h"
#include "table/table_data.h"

namespace lumora {

namespace {

class bare_table final : public table_screen {
public:
    static constexpr auto layout = "game_common/common_ui/layout/bare_table";

private:
    void wire_table() override {
        listen(ui_notify_game_ready_start, [this] { delayViewFun("deal", 2, [this] { begin_round(); }); });
    }
    void restore_table() override { ready_unasked(0.5); }

    void init_wait_ui() override { show_buttons(); }
    void init_free_ui() override { show_buttons(); }
    void init_game_ui() override { show_buttons(); }
    void seats_refreshed() override { updateReadyState(); }

    void show_buttons() {
        // While the table waits its creator sees one button and everyone else the other, never
        // both. Changing tables is offered only in an idle coin match.
        const bool owns = g_room.current_table_creator == get_my_id();
        hide_parts({"auto_bt_ready"});
        show_part("auto_bt_solution_1", table_waits() && owns);
        show_part("auto_bt_quit_1", table_waits() && !owns);
        show_part("auto_bt_change", is_coin_match() && table_is_idle());
    }
};

table_game bare_game(table_phases phases) {
    table_game game{.game_state = phases};
    game.chat.chat_phrase = {"大家好！好高兴见到各位", "喂!醒下拉，到你啦", "不要走呀，我都没输够"};
    game.chat.button = "auto_bt_chatting_1";
    return game;
}

}  // namespace

void install_bare_tables(module_hooks& hooks) {
    table_game for_three = bare_game(poker_phases);
    // The rules are ignored: these tables seat three whatever was agreed. It must be set before
    // the two installs that use for_three.
    for_three.max_user_count = [](const game_rules&) { return 3; };

    install_game<table_data, bare_table>(hooks, "10000100", bare_game(mahjong_phases));
    install_game<table_data, bare_table>(hooks, "20000200", bare_game(poker_phases));
    install_game<table_data, bare_table>(hooks, "20000040", for_three);
    install_game<table_data, bare_table>(hooks, "40000040", dealt_by_frame(for_three));
}

}  // namespace lumora
