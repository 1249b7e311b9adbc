/*
 * Shows a recorded round one step at a time. The replay's notifications bring an entry to show(),
 * which reads it into a replay_step; going forward play_one_step() puts it on the table as it
 * stands, going back play_rewind() first lays all seats anew from the recording. The deal in
 * `opening` is read once in opened() and serves as the table wherever the recording has no earlier
 * tiles; its ghosts also mark the centre. A round result stays pending between its report and its
 * delayed display, so stepping back, starting over or closing the view has to drop it.
 */
#include "mahjong/replay/record_view.h"

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "core/views/screen_adapter.h"
#include "engine/scene/action.h"
#include "engine/system/log.h"
#include "hall/dialogs/hall_user_info_view.h"
#include "mahjong/panels/game_end.h"
#include "mahjong/shell/game_compass.h"
#include "mahjong/tiles/op_buttons.h"
#include "mahjong/voices.h"
#include "table/dialogs/game_info_dlg.h"
#include "table/replay/record_frame.h"
#include "table/table_state.h"

namespace lumora::mahjong {

namespace {

namespace act = record_operatortype;

constexpr double operation_seconds = 1;
constexpr double report_delay = 0.5;

// What only a live table needs, and its layout shows from the start.
constexpr const char* live_parts[] = {"device_bar",       "side_menu",     "auto_bt_invite",
                                      "auto_bt_chatting", "auto_bt_voice", "bt_cheat"};

// Throws for a seat without a panel, so loops over the deal or the room's users test
// panel_of_seat() first.
int side_of(int seat) { return panel_of_seat(seat).value(); }

// Steps and operations are numbered apart.
int operation_of(int step) { return step == act::guo ? operatortype::guo : step - 1; }

// Null means silence. A peng or a gang is called out only if its entry has a discardUserId.
const char* voice_of(const replay_step& step) {
    if (step.act == act::hu) return "zimo";
    if (!step.names_provider) return nullptr;
    return step.act == act::peng ? "peng" : step.act == act::gang ? "gang" : nullptr;
}

// Added to report_delay it gives the moment of the end panel: 0.5 s without horses, 3.5 s for one
// to five of them, 4.5 s from six on.
double seconds_for_horses(const tiles& mapai) { return mapai.empty() ? 0 : mapai.size() > 5 ? 4 : 3; }

}  // namespace

void install_replay(game_folder& folder) {
    folder.replay = [](state_parts& parts, node& scene) {
        // Read when a replay starts, not when the folder is filled, so it follows the game being
        // replayed. The width grows with the font: 90 for 18, 120 for 24.
        const float name_font = g_client.game_id == GAME_IDS::HZGMJ ? 18 : 24;
        show_replay<record_view>(parts, scene,
                                 {.back = step_back::shows_last_again,
                                  .play_starts_over = true,
                                  .end_releases_play = false,
                                  .starts_after = 0.3,
                                  .GetRotationViewId = GetRotationViewId,
                                  .name_font = name_font,
                                  .name_width = 5 * name_font,
                                  .scores_by_match = true});
    };
}

// The recorded room is stored by now.
record_view::record_view()
    : layout(game_file(is_ipa() ? "game_mahjong_tyrn_record_tablet" : "game_mahjong_tyrn_record")) {
    g_game = mahjong_table();
    begin_table();
    loading_res();
}

// The order counts: the seats must exist before a step can draw on them, and the deal must be read
// before the centre is built from its wild tiles. The listeners come last, when all that they use
// is there.
void record_view::opened() {
    dress_table();
    wire_seats();
    try {
        // If this throws, `opening` stays empty and the view opens all the same; steps that bring
        // their own tiles can still be shown.
        opening = snapshot_of(get_room_info());
    } catch (const unreadable& why) {
        log_warning("mahjong replay: the deal can't be drawn: ", why.what());
    }
    centre.emplace(root_node(), replay_centre).init_game_fanCards(opening.wild, true);

    on_press("auto_bt_info", [this] { game_info_dlg::toggle(root_node(), get_game_info()); });
    listen(notify_record_clear_table_and_bet, [this] { render_user_cards(); });
    listen(notify_record_play_next_ui, [this](const record_step& entry) { show(entry, false); });
    listen(notify_record_play_prev_ui, [this](const record_step& entry) { show(entry, true); });
}

// The pending result is kept outside this view, so it would outlast it if it were not dropped
// here.
void record_view::uninit() {
    view::uninit();
    drop_round_result();
}

void record_view::dress_table() {
    fit_to_screen(root_node());
    changeBgStyle(root_node());
    for (const char* name : live_parts) get(name).set_visible(false);
    set_text("label_version", Launcher::getGameVersion());
    if (const auto banker = panel_of_seat(get_room_info().zhuangPos)) turn_east_to(get("im_dir"), *banker);
}

void record_view::wire_seats() {
    seats.emplace(root_node(), get("panel_mahjong_layout"));
    seats->isIntable = seats->isRecordView = true;
    seats->lock(true);
    // The deal is not read yet at this point. The callback looks at `opening` through this when a
    // tile is drawn, so it sees the ghosts once they are known.
    seats->draw_mj_callback = [this](int, mj_card& tile) {
        if (opening.wild.is_ghost(tile.get_data())) tile.mark_ghost();
    };
    // Users without a panel get no button. The handler keeps its own copy of the user, as it runs
    // long after the loop.
    for (const room_user& user : get_room_users_info())
        if (panel_of_seat(user.position))
            on_press(at_side("auto_user_portrait_", user.position).name(),
                     [this, user] { open<hall_user_info_view>(root_node(), user.userId, user.nickname); });
}

node& record_view::at_side(const std::string& stem, int seat) {
    return get(stem + std::to_string(side_of(seat)));
}

// ---- the opening table

void record_view::render_user_cards() {
    const room_info& room = get_room_info();
    get("record_prompts").remove_children();
    // Starting over can come while a result still waits for its delay; without this, the end panel
    // would open over the fresh deal.
    leave_round_data();
    lay_opening();
    set_text("label_id_value", "房号:" + std::to_string(room.tableId));
    set_text("label_round", std::to_string(room.currentRound) + "/" + std::to_string(room.totalRound));
    set_text("label_remain_cards", "0");
}

void record_view::lay_opening() {
    seats->clear_card();
    for (const seat_snapshot& seat : opening.users)
        if (panel_of_seat(seat.position)) draw_seat(seat.position, seat.cards);
}

void record_view::draw_seat(int seat, const seat_tiles& cards) {
    seats->refresh_user_card(ming::open, side_of(seat), cards.sorted(opening.wild));
}

// ---- steps

void record_view::show(const record_step& entry, bool going_back) {
    // Reading comes before any drawing, so an entry that read_replay_step() refuses leaves the
    // table as it was, whether going forward or back.
    try {
        const replay_step step = read_replay_step(entry.cur_step_data);
        if (going_back)
            play_rewind(step, entry.cur_play_step);
        else
            play_one_step(step);
    } catch (const unreadable& why) {
        log_warning("mahjong replay: step ", entry.cur_play_step, " is dropped: ", why.what());
    }
}

// The entry shown is itself part of the table that is laid: for a peng at entry 12,
// recorded_table(12) already gives the hands after the peng. Playing the step again then brings
// back its word, voice or prompts.
void record_view::play_rewind(const replay_step& step, int entry) {
    get("record_prompts").remove_children();
    leave_round_data();
    // Steps since then may have changed several seats, so one seat is not enough here as it is
    // going forward.
    lay_table(recorded_table(entry));
    play_one_step(step);
    clear_centre();
}

void record_view::lay_table(const replay_step& left) {
    if (left.seats.empty()) return lay_opening();
    seats->clear_card();
    // The index in the list is the seat number. shown_tiles() sets a tile apart only for the seat
    // that drew or discarded.
    for (int seat = 0; seat < std::ssize(left.seats); ++seat) draw_seat(seat, left.shown_tiles(seat));
    if (left.act == act::chupai) seats->refresh_out_card_flag(side_of(left.actor));
    show_remain_cards(left);
}

void record_view::show_remain_cards(const replay_step& step) {
    // Entries without a count leave the last one standing.
    if (step.remainCardsNum) set_text("label_remain_cards", std::to_string(*step.remainCardsNum));
}

void record_view::play_one_step(const replay_step& step) {
    // Only the two offering steps fill the prompts, and they have no case below, so their menus
    // are all they show. Other acts without a case change nothing.
    for (const replay_prompt& prompt : step.prompts) user_operator_menu(prompt);
    switch (step.act) {
        case act::mopai: return user_fell_card(step);
        case act::chupai: return user_out_card(step);
        case act::chi:
        case act::peng:
        case act::gang:
        case act::hu:
        case act::guo: return user_operator_ack(step);
        case act::auto_on:
        case act::cancel_auto:
            return get(at_side("auto_user_portrait_", step.actor), "im_tuoguan")
                .set_visible(step.act == act::auto_on);
        // read_replay_step() has filled the report for this act, so it can be taken without a
        // test.
        case act::round_report: return show_round_data(*step.report);
    }
}

void record_view::user_fell_card(const replay_step& step) {
    // Indexing the seats holds because read_replay_step() refuses a draw or a discard that comes
    // without tiles.
    draw_seat(step.actor, step.shown_tiles(step.actor));
    show_remain_cards(step);
}

void record_view::user_out_card(const replay_step& step) {
    draw_seat(step.actor, step.shown_tiles(step.actor));
    api_play_voice(step.actor, step.discard);
    seats->refresh_out_card_flag(side_of(step.actor));
}

void record_view::user_operator_menu(const replay_prompt& prompt) {
    // An offer with nothing to choose leaves the prompts as they are.
    if (!prompt.offered.is_tips()) return;
    node& prompts = get("record_prompts");
    const int position = side_of(prompt.seat);
    // The menu's tag is the draw position, so a new offer for the same side takes the place of the
    // old one instead of lying over it.
    if (node* shown = prompts.child(position)) shown->remove();
    const node& flag = at_side("auto_tips_pos_flag", prompt.seat);
    const bool horizontal = position == side::bottom || position == side::top;
    mahjong_generate_tips_menu(prompts, prompt.offered, flag, horizontal).set_tag(position);
}

void record_view::user_operator_ack(const replay_step& step) {
    get("record_prompts").remove_children();
    // An operation by user 0 has no actor: it ends the prompts and shows nothing more.
    if (step.actor < 0) return;
    // A win or a pass may come without tiles, and step.seats would then be empty, so neither may
    // reach the indexing below.
    if (step.act != act::hu && step.act != act::guo) {
        draw_seat(step.actor, step.seats[step.actor]);
        // A claim that is shown once more has taken its tile already.
        if (step.provider >= 0 &&
            seats->discards_shown(side_of(step.provider)) > std::ssize(step.seats[step.provider].discards))
            seats->remove_last_outcard(side_of(step.provider));
    }
    show_operation(step.actor, operation_of(step.act));
    const room_user* actor = get_room_user_by_deskid(step.actor);
    // A running voice chat is not talked over: the word still shows, without its sound.
    if (const char* voice = voice_of(step); voice && !voice_chat_is_busy()) Play_sound_op(voice, actor->sex);
}

void record_view::show_operation(int seat, int operation) {
    node& words = get("card_type_root_node");
    auto& word = words.add<image>(operation_picture(operation));
    word.set_name("op_shown");
    // The two nodes need not share a parent, so the place goes through window coordinates: the
    // seat marker's origin to the window, then into the words' own space.
    word.set_position(words.from_window(at_side("auto_im_outcard_pos", seat).to_window({})));
    word.run(sequence(wait(operation_seconds), remove_self()));
}

void record_view::show_round_data(const round_outcome& report) {
    // Must come before the delays are set, since both callbacks ask whether the result is still
    // pending and do nothing for it once it was dropped. They hold copies of the report because
    // the step it came from is gone when they run.
    hold_round_result(report);
    delayViewFun("horses", report_delay, [this, report] {
        if (round_result_pending() && !report.mapai.empty())
            centre->play_mapai(report.mapai, GetZhongmaMjs(report, get_my_id()));
    });
    // Waits until the horses have had their time. The panel is opened on the parent, where a
    // second one is kept out by looking for its class name.
    delayViewFun("round_end", report_delay + seconds_for_horses(report.mapai), [this, report] {
        if (round_result_pending() && !parent()->child(game_end::class_name))
            open<game_end>(*parent(), report);
        clear_centre();
    });
}

// Of all that was shown there, the ghosts hold for the whole round.
void record_view::clear_centre() { centre->init_game_fanCards(opening.wild, false); }

// Stepping back, or starting over, drops what the result has still to show.
void record_view::leave_round_data() {
    // Without a pending result the centre is left alone, so ordinary steps can pass through here
    // at no cost.
    if (!round_result_pending()) return;
    drop_round_result();
    clear_centre();
}

}  // namespace lumora::mahjong
