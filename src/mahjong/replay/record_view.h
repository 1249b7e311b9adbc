// A recorded round of mahjong, on the live table's own layout with all hands open. It shows the steps that
// the stepper hands it; going forward only the seat that acts is drawn anew. Root view of the replay state.
#pragma once

#include "core/views/view.h"
#include "mahjong/game_config.h"
#include "mahjong/replay/replay_step.h"
#include "mahjong/tiles/centre_display.h"
#include "mahjong/tiles/mahjong_layout.h"

namespace lumora {
struct game_folder;
struct record_step;
}  // namespace lumora

namespace lumora::mahjong {

class record_view final : public view {
public:
    const std::string layout;
    static constexpr auto class_name = "record_view";

    record_view();
    void uninit() override;

private:
    void opened() override;
    void dress_table();
    void wire_seats();

    void render_user_cards();
    void draw_seat(int seat, const seat_tiles& cards);
    void lay_opening();
    void lay_table(const replay_step& left);
    void show_remain_cards(const replay_step& step);

    void show(const record_step& entry, bool going_back);
    void play_rewind(const replay_step& step, int entry);
    void play_one_step(const replay_step& step);
    void user_fell_card(const replay_step& step);
    void user_out_card(const replay_step& step);
    void user_operator_menu(const replay_prompt& prompt);
    void user_operator_ack(const replay_step& step);
    void show_operation(int seat, int operation);
    void show_round_data(const round_outcome& report);
    void clear_centre();
    void leave_round_data();

    node& at_side(const std::string& stem, int seat);  // the stem's node for that seat's draw position

    snapshot opening;
    std::optional<mahjong_layout> seats;
    std::optional<centre_display> centre;
};

void install_replay(game_folder& folder);

}  // namespace lumora::mahjong
