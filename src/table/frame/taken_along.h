// What the player has open when the next table of a coin match comes: his dialogs, and the question whether
// he leaves. All else that shows ends with its table: results, a vote, a lock, the box that sends him away.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class table_screen;

class taken_along {
public:
    // Once the next table has begun. Who comes from elsewhere has none before it.
    explicit taken_along(const table_screen* last);

    void show_at(const table_screen& next);

private:
    std::vector<std::unique_ptr<node>> open;
};

}  // namespace lumora
