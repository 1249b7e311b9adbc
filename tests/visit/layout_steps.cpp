/*
 * Adds a step that shows one layout by itself: it loads all picture sheets, builds the layout,
 * sets it on a plain coloured panel and makes that the scene.
 */
#include "engine/controls/layout.h"
#include "engine/scene/image.h"
#include "engine/screen.h"
#include "engine/system/files.h"
#include "visit/steps.h"

namespace lumora {

namespace {

// Pictures come from whatever sheet has them, as if all screens had loaded theirs.
void load_all_sheets() {
    const auto resources = files().resources();
    for (auto& entry : std::filesystem::recursive_directory_iterator(resources))
        if (entry.path().extension() == ".plist")
            pictures().load_sheet(std::filesystem::relative(entry.path(), resources).string());
}

void show_layout(visitor& who, std::span<const script_word> words) {
    load_all_sheets();
    layout made = load_layout(words[0].text);
    // Thrown before the scene is replaced, so a layout that fails to load leaves the old screen
    // up.
    if (!made) throw step_failed(words[0].text + " can't be loaded");
    auto scene = std::make_unique<panel>(the_screen().design_size(), parse_color("#8fbdc2"));
    node& root = scene->adopt(std::move(made.root));
    // A full-screen layout grows to the real design size and ends up at 0,0. A part keeps its
    // size: 400 wide in 1280, it starts at 440.
    if (root.size() == extent{1280, 720}) root.set_size(scene->size());
    // Parts lie in the middle.
    root.set_position(
        {(scene->size().width - root.size().width) / 2, (scene->size().height - root.size().height) / 2});
    // Follows the resizing, so that the parts are arranged for the size that is shown.
    arrange_layout(root);
    if (made.run_timeline) made.run_timeline(root);
    the_screen().replace_scene(std::move(scene));
    who.pass(0.1);
}

}  // namespace

const std::vector<visit_step>& layout_steps() {
    static const std::vector<visit_step> all = {
        {"layout", "PATH                shows a layout alone, in place of the client", 1, show_layout},
    };
    return all;
}

}  // namespace lumora
