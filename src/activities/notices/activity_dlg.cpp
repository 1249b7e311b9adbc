/*
 * Shows two big tabs, activities and notices, with a side tab for each entry and a page for the
 * chosen one. A change runs down a fixed path: updateBigTab sets the mode, updateData rebuilds the
 * side tabs and drops the posters, enterTab sets the index and updateBtnViews shows the page. The
 * activities and the update notice come from the web as events, so the views are drawn from stored
 * state and drawn again when a changed list comes.
 */
#include "activities/notices/activity_dlg.h"

#include "activities/events.h"
#include "activities/side_tabs.h"
#include "core/app/hooks.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "core/views/dialogs.h"
#include "core/views/texts.h"
#include "core/wire/endpoints.h"
#include "core/wire/parse_number.h"
#include "engine/controls/scrolling.h"
#include "session/web/ask.h"
#include "session/web/keep_true.h"
#include "shop/contact/sales_contact.h"
#include "widgets/lists/tabs.h"

namespace lumora {

namespace {

// The order is that of txt_panel_1 to txt_panel_4, and update_notice_tab points at the last;
// titles, panels and that number have to move together.
constexpr std::array notice_titles = {"游戏声明", "健康游戏公告", "实名认证公告", "更新公告"};

}  // namespace

void ActivityDlg::opened() {
    rest_if_unasked();
    checkIpaScale();
    listen(ui_notify_activitydlg_data, [this](const std::vector<activity>& running) { take_list(running); });
    listen(ui_notify_update_json, [this](const std::string& notice) {
        has_update_text = true;
        auto& text = get<label>("txt_panel_4/text_2");
        text.set_text(notice);

        auto& page = get<scroll_view>("txt_panel_4/scroll_text");
        // Never lower than the page, so that a short text still begins at its top: in a page 600
        // high a text of 200 gives 600, one of 900 gives 900.
        page.set_content_size({page.size().width, std::max(page.size().height, text.size().height)});
        text.set_y(page.content().size().height);
    });

    on_press("btn_close", [this] { close(); });
    on_press("tab_clone_1", [this] { updateBigTab(activity_mode::activities); });
    on_press("tab_clone_2", [this] { updateBigTab(activity_mode::notices); });
    requestUrl();
    keep_true(*this, [this] { requestUrl(); });
    updateBigTab(mode);
}

// What is only told anew stays under the finger, and so does the chosen one of a list that has changed.
void ActivityDlg::take_list(const std::vector<activity>& running) {
    // The first answer passes even when it equals the list held, because an empty one must still
    // bring up the label for no activities.
    if (std::exchange(list_has_come, true) && running == activities) return;
    const bool shows_one = mode == activity_mode::activities && tab <= int(activities.size());
    const auto shown = shows_one ? std::optional(activities[std::size_t(tab - 1)]) : std::nullopt;
    activities = running;
    if (mode != activity_mode::activities) return;
    updateData();
    // updateData has gone to tab 1. If the activity shown before is now third, at offset 2, it is
    // entered again as tab 3; if it is gone, tab 1 stays.
    const auto kept = shown ? std::ranges::find(activities, *shown) : activities.end();
    if (kept != activities.end()) enterTab(mode, int(kept - activities.begin()) + 1);
}

// ---- tabs

list_view& ActivityDlg::tab_list() { return get<list_view>("listview_tab"); }

void ActivityDlg::enterTab(activity_mode in, int index) {
    // This ends on tab 1 of the new mode, so it has to come before the index is set.
    if (in != mode) updateBigTab(in);
    tab = index;
    updateBtnViews();
}

void ActivityDlg::updateBigTab(activity_mode chosen) {
    mode = chosen;
    for (const auto one : {activity_mode::activities, activity_mode::notices}) {
        node& big_tab = get("tab_clone_" + std::to_string(int(one)));
        mark_tab(big_tab, one == mode);
        get(big_tab, "img_uselect").set_visible(one != mode);
    }
    updateData();
}

void ActivityDlg::updateData() {
    // Posters are keyed by tab, and a tab may now mean another activity. The map is emptied before
    // the nodes go, so it holds no pointer to a removed one.
    for (auto [of_tab, poster] : std::exchange(posters, {})) poster->remove();
    tab_list().clear_items();
    tab_list().set_offset({});

    const std::size_t count = mode == activity_mode::notices ? notice_titles.size() : activities.size();
    for (std::size_t at = 0; at < count; ++at) {
        const int index = int(at) + 1;
        const std::string title = mode == activity_mode::notices ? notice_titles[at] : activities[at].title;
        add_side_tab(tab_list(), get("tab_btn_clone"), index, api_set_StringWithEllipsis(title, 190, 28),
                     [this, index] { enterTab(mode, index); });
    }
    enterTab(mode, 1);
}

void ActivityDlg::updateBtnViews() {
    const bool exists = tab >= 1 && tab <= int(tab_list().items().size());
    mark_side_tabs(tab_list(), tab);
    get("panel_1").set_visible(exists && mode == activity_mode::activities);
    get("panel_2").set_visible(exists && mode == activity_mode::notices);
    get("label_empty").set_visible(mode == activity_mode::activities && list_has_come && activities.empty());
    if (!exists) return;
    if (mode == activity_mode::activities)
        show_activity();
    else
        show_notice();
}

// ---- activities

void ActivityDlg::requestUrl() {
    g_notifyer->request_http_event(
        {.event_name = "request_activitydlg_data",
         .url = with_query(web_api() + "api/getActivityList",
                           {{"userId", get_my_id()}, {"gid", get_my_gid()}, {"sid", get_my_sid()}})});
}

// Each tab has a picture of its own, so that one which comes late finds its place.
void ActivityDlg::show_activity() {
    const activity& chosen = activities[std::size_t(tab - 1)];
    if (!posters.contains(tab)) posters[tab] = &make_poster(chosen);
    for (auto [of_tab, poster] : posters) poster->set_visible(of_tab == tab);

    image& poster = *posters[tab];
    // A poster can be touched once its picture is shown; until then each visit asks for the
    // picture again.
    if (poster.touchable()) return;
    await_picture(poster, picture_of::activity, chosen.imgUrl, [&poster](const std::string& file) {
        poster.set_touchable(poster.show_picture(file, true));
    });
}

image& ActivityDlg::make_poster(const activity& about) {
    auto& poster = static_cast<image&>(get("panel_1").adopt(get<image>("im_content").clone()));
    poster.set_name("poster_" + std::to_string(tab));
    poster.set_effect(mask_effect(pictures().find("activity_poster_mask.png")));
    // The listener copies the activity rather than refer into a vector that a new list overwrites.
    gt::addWidgetBtnTouchListener(
        poster, [this, about] { jump(about); }, gt::press_scale::none);
    poster.set_touchable(false);
    return poster;
}

// What opens here closes with this dialog; the coin matches are the lobby's.
void ActivityDlg::jump(const activity& to) {
    // An address that is no number becomes 0, which matches no code.
    const int code = parse_number<int>(to.jumpUrlAddress).value_or(0);
    if (code == jump_code::shop) show_mall_view(root_node(), mall_tab::room_cards);
    if (code == jump_code::club) hooks().open.club_view(root_node());
    if (code == jump_code::vip) open<BecomeVip>(root_node());
    if (code == jump_code::coin_match) events().raise(ui_notify_open_play_coin_game);
    if (to.jumpUrlAddress.find("http") != std::string::npos)
        gt::openUrlWebView(to.jumpUrlAddress, root_node(), to.title);
}

// ---- notices

void ActivityDlg::show_notice() {
    for (int one = 1; one <= int(notice_titles.size()); ++one)
        get("txt_panel_" + std::to_string(one)).set_visible(one == tab);
    if (tab == update_notice_tab && !has_update_text) requestUpdateUrl();
}

void ActivityDlg::requestUpdateUrl() {
    // One request at a time; when it ends, whatever the outcome, the flag falls and a later visit
    // may ask again.
    if (std::exchange(awaits_update_text, true)) return;
    g_notifyer->request_http_event(
        {.event_name = "new_updata_json_event",
         .url = configuration_store() + "/uploadLog.json",
         .ended = while_it_lasts(*this, [this](bool) { awaits_update_text = false; })});
}

}  // namespace lumora
