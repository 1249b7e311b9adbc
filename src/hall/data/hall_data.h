// The second half of every way to a seat: once the web API has named a game server, it connects, asks to be
// let in, and takes the player to the table or tells him why not. Made by the hall and again states; the
// web API's answers reach it by the routes of hall_routes.h.
#pragma once

#include "core/app/data.h"
#include "hall/coins/next_match.h"
#include "session/events.h"

namespace lumora {

inline constexpr const char* entry_failed_text = "加入房间过程失败，请重试！";
// The web API still counts him as seated at a table that its own server has closed.
inline constexpr const char* still_settling_text = "上局游戏正在结算，请稍后再试！";

class hall_data final : public data {
public:
    hall_data();
    ~hall_data() override;
    void uninit() override;

    // Each with the web API's answer, and the game that it was asked for.
    void create_room_response(const nlohmann::json& answer, int game_id);
    void join_room_response(const nlohmann::json& answer, int game_id);
    void quick_join_room_response(const nlohmann::json& answer, int game_id);
    void join_coin_room_response(const nlohmann::json& answer, int game_id);
    void join_coin_room_with_pb_response(const nlohmann::json& answer, int game_id);

    next_match next;

private:
    void connect(const nlohmann::json& answer, int game_id, std::function<void()> ask_to_enter);

    void hear_frame(int command, const nlohmann::json& answer);
    void hear_message(const game_message& message);
    void sit_down(int game_id);
    void return_to_seat();
    void re_entry_refused(const std::string& reason);
    void table_is_gone();
    void refused(const std::string& reason);

    std::optional<int> entering;  // the game whose server is awaited
    bool comes_back = false;      // to a table where he sat
    bool knows_of_end = false;    // it is gone, and he has been told
};

inline hall_data* g_hall_data = nullptr;  // while one of those states runs

}  // namespace lumora
