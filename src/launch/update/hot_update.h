// Brings resources and modules to the version that the entry's parameters name: compares the lists, fetches
// what has changed, and puts all of it in place at once. Modules are kept, never run. Owned by the launch;
// when it ends, no further file is fetched or put in place.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/system/clock.h"
#include "launch/update/file_fetch.h"

namespace lumora {

class hot_update {
public:
    explicit hot_update(launch_stage& stage) : stage(stage) {}
    ~hot_update();

    // The lists in use. False when there are none, which a box has told.
    bool read_lists();

    // False when there is nothing to bring. Otherwise it ends in the call, or in a box that ends the app.
    bool start(const nlohmann::json& params, std::function<void()> on_applied);

    // Asked for by the parameters; stays for the rest of the launch.
    bool need_restart() const { return restart; }

    // Every updated file is there and sound. It ends in the call, or in a box that ends the app.
    void checkAllMD5(std::function<void()> on_sound);

private:
    void fetch_list(const std::string& name, std::function<void(const std::string& text)> then);
    void resource_list_arrived(const std::string& text);
    void module_list_arrived(const std::string& text);
    void module_signature_arrived(const std::string& text, const std::string& signature);
    bool accept(RequestFile kind, const file_list& fresh, const std::string& text);
    void confirm_size();

    void apply(std::vector<std::string> places);
    void apply_next();
    void apply_failed(const std::string& place);
    void applied_all();
    void on_disk(std::function<bool()> work, const std::string& place, std::function<void()> then);

    void fail(const std::string& code);
    void tell_unreachable(const std::string& name);
    void tell_refused(const std::string& name);
    void fail_for_good(const std::string& message, const std::string& why);

    launch_stage& stage;
    std::function<void()> applied;
    file_list resources, modules;  // in use
    std::optional<file_fetch> files_wanted;
    std::string server;   // address of the version's folder
    int dst_version = 0;  // wanted
    int last_applied = 0;
    bool restart = false;

    std::vector<std::string> places;  // to be put in place
    std::size_t done = 0;
    frame_clock::handle watchdog = 0;
    lifeline life;
};

}  // namespace lumora
