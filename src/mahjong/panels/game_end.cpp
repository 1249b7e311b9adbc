// The panel as a whole; game_end_rows.cpp fills its rows.
#include "mahjong/panels/game_end.h"

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/games/room_options.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "mahjong/events.h"
#include "mahjong/tiles/mj_card.h"
#include "mahjong/voices.h"
#include "table/events.h"
#include "table/table_state.h"

namespace lumora::mahjong {

namespace {

constexpr float first_horse = 122, horse_step = 37, horse_scale = 0.45f;

// Only the first of those who gained most cheers, so that a table of friends hears one voice.
bool leads(const round_outcome& round, const player_result& player) {
    const auto as_high = [&](const player_result& other) {
        return other.currentScore >= player.currentScore;
    };
    return player.currentScore > 0 && &*std::ranges::find_if(round.users, as_high) == &player;
}

// Stays silent while voice chat is busy; otherwise a recording that fits the player's sex is drawn
// at random.
void playWinMp3(int sex) {
    if (voice_chat_is_busy()) return;
    const std::string voice = speaks_as_woman(sex) ? "v_f_win" : "v_m_win";
    g_audio->play_voice("game_common/audio/win/" + voice + std::to_string(random_between(1, 5)) + ".mp3",
                        false);
}

// A watcher, or a player before a replay, has nothing to do with the next round.
bool only_looks() { return g_table.isLookIng || g_client.CURRENT_SCENE == app_state::record; }

// In a coin match the way on is another table, not another round at this one, but that is no offer
// for someone who only looks on.
bool leads_to_next_table() { return is_coin_match() && !only_looks(); }

std::string rounds_of(const round_outcome& round, const game_rules& rules) {
    std::string rounds = std::to_string(round.currentRound) + "/" + std::to_string(round.totalRound);
    // The note on horses needs both the rule and a maMode other than 0, as in "3/8 (马跟底)";
    // otherwise the text is just "3/8".
    if (rules.has("maScoreType") && rules.value("maMode") != 0)
        rounds += rules.value("maScoreType") == _MJ_MA_SCORE::DI ? " (马跟底)" : " (马不跟底)";
    return rounds;
}

}  // namespace

void game_end::opened() {
    fit_page(rounds_of(round, get_game_info()));
    init_rows();
    init_mapai();
    set_title();
    init_buttons();
    listen(ui_notify_close_game_end, [this] { remove(); });
}

void game_end::init_mapai() {
    node& strip = get("auto_im_ma_bg");
    strip.set_visible(!round.mapai.empty());
    // The space before the first tile, then a step for each tile, less 6 at the end: two horses
    // give 122 + 74 - 6 = 190.
    strip.set_size({first_horse + horse_step * float(round.mapai.size()) - 6, strip.size().height});
    // Hits are compared by code, not by place, so two horses with the same code are both lit or
    // both grey.
    const tiles hit = GetZhongmaMjs(round, get_my_id()).hit;
    for (std::size_t i = 0; i < round.mapai.size(); ++i) {
        auto& tile = strip.add<mj_card>(ming::open, mj_type_id::HandCard, round.mapai[i]);
        tile.set_name("horse_" + std::to_string(i + 1));
        tile.set_position({first_horse + horse_step * float(i), strip.size().height / 2});
        tile.set_scale(horse_scale);
        tile.isRoundOverCard = true;
        if (!holds(hit, round.mapai[i])) tile.setGray();
    }
}

void game_end::set_title() {
    auto& title = get<image>("im_title");
    const player_result* mine = round.row_of(get_my_id());
    // mine is null when the round has no row for this player. He then sees the title of a draw,
    // but neither a win nor a loss.
    title.set_visible(mine || round.is_drawn());
    if (round.is_drawn()) {
        title.show_picture("mj_result_liuju.png");
        api_play_voice_file("common/common/audio_liuju.mp3");
    } else if (mine) {
        // A score of exactly 0 in a round that was not drawn shows the losing picture.
        title.show_picture(mine->currentScore > 0 ? "mj_result_win.png" : "mj_result_lose.png");
        if (leads(round, *mine)) playWinMp3(mine->user.sex);
    }
}

// ---- the way on

void game_end::init_buttons() {
    // Decides which of two buttons is shown. In a coin match it is true when a next table is
    // offered, so a watcher there gets the return button; in other rooms it is true once the room
    // is dissolved or over.
    const bool is_last_game =
        is_coin_match() ? leads_to_next_table() : g_table.is_room_dissmiss || room_is_over();
    get("auto_bt_return").set_visible(!is_last_game);
    get("auto_bt_close").set_visible(is_last_game);
    get("bt_back").set_visible(leads_to_next_table());
    if (leads_to_next_table()) set_text("auto_bt_close", "下一局");
    if (only_looks()) set_text("auto_bt_return", "关闭");
    if (leads_to_next_table()) offer_next_table(get("auto_bt_close"), get("bt_back"));
    // The countdown goes with the return button; where the close button is shown, no further round
    // at this table is waited for.
    if (!is_last_game) count_down_to_ready();

    on_press("auto_bt_return", [this] { go_on(); });
    on_press("auto_bt_close", [this] { end_room(); });
    on_press("bt_back", [this] { back_to_hall(); });
}

void game_end::go_on() {
    // Readiness is reported only for someone who plays, and only while the next round is open; the
    // panel closes in either case.
    if (!g_table.isLookIng && next_round_is_open()) events().raise(ui_notify_user_ready);
    close();
}

void game_end::end_room() {
    // In the again scene of a room that is no coin match, closing the panel is not enough: the app
    // goes to the hall.
    if (!is_coin_match() && g_client.CURRENT_SCENE == app_state::again) return back_to_hall();
    close();  // first: the way out is there while he waits for the next table
    if (is_coin_match()) events().raise(ui_notify_user_change_room);
}

void game_end::back_to_hall() {
    // Does not pass through close(): the whole scene is replaced, so no waiting final result is
    // opened on the way out.
    remove();
    g_notifyer->replace_app_scene(app_state::hall);
}

// A final result that has waited behind this one opens now.
void game_end::close() {
    remove();
    close_round_result();
    events().raise(ui_notify_gameend_cancelauto);
}

}  // namespace lumora::mahjong
