// Draws a layout to a PNG as large as it is, without a window. It is looked for here, then in the resources:
//   draw_layout docs/theme.json docs/theme.png
#include <iostream>

#include "engine/controls/layout.h"
#include "engine/drawing/picture.h"
#include "engine/engine.h"
#include "engine/screen.h"
#include "engine/system/files.h"

using namespace lumora;

namespace {

// All of them: which screen shows the layout is not known here.
void load_sheets() {
    for (auto& entry : std::filesystem::recursive_directory_iterator(files().resources()))
        if (entry.path().extension() == ".plist") pictures().load_sheet(entry.path().string());
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "draw_layout LAYOUT PICTURE\n";
        return 2;
    }
    engine drawing({.offscreen = true, .muted = true});
    load_sheets();
    const std::filesystem::path asked = arguments[1];
    const layout made = load_layout(exists(asked) ? absolute(asked).string() : asked.string());
    return made && the_screen().draw_to_file(*made.root, made.root->size(), arguments[2]) ? 0 : 1;
}
