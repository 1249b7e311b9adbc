/*
 * Reports by events how one game's package gets on: percent while it loads, a text when unpacking
 * starts, and how it ended.
 */
#include "session/entry/dormant/update_data.h"

#include "core/views/tell_player.h"
#include "session/entry/dormant/package_events.h"

namespace lumora::game_update {

update_data::update_data(int gameid, std::string url)
    : archive_data("updateGame", std::to_string(gameid) + "_"), gameid(gameid), url(std::move(url)) {}

void update_data::update() {
    // Without an address nothing is fetched, and no event follows.
    if (!url.empty()) fetch(url);
}

void update_data::progressed(int percent) {
    events().raise(ui_notify_download_game_progress, {percent, gameid});
}

void update_data::downloaded() { events().raise(ui_notify_download_game_desc, {unpacking_text}); }

void update_data::download_failed() {
    // The failure is raised from the box's callback, so listeners hear of it after the message.
    show_box("更新包下载失败!请检查网络!", fairy_type::smile,
             life.hold([this] { events().raise(notify_game_update_faild, {gameid}); }));
}

void update_data::unpacked() {
    unlock_screen();
    events().raise(notify_update_game_comlete, {gameid});
}

}  // namespace lumora::game_update
