// Ends a way to a table that has taken as long as its lock said at the start. The lock itself can't: a server
// that accepts and hangs up again has it renewed with each attempt. Lives as long as the client.
#pragma once

#include "core/app/data.h"
#include "engine/system/clock.h"

namespace lumora {

class entry_deadline final : public data {
public:
    entry_deadline();
    ~entry_deadline() override;

private:
    frame_clock::handle due = 0;
};

}  // namespace lumora
