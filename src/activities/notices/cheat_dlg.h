// What the search for cheats has found, kept fresh while it is shown. The lobby keeps one and shows it again;
// closing only hides it, and it takes no touches but its own.
#pragma once

#include "activities/notices/notices.h"
#include "core/views/view.h"

namespace lumora {

class CheatDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/cheat_dlg";
    static constexpr auto class_name = "CheatDlg";

    CheatDlg() { use_root = true; }

    // Opens it at the first time, and shows that one from then on.
    static void show_on(node& root);

    void setViewVisible(bool yes);

private:
    void opened() override;
    void request_status();
    void scan(bool yes);
    void fade_in_texts();
    void show_status(const scan_status& status);
    void give_up();

    vec2 line_start;
};

}  // namespace lumora
