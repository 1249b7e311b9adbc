// What the tabs of the club's records have in common: a list that is made when its tab first shows, and rows
// of buttons to choose a day or an order by.
#pragma once

#include "club/parts/tabbed_dialog.h"
#include "session/web/newest_word.h"
#include "widgets/lists/table_view.h"

namespace lumora {

namespace record_layer {
enum : int { MINE = 1, ROOMS, RANKING, CONSUMPTION, CLEANINGS };
}

template <class Record>
class record_rows {
public:
    using filler = std::function<void(node& row, const Record& record, int number)>;

    record_rows(tabbed_dialog& dialog, int layer, filler fill, std::function<void(const Record&)> tapped = {})
        : dialog(dialog), layer(layer), fill(std::move(fill)), tapped(std::move(tapped)) {}

    // Whether this was the first time.
    bool make_list() {
        if (list) return false;
        table_rows rows{[this] { return int(records.size()); },
                        [this](node& row, int number) {
                            row.set_name("row_" + std::to_string(number));
                            fill(row, records[number - 1], number);
                        }};
        if (tapped) rows.touch_event = [this](int number) { tapped(records[number - 1]); };
        list = &add_table_view(dialog.get(dialog.page(layer), "list_view_clone"),
                               dialog.get("im_item_" + std::to_string(layer)), std::move(rows));
        return true;
    }

    void show(std::vector<Record> came) {
        records = std::move(came);
        if (list) list->reload_data();
    }
    // As an answer brings them: where there are none, the tab says so.
    void take(std::vector<Record> came) {
        if (!newest.note()) return;
        show(std::move(came));
        dialog.show_nothing(layer, records.empty());
    }

private:
    tabbed_dialog& dialog;
    const int layer;
    filler fill;
    std::function<void(const Record&)> tapped;
    std::vector<Record> records;
    newest_word newest;
    table_view* list = nullptr;
};

using three_titles = std::array<const char*, 3>;
inline constexpr three_titles day_titles = {"今天", "昨天", "前天"};

// The buttons `prefix`1 to 3, of which one is chosen; `changed` hears of each new choice.
void wire_choices(club_screen& dialog, const std::string& prefix, const three_titles& titles, int chosen,
                  std::function<void(int)> changed);

// With its sign, in the colour of a win or a loss.
void show_score(label& into, std::int64_t score);

}  // namespace lumora
