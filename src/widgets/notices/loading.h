// Locks the screen while the client waits for somebody: takes every touch and, unless it is a silent lock,
// says what for. Ends by itself when its time is over. Shown by the root view of the running state (see
// notices.h).
#pragma once

#include "core/views/view.h"

namespace lumora {

class loading final : public view {
public:
    static constexpr auto layout = "common/loading";
    static constexpr auto class_name = "loading";

    explicit loading(lock_request first);

    // Another text, another look, and the time starts anew.
    void update(const lock_request& next);

    // Under this name the lock reports that its time was over; it stays until another one replaces it.
    void updateLoadingName(const std::string& name);

    void setIsShowBg(bool dimmed, float share = 0.3f);

    bool is_strong = false;

private:
    void opened() override;
    void animate(bool yes);
    void time_over();

    lock_request current;
    std::string loading_name;
};

}  // namespace lumora
