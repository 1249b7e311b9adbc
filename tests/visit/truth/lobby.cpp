#include "core/games/catalogue.h"
#include "core/views/texts.h"
#include "core/wire/read_json.h"
#include "engine/screen.h"
#include "hall/coins/coin_levels.h"
#include "session/web/awards.h"
#include "stand_in/activities/activities.h"
#include "stand_in/open_books.h"
#include "visit/truth/screens.h"

namespace lumora {

std::vector<fact> balances_of(const stand_in_player& me) {
    const auto open = shown_views(*the_screen().scene());
    if (std::ranges::count(open, "reward_view", &node::name) > 0) return {};  // it has yet to fly into them
    return {{"label_coins_count", format_coins(double(me.coin))},
            {"label_diamonds_count", std::to_string(me.diamond)},
            {"label_liquan_count", gt::getMyTicketToMoney(me.ticket)}};
}

namespace {

// By a club or the coin hall; it asks for its news when they close.
bool is_covered(const node& lobby) {
    const auto open = shown_views(lobby);
    // The coin hall counts as a cover by its open view, even while panel_lobby still shows.
    return !shown_on(lobby, "panel_lobby") || std::ranges::count(open, "hall_coins_view", &node::name) > 0;
}

}  // namespace

screen_truth truth_of_lobby(stand_in_hall& hall, const node& screen) {
    const stand_in_player& me = hall.me();
    if (is_covered(screen)) return {};
    std::vector<fact> facts = balances_of(me);
    facts.push_back({"label_id", "ID:" + std::to_string(me.userId)});
    facts.push_back({"label_nickname", me.nickname});
    facts.push_back({"label_notice", lobby_notice(hall)});
    const auto unread =
        std::ranges::count_if(mails_of(hall), [](auto& mail) { return read_int(mail, "state") == 0; });
    // A text, so with no unread mail the tip may be hidden or blank; with three it must read 3.
    // The tips below only have to show or not.
    facts.push_back({"im_mail_tip", unread ? std::to_string(unread) : ""});
    facts.push_back({"im_task_tip", tasks_to_claim(hall) > 0});
    facts.push_back({"im_sign_tip", sign_ins_to_claim(hall) > 0});
    facts.push_back({"im_f_tip", invitations_to_claim(hall) > 0});
    return {facts};
}

// Its cards are numbered from 1.
screen_truth truth_of_coin_hall(stand_in_hall& hall, const node& screen) {
    listed levels{"item_c_"};
    for (const int game : gt::getCoinAllGameIDs()) {
        // The screen is of one game, picked by its title. If no title matches, levels stays empty
        // and a numbered item_c_ card that shows is a mismatch.
        if (text_on(screen, "label_quick") != gt::getNameByGameID(game) + " 金币场") continue;
        for (const auto& level : levels_of(hall, game))
            levels.rows[read_int(level, "level") + 1] = {
                {"label_score", "底分 " + read_text(level, "baseScore")},
                {"label_coin", coin_range_text({.minCoin = read_integer(level, "minCoin"),
                                                .maxCoin = read_integer(level, "maxCoin")})},
                {"label_player", read_text(level, "onlineNum")},
                {"label_hb", read_int(level, "activitySwitch") == 1}};
    }
    return {balances_of(hall.me()), {levels}};
}

}  // namespace lumora
