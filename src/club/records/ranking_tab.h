// The members of a day, by big wins, rounds or score; whoever may can clean a member's numbers. Owned by the
// records dialog.
#pragma once

#include "club/events.h"
#include "club/records/record_rows.h"

namespace lumora {

class ranking_tab {
public:
    explicit ranking_tab(tabbed_dialog& dialog);

    void load();

private:
    void take(const ranking_answer& answer);
    void choose(record_query other);
    void show_arrow();
    void fill(node& row, const club_rank_row& member, int number);
    void fill_new_mark(node& row, const club_rank_row& member);
    void ask_to_clean(const club_rank_row& member);
    void clean(const record_query& day, int userId);
    void hide_bubbles();

    tabbed_dialog& dialog;
    record_query asked;
    record_query shown;  // whose rows show: an answer may fail, or come on another day
    record_rows<club_rank_row> rows;
    std::vector<handle<>> bubbles;  // those that were opened
};

}  // namespace lumora
