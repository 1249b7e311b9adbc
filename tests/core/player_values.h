// A player at the start of a run: nothing known of him, nothing stored.
#pragma once

#include <gtest/gtest.h>

#include "core/application.h"
#include "core/client.h"
#include "engine/settings.h"
#include "temporary_folder.h"

namespace lumora {

class player_values : public testing::Test {
protected:
    temporary_folder folder;
    setting_store store{folder / "settings"};
    application client;
};

}  // namespace lumora
