// A recorded Chu Dadi round on its table, with every hand open. The replay frame has filled the seats and
// works the controls; this draws what the stepper hands on. The root view of the replay's state.
#pragma once

#include "chudadi/table/played_cards.h"
#include "core/app/timer.h"
#include "core/views/view.h"
#include "table/replay/record_data.h"

namespace lumora::cdd {

class record_view final : public view {
public:
    static constexpr auto layout = "game_res/game_old/20000200/game_record_cdd";
    static constexpr auto class_name = "record_view";

    record_view();
    void uninit() override;

private:
    void opened() override;
    void wire_portraits();
    void show_step(const record_step& step);
    void show_hands(int entry);

    played_cards played;
    timer clock;
};

}  // namespace lumora::cdd
