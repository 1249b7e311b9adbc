// What a wanderer presses next: most likely what he has not pressed yet. Ways out are many, and he would
// never get far if he took them as often as the others. Owned by the wanderer.
#pragma once

#include "engine/scene/node.h"
#include "visit/wander/luck.h"

namespace lumora {

bool leads_away(const node* one);  // by its name

class curiosity {
public:
    explicit curiosity(luck& chance) : chance(chance) {}

    // Null where there is none.
    const node* choose(const std::vector<const node*>& all, bool wants_out);

private:
    float appeal_of(const node& one, bool wants_out);

    luck& chance;
    std::map<std::string, int> pressed;  // how often, by the end of its path
};

}  // namespace lumora
