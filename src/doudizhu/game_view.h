// The Dou Dizhu table: what all tables share, with the course of a round and its end on top. It hears the
// readers' events and hands them on. Each edition adds what only it has. Root view of the table's state.
#pragma once

#include "doudizhu/results/round_end.h"
#include "doudizhu/table/course.h"

namespace lumora::ddz {

class game_view : public table_screen {
public:
    const std::string layout;

    void on_game_ready() override;

protected:
    game_view(const ddz_config& config, const carrier& server);

    void wire_table() override;
    void clear_table() override;
    void restore_table() override;

    const ddz_config& config;
    const carrier& server;
    std::optional<course> play;  // both from wire_table() on
    std::optional<round_end> ending;

private:
    void hear_round();
    void hear_ready(const user_ready& push);
};

}  // namespace lumora::ddz
