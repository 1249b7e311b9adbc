/*
 * Fills the panel with tappable copies of two model nodes from its layout: phrases as rows in a
 * scrolling list, faces as a grid. Opening it builds both, and each of the two buttons builds its
 * own part again from nothing. A tap only sends a request; the panel itself goes on a notice from
 * the table or a touch outside.
 */
#include "table/chat/game_chatting.h"

#include "core/views/buttons.h"
#include "engine/controls/scrolling.h"
#include "session/messages/table_requests.h"
#include "table/chat/cool_down.h"
#include "table/events.h"
#include "table/table_state.h"

namespace lumora {

namespace {

node& add_copy(node& to, const node& model, const std::string& name, vec2 at) {
    node& copy = to.adopt(model.clone());
    copy.set_name(name);
    copy.set_position(at);
    copy.set_visible(true);
    return copy;
}

void send_face(int face) {
    // refuses_faces has already told the player why, so a forbidden face simply ends here.
    if (!refuses_faces()) send_chat(chat_kind::face, face);
}

}  // namespace

void game_chatting::opened() {
    checkIpaScale(0.9f);
    listen(frame_notify_close_chatting, [this] { remove(); });
    on_press("auto_bt_phrase", [this] { add_chat_phrase(); });
    on_press("auto_bt_expression", [this] { add_chat_expression(); });
    auto_close_at_clicked_delay([this](vec2 at) { return check_bounding(at); });
    add_chat_phrase();
    add_chat_expression();
}

// The first phrase lies lowest.
void game_chatting::add_chat_phrase() {
    const auto& phrases = g_game.chat.chat_phrase;
    const node& model = get("auto_im_phrase_item");
    const float pitch = model.size().height + 10;
    auto& list = get<scroll_view>("auto_item_scroll_1");
    // A press on the phrase button runs this again, so the old rows must go or the list would hold
    // each phrase twice.
    list.content().remove_children();
    list.set_content_size({list.size().width, pitch * float(phrases.size())});

    // The number that is sent counts from one, the vector from zero: phrase 1 is phrases[0] and
    // lies at height 0.
    for (int number = 1; number <= std::ssize(phrases); ++number) {
        node& row = add_copy(list.content(), model, "phrase_" + std::to_string(number),
                             {9, pitch * float(number - 1)});
        set_text(row, "label_phrase", phrases[number - 1]);
        gt::addWidgetBtnTouchListener(get(row, "im_item_bg"),
                                      [number] { send_chat(chat_kind::phrase, number); });
    }
}

void game_chatting::add_chat_expression() {
    node& grid = get("auto_item_scroll_2");
    grid.remove_children();
    // Rows are 22 closer than the model is high, so the copies overlap by that much.
    add_faces(grid, {{}, grid.size()}, 3, get("auto_im_expression_item").size().height - 22);
}

void game_chatting::add_faces(node& to, rect area, int columns, float row_height) {
    const node& model = get("auto_im_expression_item");
    const vec2 step{area.size.width / float(columns), -row_height};
    for (int face = 0; face < face_count; ++face) {
        // The step's height is negative, so rows run downwards from the top of the area. With
        // three columns, face 4 gets cell (1, 2): the second column, two row heights below the
        // top.
        const vec2 cell{float(face % columns), float(face / columns + 1)};
        node& item =
            add_copy(to, model, "face_" + std::to_string(face),
                     area.origin + vec2{(step.x - model.size().width) / 2, area.size.height} + step * cell);
        auto& picture = get<image>(item, "im_expression");
        picture.show_picture(
            "game_common/game_chatting/expression/super_face_0" + std::to_string(face) + ".png", true);
        gt::addWidgetBtnTouchListener(
            picture, [face] { send_face(face); }, gt::press_scale::some);
    }
}

// A thumb that rests on the lower left edge of the phone closes nothing.
bool game_chatting::check_bounding(vec2 at) {
    // True keeps the panel open: a touch at (50, 400) does so even where auto_bg does not reach.
    constexpr rect edge{{0, 0}, {100, 464}};
    return edge.contains(at) || get("auto_bg").window_bounds().contains(at);
}

}  // namespace lumora
