// What an update works with: the client's files, settings and connections, and a store, but no screen. The
// package has version 1.
#pragma once

#include "core/app/application.h"
#include "core/app/build_settings.h"
#include "engine/drawing/picture.h"
#include "engine/net/http.h"
#include "engine/net/look_up.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "engine/system/settings.h"
#include "launch/update/hot_update.h"
#include "launch/update/update_files.h"
#include "stand_in/update_store.h"

namespace lumora {

struct told_stage final : launch_stage {
    std::string status, box, reason;
    int percent = 0;
    std::function<void()> ok;

    void show_status(const std::string& text) override { status = text; }
    void show_progress(int now) override { percent = now; }
    void show_version() override {}
    void showNotips(const std::string& message, std::function<void()> on_ok) override {
        box = message;
        ok = std::move(on_ok);
    }
    void hide_notips() override { box.clear(); }
    void trackRequest(const std::string& why) override { reason = why; }
};

using contents = std::map<std::string, std::string>;  // by name

// A package that holds these files.
inline void write_package(const std::filesystem::path& package, const contents& files) {
    for (auto& [name, bytes] : files) write_whole(package / "res" / name, bytes);
    write_lists(package / "res", 1);
}

// The client's own files as it starts.
struct started_files {
    started_files(const std::filesystem::path& package, const std::filesystem::path& own)
        : store(package, own), values(own / "settings") {
        store.add_search_path(own / "upd");
        prepare_update_files();
    }

    // What it would show of these files.
    contents of(const contents& names) const {
        contents found;
        for (auto& [name, ignored] : names) found[name] = store.read(name).value_or("missing");
        return found;
    }

    application client;
    file_store store;
    setting_store values;
};

struct updating {
    updating(const std::filesystem::path& package, const std::filesystem::path& own) : files(package, own) {
        the_build().update_key = updates.update_key();
    }

    // Whether the update was applied; otherwise there was none, or a box stands.
    bool run() {
        hot_update update(stage);
        bool applied = false;
        if (!update.read_lists() || !update.start(updates.params, [&] { applied = true; })) return false;
        while (!applied && stage.box.empty()) {
            clock.step(1. / 60);
            loop.drain();
        }
        return applied;
    }

    frame_clock clock;
    io_loop loop;
    name_book names;
    http_client client{the_test_authority().file()};
    picture_store pictures;
    started_files files;
    stand_in_server server{the_test_authority().vouch()};
    update_store updates{server};
    told_stage stage;
};

}  // namespace lumora
