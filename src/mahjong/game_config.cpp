/*
 * Supplies what tables and replays share: file paths, the settings for the common table code, the
 * picture sheets and the fit to the screen. Tablets get a layout of their own and skip the
 * narrowing that other screens may need. Shifts for a notch come last, on top of any narrowing.
 */
#include "mahjong/game_config.h"

#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/views/resources.h"
#include "core/views/screen_adapter.h"
#include "engine/scene/clip.h"
#include "engine/scene/image.h"
#include "table/table_state.h"

namespace lumora::mahjong {

namespace {

constexpr float felt_width = 1600;

// A name that the layout lacks is passed over.
void shift(node& table, const char* name, float x) {
    if (node* found = table.find(name)) found->set_x(found->position().x + x);
}

// Between a tablet and the usual shape all that lies on the mat closes in on the compass.
void narrow(node& on_mat) {
    const float share = game_adapter->getScreenScale().x;
    const bool adapter_has_scaled = api_get_screen_scale() >= 1.5f && on_mat.name().starts_with("auto_");
    // Only the distance from the middle shrinks. With the middle at 800 and a share of 0.8, a node
    // at 300 goes to 800 - 500 * 0.8 = 400.
    on_mat.set_x(winWidth(0.5f) + (on_mat.position().x - winWidth(0.5f)) * share);
    // Nodes that count as scaled already are only moved; a second 0.8 would leave them at 0.64.
    if (!adapter_has_scaled) on_mat.set_scale(on_mat.scale() * share);
}

// The buttons keep to the edge, which has come close to the top seat and the right seat's melds.
void clear_seats_of_buttons(node& table) {
    constexpr vec2 a_button_lower{0, -80};
    // Copies places as the narrowing left them, so it has to run after it.
    table.find("auto_bt_info")->set_y(table.find("auto_cheat")->position().y);
    for (const char* by_melds : {"auto_bt_voice", "img_hb_btn"})
        table.find(by_melds)->set_position(table.find("auto_bt_chatting")->position() + a_button_lower);
}

}  // namespace

std::string game_file(const std::string& name) {
    return "game_res/" + game_res_id + "/" + game_src_id + "/" + name;
}

table_game mahjong_table() {
    return {
        .game_state = mahjong_phases,
        .game_musics = {1},
        .seats = {.name_font = 19,
                  .name_width = 90,
                  .rests_under_result = true,
                  .watchers_open_cards = false,
                  .invites_by_wechat = true,
                  .ready_sound = common_ready_sound},
        .ready = {.unasked_after = 0.5},
        .club_tip = {.applies = is_club_room, .text = "15分钟房间未开始游戏，系统强制解散房间，不扣房卡."},
        .vote = {.watchers_see_pending = false, .tells_of_club = true},
        .chat = {.chat_phrase = cantonese_phrases(), .heeds_disableSticker = true},
        .voice = {.tells_seconds_left = true, .own_clip_mask = "game_mj_voice.png"},
        .device = {.repeats_lost_probe = true}};
}

int GetRoomOpTime() { return get_game_info().value("auto"); }

void loading_res() {
    for (const std::string name : {"game_txt", "game_mj", "result_mj"})
        pictures().load_sheet(game_file("plist/" + name + ".plist"));
    clip::add_file(game_file("animation/kutyrnguang/kutyrnguang.json"));
}

std::string table_layout() { return game_file(is_ipa() ? "game_mahjong_ty_tablet" : "game_mahjong_ty"); }

void fit_to_screen(node& table) {
    // A share of 1 or more leaves the layout as it was drawn.
    if (!is_ipa() && game_adapter->getScreenScale().x < 1) {
        for (const auto& panel : table.find("panel_mahjong_layout")->children()) narrow(*panel);
        for (const char* name : {"table_middle", "label_coin_gametype", "label_coin_score", "auto_op_btn",
                                 "img_use_coin", "auto_user_portrait_3"})
            narrow(*table.find(name));
        clear_seats_of_buttons(table);
    }
    if (!is_iphonex()) return;
    shift(table, "auto_handcard_1", 20);
    for (const char* by_notch : {"auto_user_portrait_1", "auto_user_portrait_4"}) shift(table, by_notch, 40);
}

void changeBgStyle(node& table) {
    // A stored number out of range goes to the nearest felt: 0 shows table_bg_1, 7 shows
    // table_bg_3.
    const int chosen = std::clamp(get_user_mj_game_background(), 1, 3);
    auto& felt = *table.find<image>("f_bg");
    felt.show_picture(game_file("load_img/table_bg_" + std::to_string(chosen) + ".png"));
    // Never narrower than 1600: a window of 1400 gets 1600, one of 1800 gets 1800.
    felt.set_size({std::max(felt_width, winWidth()), winHeight()});
}

}  // namespace lumora::mahjong
