// The screen of every mahjong table. It adds the play of tiles to what all tables have, and sets the buttons
// for each phase. Owned by the table's scene.
#pragma once

#include "mahjong/game_config.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

struct snapshot;

class game_view final : public table_screen {
public:
    const std::string layout = table_layout();

    game_view();
    ~game_view() override;

    void on_game_ready() override;
    void open_settings() override;

private:
    void wire_table() override;
    void clear_table() override;
    bool returns_unseen() const override;
    void restore_table() override;
    void table_is_back() override;
    void table_entered() override;
    void table_left() override;

    void init_wait_ui() override;
    void init_free_ui() override;
    void init_game_ui() override;

    void hear_link();
    void startGameData(const snapshot& deal);
    void restore_round();
    void draw_round();
    void draw_round_unseen();
    void close_scene();
    void game_round_over();

    struct components;
    std::unique_ptr<components> own;
};

}  // namespace lumora::mahjong
