/*
 * Titles a tab and switches its chosen look through named parts, passing over those it lacks; both
 * labels get the title because mark_tab shows one and hides the other.
 */
#include "widgets/lists/tabs.h"

#include "engine/scene/text.h"

namespace lumora {

void name_tab(node& tab, const std::string& title) {
    for (const char* shows : {"label_us", "label_s"})
        if (auto* words = tab.find<label>(shows)) words->set_text(title);
}

void mark_tab(node& tab, bool chosen) {
    const auto show = [&tab](const char* part, bool yes) {
        if (node* found = tab.find(part)) found->set_visible(yes);
    };
    show("img_select", chosen);
    show("label_s", chosen);
    show("label_us", !chosen);
    tab.set_touchable(!chosen);
}

}  // namespace lumora
