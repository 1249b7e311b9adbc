// Signing in for today, and collecting the grades that sign-ins add up to. The server decides both; the
// dialog only places today in the week. Owned by the screen that opens it.
#pragma once

#include "activities/events.h"
#include "activities/rewards/sign_sheet.h"
#include "core/views/view.h"
#include "session/web/newest_word.h"

namespace lumora {

class SignDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/activity_sign";
    static constexpr auto class_name = "SignDlg";

    SignDlg() { is_easebackout = true; }

private:
    void opened() override;
    void request_activity_sign();
    void refresh_view(const std::vector<sign_day>& week);
    void refresh_accumulateInfo(const std::vector<sign_grade>& grades);
    void show_day(node& cell, const sign_day& day, int days_from_today);
    void show_grade(node& cell, const sign_grade& grade);
    void request_do_sign();
    void request_receive_gift(int grade);
    void rewarded(const collected& reward);

    newest_word newest_sheet;
    // By grade, and 0 for today: one pop-up for a tap, however many answers come.
    std::set<int> awards_shown;
};

}  // namespace lumora
