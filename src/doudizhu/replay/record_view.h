// A recorded round of Dou Dizhu, of either edition, with every hand open. It draws the steps that the common
// stepper hands it; seats and controls are the replay frame's. Root view of the replay state.
#pragma once

#include "core/views/view.h"
#include "doudizhu/table/felt.h"
#include "table/replay/record_data.h"

namespace lumora::ddz {

class record_view final : public view {
public:
    static constexpr auto class_name = "record_view";
    const std::string layout;

    explicit record_view(const ddz_config& config);

private:
    void opened() override;
    void init_rule();
    void record_ready();

    void show_step(const record_step& step);
    void step_back(const record_step& step);
    void show_call(const record_step& step);
    void show_play(const nlohmann::json& step);
    void show_pass(int seat);
    void toggle_trusteeship(int userId);

    void recall(int entry);
    void show_hand(int seat, const card_bytes& cards);

    const ddz_config& config;
    round_state round;
    std::optional<felt> cloth;
    int cur_oper_seat = -1;  // who acted last
};

}  // namespace lumora::ddz
