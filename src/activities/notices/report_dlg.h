// The ways to the report page and to the proof of a real name. Owned by the lobby.
#pragma once

#include "core/views/view.h"

namespace lumora {

class ReportDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/report_dlg";
    static constexpr auto class_name = "ReportDlg";

    ReportDlg() { is_easebackout = true; }

private:
    void opened() override;
};

}  // namespace lumora
