// The first screen: the logo, then the harbour with a line of progress, and the one box in which a launch can
// end. What happens meanwhile is the road's. Stands in a scene of its own until the log-in takes its place.
#pragma once

#include "core/views/view.h"
#include "launch/start/launch_road.h"

namespace lumora {

class LogoScene final : public view, public launch_stage {
public:
    static constexpr auto layout = "common/logoScene";

private:
    void opened() override;
    void show_logo();
    void offer_clearing();
    void clear_cache();

    void show_status(const std::string& text) override;
    void show_progress(int percent) override;
    void show_version() override;
    void showNotips(const std::string& message, std::function<void()> on_ok) override;
    void hide_notips() override;
    void trackRequest(const std::string& why) override;

    std::optional<launch_road> road;
    bool hasRequest = false;  // the server was told of a failure
};

}  // namespace lumora
