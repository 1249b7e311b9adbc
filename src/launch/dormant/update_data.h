// The updater of earlier versions, which took updates as whole archives: it reads "versionUpdate.json", and
// asks for a new app or unpacks a patch into "update/". The launch has its own (update/hot_update.h) and
// makes none of these; whoever does owns it, starts it by notify_check_update and shows what it tells.
#pragma once

#include "session/entry/dormant/archive_data.h"
#include "session/entry/dormant/package_events.h"

namespace lumora {

struct update_progress {
    int progress;  // percent
};

struct new_app {
    std::string url;
    std::string update_desc;
};

inline constexpr event<> notify_check_update{"notify_check_update"};
inline constexpr event<> notify_hot_update{"notify_hot_update"};  // the last patch once more
inline constexpr event<update_status> ui_notify_update_desc{"ui_notify_update_desc"};
inline constexpr event<update_progress> ui_notify_update_progress{"ui_notify_update_progress"};
inline constexpr event<new_app> ui_notify_open_download_view{"ui_notify_open_download_view"};
inline constexpr event<> ui_notify_update_disconnect{"ui_notify_update_disconnect"};

namespace launch_update {

inline constexpr const char* patch_folder = "update";

class update_data final : public archive_data {
public:
    update_data();

private:
    void check();
    void check_failed();
    void weigh(const nlohmann::json& document);
    void hot_update();

    void progressed(int percent) override;
    void downloaded() override;
    void download_failed() override;
    void unpacked() override;
    void start_over() override { check(); }

    int requests = 1;  // without asking the player
    std::string patch_url;
};

}  // namespace launch_update
}  // namespace lumora
