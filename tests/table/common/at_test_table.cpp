/*
 * Sets up a whole client at a plain table and turns the helpers of the fixture into visit steps.
 * The constructor prepares the clock, the layout and the defaults in `game`. `come_to` starts the
 * client, installs copies of `game` under four ids and opens the table, so a test must change
 * `game` before it. `sit` then waits for the bots, and `start_round` brings the table into play.
 */
#include "table/common/at_test_table.h"

#include "engine/sound/sound.h"
#include "engine/system/files.h"
#include "table/install_game.h"
#include "table/table_data.h"

namespace lumora {

namespace {

constexpr auto test_layout = R"({"size": [1280, 720], "nodes": [
  {"panel": "panel_ui", "fill": true, "ground": "felt", "nodes": [
    {"use": "game_common/common_ui/layout/device_bar"},
    {"image": "power_frame", "at": [320, 690]},
    {"label": "label_id_value", "at": [80, 650]},
    {"use": "game_common/common_ui/layout/seat", "name": "auto_user_portrait_1", "at": [88, 260]},
    {"use": "game_common/common_ui/layout/seat", "name": "auto_user_portrait_2", "at": [1192, 470]},
    {"use": "game_common/common_ui/layout/seat", "name": "auto_user_portrait_3", "at": [640, 630]},
    {"use": "game_common/common_ui/layout/seat", "name": "auto_user_portrait_4", "at": [88, 470]},
    {"use": "theme/button_lead", "name": "auto_bt_ready", "at": [500, 330]},
    {"use": "theme/button_cream", "name": "auto_bt_invite", "at": [780, 330]},
    {"use": "theme/button_cream", "name": "auto_bt_start", "at": [360, 220], "visible": false},
    {"use": "theme/button_cream", "name": "auto_bt_change", "at": [920, 220], "visible": false},
    {"use": "theme/button_quiet", "name": "auto_bt_quit", "at": [500, 120]},
    {"use": "theme/button_quiet", "name": "auto_bt_solution", "at": [780, 120], "visible": false},
    {"button": "auto_bt_chatting", "picture": "game_mj_btn_chat.png", "at": [1130, 300]},
    {"button": "auto_bt_chatting_1", "picture": "game_mj_btn_chat.png", "at": [1218, 300]},
    {"button": "auto_bt_voice", "picture": "icon_voice_1.png", "at": [1218, 216]},
    {"use": "game_common/common_ui/layout/auto_mask"},
    {"use": "game_common/common_ui/layout/table_notices"},
    {"use": "game_common/common_ui/layout/side_menu"}]}]})";

// The bare dealer deals nothing, so a round begins two seconds after its announcement.
class test_table final : public table_screen {
public:
    // The name without its ending of the layout file that the fixture's constructor writes; the
    // two must agree.
    static constexpr auto layout = "test_table";

private:
    void wire_table() override {
        // The wait of two seconds is for a coin match; elsewhere the delay is 0.
        listen(ui_notify_game_ready_start,
               [this] { delayViewFun("deal", is_coin_match() ? 2 : 0, [this] { begin_round(); }); });
    }
    void init_wait_ui() override {
        table_screen::init_wait_ui();
        show_part("auto_bt_voice");
    }
};

}  // namespace

at_test_table::at_test_table() {
    // Rests and cooldowns that ask for this time now run on the stepped clock, so `wait 10` passes
    // them without ten real seconds.
    the_world().monotonic = [] { return the_clock().now(); };
    files().write("test_table.json", test_layout);
    game.ready.unasked_after = 0.5;
    game.chat.chat_phrase = {"大家好", "快点吧", "不要走"};
    game.chat.button = "auto_bt_chatting_1";
}

// The profile is shared by the whole process, so what a test changed in it is put back for the
// next one.
at_test_table::~at_test_table() { the_profile() = installed; }

void at_test_table::install() {
    table_game mahjong = game, for_three = game;
    mahjong.game_state = mahjong_phases;
    for_three.max_user_count = [](const game_rules&) { return 3; };
    // Each view id stays as it is, so the three seats aren't moved to other portraits.
    for_three.fold = [](int view_id, int) { return view_id; };
    install_game<table_data, test_table>(hooks(), "10000100", mahjong);
    install_game<table_data, test_table>(hooks(), "20000200", game);
    install_game<table_data, test_table>(hooks(), "20000040", for_three);
    install_game<table_data, test_table>(hooks(), "40000040", served_by_frame(for_three));
}

void at_test_table::come_to(const std::string& table) {
    go("hall");
    who.start();
    install();
    go("table " + table + " with bare");
}

void at_test_table::sit(const std::string& table) {
    come_to(table);
    go("wait 2");
}

void at_test_table::start_round() {
    if (who.find("auto_bt_ready")) go("press auto_bt_ready");
    go("wait 3");
    // `begin_round` is called by hand just if the table still waits, so a round that the
    // announcement began isn't begun twice.
    if (table_waits()) screen().begin_round();  // not every game announces its deal
}

table_screen& at_test_table::screen() const {
    // The cast is to a reference, so a game view that is no `table_screen` throws here.
    return dynamic_cast<table_screen&>(*the_screen().scene()->find("game_view"));
}

bool at_test_table::sounds_like(const std::string& end_of_file) const {
    // Just the end of the name is compared, so "man_3.mp3" also matches a longer name that ends
    // the same way.
    return std::ranges::any_of(sounds().playing(), [&](const auto& sound) {
        return sound.file.ends_with(end_of_file) && sound.volume > 0;
    });
}

void at_test_table::receive(int command, const std::string& push) {
    // The short wait gives the client time to take in the frame before the test looks.
    go("push game " + std::to_string(command) + " '" + push + "'\nwait 0.1");
}

INSTANTIATE_TEST_SUITE_P(table, on_each_carrier,
                         testing::Values("TDHMJ", "DDZ", "CDD", "DDZ_COIN gameType=2 matchType=0"),
                         [](const auto& info) {
                             // Cuts the parameter at its first space, since a test's name may hold
                             // just letters, digits and underscores: the last one becomes
                             // DDZ_COIN. The first words must therefore differ.
                             return std::string(info.param, std::strcspn(info.param, " "));
                         });

}  // namespace lumora
