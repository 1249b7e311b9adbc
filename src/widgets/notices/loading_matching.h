// Counts the seconds while a coin table waits for its players. It blocks nothing. Owned by the table's panel.
#pragma once

#include "core/app/timer.h"
#include "core/views/view.h"

namespace lumora {

class loading_matching final : public view {
public:
    static constexpr auto layout = "common/tips/loading_matching";
    static constexpr auto class_name = "loading_matching";

    loading_matching();

    // At most one in a panel.
    static void show_in(node& panel);
    static bool hide_in(node& panel);  // whether one showed

private:
    void opened() override;

    int seconds = 0;
    timer counting;
};

}  // namespace lumora
