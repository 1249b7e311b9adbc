/*
 * Builds the column of tabs and switches between their pages. `initTabBtns` keeps the offered
 * tabs, makes a button for each and chooses the first page. From then on each press goes through
 * `set_layer`, which updates pages, buttons and title before it asks the subclass to load.
 * `layer_idx` is what later answers are checked against.
 */
#include "club/parts/tabbed_dialog.h"

#include "engine/controls/scrolling.h"
#include "session/web/keep_true.h"
#include "widgets/lists/tabs.h"

namespace lumora {

namespace {

std::string tab_name(int layer) { return "tab_" + std::to_string(layer); }

}  // namespace

void tabbed_dialog::initTabBtns(std::vector<tab> all, int wanted) {
    // This must run before the filter below: `set_layer` touches only offered tabs, so the page of
    // one that isn't offered would otherwise stay as it was.
    for (const tab& each : all) page(each.layer).set_visible(false);
    std::erase_if(all, [](const tab& each) { return !each.offered; });
    tabs = std::move(all);

    auto& column = get<list_view>("listview_tab");
    column.set_bounce(false);
    for (const tab& each : tabs) {
        name_tab(column.push(copy_of(get("tab_btn_clone"), tab_name(each.layer))), each.title);
        on_press(column, tab_name(each.layer), [this, layer = each.layer] { set_layer(layer); });
    }
    constexpr std::size_t tabs_above_the_lighthouse = 3;
    set_shown("mark", tabs.size() <= tabs_above_the_lighthouse);
    // If 3 is wanted but only 1 and 2 are offered, it opens 1. At least one tab must be offered,
    // or `front()` has nothing to return.
    set_layer(std::ranges::count(tabs, wanted, &tab::layer) ? wanted : tabs.front().layer);
    // `layer_idx` is read when the callback runs, so it renews the tab that shows then, not the
    // one that was opened first.
    keep_true(*this, [this] { renew_layer(layer_idx); });
}

node& tabbed_dialog::tab_button(int layer) { return get(get("listview_tab"), tab_name(layer)); }

void tabbed_dialog::set_layer(int layer) {
    layer_idx = layer;
    for (const tab& each : tabs) {
        const bool chosen = each.layer == layer;
        page(each.layer).set_visible(chosen);
        mark_tab(tab_button(each.layer), chosen);
        if (chosen) set_text("label_title", each.title);
    }
    // Clears the notice left by the previous tab before the new load can set it. It works because
    // `layer_idx` has already changed.
    show_nothing(layer, false);
    load_layer(layer);
}

void tabbed_dialog::show_nothing(int layer, bool nothing) {
    // The tabs share one notice, so a late answer for a hidden tab must not touch it.
    if (layer == layer_idx && has("im_nothing")) set_shown("im_nothing", nothing);
}

}  // namespace lumora
