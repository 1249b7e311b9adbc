/*
 * Runs the form in which a game and its rules are chosen, and sends the result either as a new
 * room or as the rule of a club's floor. Picking a tab shows that game's panel, opened on first
 * use, and fills it from the floor's rule or the cache. The two common switches live here and are
 * merged with the panel's choices when a request is built. A save that got no answer is remembered
 * as text, and follow closes the form once the club reports the same rules.
 */
#include "create_room/create_room_dlg.h"

#include "core/app/build_settings.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/player/storage_keys.h"
#include "core/player/stored_settings.h"
#include "core/views/buttons.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "create_room/create_room_panel.h"
#include "create_room/events.h"
#include "create_room/game_tabs.h"
#include "create_room/rules/rule_view.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/text.h"
#include "session/entry/room_entry.h"
#include "session/web/ask.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int with_room_cards = 2;  // `gameType`

void save_floor_rule(const json& request, bool replaces) {
    lock_screen(10);
    g_notifyer->request_http_event({.event_name = replaces ? "change_wanfa_event" : "create_wanfa_event",
                                    .url = in_my_session("api/room/changeRule"),
                                    .method = "POST",
                                    .data = "data=" + request.dump()});
}

// A server may leave some members out.
bool agree(const game_rules& floor, const json& rules) {
    // The wanted value is its own default, so a member that the floor lacks counts as equal, while
    // one that differs ends the comparison. The values must be numbers, or get throws.
    for (const auto& [member, value] : rules.items())
        if (floor.value(member, value.get<int>()) != value.get<int>()) return false;
    return true;
}

}  // namespace

// The member cur_game_id is worked out from game_ids and so has to be declared after it.
// edited_game stays 0 for a new rule, which makes the form start from the cache instead of the
// floor's options.
CreateRoomDlg::CreateRoomDlg(int default_id, std::optional<club_floor_rule> club)
    : clubData(club),
      edited_game(club && club->ruleId > 0 ? default_id : 0),
      game_ids(club ? gt::getClubAllGameIDs() : gt::getAllGameIDs()),
      cur_game_id(game_among(game_ids, club ? default_id : user_get_data(LAST_GAME_ID_CACHE, 0))) {}

void CreateRoomDlg::opened() {
    checkIpaScale(0.7f);
    listen(ui_notify_create_succes, [this] { finish(); });
    // Keeps the rules as they stand at this moment, for follow to compare with later.
    listen(ui_notify_rule_unheard, [this] { unheard_rules = chosen_rules().dump(); });
    const auto on_click = [this](const char* name, std::function<void()> clicked) {
        gt::addWidgetBtnTouchListener(get(name), std::move(clicked));
    };
    on_click("btn_close", [this] { remove(); });
    on_click("btn_create", [this] { requestCreateRoom(); });
    on_click("btn_reset", [this] {
        initCreate();
        updateGamePanel(true);
    });
    on_click("select_gps", [this] {
        gpsLimit = !gpsLimit;
        updateCommondPanel();
    });
    on_click("select_face_limite", [this] {
        disableSticker = !disableSticker;
        updateCommondPanel();
    });
    on_click("btn_help_zuobi", [this] { showGpsHelpTips(true); });
    get("panel_gps_tips").on_touch([this](const touch& what) {
        if (what.phase == touch::ended) showGpsHelpTips(false);
    });
    if (clubData) {
        set_text("label_title", "设置玩法");
        set_text("btn_create", "保存");
    }
    // Tabs must exist before select_tab, which marks one of them and goes through their help
    // buttons.
    add_tabs();
    initCreate();
    select_tab(cur_game_id);
}

// ---- games

void CreateRoomDlg::add_tabs() {
    auto& tabs = get<list_view>("tab_btn_list_view");
    add_game_tabs(tabs, get("pane_item"), game_ids, [this](int game_id) { select_tab(game_id); });
    // Every help button opens the rules of cur_game_id. That fits, because select_tab shows only
    // the button of the chosen tab.
    for (auto& tab : tabs.items())
        gt::addWidgetBtnTouchListener(get(*tab, "btn_help"),
                                      [this] { open<rule>(root_node(), cur_game_id); });
    reveal_game_tab(tabs, cur_game_id);
}

void CreateRoomDlg::select_tab(int game_id) {
    cur_game_id = game_id;
    auto& tabs = get<list_view>("tab_btn_list_view");
    mark_game_tab(tabs, game_id);
    for (auto& tab : tabs.items()) get(*tab, "btn_help").set_visible(tab->tag() == game_id);
    updateGamePanel(false);
}

// Each showing starts from the defaults, and the floor's rule or the cache: what was chosen and not sent is
// dropped.
void CreateRoomDlg::updateGamePanel(bool isReset) {
    if (cur_game_panel) cur_game_panel->set_visible(false);
    // The first visit makes an empty entry, which is then filled through the reference. Later
    // visits find the panel there, so its rows are bound once and not at each showing.
    auto& panel = gamepanel_list[cur_game_id];
    if (!panel) {
        panel =
            open<CreateRoomPanel>(get("game_panel"), cur_game_id, !clubData && !the_build().server_official);
        if (panel) panel->bind_rows();
    }
    // Set even when no panel could be opened: sending and caching test it and then do nothing,
    // instead of using the game shown before.
    cur_game_panel = panel;
    if (!panel) return;
    panel->set_visible(true);
    panel->initCreate();
    if (!isReset) restore_choices();
}

// A floor's own rule, or saving it unchanged would give the floor another one.
void CreateRoomDlg::restore_choices() {
    if (cur_game_id == edited_game) {
        // The switches go back to off first, since show_common leaves them alone where the floor's
        // options are silent.
        initCreate();
        show_common(clubData->options.as_json());
        cur_game_panel->show_rules(clubData->options);
    } else {
        show_common(cur_game_panel->choices().getCacheData());
        cur_game_panel->updateCacheData();
    }
}

// Where the rules are silent, these stay as they were on the tab before.
void CreateRoomDlg::show_common(const json& rules) {
    // The present state is the fallback for a missing member. Of the values that are there, only 1
    // switches on.
    gpsLimit = read_int(rules, "gpsLimit", gpsLimit) == 1;
    disableSticker = read_int(rules, "disableSticker", disableSticker) == 1;
    updateCommondPanel();
}

// ---- what all games have

void CreateRoomDlg::initCreate() {
    gpsLimit = disableSticker = false;
    showGpsHelpTips(false);
    updateCommondPanel();
}

void CreateRoomDlg::updateCommondPanel() {
    for (auto [name, on] : {std::pair{"select_gps", gpsLimit}, {"select_face_limite", disableSticker}}) {
        get<image>(get(name), "img_box").show_picture(on ? "c_open.png" : "c_close.png");
        CreateRoomPanel::setLabelEnabled(get<label>(get(name), "label_type"), on);
    }
}

void CreateRoomDlg::showGpsHelpTips(bool show) { get("panel_gps_tips").set_visible(show); }

json CreateRoomDlg::getCommondData() const {
    return {{"gpsLimit", int(gpsLimit)},
            {"disableSticker", int(disableSticker)},
            {"ipLimit", 0},
            {"payType", clubData ? clubData->payType : int(PAY_TYPE_CONFIG::creater)}};
}

// ---- sending

json CreateRoomDlg::chosen_rules() const {
    // The common data goes in first; gameType and agId are set afterwards and win over members of
    // the same name. The same function serves the request and the comparison in follow, so a
    // change here affects both.
    json rules = cur_game_panel->choices().getRequestData(getCommondData());
    rules["gameType"] = with_room_cards;
    if (clubData) rules["agId"] = clubData->agId;
    return rules;
}

void CreateRoomDlg::requestCreateRoom() {
    if (!cur_game_panel) return;
    const json rules = chosen_rules();
    // Once a new request goes out, the text of an earlier unanswered save must not close the form
    // any more.
    unheard_rules.clear();
    json request = {{"gameId", cur_game_id}, {"gameInfo", rules}};
    if (clubData)
        request.update(
            {{"slotId", clubData->slotId}, {"agId", clubData->agId}, {"ruleId", clubData->ruleId}});

    // Only a rule that the club pays for is saved directly. A floor with another payType takes the
    // same way as a private room, with the floor's ids in its request.
    if (clubData && clubData->payType == PAY_TYPE_CONFIG::club)
        save_floor_rule(request, clubData->ruleId > 0);
    else
        api_join_room_check(std::move(request), g_game_check_type::create_game);
    // The choices are cached on sending, whether or not the request succeeds.
    setCacheData();
}

void CreateRoomDlg::setCacheData() {
    if (cur_game_panel) cur_game_panel->choices().setCacheData(getCommondData());
}

void CreateRoomDlg::finish() {
    setCacheData();
    remove();
}

// Choices that he has changed since then are not saved: they replace the rule that has come of the others.
void CreateRoomDlg::follow(int game_id, const club_floor_rule& now) {
    // Has to precede chosen_rules, which takes agId and payType from clubData.
    clubData = now;
    edited_game = now.ruleId > 0 ? game_id : 0;
    if (!cur_game_panel || cur_game_id != edited_game) return;
    // Both must hold: the choices are still those of the unanswered save, and the floor now has
    // them. With no such save the text is empty, which no dump equals. Keys are sorted in a json
    // object, so equal contents give equal text.
    if (const json rules = chosen_rules(); rules.dump() == unheard_rules && agree(now.options, rules))
        finish();
}

}  // namespace lumora
