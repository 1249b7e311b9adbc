// What a state has made for one stay: data objects and root views, ended together in the order of making.
#pragma once

#include "core/data.h"
#include "core/view.h"

namespace lumora {

class state_parts {
public:
    template <class Data, class... Arguments>
    Data& make(Arguments&&... arguments) {
        auto made = std::make_shared<Data>(std::forward<Arguments>(arguments)...);
        Data& object = *made;
        ends.push_back([made = std::move(made)]() mutable {
            made->uninit();
            free_later(std::move(made));
        });
        return object;
    }

    // The view belongs to its scene; what ends here is its hearing.
    void show(view& root) {
        ends.push_back([root = handle<view>(root)] {
            if (root) root->uninit();
        });
    }

    void end() {
        for (auto& one : std::exchange(ends, {})) one();
    }

private:
    std::vector<std::function<void()>> ends;
};

}  // namespace lumora
