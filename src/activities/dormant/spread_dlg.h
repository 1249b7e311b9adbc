// Recruits promoters, and shows one who is a promoter his points. No screen opens it at present.
#pragma once

#include "activities/events.h"
#include "core/views/view.h"

namespace lumora {

class SpreadDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/spread/dlg_spread";
    static constexpr auto class_name = "SpreadDlg";

private:
    void opened() override;
    void updateData(const promoter_contact& contact);
    void refreshView(const nlohmann::json& account);
};

}  // namespace lumora
