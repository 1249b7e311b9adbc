// Hears the servers for every table: unlocks the screen, shows refusals, keeps the room up to date, and tells
// the game server when the app is away. It also runs the course of tables on JSON frames, and the change of
// table in every coin match. Made by the table's state before the game's data and view, and owned by it.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/data.h"
#include "table/frame/heard_once.h"
#include "table/table_screen.h"

namespace lumora {

class game_frame final : public data {
public:
    // The game's view is made anew for each table, so that nothing on the screen outlives one.
    explicit game_frame(std::function<table_screen&()> make_view);

    void come_to_table();  // that of the stored room
    void uninit() override;

private:
    void hear_servers();
    void hear_buttons();
    void room_is_back();
    void tell_of_end_in_absence();
    void take_early_pushes();
    void take(const game_message& message);
    void take_refusal(const game_message& message);
    void take(int command, nlohmann::json& answer);
    void hear_json(int command, const nlohmann::json& answer);

    // frame_course.cpp
    void table_changed(const nlohmann::json& answer);
    void change_refused(const nlohmann::json& answer);
    void ready_refused(const nlohmann::json& answer);
    void coin_room_ready(const nlohmann::json& push);
    void round_starts(const nlohmann::json& push);
    void round_ends(const nlohmann::json& push);
    void room_ends();

    std::function<table_screen&()> make_view;
    handle<table_screen> view;
    // The view opens a frame after the state was entered. What comes in a bunch with the room waits for it.
    bool view_stands = false;
    std::vector<std::function<void()>> early;
    heard_once said;
};

}  // namespace lumora
