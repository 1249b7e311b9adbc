/*
 * Leads from a typed number to an application. The keypad hands the number to look_up(), the
 * answer to the search sends the join request, and the word that it was sent ends in applied().
 * The club's own answer may overtake that word, which has_answer records.
 */
#include "club/lobby/club_joining.h"

#include "club/events.h"
#include "club/protocol/requests.h"
#include "club/settings/club_create.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "engine/controls/layout.h"
#include "session/events.h"
#include "widgets/dialogs/digit_keypad.h"
#include "widgets/events.h"

namespace lumora {

club_joining::club_joining(club_screen& lobby, loading_panel& loading) : lobby(lobby), loading(loading) {
    lobby.on_press("btn_create_club", [this] { clickCreateClub(); });
    lobby.on_press("bt_join_club", [this] { clickJoinClub(); });
    lobby.listen(ui_notify_search_club_succes, [this](const std::string& number) {
        // Cleared before the request goes out, since an answer to an earlier application would
        // otherwise keep applied() silent about this one.
        has_answer = false;
        club_api::request_join_club(number);
        this->loading.startLoadingTime();
    });
    for (const auto& answered : {ui_notify_club_pass, ui_notify_club_no_pass})
        lobby.listen(answered, [this](const nlohmann::json& push) {
            if (read_int(push, "code") == 200) has_answer = true;
        });
    lobby.listen(ui_notify_club_apply_join_succes, [this] { applied(); });
}

void club_joining::prepare_not_joined_layer() {
    // Built at the first call alone; later ones return here and so raise no event either.
    if (std::exchange(first_join, true)) return;
    if (auto loaded = load_layout("common/club_view/com/club_empty")) {
        node& layer = lobby.get("panel_not_joined");
        node& empty_panel = layer.adopt(std::move(loaded.root));
        // The size comes before arrange_layout(), which is to lay out the panel as large as its
        // layer.
        empty_panel.set_size(layer.size());
        arrange_layout(empty_panel);
        lobby.on_press(empty_panel, "btn_create", [this] { clickCreateClub(); });
        lobby.on_press(empty_panel, "btn_join", [this] { clickJoinClub(); });
        for (const char* name : {"btn_create", "btn_join"})
            lobby.get<button>(empty_panel, name).set_zoom(-0.03f);
        loop_clip_on(lobby.get(empty_panel, "btn_create"), "qyq_xiankaibiaozhi", {0, -20});
    }
    events().raise(ui_notify_refresh_hall_userinfo);
}

void club_joining::clickCreateClub() { open<club_create>(lobby.root_node()); }

void club_joining::clickJoinClub() {
    open<input_common_view>(
        lobby.root_node(), [this](const std::string& number) { look_up(number); }, "请输入亲友圈ID");
}

void club_joining::look_up(const std::string& number) {
    constexpr std::size_t digits_of_a_club = 5;
    // Nothing but zeros, or nothing at all: both "" and "00000" end here, "1234" fails at the
    // length below, and "00123" passes both checks.
    if (number.find_first_not_of('0') == number.npos) return show_finish_tip("请输入正确的亲友圈数字编号", 1);
    if (number.size() != digits_of_a_club) return show_finish_tip("请输入5位数的亲友圈编号", 1);
    club_api::request_search_club(number);
    loading.startLoadingTime();
}

// Who has no club has nothing to stay for, unless the club was quicker than the word that it has been asked.
void club_joining::applied() {
    // The lobby has already told the player of the club's decision, so a box that asks him to wait
    // would come too late.
    if (has_answer) return;
    if (lobby.get("panel_not_joined").visible()) lobby.remove();
    show_box("已发送加入申请，请等待审核！");
}

}  // namespace lumora
