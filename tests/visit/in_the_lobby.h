// A fixture for what a script cannot say of the lobby's dialogs: places, orders, counts.
#pragma once

#include <gmock/gmock.h>

#include "visit/scripted_client.h"
#include "visit/steps.h"

namespace lumora {

struct in_the_lobby : testing::Test, scripted_client {
    stand_in_hall& hall() { return open_hall(who); }

    template <class Node = node>
    Node& the(const std::string& path) {
        return dynamic_cast<Node&>(who.wait_for(path));
    }

    // The first list of that kind below a node.
    template <class List>
    static List* list_in(node& branch) {
        if (auto* found = dynamic_cast<List*>(&branch)) return found;
        for (auto& child : branch.children())
            if (auto* found = list_in<List>(*child)) return found;
        return nullptr;
    }

    // From its last row on, as a finger that wants more does.
    template <class List>
    void pull_beyond_end(List& list) {
        list.set_offset(list.greatest_offset());
        const vec2 middle = visitor::middle_of(list);
        who.drag(middle, middle + vec2{0, 250});
        who.pass(1.1);
    }
};

}  // namespace lumora
