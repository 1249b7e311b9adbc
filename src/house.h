// The whole client: all its modules, installed for one application. Owned by main(), and by whatever else
// drives the client as a whole.
#pragma once

#include "core/app/application.h"

namespace lumora {

class house {
public:
    house();  // boots

private:
    application running;
};

}  // namespace lumora
