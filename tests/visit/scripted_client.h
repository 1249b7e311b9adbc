// The whole client before the stand-in hall, for tests and benchmarks that need more than a script can say:
// they walk some lines of one, look or measure, and walk on.
#pragma once

#include "core/app/build_settings.h"
#include "core/app/profile.h"
#include "engine/engine.h"
#include "house.h"
#include "stand_in/certificates.h"
#include "temporary_folder.h"
#include "visit/table/at_table.h"
#include "visit/visit.h"

namespace lumora {

class scripted_client {
public:
    explicit scripted_client(engine_settings settings = {}) : running(off_screen(std::move(settings))) {}

    void run(std::string_view lines) { walk(who, read_script(lines)); }
    stand_in_table& table() { return clients_table(who); }

private:
    engine_settings off_screen(engine_settings settings) {
        fix_world();
        settings.offscreen = settings.muted = true;
        settings.writable = folder.path();
        settings.ca_file = the_test_authority().file();
        return settings;
    }

    // For the next client of this process. It ends after this one, which writes to the profile as it goes.
    struct as_it_was {
        ~as_it_was() {
            the_world() = world;
            the_build() = build;
            the_profile() = installed;
        }
        outer_world world = the_world();
        build_settings build = the_build();
        profile installed = the_profile();
    } before;
    temporary_folder folder;

public:
    engine running;
    visitor who{[] { return std::make_shared<house>(); }, folder.path()};
};

}  // namespace lumora
