// Binds a phone as a task that is rewarded. No screen opens it: the tasks use the log-in's dialog instead.
#pragma once

#include "core/app/timer.h"
#include "core/views/view.h"

namespace lumora {

class task_iphone_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/task_iphone";
    static constexpr auto class_name = "task_iphone_view";

    task_iphone_view();
    void uninit() override;

private:
    void opened() override;
    void ask_for_code();
    void bind();
    void count_down();

    std::string typed(const char* field);
    bool is_phone_sound();  // tells the player when it isn't

    int seconds_left = 0;
    timer counting;
};

}  // namespace lumora
