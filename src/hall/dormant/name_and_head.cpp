/*
 * Fills two dialogs as they open and wires their buttons. The head dialog copies one template node
 * into a scrolling grid and gives each copy its number as tag; mark() later finds the chosen head
 * by that tag alone, so no field holds the choice.
 */
#include "hall/dormant/name_and_head.h"

#include "core/views/audio_manager.h"
#include "core/views/buttons.h"
#include "core/views/toast.h"
#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"

namespace lumora {

void hall_userinfo_editname::opened() {
    on_press("bt_close", [this] { remove(); });
    on_press("btn_create", [this] {
        if (!get<edit_box>("text_input").text().empty()) return get("btn_create").set_touchable(false);
        g_audio->play_effects("error_tips.mp3");
        show_finish_tip("请输入昵称", 1);
    });
}

void hall_changehead_view::opened() {
    // Three rows of six hold 18 heads, enough for 14. More than 18 need another row: number 19
    // would get a row position of 3 - 3 - 0.5 = -0.5, below the content.
    constexpr int heads = 14, columns = 6, rows = 3;
    on_press("bt_close", [this] { remove(); });
    on_press("bt_ok", [] {});
    node& model = get("node_head");
    auto& area = get<scroll_view>("scrollview");
    const vec2 cell{model.size().width + 25, model.size().height + 15};
    area.set_content_size({cell.x * columns, cell.y * rows});
    for (int head = 1; head <= heads; ++head) {
        node& choice = area.content().adopt(model.clone(), 0, head);
        choice.set_name("head_" + std::to_string(head));
        choice.set_visible(true);
        // Rows are counted down from the top while y grows upwards. Head 1 is centred at 0.5 by
        // 2.5 cells, head 14 at 1.5 by 0.5.
        choice.set_position(
            cell * vec2(float((head - 1) % columns) + 0.5f, float(rows - (head - 1) / columns) - 0.5f));
        get<image>(choice, "im_head").show_picture("deafult_head" + std::to_string(head) + ".png", true);
        gt::addWidgetBtnTouchListener(choice, [this, head] { mark(head); });
    }
    mark(1);
}

void hall_changehead_view::mark(int head) {
    for (auto& choice : get<scroll_view>("scrollview").content().children())
        get(*choice, "im_select").set_visible(choice->tag() == head);
}

}  // namespace lumora
