// The tab that tells who came, went, and was banned, a sentence each. Owned by the member dialog.
#pragma once

#include "club/parts/tabbed_dialog.h"
#include "club/protocol/member_records.h"
#include "widgets/lists/table_view.h"

namespace lumora {

class member_log {
public:
    explicit member_log(tabbed_dialog& dialog);

private:
    void fill(node& row, const club_log_record& entry);

    tabbed_dialog& dialog;
    std::vector<club_log_record> entries;
    table_view& rows;
};

}  // namespace lumora
