// The whole client at a table that has every common node and no game, with the stand-in's bare dealer behind
// it. A test sets `game` as it likes, then speaks in the steps of a visit and looks at what they can't tell.
#pragma once

#include <gmock/gmock.h>

#include "core/app/profile.h"
#include "engine/screen.h"
#include "table/table_game.h"
#include "visit/scripted_client.h"

namespace lumora {

class table_screen;

struct at_test_table : testing::Test, scripted_client {
    at_test_table();
    ~at_test_table() override;

    // Before the first step; a table on JSON frames gets `served_by_frame` of it.
    table_game game;

    void go(const std::string& steps) { run(steps); }
    void come_to(const std::string& table);  // the words after the step `table`
    void sit(const std::string& table);      // and the bots have come too
    void start_round();

    table_screen& screen() const;
    std::size_t count(const std::string& path) const { return who.shown(path).size(); }
    bool sounds_like(const std::string& end_of_file) const;  // and is not muted
    void receive(int command, const std::string& push);      // a JSON frame of the game server

private:
    void install();

    const profile installed = the_profile();
};

// The three schemas and JSON.
struct on_each_carrier : at_test_table, testing::WithParamInterface<const char*> {};

}  // namespace lumora
