// One game's package on its way into "updateGame/". Owned by game_packages, which hears how it has ended.
#pragma once

#include "session/entry/dormant/archive_data.h"

namespace lumora::game_update {

class update_data final : public archive_data {
public:
    update_data(int gameid, std::string url);

    void update();  // starts, or goes on with what has come before

private:
    void progressed(int percent) override;
    void downloaded() override;
    void download_failed() override;
    void unpacked() override;
    void start_over() override { update(); }

    int gameid;
    std::string url;
};

}  // namespace lumora::game_update
