/*
 * Stages the reward screen: an opening animation, then the gifts, a looping banner and at last the
 * button, each after its own delay. A press on the button hands the same gifts on with
 * ui_notify_show_awardani and closes the view.
 */
#include "widgets/rewards/reward_view.h"

#include "core/app/profile.h"
#include "core/views/armature.h"
#include "core/views/audio_manager.h"
#include "core/views/screen_adapter.h"
#include "engine/scene/decorating.h"
#include "engine/scene/image.h"
#include "engine/sound/sound.h"
#include "session/events.h"

namespace lumora {

namespace {

constexpr float gift_spacing = 250;

void play_fanfare() {
    if (voice_chat_is_busy()) return;
    // A stored 100 counts as 1 and plays at 0.3; a volume of 0.5 plays at 0.15.
    const double effects = std::min(g_audio->get_effects_volume(), 1.);  // the switches store 100 for "on"
    sounds().play("common/audio/effects/award_get.mp3", 0.3f * float(effects));
}

}  // namespace

float gift_offset(std::size_t place, std::size_t gifts) {
    // Centred on zero: two gifts stand at -125 and 125, three at -250, 0 and 250.
    return (float(place) - (float(gifts) - 1) / 2) * gift_spacing;
}

void reward_view::opened() {
    for (const char* later : {"panel_gift_1", "panel_award", "bt_reward"}) get(later).set_visible(false);
    get("img_loading").run(as_decoration(for_ever(rotate_by(10, 360))));
    celebrate("huojiang1", false);

    delayViewFun("gifts", 0.2, [this] { show_gifts(); });
    delayViewFun("banner", 0.45, [this] { celebrate("huojiang2", true); });
    delayViewFun("button", 0.5, [this] { get("bt_reward").set_visible(true); });

    on_press("bt_reward", [this] {
        // Raised before remove, because the gifts belong to this view.
        events().raise(ui_notify_show_awardani, won);
        remove();
    });
}

void reward_view::celebrate(const std::string& animation, bool loop) {
    clip::add_file("common/animation/" + animation + ".json");
    node& stage = get("f_panel");
    // The animation is placed in the stage's own coordinates, so the middle of the window has to
    // be converted first.
    api_play_armature_by_name(stage, stage.from_window({winWidth(0.5), winHeight(0.5)}), animation,
                              {.movement = animation, .loop = loop});
}

void reward_view::show_gifts() {
    node& row = get("panel_award");
    node& first = get("panel_gift_1");
    // Read before the loop, which moves this very node when it places the first gift.
    const float centre = first.position().x;
    for (std::size_t place = 0; place < won.gifts.size(); ++place) {
        // The first slot is already moved and filled when it is cloned, so each copy needs its own
        // name, place and contents.
        node& slot = place == 0 ? first : row.adopt(first.clone());
        slot.set_name("panel_gift_" + std::to_string(place + 1));
        slot.set_x(centre + gift_offset(place, won.gifts.size()));
        fill(slot, won.gifts[place]);
    }

    // More gifts than the screen is wide for stand smaller.
    const float fitting = std::min(1.f, winWidth() / (gift_spacing * std::max(1.f, float(won.gifts.size()))));
    row.set_visible(true);
    row.set_scale(0.3f);
    row.run(scale_to(0.1, fitting));
    play_fanfare();
}

void reward_view::fill(node& slot, const award& gift) {
    const bool is_money = gift.type == good_type::hb && !the_profile().isReviewVersion;
    slot.set_visible(true);
    get<image>(slot, "im_gift").show_picture(gt::getAwardIconImg(gift.type));
    set_text(slot, "text", std::to_string(gift.num) + gt::getAwardNameStr(gift.type));
    // Written even when there is nothing to say, since a cloned slot may bring along the first
    // gift's text.
    set_text(slot, "text_extra", is_money ? "约" + gt::getMyTicketToMoney(gift.num) : "");
}

}  // namespace lumora
