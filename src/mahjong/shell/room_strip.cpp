#include "mahjong/shell/room_strip.h"

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/games/catalogue.h"
#include "core/games/rule_texts.h"
#include "core/player/room_users.h"
#include "core/views/texts.h"
#include "host/device/lua_bridge.h"
#include "table/table_screen.h"
#include "widgets/sharing/sharing.h"

namespace lumora::mahjong {

namespace {

constexpr float coin_strip_width = 84;

// A coin match has neither a number nor rounds; its level and stake are printed on the mat.
void show_coin_level(table_screen& table) {
    const game_rules& rules = get_game_info();
    table.set_text("label_id_value", gt::getNameByGameID(g_client.game_id));
    table.set_text("label_coin_gametype", gt::getTableType(rules.value("tableType")));
    table.set_text("label_coin_score", "底分:" + std::to_string(rules.value("difen")));
    node& strip = table.get("img_table");
    strip.set_size({coin_strip_width, strip.size().height});
}

}  // namespace

void show_room(table_screen& table) {
    const bool coins = is_coin_match();
    for (const char* name : {"label_round", "img_round_line", "bt_cheat"}) table.show_part(name, !coins);
    for (const char* name : {"label_coin_gametype", "label_coin_score"}) table.show_part(name, coins);
    table.show_part("auto_bt_voice", !coins && !g_table.isLookIng);
    table.show_part("img_table", !table_waits() && g_table.wish != wish_for::other_table);
    if (coins)
        show_coin_level(table);
    else
        table.set_text("label_id_value", "房号" + std::to_string(get_room_info().tableId));
}

void set_game_round(table_screen& table, int currentRound) {
    const int totalRound = std::max(get_room_info().totalRound, 1);
    table.set_text("label_round", std::to_string(currentRound) + "/" + std::to_string(totalRound) + "局");
}

void set_remain_cards(table_screen& table, int remainCardsNum) {
    table.set_text("label_remain_cards", std::to_string(remainCardsNum));
}

std::string get_share_content() {
    return gt::getRoomInfoStr(g_client.game_id, get_game_info()) + ", 房主:[" +
           name_in_sentence(get_current_table_creator_name()) + "]-速度来啊!!!";
}

void requestWx(table_screen& table) {
    const shared_link link{gt::getNameByGameID(g_client.game_id), get_share_content(),
                           Launcher::download_page()};
    lock_for_wechat();
    table.delayViewFun("wx_delay_time", 0.5, [link] { g_lua_bridge->wx_share_invite(link, false); });
}

}  // namespace lumora::mahjong
