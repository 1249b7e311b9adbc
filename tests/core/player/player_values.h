// A player at the start of a run: nothing known of him, nothing stored.
#pragma once

#include <gtest/gtest.h>

#include "core/app/application.h"
#include "core/app/client.h"
#include "engine/system/settings.h"
#include "temporary_folder.h"

namespace lumora {

class player_values : public testing::Test {
protected:
    temporary_folder folder;
    setting_store store{folder / "settings"};
    application client;
};

}  // namespace lumora
