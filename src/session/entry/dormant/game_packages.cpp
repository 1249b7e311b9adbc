/*
 * Finds out which games need a package and downloads it. hear() takes the answers; weigh_offer()
 * keeps the store's offer in `offered` and, by the kind of check that the manager has pending,
 * downloads, carries on or asks the player. game_update() picks the package from that offer and
 * keeps the running download in t_update_data until an event reports its end. Default games go
 * through the same path one after another, each started by default_game_check().
 */
#include "session/entry/dormant/game_packages.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "core/wire/split_text.h"
#include "session/entry/dormant/package_events.h"
#include "session/entry/dormant/update_data.h"
#include "session/entry/entry_request.h"
#include "session/entry/update_manager.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr double pause_after_install = 0.5;
constexpr const char* no_version_text = "没有游戏版本!";

std::string platform_folder() { return the_profile().is_ios() ? "ios" : "android"; }

// The version "0" stands for a game that isn't there.
bool is_installed(int game_id) { return get_game_version(game_id) != "0"; }

package_state state_of(int game_id, const std::string& listed) {
    if (!is_installed(game_id)) return package_state::to_download;
    // An installed version newer than the listed one counts as current.
    const bool is_old = compareVersion(get_game_version(game_id), listed) == version_order::first_smaller;
    return is_old ? package_state::to_update : package_state::current;
}

// Keys that aren't numbers are skipped. Anything but an object still raises the event, with no
// states in it.
void tell_states(const json& info) {
    package_states all;
    if (info.is_object())
        for (const auto& [key, version] : info.items())
            if (const auto game_id = parse_number<int>(key))
                all.state[*game_id] = state_of(*game_id, read_text(version));
    events().raise(ui_notify_game_update_state, all);
}

void tell_size(const json& answer) {
    const auto bytes = find_number(answer, "data");
    // Bytes become megabytes cut to two decimals: 5000000 * 100 / 1048576 is 476.8, which gives
    // 4.76.
    if (read_int(answer, "status") == 1 && bytes)
        events().raise(ui_notify_update_size, {std::floor(*bytes * 100 / (1 << 20)) / 100});
}

}  // namespace

version_order compareVersion(std::string_view first, std::string_view second) {
    const auto left = api_split_string(first, "."), right = api_split_string(second, ".");
    // The first pair of parts that differs decides. Only parts that both have are compared, so
    // "1.2" and "1.2.5" come out equal.
    for (std::size_t i = 0; i < std::min(left.size(), right.size()); ++i)
        if (const int order = Launcher::VersionCompare(left[i], right[i]))
            return order < 0 ? version_order::first_smaller : version_order::first_larger;
    return version_order::equal;
}

game_packages::game_packages(update_manager& manager)
    : manager(manager),
      going_on([&manager](double) { manager.do_last_check_action(); }, pause_after_install) {
    listen(core_notify_http_response_successful, [this](const http_response& answer) { hear(answer); });
    listen(notify_game_update_version, tell_states);
    listen(notify_update_game_comlete, [this](package_of game) { complete(game.gameid); });
    listen(notify_game_update_faild, [this](package_of game) { clear_update(game.gameid); });
}

game_packages::~game_packages() = default;

void game_packages::hear(const http_response& answer) {
    const json& said = answer.response_data;
    if (answer.event_name == "check_game_update_event") return weigh_offer(said);
    if (answer.event_name == "notify_game_update_package_head") return tell_size(said);
    // An answer without a domain leaves g_domain as it was.
    if (answer.event_name != "check_update_event" || read_text(said, "API_DOMAIN").empty()) return;
    g_domain = read_text(said, "API_DOMAIN");
    events().raise(ui_notify_request_state_url);
}

// ---- without asking

void game_packages::default_game_install() {
    // Works on a copy, so that g_download_games keeps the games that are already installed.
    t_default_games = g_download_games;
    std::erase_if(t_default_games, is_installed);
    default_index = 0;
    default_game_check();
}

void game_packages::default_game_check() {
    const int total = int(t_default_games.size());
    if (default_index == total) return;
    // The index moves on before the event, which therefore counts from 1: the first of three games
    // is told as 3 and 1.
    const int game_id = t_default_games[default_index++];
    events().raise(ui_notify_default_game_download, {total, default_index});
    // The manager has to know the game before the check runs, because weigh_offer() compares the
    // answer with the pending one.
    manager.set_check_info(g_game_check_type::default_game_download, game_id, "");
    manager.do_last_check_action();
}

// ---- what the store offers

bool game_packages::offer::lists(const std::string& name) const {
    // Without a list for this platform there is no address, and no name is found.
    return address && std::ranges::count(*address, name) > 0;
}

std::string game_packages::offer::package_for(const std::string& installed) const {
    // From 1.0.2 to 1.1.0 the patch "1.0.2-1.1.0.zip" is preferred, then the whole "1.1.0.zip". If
    // neither is listed the result is empty.
    const std::string whole = update_ver + ".zip", patch = installed + "-" + whole;
    if (installed != "0" && lists(patch)) return patch;
    return lists(whole) ? whole : "";
}

void game_packages::weigh_offer(const json& answer) {
    const int game_id = manager.pending_game();
    // An answer about another game than the pending one is dropped, so it can't replace the offer.
    if (find_int(answer, "game") != game_id) return;
    // The offer is replaced as a whole, so no address of an earlier game is left when this answer
    // has none for the platform.
    offered = {game_id, read_text(answer, "gameVersion")};
    if (has(answer, platform_folder())) {
        offered.address.emplace();
        for (const json& name : read_list(read_object(answer, platform_folder()), "address"))
            offered.address->push_back(read_text(name));
    }

    if (manager.pending_type() == g_game_check_type::default_game_download) {
        // A default game without a version is passed over without a message, and the next one has
        // its turn.
        if (offered.update_ver.empty()) return default_game_check();
        return game_update(game_id);
    }
    if (offered.update_ver.empty()) return show_box(no_version_text);
    if (is_installed(game_id)) return manager.do_last_check_action();  // nobody is forced to update
    // "0" asks for the whole package, since a game that isn't installed has nothing to patch.
    if (offered.package_for("0").empty()) return show_box(no_version_text);
    events().raise(ui_notify_game_need_update, {game_id, offered.update_ver});
}

// ---- downloads

void game_packages::game_update(int game_id) {
    // The offer may have changed since the player was asked, so it must still be for this game. A
    // game whose download is under way isn't started twice.
    if (game_id == 0 || is_requested(game_id) || offered.game_id != game_id || !offered.address) return;
    const std::string package = offered.package_for(get_game_version(game_id));
    if (package.empty()) return show_box("没有发现游戏版本!");

    // For game 12 on Android the address ends in "/12/android/" and the package's name.
    const std::string folder = "/" + std::to_string(game_id) + "/" + platform_folder() + "/";
    download& started = t_update_data[game_id];
    started.version = offered.update_ver;
    started.data =
        std::make_unique<game_update::update_data>(game_id, game_update_version_url + folder + package);
    // Started only when the record is filled in, because complete() takes the version from it.
    started.data->update();
}

void game_packages::complete(int game_id) {
    // Without this check the lookup below would create an empty record and store an empty version
    // for the game.
    if (!is_requested(game_id)) return;
    // The version has to be read before clear_update() erases the record that holds it.
    set_game_version(game_id, t_update_data[game_id].version);
    clear_update(game_id);
    // After a create_game check the pending action isn't resumed from here; the event below is
    // raised in either case.
    if (manager.pending_type() != g_game_check_type::create_game) going_on.run(false);
    events().raise(ui_notify_game_update_complete, {game_id});
}

// Erasing the record destroys its update_data too. An id that has no record changes nothing.
void game_packages::clear_update(int game_id) { t_update_data.erase(game_id); }

}  // namespace lumora
