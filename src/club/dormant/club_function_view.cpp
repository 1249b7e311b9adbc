/*
 * Turns the pages of a dialog with two buttons and marks the current one in a row of dots.
 */
#include "club/dormant/club_function_view.h"

#include "engine/controls/scrolling.h"

namespace lumora {

void club_function_view::opened() {
    on_press("bt_close", [this] { remove(); });
    on_press("bt_left", [this] { turn_to(page - 1); });
    on_press("bt_right", [this] { turn_to(page + 1); });
    turn_to(0);
}

// Takes wanted unchecked; the button that would lead past an end is disabled. Of three pages the
// last is 2: it disables bt_right and lights im_point_3.
void club_function_view::turn_to(int wanted) {
    auto& pages = get<list_view>("page_view");
    const int count = int(pages.items().size());
    page = wanted;
    pages.scroll_to({float(page) * pages.size().width, 0}, 0.25);
    get<button>("bt_left").set_enabled(page > 0);
    get<button>("bt_right").set_enabled(page + 1 < count);
    for (int dot = 0; dot < count; ++dot)
        get<image>("im_point_" + std::to_string(dot + 1))
            .show_picture(dot == page ? "club_fun_point1.png" : "club_fun_point2.png");
}

}  // namespace lumora
