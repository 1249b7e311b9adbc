// The whole client: all its rooms, opened for one application. Owned by main(), and by whatever else drives
// the client as a whole.
#pragma once

#include "core/application.h"

namespace lumora {

class house {
public:
    house();  // boots

private:
    application running;
};

}  // namespace lumora
