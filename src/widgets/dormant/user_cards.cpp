/*
 * Fills a card with a player's name, number and address, then asks for his portrait and position.
 * Both cards go through show_player, which listens for arriving portraits and leaves it to
 * wants_head_of whether one belongs to this card. The card of a named player also asks whether he
 * is a friend.
 */
#include "widgets/dormant/user_cards.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/resources.h"
#include "core/views/texts.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "engine/scene/image.h"
#include "session/web/positions.h"
#include "widgets/events.h"

namespace lumora {

namespace {

constexpr float name_width = 400;

}  // namespace

void plain_user_card::show_player(const player& shown) {
    auto_close_at_clicked_delay();
    listen(frame_notify_close_user_info, [this] { remove(); });

    auto& name = get<label>("label_user_name");
    // A name wider than 400 units is cut and ends in an ellipsis.
    api_show_StringWithEllipsis(name, shown.name, name.style().size, name_width);
    set_text("label_user_id", std::to_string(shown.userId));
    set_text("label_user_ip", shown.ip);
    set_text("label_user_position", "暂无地址信息");

    auto& head = get<image>("label_user_ico");
    head.set_effect(round_effect());
    listen(ui_notify_headimg_download_success, [this, &head](const head_image& arrived) {
        // Portraits of other players arrive by the same event and are passed over. If the right
        // one can't be shown, the common picture takes its place.
        if (wants_head_of(arrived.user) && !head.show_picture(arrived.img_path, true))
            head.show_picture(HEAD_COMMON_URL, true);
    });
    // Asked for only once the listener is in place, so that an early answer isn't missed.
    request_user_portrait(shown.userId);
    request_position_if_located(shown.userId);
}

void user_info_view::opened() {
    const room_user* seated = get_room_user_by_viewid(user_viewid);
    if (!seated) return show_player({get_my_id(), get_my_name(), get_my_ip()});
    show_player({seated->userId, seated->nickname, seated->ip.empty() ? "无法获得ip" : seated->ip});
}

// He may have left since the card opened.
bool user_info_view::wants_head_of(int userId) const {
    const room_user* seated = get_room_user_by_viewid(user_viewid);
    return seated && seated->userId == userId;
}

void common_user_info_view::opened() {
    show_player(shown);
    listen(ui_notify_user_freindship, [this](const nlohmann::json& answer) {
        // Answers about other players leave the value as it is; for this one, a result of 1 means
        // friends and anything else not.
        if (read_int(answer, "toUserId") == shown.userId) is_freind = read_int(answer, "result") == 1;
    });
    // Nobody is asked about himself, so on the player's own card `is_freind` stays empty.
    if (shown.userId != get_my_id())
        g_notifyer->request_http_event(
            {.event_name = "request_user_freindship",
             .url = with_query(freindship_url, {{"sid", get_my_sid()}, {"toUserId", shown.userId}})});
}

}  // namespace lumora
