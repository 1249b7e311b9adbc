// Games that come as packages of their own: which of them are missing or old, which archive brings one up to
// date, and the downloads under way. Every game of this edition comes with the app, so nothing asks for
// versions. Owned by the update manager, whose pending wish goes on when its game is installed.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/data.h"
#include "core/app/timer.h"
#include "session/events.h"

namespace lumora {

class update_manager;

namespace game_update {
class update_data;
}

enum class version_order { equal = 0, first_smaller = 1, first_larger = 2 };

// Number by number from the left, as far as both go: 1.2 equals 1.2.1.
version_order compareVersion(std::string_view first, std::string_view second);

class game_packages final : public data {
public:
    explicit game_packages(update_manager& manager);
    ~game_packages() override;

    std::vector<int> g_download_games;  // those to install without asking
    std::string g_domain;               // as the older updater's document has named it

    void default_game_install();  // of those that are missing
    void default_game_check();    // the next of them

    // Fetches what the last version answer has offered for this game, unless that is under way.
    void game_update(int game_id);
    void game_update_cancel(int game_id) { clear_update(game_id); }
    bool is_requested(int game_id) const { return t_update_data.contains(game_id); }

    void stop_waiting() { going_on.stop(); }  // the pending wish has been seen to

private:
    struct offer {
        int game_id = 0;
        std::string update_ver;
        std::optional<std::vector<std::string>> address;  // names of archives; none for another platform

        bool lists(const std::string& name) const;
        std::string package_for(const std::string& installed) const;  // empty when none fits
    };

    struct download {
        std::string version;
        std::unique_ptr<game_update::update_data> data;
    };

    void hear(const http_response& answer);
    void weigh_offer(const nlohmann::json& answer);
    void complete(int game_id);
    void clear_update(int game_id);

    update_manager& manager;
    offer offered;
    std::map<int, download> t_update_data;
    std::vector<int> t_default_games;
    int default_index = 0;  // how many of those have been started
    timer going_on;
};

}  // namespace lumora
