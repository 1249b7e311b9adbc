// The three tabs that list members: all of them, page by page and the viewer first; the banned; the absent.
// An answer goes to the list that asked, whichever tab shows by then. Owned by the member dialog.
#pragma once

#include "club/events.h"
#include "club/parts/tabbed_dialog.h"
#include "session/web/newest_word.h"

namespace lumora {

class member_lists {
public:
    explicit member_lists(tabbed_dialog& dialog);

    void load_members();
    void renew_members();
    void load_whole(member_list_kind kind);  // the banned or the absent

private:
    struct list {
        int layer;
        std::vector<club_member_record> members = {};
        newest_word newest = {};
        table_view* rows = nullptr;
    };
    using filler = void (member_lists::*)(node& row, const club_member_record&);

    table_rows rows_of(list& shown, filler fill);
    void take(const member_answer& answer);
    void take_members(const member_answer& answer);
    void take_operation(const member_operation& done);
    void take_remark(const member_remark& written);

    void fill_person(node& row, const club_member_record& member);
    void fill_member(node& row, const club_member_record& member);
    void fill_remark(node& row, const club_member_record& member);
    void fill_banned(node& row, const club_member_record& member);

    tabbed_dialog& dialog;
    list all, banned, absent;
    paged_list* pages = nullptr;  // the rows of `all`
    bool is_searching = false;    // since the tab was last chosen
    int total = 0;                // in the club, as the last answer has it
};

}  // namespace lumora
