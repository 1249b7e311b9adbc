/*
 * Fills a list with clones of one model node, a clone for each tab, and marks the chosen tab by
 * comparing each clone's tag with the chosen index.
 */
#include "activities/side_tabs.h"

#include "core/views/buttons.h"
#include "engine/controls/scrolling.h"
#include "widgets/lists/tabs.h"

namespace lumora {

node& add_side_tab(list_view& list, const node& model, int index, const std::string& title,
                   std::function<void()> pressed) {
    node& tab = list.push(model.clone());
    tab.set_name("tab_" + std::to_string(index));
    tab.set_tag(index);
    // The model is hidden, so its clone has to be shown explicitly.
    tab.set_visible(true);
    name_tab(tab, title);
    gt::addWidgetBtnTouchListener(tab, std::move(pressed), gt::press_scale::none);
    return tab;
}

void mark_side_tabs(list_view& list, int chosen_index) {
    for (auto& tab : list.items()) mark_tab(*tab, tab->tag() == chosen_index);
}

}  // namespace lumora
