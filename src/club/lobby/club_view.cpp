#include "club/lobby/club_view.h"

#include <nlohmann/json.hpp>

#include "club/events.h"
#include "club/protocol/requests.h"
#include "club/records/record_trail.h"
#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/app/launch_tools.h"
#include "core/player/user_record.h"
#include "core/player/way_back.h"
#include "core/views/dialogs.h"
#include "core/views/screen_adapter.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "engine/scene/touches.h"
#include "session/events.h"
#include "session/web/keep_true.h"
#include "shop/events.h"

namespace lumora {

using nlohmann::json;

namespace {

// The club's name between these words, or the center's own where it reports a failure.
void tell_of_membership(const json& push, const char* before, const char* after) {
    const bool done = read_int(push, "code") == 200;
    show_box(done ? before + name_in_sentence(read_club_name(push)) + after : read_text(push, "msg"));
}

}  // namespace

void club_view::opened() {
    stands = true;
    events().raise(ui_notify_club_covers_hall, {true});
    if (api_get_screen_scale() >= long_screen) get("f_bg").set_size(root_node().size());
    set_text("label_version", "版本号:" + Launcher::getGameVersion());
    show_layer(layer::none);

    loading.emplace(*this);
    header.emplace(*this, cur_club_info);
    buttons.emplace(*this, cur_club_info, clubs);
    floors.emplace(*this, cur_club_info, *loading);
    my_clubs.emplace(*this, [this](int agId) { request_enter_club(agId); });
    joining.emplace(*this, *loading);
    follow_record_trail(*this, cur_club_info);
    wire_buttons();
    hear_entries();
    hear_settings();
    hear_memberships();

    if (last_club() <= 0) return request_list();
    request_enter_club(last_club());
    isFastEnterClub = true;
}

// On the way to a table the player stays in his club.
void club_view::uninit() {
    club_screen::uninit();
    if (!std::exchange(stands, false)) return;
    if (g_client.CURRENT_SCENE != app_state::game) club_api::tell_center_left();
    events().raise(ui_notify_club_covers_hall, {false});
    events().raise(ui_notify_close_view_to_hall);
}

void club_view::wire_buttons() {
    on_press("bt_back", [this] { remove(); });
    on_press("btn_create", [this] { offer_clubs(); });
    // Who is in no club finds nothing behind the card.
    on_press("btn_clubs_close", [this] { cur_club_info ? my_clubs->hide() : remove(); });
    on_press("panel_bg_list", [this] {
        if (cur_club_info) my_clubs->hide();
    });
    on_press("btn_club_list_refresh",
             [this] { cur_club_info ? floors->request_sel_wanfa() : request_list(); });
    // Who has chosen another club wants no seat in this one.
    for (const char* name : {"bt_quick_join", "table_quick_join"})
        on_press(name, [this] {
            if (!is_entering() || is_entered(newest_entry.agId)) floors->requset_quick_join();
        });
}

void club_view::show_layer(layer which) {
    if (which == layer::not_joined) joining->prepare_not_joined_layer();
    set_shown("panel_not_joined", which == layer::not_joined);
    set_shown("title_club", which == layer::not_joined);
    set_shown("panel_club", which == layer::club);
    if (which != layer::club) let_rest(get("panel_club"), 0);  // a finger may still hold one of its buttons
}

// ---- entering

void club_view::hear_entries() {
    listen(ui_notify_club_info_succes, [this](const club_info& list) {
        if (newest_list.note()) take_club_list(list);
    });
    listen(ui_notify_club_info_faild, [this] { list_failed(); });
    listen(ui_notify_club_enter_fail, [this](const entry_failure& failure) {
        if (failure.asked.number != newest_entry.number) return;
        newest_entry = {};
        entry_failed(failure.asked.agId, "获取该亲友圈数据失败,error:" + failure.told);
    });
    listen(ui_notify_club_enter_succes, [this](const entry_answer& answer) {
        const bool is_newest = answer.asked.number == newest_entry.number;
        if (is_newest) newest_entry = {};
        if (answer.told && is_entered(answer.told->agId)) return renew_club(*answer.told);
        if (!is_newest) return;
        if (answer.told) return enterClubInfo(*answer.told);
        entry_failed(answer.asked.agId, "获取该亲友圈数据异常，请重试", fairy_type::cry);
    });
    // The center has forgotten where the player is, or never knew.
    listen(ui_notify_center_link_up, [this] {
        if (cur_club_info) club_api::tell_center_entered(cur_club_info->agId);
        renew();
    });
    renew = keep_true(*this, [this] {
        club_api::request_club_info();
        if (cur_club_info) club_api::request_enter_club(cur_club_info->agId);
    });
}

void club_view::request_list() {
    club_api::request_club_info();
    loading->startLoadingTime();
}

void club_view::take_club_list(const club_info& list) {
    if (!is_entering()) loading->stopLoadingTime();
    clubs = list;
    while (last_club() > 0 && !list.find(last_club())) skip_club(last_club());  // he isn't in it any more
    const bool has_clubs = list.is_member && list.rooms && !list.rooms->empty();
    const bool by_its_owner = std::exchange(one_is_dissolved, false);
    if (cur_club_info && !(has_clubs && list.find(cur_club_info->agId))) {
        forget_club();
        if (by_its_owner) show_box("圈主已解散该亲友圈！", fairy_type::cry);
    }
    if (!cur_club_info) {
        show_layer(has_clubs ? layer::none : layer::not_joined);
        if (has_clubs && !list.find(newest_entry.agId) && !my_clubs->shows())
            request_enter_club(last_club() > 0 ? last_club() : list.rooms->front().agId);
        if (!is_entering()) loading->withdraw_retry();
    }
    fill_card();
}

// In a club the button would stand over its tables; there the list is asked for again by opening it. Without
// one an older list counts no more: he may have been accepted since, or have founded his own.
void club_view::list_failed() {
    constexpr auto words = "获取亲友圈列表失败，请重试！";
    if (the_errand) return the_errand->goes_unheard();  // it asks again, also after a refusal
    if (is_entering() && !cur_club_info) return;        // he is on his way to one all the same
    loading->stopLoadingTime();
    if (cur_club_info) return show_finish_tip(words, 1);
    show_layer(layer::none);
    loading->offer_retry(words);
}

void club_view::request_enter_club(int agId) {
    if (agId <= 0) return show_box("非法的亲友圈ID请求", fairy_type::cry);
    isFastEnterClub = false;
    newest_entry = club_api::request_enter_club(agId);
    loading->startLoadingTime("获取亲友圈(" + std::to_string(agId) + ")数据");
}

void club_view::enterClubInfo(const entered_club& entered) {
    if (cur_club_info) {
        close_dialogs_on(root_node());
        let_rest(get("panel_club"), 0);  // a finger that is down means the one that lay there
    }
    newest_record.refuse_earlier();
    cur_club_info = entered;
    remember_club(entered.agId);
    rename_in_list();
    fill_card();
    show_layer(layer::club);
    floors->reset();
    header->show_club();
    club_api::tell_center_entered(entered.agId);
    buttons->show_club();
    floors->request_sel_wanfa();
    events().raise(ui_notify_open_club_record_view);
}

// The club in which he is, told anew. If something has been pushed of it since that was asked, only another
// answer knows all.
void club_view::renew_club(entered_club told) {
    if (!newest_record.note()) return renew();
    told.rule = cur_club_info->rule;  // the floors know better
    cur_club_info = told;
    events().raise(ui_notify_set_club_name_success, std::string(told.agentroom));
    events().raise(ui_notify_refresh_club_notice_succes, std::string(told.agentnotice));
    events().raise(ui_notify_club_renewed);
}

// Who is in a club stays there. Any other chooses among all of his, so that none keeps him from the rest.
void club_view::entry_failed(int agId, const std::string& why, fairy_type fairy) {
    // The server may only have been busy, or he isn't in that club any more. The list knows, and leads him
    // there once more.
    if (std::exchange(isFastEnterClub, false)) return request_list();
    show_box(why, fairy);
    if (cur_club_info) return;
    skip_club(agId);
    offer_clubs();
}

void club_view::offer_clubs() {
    my_clubs->showMyClubs();
    fill_card();
    club_api::request_club_info();  // the word on a new one may have been lost
}

void club_view::fill_card() {
    if (clubs) my_clubs->updateMyClubs(*clubs, cur_club_info ? cur_club_info->agId : 0);
}

void club_view::forget_club() {
    close_dialogs_on(root_node());
    clear_last_club();
    cur_club_info.reset();
    floors->reset();
    my_clubs->hide();
    show_layer(layer::none);
}

void club_view::end_for_good() {
    clear_last_club();
    remove();
}

// ---- changes to the club

// Heard here and not in the settings, which may have closed.
void club_view::hear_settings() {
    listen(ui_notify_club_setting_succes, [this](const club_settings& saved) {
        if (!is_entered(saved.agId)) return;
        events().raise(ui_notify_set_club_name_success, std::string(saved.name));
        events().raise(ui_notify_refresh_club_notice_succes, std::string(saved.notice));
        request_enter_club(saved.agId);
    });
    listen(ui_notify_click_open_succes, [this](club_switch tables) {
        if (is_entered(tables.agId)) cur_club_info->isValid = tables.on;
    });
    listen(ui_notify_click_open_watch_succes, [this](club_switch onlookers) {
        if (is_entered(onlookers.agId)) cur_club_info->watch = onlookers.on;
    });
    listen(ui_notify_set_club_name_success, [this] { rename_in_list(); });
    const auto newer = [this] { newest_record.refuse_earlier(); };
    listen(ui_notify_set_club_name_success, newer);
    listen(ui_notify_refresh_club_notice_succes, newer);
    listen(ui_notify_click_open_succes, newer);
    listen(ui_notify_click_open_watch_succes, newer);
    listen(ui_notify_club_set_manager_succes, newer);
}

void club_view::rename_in_list() {
    if (!cur_club_info || !clubs || !clubs->rooms) return;
    for (club_entry& listed : *clubs->rooms)
        if (listed.agId == cur_club_info->agId) listed.agentroom = cur_club_info->agentroom;
}

// ---- changes to the player's memberships

void club_view::hear_memberships() {
    listen(ui_notify_club_create, [] { club_api::request_club_info(); });
    listen(ui_notify_club_apply_exit_succes, [this] { end_for_good(); });
    listen(ui_notify_club_set_manager_succes, [this](const json& push) { take_manager_push(push); });
    listen(ui_notify_club_kick, [this](const json& push) {
        tell_of_membership(push, "你已被移出 ", " 亲友圈");
        if (read_int(push, "code") == 200) lose_club(read_club_name(push));
    });
    listen(ui_notify_club_pass, [](const json& push) {
        tell_of_membership(push, "你已加入 ", " 亲友圈！");
        club_api::request_club_info();
    });
    listen(ui_notify_club_no_pass,
           [](const json& push) { tell_of_membership(push, "亲友圈 ", " 管理员拒绝了你的入圈申请！"); });
    // It names no club. Who isn't in that one finds it gone from his list.
    listen(ui_notify_dismiss_club_succes, [this](const json& push) {
        if (read_int(push, "code") != 200) return;
        one_is_dissolved = true;
        newest_list.refuse_earlier();
        renew();
    });
}

// The push has only its name, which may be old. The list knows, but may be lost.
void club_view::lose_club(const std::string& name) {
    const bool is_this_one =
        cur_club_info && cur_club_info->agentroom == name && cur_club_info->rank != CLUB_RANK_ID::creater;
    if (is_this_one) return end_for_good();
    club_api::request_club_info();
}

// The push names no club, but the rank of an owner can only be meant to change in another.
void club_view::take_manager_push(const json& push) {
    if (!cur_club_info || cur_club_info->rank == CLUB_RANK_ID::creater) return;
    if (auto rules = find_manager_rules(push)) cur_club_info->managerRules = std::move(*rules);
    const auto option = find_int(push, "option");
    if (read_int(push, "userId") != get_my_id() || (option != 0 && option != 1)) return;
    cur_club_info->rank = option == 0 ? CLUB_RANK_ID::manager : CLUB_RANK_ID::common;
    buttons->updatePanelClubUI();
}

}  // namespace lumora
