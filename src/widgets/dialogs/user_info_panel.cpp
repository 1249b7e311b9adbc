/*
 * Shows the card of whoever sits at a given place and sends a prop to him. It keeps the place and
 * not the player, so each drawing and each throw looks the seat up again. The card is drawn at
 * once with a common portrait; the real one is requested, and its arrival draws the card a second
 * time. While the rest after a throw lasts, the prop buttons are disabled and wiped, and a press
 * on an enabled one must still pass refused().
 */
#include "widgets/dialogs/user_info_panel.h"

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/games/room_options.h"
#include "core/player/room_users.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"
#include "core/views/resources.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "engine/scene/action.h"
#include "session/messages/table_chat.h"
#include "session/messages/table_requests.h"
#include "session/web/positions.h"
#include "widgets/events.h"

namespace lumora {

namespace {

constexpr int my_view_id = 1;
constexpr int props = 14;
constexpr double longest_rest = 5;  // seconds after a throw
constexpr float name_width = 550;

struct player {
    int id = 0;
    std::string name;
    std::string ip;
    std::int64_t coin = 0;
};

// A seat that is free shows the player at this phone.
player player_at(int view_id) {
    const room_user* seated = get_room_user_by_viewid(view_id);
    if (!seated) return {get_my_id(), get_my_name(), get_my_ip()};
    // Name and address come from the user cache, but the coins from the seat, where a missing
    // balance counts as 0.
    const Userdata& known = UserCacheMgr.getUserByID(seated->userId);
    return {seated->userId, known.nickName, known.ip, seated->coin.value_or(0)};
}

std::string prop_name(int index) { return "bt_anim_" + std::to_string(index); }

}  // namespace

// The coin panel is for every match type but the common one, and for DDZ_COIN whatever its type;
// otherwise panel_fangka is shown.
user_info_panel::user_info_panel(int user_viewid, double cd_time, int matchType)
    : user_viewid(user_viewid),
      cd_time(cd_time),
      coins(matchType != MATCH_TYPE::common || g_client.game_id == GAME_IDS::DDZ_COIN),
      rules(get_game_info()) {
    is_easebackout = true;
}

void user_info_panel::opened() {
    listen(frame_notify_close_user_info, [this] { remove(); });
    // Portraits of other players are announced here as well, so the arrival counts only if it
    // belongs to whoever holds the seat now.
    listen(ui_notify_headimg_download_success, [this](const head_image& arrived) {
        const room_user* seated = get_room_user_by_viewid(user_viewid);
        if (seated && seated->userId == arrived.user) show_player(arrived.img_path);
    });
    auto_close_at_clicked_delay();

    show_player(HEAD_COMMON_URL);
    const int shown = player_at(user_viewid).id;
    request_user_portrait(shown);
    request_position(shown);
    for (int index = 0; index < props; ++index) {
        on_press(prop_name(index), [this, index] { throw_prop(index); });
        if (cd_time > 0) rest(get<button>(prop_name(index)));
    }
}

// Both panels hold parts of the same names, so the path has to say which is meant: the own id is
// at im_bg_me/label_user_id, another's at im_bg_other/label_user_id.
std::string user_info_panel::part(const char* name) const {
    return (user_viewid == my_view_id ? "im_bg_me/" : "im_bg_other/") + std::string(name);
}

// With his face, which may be that of somebody who has taken the seat since.
void user_info_panel::show_player(const std::string& head) {
    const player shown = player_at(user_viewid);
    const bool mine = user_viewid == my_view_id;
    get("im_bg_me").set_visible(mine);
    get("im_bg_other").set_visible(!mine);
    get(part("panel_fangka")).set_visible(!coins);
    get(part("panel_coin")).set_visible(coins);

    auto& name = get<label>(part("label_user_name"));
    api_show_StringWithEllipsis(name, shown.name, name.style().size, name_width);
    set_text(part("label_user_id"), std::to_string(shown.id));
    set_text(part("label_user_ip"), shown.ip.empty() ? "暂无IP信息" : shown.ip);
    set_text(part("label_user_coin"), std::to_string(shown.coin));
    const room_user* me = get_room_user_by_viewid(my_view_id);
    // The hint about GPS is for another's card, and only when the player's own record has no
    // position.
    const bool hides_place = !mine && me && me->gps.empty();
    set_text(part("label_user_position"), hides_place ? "你未开启GPS定位，无法查看" : "暂无地址信息");

    node& place = get(part("label_user_ico"));
    api_create_circle_ImageView(head, place, place.parent());
}

// The wipe shows how much of the rest is over.
void user_info_panel::rest(button& prop) {
    prop.set_enabled(false);
    auto& wipe = prop.add<radial_progress>("game_common/game_chatting/face_ani/im_cd.png");
    wipe.set_position({wipe.size().width / 2 + 1, wipe.size().height / 2 + 2});
    // With 2 of the 5 seconds left, the wipe starts at 60 and takes those 2 seconds to reach 100.
    // A rest longer than 5 would give a negative share, so it starts at 0.
    const float passed = std::max(0.f, 100 * (1 - float(cd_time / longest_rest)));
    wipe.set_percent(passed);
    // The wipe runs this sequence itself, so its removal has to come last, after the button is
    // enabled again.
    wipe.run(sequence(
        progress(cd_time, passed, 100,
                 [](node& on, float share) { static_cast<radial_progress&>(on).set_percent(share); }),
        call([&prop] { prop.set_enabled(true); }), remove_self()));
}

bool user_info_panel::refused() const {
    if (rules.value("disableSticker") == OPEN_C::OPEN) {
        show_finish_tip("该房间设置了禁止发表情", 1);
        return true;
    }
    if (isLookIng) {
        show_finish_tip("旁观状态下不能发表情", 1);
        return true;
    }
    // Refuses without a word, as does the check for an empty seat at the end.
    if (!get_mine_sitting_state()) return true;
    if (rules.value("banPic") == OPEN_C::OPEN) {
        show_box("已禁止使用表情动画，请联系管理员", fairy_type::cry);
        return true;
    }
    // throw_prop() relies on this check when it takes the id of the player in the seat.
    return !get_room_user_by_viewid(user_viewid);
}

void user_info_panel::throw_prop(int index) {
    if (refused()) return;
    send_chat(chat_kind::prop, index, get_room_user_by_viewid(user_viewid)->userId);
    remove();
}

}  // namespace lumora
