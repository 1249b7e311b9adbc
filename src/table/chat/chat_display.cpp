#include "table/chat/chat_display.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "core/views/resources.h"
#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "engine/scene/action.h"
#include "engine/system/clock.h"
#include "host/device/script_helper.h"
#include "table/chat/cool_down.h"
#include "table/chat/game_chatting.h"
#include "table/chat/props.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

// Only in a panel where a face on the head would hide name or score.
constexpr const char* face_place = "face_place";

// Where cards lie beside the head, the layout keeps a place free: for the corner that has the tail. One
// that has a width breaks the lines to it.
constexpr const char* bubble_place = "bubble_place";

// More than anybody can say whose buttons rest after their use. A late link may bring some of it at once.
constexpr double least_interval = 2;  // seconds
constexpr int most_at_once = 5;

const chat_style& style() { return g_game.chat; }

// The record's number, if it is a whole one from `first` on and there are so many.
std::optional<int> index_of(const table_chat& chat, int first, std::size_t count) {
    if (chat.duration < first || chat.duration >= double(first + count)) return {};
    return chat.duration == std::floor(chat.duration) ? std::optional(int(chat.duration)) : std::nullopt;
}

// Beside the head, towards the middle of the table, and never beyond the screen's upper edge.
void place_beside(image& bubble, const node& head) {
    constexpr float gap = 8;
    const rect around = head.window_bounds();
    const bool to_the_left = around.origin.x > winWidth(0.6);
    const float highest = winHeight() - gap - bubble.size().height / 2;
    bubble.set_flipped(to_the_left, false);  // its tail points at the speaker
    bubble.set_anchor({to_the_left ? 1.f : 0.f, 0.5});
    bubble.set_position(bubble.parent()->from_window(
        {to_the_left ? around.origin.x - gap : around.origin.x + around.size.width + gap,
         std::min(highest, around.origin.y + around.size.height * 0.75f)}));
}

// It keeps to its half of the window, since the seat across may speak as well.
void place_at(image& bubble, const node& corner) {
    constexpr float margins = 32;
    bubble.set_flipped(corner.anchor().x > 0, false);
    bubble.set_anchor(corner.anchor());
    bubble.set_position(corner.position());
    bubble.set_scale(std::min(1.f, (winWidth(0.5) - margins) / bubble.size().width));
}

void show_bubble(node& seat, const std::string& phrase) {
    constexpr float font = 24, longest_line = 600, border = 30;
    constexpr extent least{79, 58};
    auto* bubble = seat.find<image>("im_text_chatting");
    const node* head = seat.find("im_head_ico");
    if (!bubble || !head) return;
    bubble->stop_actions();
    bubble->remove_children();

    auto& words = bubble->add<label>("", font, color{0, 73, 0});
    const node* corner = seat.child(bubble_place);
    const float width = corner ? corner->size().width : 0;
    api_show_string_newline(words, phrase, font, width > 0 ? width - border - font : longest_line);
    const extent size{std::max(least.width, words.size().width + border),
                      std::max(least.height, words.size().height + border)};
    bubble->set_size(size);
    words.set_position({size.width / 2, size.height / 2});
    if (corner)
        place_at(*bubble, *corner);
    else
        place_beside(*bubble, *head);

    bubble->set_global_order(1);
    words.set_global_order(2);
    bubble->set_opacity(255);
    bubble->set_visible(true);
    bubble->run(sequence(wait(2), fade_to(1, 0), hide()));
}

}  // namespace

chat_display::chat_display(table_screen& table) : table(table), opener(table.part(style().button)) {
    load_face_anim_res();
    table.listen(ui_notify_user_chatting, [this](const table_chat& chat) { show(chat); });
    table.listen(ui_notify_user_chatting_robote, [this](const table_chat& chat) { show(chat); });
    table.press_part(style().button, [&table] {
        if (!refuses_talk()) open<game_chatting>(table.root_node());
    });
}

void chat_display::refresh_button() {
    if (!opener) return;
    refresh_talk_button(*opener);
    if (g_table.isLookIng) opener->set_visible(false);
}

void chat_display::end() {
    clear_props(table.ui_layer());
    clear_props(backdrop());
    clear_face_anim_res();
}

bool chat_display::floods(int user) {
    const double now = the_clock().now();
    double& quiet = quiet_from[user];
    if (quiet > now + least_interval * (most_at_once - 1)) return true;
    quiet = std::max(quiet, now) + least_interval;
    return false;
}

void chat_display::show(const table_chat& chat) {
    node* seat = table.seats().of_user(chat.userId);
    // Where a server doesn't say who sends, others can speak in his name. A prop is made of many pictures.
    const bool always_shows = chat.userId == get_my_id() && chat.msgcode != chat_kind::prop;
    if (!seat || (!always_shows && floods(chat.userId))) return;
    if (chat.msgcode == chat_kind::prop) return user_anim_chatting(chat, *seat);
    events().raise(frame_notify_close_chatting);
    if (chat.msgcode == chat_kind::phrase) user_phrasr_chatting(chat, *seat);
    if (chat.msgcode == chat_kind::face) user_expression_chatting(chat, *seat);
}

void chat_display::user_phrasr_chatting(const table_chat& chat, node& seat) {
    const auto index = index_of(chat, 1, style().chat_phrase.size());
    if (!index) return;
    const std::string sex = get_room_user_sex_by_deskid(chat.chairID);
    if (!sex.empty()) play_anim_voice(style().phrase_sounds + sex + "_" + std::to_string(*index) + ".mp3");
    show_bubble(seat, style().chat_phrase[*index - 1]);
    rest_button(chat);
}

void chat_display::user_expression_chatting(const table_chat& chat, node& seat) {
    const auto index = index_of(chat, 0, face_count);
    if (!index) return;
    play_anim_voice("game_res/" + game_res_id + "/superAni/effect/face_0_0" + std::to_string(*index) +
                    ".mp3");
    const node* own_place = seat.child(face_place);
    const vec2 at =
        own_place ? own_place->position() : vec2{seat.size().width / 2, seat.size().height * 0.6f};
    g_script_helper->setUsertslkImage(*index, at, game_res_id, seat);
    rest_button(chat);
}

void chat_display::user_anim_chatting(const table_chat& chat, node& seat) {
    if (chat.userId == get_my_id()) rest_props();
    const auto index = index_of(chat, 0, prop_count);
    node* target = table.seats().of_user(chat.toUserId);
    if (!index || !target) return;

    // The own view is the first to a prop, whichever panel a game folds it onto.
    const int panel = target == table.seats().of_view(1) ? 1 : *panel_of_user(chat.toUserId);
    node& layer = backdrop();
    const auto head_of = [&](node& player) {
        const node* head = player.find("im_head_ico");
        return layer.from_window(head ? head->parent()->to_window(head->position()) : player.to_window({}));
    };
    const node* ring = target->find("im_head_ring");
    show_prop(layer, *index,
              {.from = head_of(seat),
               .to = head_of(*target),
               .target_panel = panel,
               .front = &table.ui_layer(),
               .face = ring ? ring->window_bounds() : rect{}});
}

// Props pass behind cards, scores, clock and buttons, where the table has such a layer.
node& chat_display::backdrop() {
    node* behind = table.part("layer_behind_cards");
    return behind ? *behind : table.ui_layer();
}

void chat_display::rest_button(const table_chat& after) {
    if (opener && style().cools_down && after.userId == get_my_id())
        setBtnCD(*opener, "game_mj_btn_chat.png");
}

}  // namespace lumora
