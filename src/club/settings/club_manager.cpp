/*
 * Runs the tabs of a club's settings over a club record shared with the lobby, so what is written
 * here is seen there as well. Requests change nothing by themselves: the record, the switches and
 * the list follow the events that come back. The name and notice fields also remember what they
 * were last filled with, which lets news from outside replace an untouched field and spare an
 * edited one. The tab of permissions is left to permission_rows.
 */
#include "club/settings/club_manager.h"

#include "club/events.h"
#include "club/protocol/requests.h"
#include "club/protocol/rights.h"
#include "club/settings/club_dismiss_view.h"
#include "core/player/user_record.h"
#include "core/player/way_back.h"
#include "core/views/tell_player.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/touches.h"
#include "session/events.h"
#include "widgets/lists/refilling.h"

namespace lumora {

namespace {

enum layer : int { CLUB_SET = 1, MY_CLUBS, MANAGER_RULE };

constexpr float name_width = 480;

}  // namespace

// The list has been moved from by the time speak is set, so speak reads the member clubs. That
// relies on clubs being declared before speak.
club_manager::club_manager(entered_club& club, club_info list)
    : tabbed_dialog(&club), clubs(std::move(list)), speak(clubs.speak) {}

void club_manager::opened() {
    checkIpaScale();
    on_press("bt_close", [this] { remove(); });
    wire_settings();
    wire_switches();
    hear_club_list();
    // Must come before the tabs are set up, because load_layer and renew_layer use permissions
    // without checking that it is there.
    permissions.emplace(*this, page(MANAGER_RULE));
    initTabBtns({{CLUB_SET, "亲友圈设置", may(club, club_right::edit_notice)},
                 {MY_CLUBS, "我的亲友圈"},
                 {MANAGER_RULE, "管理员权限", may(club, club_right::set_permissions)}});
}

void club_manager::load_layer(int layer) {
    if (layer == CLUB_SET) update_setting();
    if (layer == MY_CLUBS) update_club();
    if (layer == MANAGER_RULE) permissions->load();
}

// The lobby enters its club anew by itself.
void club_manager::renew_layer(int layer) {
    if (layer == MY_CLUBS) club_api::request_club_info();
    if (layer == MANAGER_RULE) permissions->load();
}

// ---- name and notice

void club_manager::wire_settings() {
    auto& name = get<edit_box>("label_name_input");
    name.set_touchable(may(club, club_right::rename));
    if (!name.touchable()) name.set_background("theme/tab.png");  // clear: it is only read

    auto& notice = get<edit_box>("label_notice_input");
    notice.on_notice([&notice](edit_box::notice what) {
        if (what != edit_box::notice::ended) return;
        std::string line = notice.text();
        // The notice is kept to one line: "a\nb" becomes "ab" when editing ends, and a save reads
        // the field after that.
        std::erase(line, '\n');
        notice.set_text(std::move(line));
    });

    on_press("bt_save", [this] { request_save_info(); });
    listen(ui_notify_club_setting_succes, [this](const club_settings& saved) {
        if (saved.agId != club.agId) return;
        // The saved values go into the shared record and become the new mark of an untouched
        // field, so a later push can replace them again.
        club.agentroom = saved.name;
        club.agentnotice = saved.notice;
        club.speak = saved.speak;
        filled_with = {{"label_name_input", saved.name}, {"label_notice_input", saved.notice}};
        show_box("修改成功!");
    });
    listen(ui_notify_set_club_name_success, [this](const std::string& told) {
        // An empty name is ignored, while the notice below may well be pushed empty, which clears
        // it.
        if (!told.empty()) follow_push("label_name_input", told);
    });
    listen(ui_notify_refresh_club_notice_succes,
           [this](const std::string& told) { follow_push("label_notice_input", told); });
    listen(ui_notify_club_enter_succes, [this] {  // heard here before the lobby has taken it
        after(0, [this] { follow_club(); });
    });
}

void club_manager::update_setting() {
    speak = club.speak;
    fill_field("label_name_input", club.agentroom);
    fill_field("label_notice_input", club.agentnotice);
}

// Remembers the text as the box gives it back, not as it was handed in. Should the box alter it,
// the field would otherwise look edited from the start.
void club_manager::fill_field(const char* field, const std::string& text) {
    set_text(field, text);
    filled_with[field] = get<edit_box>(field).text();
}

// A save sends both fields, and must not send back what somebody else has replaced. What he has typed stays.
void club_manager::follow_push(const char* field, const std::string& text) {
    // Filled with "A" and left alone, the field takes a pushed "B". If he has made it "A1", it
    // stays, and so does the remembered "A".
    if (get<edit_box>(field).text() == filled_with[field]) fill_field(field, text);
}

void club_manager::follow_club() {
    speak = club.speak;
    follow_push("label_name_input", club.agentroom);
    follow_push("label_notice_input", club.agentnotice);
    show_switches();
}

// speak and banNewTable can't be edited here, but travel with the save as they were last known.
void club_manager::request_save_info() {
    club_api::request_save_info({.agId = club.agId,
                                 .name = get<edit_box>("label_name_input").text(),
                                 .notice = get<edit_box>("label_notice_input").text(),
                                 .speak = speak,
                                 .banNewTable = club.banNewTable});
}

// ---- the two switches, which move only with the server's yes

void club_manager::wire_switches() {
    for (const char* name : {"select_stopgame", "select_onlooker"})
        set_shown(name, may(club, club_right::set_permissions));
    // isValid is the reverse of its tick: while it is true the box shows c_close.png and a press
    // sends false.
    on_press("select_stopgame", [this] { club_api::request_stop_game({club.agId, !club.isValid}); });
    on_press("select_onlooker", [this] { club_api::request_stop_watch({club.agId, !club.watch}); });

    // Builds the listener for one switch. It writes through a reference into the lobby's record,
    // which therefore has to outlive this dialog's listeners. An answer for another club changes
    // no value, but the pictures are drawn again all the same.
    const auto move = [this](const char* name, bool& value) {
        return [this, name, &value](club_switch told) {
            if (told.agId == club.agId) value = told.on;
            show_switches();
            let_rest(get(name));  // the second half of a double tap would move it back
        };
    };
    listen(ui_notify_click_open_succes, move("select_stopgame", club.isValid));
    listen(ui_notify_click_open_watch_succes, move("select_onlooker", club.watch));
    show_switches();
}

void club_manager::show_switches() {
    const auto tick = [](bool on) { return on ? "c_open.png" : "c_close.png"; };
    get<image>("select_stopgame/img_box").show_picture(tick(!club.isValid));
    get<image>("select_onlooker/img_box").show_picture(tick(club.watch));
}

// ---- the way out

void club_manager::hear_club_list() {
    listen(ui_notify_club_info_succes, [this](const club_info& list) {
        if (!newest_list.note()) return;
        // Set before update_club runs. Otherwise an answer without rooms would lead to another
        // request, and so on without end.
        has_request_club_info = true;
        clubs = list;
        speak = clubs.speak;
        update_club();
    });
    listen(ui_notify_club_exit_succes, [this] {
        clear_last_club();
        remove();
    });
}

// Without rooms and without an answer yet, it locks the screen and asks; the answer calls it
// again. If there are still no rooms after that, he is told so and the dialog closes on his reply.
// With rooms, the list is filled with this club's entry alone.
void club_manager::update_club() {
    if (!clubs.rooms && !has_request_club_info) {
        lock_screen(club_api::lock_seconds);
        return club_api::request_club_info();
    }
    if (!clubs.rooms) return ask_player("暂无您的亲友圈信息", while_it_lasts(*this, [this] { remove(); }));

    auto& list = get<list_view>("list_view_my_clubs");
    refill(list, [&] {
        const club_entry* listed = clubs.find(club.agId);
        // A club that is missing from the list leaves the view empty.
        if (!listed) return;
        club_entry entry = *listed;
        entry.agentroom = club.agentroom;  // the list may be older than the last save
        fill(list.push(copy_of(get("club_item"), "my_club")), entry);
    });
}

void club_manager::fill(node& row, const club_entry& entry) {
    set_text(row, "txt_id", std::to_string(entry.agId));
    set_cut_text(row, "txt_user", entry.agentname, name_width - 64);
    set_cut_text(row, "txt_name", entry.agentroom, name_width);
    // The owner sees the button to dismiss and others the one to leave; just the visible one is
    // wired. The entry is captured by value, because the caller's copy ends with the call.
    const bool is_mine = entry.ownerId == get_my_id();
    set_shown(row, "btn_dismiss", is_mine);
    set_shown(row, "bt_out", !is_mine);
    on_press(row, is_mine ? "btn_dismiss" : "bt_out",
             [this, entry] { open<club_club_dismiss_view>(root_node(), entry); });
}

}  // namespace lumora
