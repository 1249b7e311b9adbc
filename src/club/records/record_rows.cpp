/*
 * Helpers for the tabs of the records: one wires a set of choice buttons, the other writes a
 * coloured score. The buttons keep no record of the choice; the caller does, through `changed`.
 */
#include "club/records/record_rows.h"

#include "club/parts/club_texts.h"
#include "core/views/resources.h"
#include "widgets/lists/tabs.h"

namespace lumora {

void wire_choices(club_screen& dialog, const std::string& prefix, const three_titles& titles, int chosen,
                  std::function<void(int)> changed) {
    const int count = int(titles.size());
    // Copies the prefix, since the handlers outlive this call; the dialog is only referred to.
    const auto mark = [&dialog, prefix, count](int marked) {
        for (int number = 1; number <= count; ++number)
            mark_tab(dialog.get(prefix + std::to_string(number)), number == marked);
    };
    for (int number = 1; number <= count; ++number) {
        name_tab(dialog.get(prefix + std::to_string(number)), titles[number - 1]);
        dialog.on_press(prefix + std::to_string(number), [=] {
            mark(number);
            changed(number);
        });
    }
    // Marks the first choice without calling `changed`, so the caller must load for it himself.
    mark(chosen);
}

void show_score(label& into, std::int64_t score) {
    into.set_text(score_text(score));
    // Zero is coloured as a loss.
    into.set_color(score > 0 ? WIN_OR_LOSE_COLOR::win : WIN_OR_LOSE_COLOR::lose);
}

}  // namespace lumora
