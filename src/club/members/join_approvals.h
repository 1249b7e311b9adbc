// The tab of those who want to join, and the dot on it that counts who still waits. A yes or no shows at
// once, and is taken back unless the server confirms it. Owned by the member dialog.
#pragma once

#include "club/events.h"
#include "club/parts/tabbed_dialog.h"
#include "session/web/newest_word.h"

namespace lumora {

class join_approvals {
public:
    explicit join_approvals(tabbed_dialog& dialog);

    void load();
    void renew() { rows.renew(); }
    void request_player_audithand_num();

private:
    void take_page(const application_page& page);
    void on_operator(application_answer answer);
    void confirmed(application_answer answer);
    void refresh_rows_of(int userId);
    void fill(node& row, const club_apply_record& application);
    void fill_source(node& row, const club_apply_record& application);

    tabbed_dialog& dialog;
    std::vector<club_apply_record> applications;
    newest_word newest;
    std::map<int, int> under_way;  // the status that was asked for, by applicant
    paged_list& rows;
};

}  // namespace lumora
