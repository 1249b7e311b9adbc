// What a state has made for one stay: data objects, ended in the order of making, and then its screen.
#pragma once

#include "core/app/application.h"
#include "core/app/data.h"
#include "core/views/view.h"
#include "engine/system/guard.h"

namespace lumora {

class state_parts {
public:
    template <class Data, class... Arguments>
    Data& make(Arguments&&... arguments) {
        auto made = std::make_shared<Data>(std::forward<Arguments>(arguments)...);
        Data& object = *made;
        ends.push_back([made = std::move(made)]() mutable {
            made->uninit();
            the_application().free_later(std::move(made));
        });
        return object;
    }

    // The screen of the state, of which it has one at a time. It belongs to its scene; what ends here is its
    // hearing.
    template <class View, class... Arguments>
    View& show(node& scene, Arguments&&... arguments) {
        auto made = std::make_unique<View>(std::forward<Arguments>(arguments)...);
        made->is_root = true;
        View* root = open_made(scene, std::move(made));
        if (!root || root->closing()) throw std::runtime_error("a state has no screen");
        screen = *root;
        return *root;
    }

    void end() {
        for (auto& one : std::exchange(ends, {})) guarded("leaving a state", one);
        if (screen) guarded("leaving a state", [this] { screen->uninit(); });
    }

private:
    std::vector<std::function<void()>> ends;
    handle<view> screen;
};

}  // namespace lumora
