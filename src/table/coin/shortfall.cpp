#include "core/app/client.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "core/views/tell_player.h"
#include "hall/feature_manager.h"
#include "table/coin/coin_match.h"

namespace lumora {

namespace {

// What the table's level wants of a player; nothing while the hall has not been told.
std::optional<std::int64_t> least_coins() {
    const auto levels =
        g_feature_mgr->get_enable_join_coin_by_gameId(g_client.game_id, get_game_info().value("ma") > 0);
    const int level = get_game_info().value("tableType");
    if (!levels || level < 0 || level >= std::ssize(*levels)) return {};
    return (*levels)[level].coins;
}

}  // namespace

void show_coin_shortfall(node& root) {
    // The server may know of a loss that the account has not heard of: then there is no number to tell.
    const std::int64_t shortfall = least_coins().value_or(0) - get_my_coin();
    const std::string missing = shortfall > 0 ? "还缺少" + std::to_string(shortfall) : " ";
    show_box("金币不足，" + missing + "金币可以继续游戏，请前往商城充值！", fairy_type::smile,
             [over = handle<>(root)] {
                 if (over) show_mall_view(*over, mall_tab::coins);
             });
}

}  // namespace lumora
