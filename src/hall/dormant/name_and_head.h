// Two dialogs that no screen of this edition opens: for another nickname, and for one of the heads that the
// client brings. No server takes either, so they send nothing.
#pragma once

#include "core/views/view.h"

namespace lumora {

class hall_userinfo_editname final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_edit_name";
    static constexpr auto class_name = "hall_userinfo_editname";

    hall_userinfo_editname() { is_easebackout = true; }

private:
    void opened() override;
};

class hall_changehead_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_change_head";
    static constexpr auto class_name = "hall_changehead_view";

    hall_changehead_view() { is_easebackout = true; }

private:
    void opened() override;
    void mark(int head);
};

}  // namespace lumora
