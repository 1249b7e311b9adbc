/*
 * Drops unused pictures before loading the shared sheets, the theme's last. The road calls it
 * after any update, just before the hand-over.
 */
#include "launch/start/sheets.h"

#include "core/views/resources.h"
#include "engine/drawing/picture.h"

namespace lumora {

void loadPlist() {
    pictures().drop_unused();
    for (const char* name : {"common", "common2", "hall", "create_room", "hall_dlg", "club_common",
                             "club_hall", "hall_coin", "join_room", "shop", "activity_dlg", "redpackt"})
        pictures().load_sheet("common/sprite_frame/" + std::string(name) + ".plist");
    pictures().load_sheet(theme_sheet);
}

}  // namespace lumora
