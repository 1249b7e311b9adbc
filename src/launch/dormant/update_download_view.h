// Tells what is new in an app that the older updater has found, and clears the way for it. Owned by the scene
// of whoever has heard ui_notify_open_download_view.
#pragma once

#include "core/views/view.h"

namespace lumora {

class update_download_view final : public view {
public:
    static constexpr auto layout = "game_update/update_download";
    static constexpr auto class_name = "update_download_view";

    update_download_view(std::string url, std::string update_desc);

private:
    void opened() override;
    void confirm();

    std::string url;
    std::string update_desc;
};

}  // namespace lumora
