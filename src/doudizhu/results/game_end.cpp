/*
 * Fills the result page of a round from the page's own copy of the outcome: title and background
 * first, then the players' rows, then the buttons that the layout has. Besides the outcome, the
 * seat of the player looking on and a dissolved room decide what the title says. Each button's way
 * out runs through close, which removes the page and then either ends the round's result or, in
 * one scene, goes to the hall.
 */
#include "doudizhu/results/game_end.h"

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/views/resources.h"
#include "core/views/texts.h"
#include "doudizhu/events.h"
#include "doudizhu/table/round_state.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "table/events.h"
#include "table/table_state.h"

namespace lumora::ddz {

namespace {

std::string picture(const std::string& name) {
    return "game_common/doudizhu/landloard/round_img/landloard_" + name + ".png";
}

// A null name hides the mark and leaves its picture alone, so the functions below return null for
// no mark.
void show_mark(image& mark, const char* name) {
    mark.set_visible(name);
    if (name) mark.show_picture(name);
}

// A spring marks those who had to suffer it.
const char* spring_mark(int springInfo, bool is_landlord) {
    if (is_landlord) return springInfo == spring::of_farmers ? "im_daochun1.png" : nullptr;
    return springInfo == spring::of_landlord ? "im_chuntian1.png" : nullptr;
}

// Any limit but these two gives null, and with it no mark.
const char* limit_mark(int limit) {
    if (limit == fengding::capped) return "mj_result_fd.png";
    return limit == fengding::bankrupt ? "mj_result_pc.png" : nullptr;
}

}  // namespace

game_end::game_end(const ddz_config& config, round_outcome result)
    : layout(config.result_layout), config(config), result(std::move(result)) {
    is_frame_deal = false;
}

void game_end::opened() {
    fit_page();
    if (isSpecialMode()) set_text("title_2", "让牌");
    show_outcome();
    show_rows();
    if (has("bt_confirm")) offer_next_round();
    if (has("bt_change_room")) lead_on();
}

void game_end::show_outcome() {
    // Equal on both sides means won: for a farmer the first comparison is false, so he has won
    // when landlord_won is false too.
    const bool won = (g_room.my_seat_pos == result.zhuangPos) == result.landlord_won;
    // A dissolved room takes precedence over winning and losing.
    const std::string outcome = g_table.is_room_dissmiss ? "lj" : won ? "win" : "lost";
    auto& beam = get<image>("auto_bg");
    beam.show_picture(picture(outcome + "_bg"), true);
    beam.set_scale(1);  // as high as the band, on any screen
    auto& title = get<image>("img_title");
    title.show_picture(picture(outcome + "_title"));
    if (outcome != "win") return;
    // Read before the scale is set to 0, since the title grows back to the size its layout gave
    // it.
    const vec2 full = title.scale();
    title.set_scale(0.f);
    title.run(sequence(wait(0.2), scale_to(1, full).eased(ease::cubic_out)));
}

// ---- rows

void game_end::show_rows() {
    const auto landlord = std::ranges::find(result.users, result.zhuangPos, &player_result::position);
    int next_farmer = landlord == result.users.end() ? 1 : 2;  // dissolved during the calls, there is none
    for (auto player = result.users.begin(); player != result.users.end(); ++player) {
        // The landlord takes row 1 wherever he stands in the list. If he is second of three, the
        // players get rows 2, 1 and 3; with no landlord they get 1, 2 and 3.
        const int row = player == landlord ? 1 : next_farmer++;
        // Rows are looked up by name, so a player beyond the last row is left out. Rows that
        // nobody fills are not made visible here.
        if (row <= ddz_config::max_user_count) show_row(get("user_layer" + std::to_string(row)), *player);
    }
}

void game_end::show_row(node& row, const player_result& player) {
    row.set_visible(true);
    api_show_StringWithEllipsis(get<label>(row, "label_name"), player.nickname, 26, 130);
    set_text(row, "label_id", "ID: " + std::to_string(player.userId));
    set_text(row, "label_baseScore", std::to_string(base_score(config, result.currBaseScore)));
    set_text(row, "label_times", "X" + std::to_string(result.currTimes));
    show_marks(row, player);

    // A score of 0 counts as no gain: it gets the loser's picture and colour and no plus. The
    // minus of a loss comes from to_string.
    const bool gains = player.currentScore > 0;
    get<image>(row, "img_item_bg").show_picture(picture(gains ? "win_item" : "lost_item"), true);
    set_text(row, "AtlasLabel_score", (gains ? "+" : "") + std::to_string(player.currentScore));
    get(row, "AtlasLabel_score").set_color(gains ? WIN_OR_LOSE_COLOR::win : WIN_OR_LOSE_COLOR::lose);

    get<image>(row, "im_head").set_effect(round_effect());  // also for somebody who has left
    // Somebody no longer in the room keeps his row, filled from the result, but has no total to
    // update and no portrait to load.
    if (room_user* user = get_room_user_by_id(player.userId)) {
        user->totalScore = player.totalScore;
        show_portrait(get<image>(row, "im_head"), player.userId);
    }
}

void game_end::show_marks(node& row, const player_result& player) {
    const bool is_landlord = player.position == result.zhuangPos;
    get(row, "im_landlord").set_visible(is_landlord);
    get(row, "im_opencard").set_visible(player.showAll);
    show_mark(get<image>(row, "im_spring"), spring_mark(result.springInfo, is_landlord));
    show_mark(get<image>(row, "im_pochan"), limit_mark(player.fengding));
}

// ---- the ways on

void game_end::offer_next_round() {
    get("bt_confirm").set_visible(!room_is_over());
    get("auto_bt_close").set_visible(room_is_over());
    // Just one of the two buttons is visible, depending on whether the room is over as the page
    // opens.
    on_press("auto_bt_close", [this] { close(); });
    on_press("bt_confirm", [this] {
        // Asked when the button is pressed, not when the page opens, because the answer may have
        // changed while the result was being read.
        if (next_round_is_open()) events().raise(ui_notify_user_start_ready);
        close();
    });
}

void game_end::lead_on() {
    offer_next_table(get("bt_change_room"), get("bt_quit"));
    // The page goes first, then the event. After close the handlers use only globals, nothing of
    // the page.
    on_press("bt_change_room", [this] {
        close();
        events().raise(ui_notify_user_change_room);
    });
    on_press("bt_quit", [this] {
        close();
        g_notifyer->quit_game_state();
    });
}

void game_end::close() {
    remove();
    // In this scene the player is sent to the hall. Elsewhere close_round_result ends the result,
    // as round_end does itself when the page can't be opened.
    if (g_client.CURRENT_SCENE == app_state::again)
        g_notifyer->replace_app_scene(app_state::hall);
    else
        close_round_result();
}

}  // namespace lumora::ddz
