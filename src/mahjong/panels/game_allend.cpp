/*
 * Shows the totals of a finished room and offers them as a text or a picture. The record given at
 * construction is the source of it all: opened() writes the headings, fills a card for each
 * player, then binds the buttons and asks for the code picture. That picture comes through an
 * event of its own, so the cards do not wait for it. The copied text is built outside the class,
 * from the same record and the room's rules.
 */
#include "mahjong/panels/game_allend.h"

#include "activities/share_document.h"
#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/games/room_options.h"
#include "core/games/rule_texts.h"
#include "core/player/room_users.h"
#include "core/player/table_values.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "core/views/words.h"
#include "host/device/lua_bridge.h"
#include "session/events.h"
#include "session/web/picture_cache.h"
#include "table/dialogs/share_screen.h"
#include "table/seats/final_card.h"

namespace lumora::mahjong {

namespace {

// By the number of players; on a screen 1280 wide.
constexpr float card_places[][largest_table] = {{640}, {438, 842}, {246, 641, 1036}, {197, 492, 787, 1083}};

// Gives the name that a table of options has for a value. An absent rule and a value unknown to
// the table both give an empty string, so callers can join the result without a check.
template <class Table>
std::string name_in(const Table& table, std::optional<int> value) {
    const room_option* entry = value ? gt::getConfigByValue(*value, table) : nullptr;
    return entry ? entry->name : "";
}

// There are three ways: a game without horse positions is looked up in _HORSE_CONFIG alone, the
// boom mode has fixed words, and otherwise the count is joined with its place.
std::string horse_words(const room_info& room) {
    const auto maMode = room.gameInfo.find("maMode");
    if (!gt::isHorsePosType(room.gameId)) return name_in(_HORSE_CONFIG, maMode);
    if (maMode == _HORSE_pos_BOOM_CONFIG.value) return "数字马 中二再奖";
    const std::string count = name_in(_HORSE_pos_CONFIG, maMode);
    const std::string place = name_in(_HORSE_POS_CONFIG, room.gameInfo.find("maLocationType"));
    // The place is added only when both names were found and maMode lies in 1 to 99. With maMode
    // 100 the count stands alone, even if a place is set.
    const bool has_place = !count.empty() && !place.empty() && maMode >= 1 && maMode <= 99;
    return has_place ? count + " " + place : count;
}

const char* wind_word(const game_rules& rules) {
    // The rule is a negative: CLOSE means that winds are in play, another value that they are not.
    // Without the rule the text gets no word.
    const auto noFeng = rules.find("noFeng");
    return !noFeng ? "" : *noFeng == OPEN_C::CLOSE ? "带风" : "不带风";
}

}  // namespace

std::string result_text(const final_record& result, const room_info& room) {
    std::ostringstream text;
    text << "【" << room.tableId << "】牌局结束\n\n";
    for (const player_total& player : result.users)
        text << "【" << player.totalScore << "】" << one_line(player.nickname) << "\n";
    text << "\n"
         << gt::getNameByGameID(room.gameId) << " " << result.totalRound << "局 " << wind_word(room.gameInfo)
         << " " << gt::getGuiModelStr(room.gameInfo.find("guiMode")) << " " << horse_words(room) << "\n"
         << "时间：" << result.time << "\n【" << app_name << "】\n游戏下载：" << Launcher::download_page();
    return text.str();
}

void game_allend::opened() {
    set_text("label_game_name", "房号:" + std::to_string(get_room_info().tableId) +
                                    " 局数:" + std::to_string(result.currentRound) + "/" +
                                    std::to_string(result.totalRound) + " " +
                                    gt::getNameByGameID(g_client.game_id));
    set_text("auto_label_date", result.time);
    init_user_panel();

    for (const char* name : {"bt_close", "bt_return"})
        on_press(name, [] { g_notifyer->replace_app_scene(app_state::hall); });
    on_press("bt_copy", [this] {
        g_lua_bridge->copy_text(result_text(result, get_room_info()));
        show_finish_tip("战绩已复制", 1);
    });
    on_press("bt_share", [this] { share_screen(*this); });
    // The flag gives the state at opening, the listener below a change after it. Nothing here
    // enables the button again.
    get<button>("bt_share").set_enabled(!g_table.g_no_again);
    listen(ui_notify_no_again, [this] { get<button>("bt_share").set_enabled(false); });
    request_QRCode_img();
}

// Whoever gets the shared picture finds the game by it.
void game_allend::request_QRCode_img() {
    // Listening starts before the request at the end of the method, so an answer raised at once is
    // not missed.
    listen(ui_notify_qrcode_addr, [this](const share_document& offered) {
        await_picture(*this, picture_of::share, offered.zjQrcode, [this](const std::string& img_path) {
            auto& code = get<image>("im_code");
            // The result of show_picture decides, so a picture that cannot be shown leaves the
            // code hidden.
            code.set_visible(code.show_picture(img_path, true));
        });
    });
    // Named, so that it lives until the method ends and spans the request; an unnamed temporary
    // would be gone before that call.
    const on_errand by_itself(std::make_shared<errand>());
    request_qrcode_addr(*this);
}

void game_allend::init_user_panel() {
    // Starting at 0 means that a room in which nobody gained has no winner. Totals 30, -60, 30
    // give 30, and both players with 30 are marked; totals 0, 0 mark nobody.
    std::int64_t highest = 0;
    for (const player_total& player : result.users) highest = std::max(highest, player.totalScore);
    for (std::size_t i = 0; i < result.users.size(); ++i) {
        auto& card = get<image>("auto_item_" + std::to_string(i + 1));
        // The row is the number of players less one, and the place becomes a share of the width:
        // the first of three cards gets 246 / 1280, about 0.19. The table has four rows, so there
        // may be at most four players; with none the loop body does not run, and size() - 1 cannot
        // wrap.
        place_final_card(card, card_places[result.users.size() - 1][i] / 1280);
        init_user_info(card, result.users[i], highest);
    }
}

void game_allend::init_user_info(image& card, const player_total& player, std::int64_t highest) {
    const bool is_winner = highest > 0 && player.totalScore == highest;  // each of those who share it
    show_final_card(card, get<label>(card, "label_total_score"),
                    {.userId = player.userId,
                     .nickname = player.nickname,
                     .totalScore = player.totalScore,
                     .is_owner = player.userId == result.owner,
                     .is_winner = is_winner});
    show_portrait(get<image>(card, "im_ico"), player.userId);

    // The order here is the order of the lines on the card. minggangNum and huigangNum share the
    // third line; the cast widens the first, so that the sum is made in 64 bits.
    const struct {
        const char* title;
        std::int64_t count;
        const char* unit;
    } figures[] = {{"自摸", player.zimoNum, "次"},
                   {"中马", player.zhongMaNum, "马"},
                   {"明杠", std::int64_t(player.minggangNum) + player.huigangNum, "次"},
                   {"暗杠", player.angangNum, "次"},
                   {"被抢杠", player.dianPaoNum, "次"}};
    // The nodes are numbered from 1, so line is raised before use: the first figure fills
    // label_title_1 and label_1. Another figure needs another such pair in the layout.
    for (int line = 0; const auto& figure : figures) {
        const std::string number = std::to_string(++line);
        set_text(card, "label_title_" + number, figure.title);
        set_text(card, "label_" + number, std::to_string(figure.count) + figure.unit);
    }
}

}  // namespace lumora::mahjong
