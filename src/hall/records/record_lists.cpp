/*
 * Shows a player's finished rooms and coin games under two tabs, and the rounds of one room in a
 * second window. Neither window gets a result back from its request: answers come as events, and
 * the listeners set in opened() draw them. Rows are clones of a model node in the layout, filled
 * label by label. A press on a room raises the event for its rounds and asks for them; a press on
 * a round requests its replay with the room's room_seq, so that the way back is known.
 */
#include "hall/records/record_lists.h"

#include "core/app/profile.h"
#include "core/games/catalogue.h"
#include "core/games/rule_texts.h"
#include "core/views/buttons.h"
#include "core/views/resources.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/wire/split_text.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/text.h"
#include "session/records/replay_requests.h"
#include "session/web/ask.h"
#include "session/web/keep_true.h"
#include "widgets/lists/refilling.h"
#include "widgets/lists/tabs.h"

namespace lumora {

using std::to_string;

namespace {

constexpr int rooms_tab = 1, coins_tab = 2;
// The two sizes must differ: the size asked for is also what tells an answer to the second try
// from an ordinary one.
constexpr int rooms_a_page = 20, rooms_asked_again = 10;
constexpr std::size_t shown_players = 4;
constexpr const char* loading_records = "正在加载战绩数据,请稍等..";

void write_name(label& into, const player_score& player) {
    api_show_StringWithEllipsis(into, player.name, 24, 120);
}

void write_id(label& into, const player_score& player) { into.set_text("ID:" + to_string(player.userId)); }

// Zero gets no plus and takes the colour of a loss, since only a score above zero counts as a
// gain.
void write_score(label& into, const player_score& player) {
    into.set_text((player.score > 0 ? "+" : "") + format_coins(double(player.score)));
    into.set_color(player.score > 0 ? record_gain : record_loss);
}

// The page size goes out twice, as a parameter for the server and as the subject that comes back
// with the answer.
void request_rooms(int pageSize, const char* waiting) {
    lock_screen(waiting, 5);
    ask_web("battle_room_list_event", "api/record/getRecordTableForPage",
            {{"startIndex", 0}, {"pageSize", pageSize}}, pageSize);
}

void request_coin_games() {
    lock_screen(loading_records, 5);
    ask_web("request_get_recordcoin_event", "api/record/coin/getRecordCoin");
}

// The view is announced before the rounds are asked for, so that it can be listening by the time
// they arrive.
void open_rounds(const room_record& room) {
    events().raise(ui_notify_open_battle_record_list_view, {room.gameId, room.room_seq});
    request_record_rounds(room.room_seq);
}

}  // namespace

// The row is pushed before it is counted, so the first one gets tag 1. The clone is shown
// explicitly, which lets the model itself stay hidden in the layout.
node& record_list_view::add_row(const std::string& list, const std::string& model) {
    auto& rows = get<list_view>(list);
    node& row = rows.push(get(model).clone());
    row.set_tag(int(rows.items().size()));
    row.set_name("row_" + to_string(row.tag()));
    row.set_visible(true);
    return row;
}

void record_list_view::show_players(node& branch, const std::string& labels,
                                    const std::vector<player_score>& players, player_filler fill) {
    for (std::size_t place = 0; place < shown_players; ++place) {
        auto& into = get<label>(branch, labels + to_string(place + 1));
        into.set_visible(place < players.size());
        // Visibility was just set from the number of players, so this test also keeps the index in
        // range. With three players, labels 1 to 3 are filled and label 4 is hidden.
        if (into.visible()) fill(into, players[place]);
    }
}

// ---- rooms and coin games

void battle_room_list::opened() {
    listen(ui_notify_update_room_list, [this](const room_records& rooms) {
        // A second try brings at most ten rooms and must not replace a list that may hold twenty.
        // While no rooms are held, it is shown like any other answer.
        const bool tells_less = rooms.asked_for == rooms_asked_again && holds_rooms;
        if (!tells_less) show_rooms(rooms.items);
    });
    listen(ui_notify_get_recordcoin_success,
           [this](const std::vector<coin_record>& games) { show_coin_games(games); });
    listen(ui_notify_close_battle_room_list, [this] { remove(); });

    get("btn_coin_look").set_visible(the_profile().is_desktop());
    on_press("bt_look_others", [] { events().raise(ui_notify_open_battle_look_up_view); });
    on_press("btn_coin_look", [] { events().raise(ui_notify_open_battle_look_up_view, {.is_coin = true}); });
    on_press("bt_close", [this] { remove(); });
    for (auto [tab, title] : {std::pair{rooms_tab, "好友房"}, {coins_tab, "金币场"}}) {
        name_tab(get("bt_" + to_string(tab)), title);
        // The press comes long after the loop, so the lambda needs its own copy of the tab.
        on_press("bt_" + to_string(tab), [this, tab = tab] { select_tab(tab); });
    }
    select_tab(rooms_tab);
    keep_true(*this, [this] { ask(); });
    // Asks for a smaller page if no rooms have been shown by then, whether the first answer was
    // empty or is still on its way. Should the larger answer come after all, it replaces the
    // smaller one.
    delayViewFun("ask_again", 0.5, [this] {
        if (!holds_rooms) request_rooms(rooms_asked_again, "正在加载录像数据,请稍等..");
    });
}

void battle_room_list::select_tab(int chosen) {
    for (const int tab : {rooms_tab, coins_tab}) {
        get("layer_" + to_string(tab)).set_visible(tab == chosen);
        mark_tab(get("bt_" + to_string(tab)), tab == chosen);
    }
    // Must follow the loop, because ask() learns the chosen tab from which layer is visible.
    ask();
}

void battle_room_list::ask() {
    if (get("layer_1").visible())
        request_rooms(rooms_a_page, loading_records);
    else
        request_coin_games();
}

void battle_room_list::show_rooms(const std::vector<room_record>& rooms) {
    // An empty answer resets this as well, so that a smaller page is welcome again.
    holds_rooms = !rooms.empty();
    get("layer_1/sp_record_null").set_visible(rooms.empty());
    refill(get<list_view>("layer_1/list_record"), [&] {
        for (const room_record& room : rooms) {
            node& row = add_row("layer_1/list_record", "im_item_1");
            show_room(row, room, row.tag());
        }
    });
}

void battle_room_list::show_room(node& row, const room_record& room, int number) {
    // Indexed by the number behind win_or_lose: 0 is hall_ping, 1 hall_shu, 2 hall_ying. The order
    // must follow that type, and a further value there needs a picture here.
    constexpr const char* stamps[] = {"hall_ping.png", "hall_shu.png", "hall_ying.png"};
    get<image>(row, "im_result").show_picture(stamps[int(room.win_or_lose)]);
    set_text(row, "label_game_name", gt::getNameByGameID(room.gameId));
    set_text(row, "txt_num", to_string(number));
    set_text(row, "room_id", to_string(room.room_id));
    auto begun = api_split_string(room.begine_time, " ");
    // Makes both parts exist: a text without a space leaves the time label empty instead of
    // reading past the end.
    begun.resize(2);
    set_text(row, "label_date", begun[0]);
    set_text(row, "label_time", begun[1]);
    show_players(row, "label_name", room.user_scores, write_name);
    show_players(row, "label_score", room.user_scores, write_score);
    // The button keeps its own copy of the room, as the list it came from belongs to the event.
    gt::addWidgetBtnTouchListener(get(row, "bt_check"), [room] { open_rounds(room); });
}

// An empty answer leaves the rows that there are.
void battle_room_list::show_coin_games(const std::vector<coin_record>& games) {
    get("layer_2/sp_record_null").set_visible(games.empty());
    if (games.empty()) return;
    refill(get<list_view>("layer_2/list_record"), [&] {
        for (const coin_record& game : games)
            show_coin_game(add_row("layer_2/list_record", "im_item_2"), game);
    });
}

void battle_room_list::show_coin_game(node& row, const coin_record& game) {
    const bool mahjong = gt::isMjGame(game.gameId), won = game.score > 0;
    set_text(row, "label_game", gt::getNameByGameID(game.gameId));
    get<image>(row, "im_game_fa").show_picture(mahjong ? "jbczj_mj_fa.png" : "jbczj_pk_a.png");
    get<image>(row, "im_game_icon").show_picture(mahjong ? "jbczj_mj_icon.png" : "jbczj_pk_icon.png");
    set_text(row, "label_time", game.createTime);
    set_text(row, "label_level", gt::getTableType(game.tableType));
    // Measured only after the name has been set, since the level stands 8 to the right of its end:
    // a name at x 100 that is 60 wide puts the level at 168.
    const rect name = get(row, "label_game").bounds();
    get(row, "label_level").set_x(name.origin.x + name.size.width + 8);

    // A score of zero is written into label_shu_score without a sign and gets the background of a
    // loss; only im_result shows it as a draw.
    const char* score = won ? "label_win_score" : "label_shu_score";
    set_text(row, score, (won ? "+" : "") + to_string(game.score));
    get(row, score).set_visible(true);
    get<image>(row, "im_bg").show_picture(won ? "jbczj_sheng_tietu.png" : "jbczj_bai_tietu.png", true);
    get<image>(row, "im_result")
        .show_picture(won              ? "record_coin_ying.png"
                      : game.score < 0 ? "record_coin_shu.png"
                                       : "hall_ping.png");
}

// ---- the rounds of a room

void battle_record_list::opened() {
    listen(ui_notify_update_record_list, [this](const round_records& rounds) {
        // Rounds of another room are passed over, and an empty answer leaves what is shown.
        // show_rounds() relies on this, as it reads the last round.
        if (rounds.room_seq == room_seq && !rounds.items.empty()) show_rounds(rounds.items);
    });
    listen(ui_notify_close_battle_record_list, [this] { remove(); });
    on_press("bt_close", [this] { remove(); });
    keep_true(*this, [this] { request_record_rounds(room_seq); });
}

void battle_record_list::loadTitleTexture(int gameid) {
    set_text("label_title", gt::getNameByGameID(gameid));
}

// The same room may have been asked for twice.
void battle_record_list::show_rounds(const std::vector<round_record>& rounds) {
    // The last round decides which player has which column, for the heading and for every row
    // below it.
    const std::vector<player_score>& players = rounds.back().scores;
    show_players(get("panel_players"), "label_name", players, write_name);
    show_players(get("panel_players"), "label_id", players, write_id);
    refill(get<list_view>("list_record"), [&] {
        for (const round_record& round : rounds) show_round(round, players);
    });
}

void battle_record_list::show_round(const round_record& round, const std::vector<player_score>& players) {
    // Title and room number stand outside the rows and are set again with each round; all rounds
    // are of one room, so the repetition changes nothing.
    loadTitleTexture(round.gameId);
    set_text("label_room_id", "房间号：" + to_string(round.roomid));

    node& row = add_row("list_record", "im_item");
    set_text(row, "label_idx", "第" + to_string(round.index) + "局");
    set_text(row, "label_backCode", round.playBackCode);
    set_text(row, "label_date", round.time);
    show_players(row, "label_score", scores_of(players, round), write_score);
    // Id and index are copied because the round is only borrowed, while room_seq is read from the
    // window at the press.
    gt::addWidgetBtnTouchListener(get(row, "bt_play"), [this, record = round.record_id, index = round.index] {
        request_replay(*this, record, index, {.user_record_room_idx = room_seq});
    });
}

}  // namespace lumora
