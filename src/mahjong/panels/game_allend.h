// The final result of a room: a card for each player, to be shared as a picture or copied as a text. It stays
// until the player leaves the table. Opened on the scene by the table.
#pragma once

#include "core/views/view.h"
#include "mahjong/model/results.h"

namespace lumora::mahjong {

class game_allend final : public view {
public:
    static constexpr auto layout = "game_res/game_old/10000100/tyrn_game_round_over";
    static constexpr auto class_name = "game_allend";

    explicit game_allend(final_record result) : result(std::move(result)) {}

private:
    void opened() override;
    void request_QRCode_img();
    void init_user_panel();
    void init_user_info(image& card, const player_total& player, std::int64_t highest);

    final_record result;
};

// What "复制战绩" puts on the clipboard.
std::string result_text(const final_record& result, const room_info& room);

}  // namespace lumora::mahjong
