#include "widgets/lists/paged_list.h"

namespace lumora {

paged_list::paged_list(node& place, node& item, table_rows rows, paging given)
    : table_view(place, item, rows), count(rows.loading_count_event), pages(std::move(given)) {
    on_over_pull([this](int end) {
        if (end > 0) pulled();
    });
}

void paged_list::start() {
    next_page = 1;
    last_is_due_again = false;
    has_more = true;
    reload_data();
    ask();
}

void paged_list::stop_paging() {
    out = 0;
    has_more = false;
    reload_data();
}

void paged_list::pulled() {
    if (!has_more || out != 0 || resting) return;
    resting = true;
    after(1, [this] { resting = false; });
    ask();
}

// Tickets are never given twice, so that a dialog that was opened again takes no page of the one before.
void paged_list::ask() {
    static std::uint64_t tickets = 0;
    out = ++tickets;
    auto ended = [list = handle<paged_list>(*this), ticket = out](bool) {
        if (list && list->out == ticket) list->out = 0;
    };
    pages.ask({next_page - last_is_due_again, out, ended});
}

void paged_list::add_page(std::size_t came, const std::function<void()>& append) {
    out = 0;
    if (came == 0 && !pages.empty_page_is_last) return;
    const int held_before = count();
    append();
    if (!std::exchange(last_is_due_again, false)) ++next_page;
    has_more = came >= pages.page_size;
    reload_data();
    set_offset({0, std::min(float(held_before) * row_size().height, greatest_offset().y)});
}

paged_list& add_paged_list(node& place, node& item, table_rows rows, paging pages) {
    auto& list = place.parent()->add<paged_list>(place, item, std::move(rows), std::move(pages));
    list.reload_data();
    return list;
}

}  // namespace lumora
