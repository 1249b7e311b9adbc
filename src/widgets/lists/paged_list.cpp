#include "widgets/lists/paged_list.h"

#include "widgets/lists/refilling.h"

namespace lumora {

paged_list::paged_list(node& place, node& item, table_rows rows, paging given)
    : table_view(place, item, rows), count(rows.loading_count_event), pages(std::move(given)) {
    on_over_pull([this](int end) {
        if (end > 0) pulled();
    });
}

void paged_list::start() {
    next_page = 1;
    has_more = true;
    reload_data();
    ask(1);
}

// With the page that has just been pulled for, if there is one.
void paged_list::renew() {
    if (next_page == 0) return;
    const int usual = int(pages.page_size), held = (count() + usual - 1) / usual;
    ask(1, std::max({held, out.number, 1}));
}

void paged_list::stop_paging() {
    out = {};
    next_page = 0;
    has_more = false;
    rearrange(*this, [this] {
        reload();
        set_offset({});
    });
}

void paged_list::pulled() {
    if (!has_more || out.ticket != 0 || resting) return;
    resting = true;
    after(1, [this] { resting = false; });
    ask(next_page);
}

// Tickets are never given twice, so that a dialog that was opened again takes no page of the one before.
void paged_list::ask(int number, int wanted) {
    static std::uint64_t tickets = 0;
    const auto ended = [list = handle<paged_list>(*this), ticket = ++tickets](bool) {
        if (list && list->out.ticket == ticket) list->out = {};
    };
    const int at_once = number == 1 ? wanted : 1;
    out = {number, at_once * int(pages.page_size), wanted, tickets, ended};
    pages.ask(page_request(out));
}

void paged_list::add_page(std::size_t came, const std::function<void()>& append) {
    const page_request asked = std::exchange(out, {});
    if (int(came) > asked.size) pages.page_size = came;  // some servers know no other pages
    const int usual = int(pages.page_size), before = (asked.number - 1) * usual;
    if (came == 0 && before > 0 && count() > before) return ask(1, asked.number - 1);  // some have gone
    if (came == 0 && !pages.empty_page_is_last) return;
    const float end_before = float(count()) * row_size().height;
    const bool sees_end = greatest_offset().y - offset().y < row_size().height;
    append();
    next_page = std::max(asked.number + std::max(1, int(came) / usual), count() / usual + 1);
    has_more = int(came) >= usual;
    rearrange(*this, [&] {
        reload();
        if (asked.number > 1 && sees_end) set_offset({0, std::min(end_before, greatest_offset().y)});
    });
    // That is all there is, or all that this server gives at once: the page after it tells.
    if (int(came) == usual && asked.wanted > 1) ask(asked.number + 1, asked.wanted - 1);
}

paged_list& add_paged_list(node& place, node& item, table_rows rows, paging pages) {
    return place.parent()->add<paged_list>(place, item, std::move(rows), std::move(pages));
}

}  // namespace lumora
