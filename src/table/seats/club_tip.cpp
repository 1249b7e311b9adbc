/*
 * Keeps one strip on the waiting table in line with the room's phase, found again by its tag. It
 * may be called at every change: a strip that is still due stays as it is, with the words it was
 * made with.
 */
#include "table/seats/club_tip.h"

#include "core/views/resources.h"
#include "core/views/screen_adapter.h"
#include "engine/scene/image.h"
#include "engine/scene/text.h"
#include "table/table_state.h"

namespace lumora {

namespace {

constexpr int qunzhu_tips_tag = 8090;

std::string text_by_cost() {
    // The coin match is asked first, so there the diamond setting has no say.
    const char* spared = is_coin_match() ? "金币" : g_is_show_diamons ? "钻石" : "房卡";
    return std::string("15分钟房间未开始游戏，系统强制解散房间，不扣") + spared + "！！";
}

}  // namespace

void show_club_tip(node& root) {
    const club_tip_style& style = g_game.club_tip;
    const bool due = table_waits() && !g_table.game_has_start && style.applies();
    node* shown = root.child(qunzhu_tips_tag);
    if (shown && !due) shown->remove();
    // Reached with a strip just removed or still due, or with none wanted; in each case there is
    // nothing to add.
    if (shown || !due) return;

    node& strip = root.adopt(std::make_unique<image>("game_tips.png"), 10, qunzhu_tips_tag);
    strip.set_name("club_tip");
    strip.set_position({winWidth(0.5), style.y});
    strip.add<label>(style.text.empty() ? text_by_cost() : style.text, 22)
        .set_position({strip.size().width / 2, strip.size().height / 2});
}

}  // namespace lumora
