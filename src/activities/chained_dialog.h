// A dialog that another may follow, as those with which the lobby greets a player do.
#pragma once

#include "core/views/view.h"

namespace lumora {

class chained_dialog : public view {
public:
    // Runs when the dialog is closed, and not when it goes with its scene: nothing could follow it there.
    void setCloseBack(std::function<void()> action) { close_back = std::move(action); }

protected:
    void close() {
        remove();
        if (const auto next = std::exchange(close_back, {})) next();
    }

private:
    std::function<void()> close_back;
};

}  // namespace lumora
