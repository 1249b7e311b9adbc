#include "session/records/replay_requests.h"

#include "core/app/notify_center.h"
#include "core/games/game_switch.h"
#include "core/player/replay_content.h"
#include "core/player/stored_settings.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "host/device/lua_bridge.h"
#include "session/events.h"

namespace lumora {

using nlohmann::json;

namespace {

// An own round is named by its record and number, another player's by its code alone.
void ask(const char* path, bool by_code, const std::string& code, int record_id, int round) {
    g_notifyer->request_http_event({.event_name = "battle_record_data_event",
                                    .url = with_query(game_battle_room_url + path, {{"isOthers", by_code},
                                                                                    {"playBackCode", code},
                                                                                    {"seq", record_id},
                                                                                    {"currentRound", round},
                                                                                    {"sid", get_my_sid()}}),
                                    .about = by_code});
}

}  // namespace

void request_replay(int record_id, int round) { ask("getRecordPlayBack", false, "0", record_id, round); }

void request_replay_by_code(const std::string& code, bool of_coin_game) {
    ask(of_coin_game ? "getOtherCoinPlayBack" : "getRecordPlayBack", true, code, 0, 0);
}

void battle_data_response(const json& content, bool by_code) {
    const json& elements = read_list(content, "content");
    const int game_id = elements.empty() ? 0 : read_int(elements.front(), "gameId");
    if (game_id <= 0) return show_box("没有此条战绩记录", fairy_type::cry);

    api_set_search_path_by_gameid(game_id);
    for (const json& user : read_list(elements.front(), "users"))
        if (const auto id = find_int(user, "userId")) UserCacheMgr.getUserByID(*id).setDataBySever(user);
    g_record_data = content;
    if (by_code) g_notes.mine_see_other_record = true;

    events().raise(ui_notify_close_battle_room_list);
    events().raise(ui_notify_close_battle_record_list);
    events().raise(ui_notify_close_common_code_input);
    g_notifyer->replace_app_scene(app_state::record);
}

void battle_share_response(const json& answer) {
    const auto code = find_integer(answer, "playBackCode");
    if (!code) return;
    g_lua_bridge->wx_share_text(
        "玩家【" + get_my_name() + "】分享了一个回放码:" + std::to_string(*code) +
            ",在大厅点击进入战绩页面，然后点击查看回放按钮，输入回放码点击确定后即可查看。",
        false);
}

}  // namespace lumora
