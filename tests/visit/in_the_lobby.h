// The whole client before the stand-in hall. A test speaks in the steps of a visit, and looks at what they
// can't tell of the lobby and its dialogs: places, orders, counts.
#pragma once

#include <gmock/gmock.h>

#include "core/app/client.h"
#include "core/views/view.h"
#include "session/events.h"
#include "visit/scripted_client.h"
#include "visit/steps.h"

namespace lumora {

struct in_the_lobby : testing::Test, scripted_client {
    stand_in_hall& hall() { return open_hall(who); }
    node& lobby() { return the<view>("hall_view").root_node(); }
    std::size_t count(const std::string& path) const { return who.shown(path).size(); }

    // As if the web API had said so.
    static void answer(const std::string& id, const std::string& whole) {
        auto told = nlohmann::json::parse(whole);
        events().raise(core_notify_http_response_successful, {id, told});
    }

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
