// How to reach the customer service: by WeChat or, where a store logs players in, by e-mail. Owned by the
// lobby.
#pragma once

#include "core/views/view.h"

namespace lumora {

class ContactDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/contact_dlg";
    static constexpr auto class_name = "ContactDlg";

    ContactDlg() { is_easebackout = true; }

private:
    void opened() override;
    void show_settings();
    void show_text(const std::string& text);
    void fill_row(const std::string& row, const std::string& id);
};

}  // namespace lumora
