// Base of everything that works without being seen: data of screens and tables, managers, connections.
// It hears events whatever screen is showing. Owned by the state or the launcher that made it.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

class data {
public:
    data() = default;
    virtual ~data() = default;
    data(const data&) = delete;
    data& operator=(const data&) = delete;

    // Hears nothing any more. Subclasses end their timers and requests here too.
    virtual void uninit() { heard.clear(); }

protected:
    template <class Payload, class Handler>
    void listen(event<Payload> what, Handler handler) {
        heard.push_back(events().listen(what, std::move(handler)));
    }

private:
    std::vector<subscription> heard;
};

}  // namespace lumora
