/*
 * Turns the live chat panel into one with two tabs that share a single list. The base class sets
 * the panel up first; then the second list is emptied, and each tab marks its button and fills the
 * first.
 */
#include "table/dormant/old_chatting.h"

#include "core/player/stored_settings.h"
#include "engine/controls/scrolling.h"

namespace lumora {

void old_chatting::opened() {
    game_chatting::opened();
    get("auto_item_scroll_2").remove_children();
    on_press("auto_bt_phrase", [this] { show_phrases(); });
    on_press("auto_bt_expression", [this] { show_faces(); });
    show_phrases();
}

void old_chatting::mark_tab(const char* chosen) {
    // As a string_view the tab is compared by its letters; two plain pointers would be compared by
    // address.
    for (const std::string_view tab : {"auto_bt_phrase", "auto_bt_expression"})
        get<button>(std::string(tab)).set_dimmed(tab != chosen);
}

void old_chatting::show_phrases() {
    // A voice of 0, or none stored, becomes 2 before the phrases are added.
    if (user_get_data("local_voice", 0) == 0) user_storage_data("local_voice", 2);
    mark_tab("auto_bt_phrase");
    add_chat_phrase();
}

void old_chatting::show_faces() {
    mark_tab("auto_bt_expression");
    auto& list = get<scroll_view>("auto_item_scroll_1");
    // Without this the faces would lie over the phrases.
    list.content().remove_children();
    auto& ground = list.content().add<image>("game_common/game_chatting/im_imagebg_poker.png");
    ground.set_anchor({0, 0});
    ground.set_size({list.size().width, 224});
    list.set_content_size(ground.size());
    add_faces(list.content(), ground.bounds(), 5, ground.size().height / 2);
}

}  // namespace lumora
