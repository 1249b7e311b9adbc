// A list that a server gives page by page: a pull beyond its end asks for the next one, and one is out at a
// time. Its owner keeps the records and sends the requests:
//
//     list = add_paged_list(get("list"), get("im_item"), rows, {.ask = [](const page_request& page) {
//         g_notifyer->request_http_event({..., .about = page, .ended = page.ended});
//     }});
//     list->start();
//     ...
//     if (list->awaits(page)) list->add_page(came.size(), [&] { merge_page(records, page, came, &record::id);
//     });
#pragma once

#include "widgets/lists/table_view.h"

namespace lumora {

struct page_request {
    int number = 0;  // from 1
    int size = 0;
    int wanted = 1;  // pages, from this one on; a first one is asked for in the size of them all
    std::uint64_t ticket = 0;
    std::function<void(bool succeeded)> ended{};  // for the request: frees the list whatever has come of it
};

struct paging {
    std::function<void(const page_request&)> ask;
    std::size_t page_size = 15;  // a shorter page is the last
    // Else an empty page changes nothing, and the next pull asks for it again.
    bool empty_page_is_last = true;
};

class paged_list final : public table_view {
public:
    paged_list(node& place, node& item, table_rows rows, paging pages);

    // Asks for the first page; the owner has emptied its records. A page that was out counts no more.
    void start();
    // Asks anew for all that it holds, in one first page of that size, and stays where it is.
    void renew();
    // Shows the records as they are, from the top, and asks for no more: what a search has found.
    void stop_paging();

    // Whether an answer is the one to the page that is out.
    bool awaits(const page_request& page) const { return out.ticket != 0 && page.ticket == out.ticket; }
    // That page has come with so many records, which `append` adds. The first of a later page then stands at
    // the top, as far as the list reaches, unless the player has scrolled back meanwhile.
    void add_page(std::size_t came, const std::function<void()>& append);

private:
    void pulled();
    void ask(int number, int wanted = 1);

    std::function<int()> count;
    paging pages;
    int next_page = 1;  // 0 while a search shows
    page_request out;
    bool has_more = false;
    bool resting = false;  // for a second after a pull
};

paged_list& add_paged_list(node& place, node& item, table_rows rows, paging pages);

// Puts a page to the records of such a list, or in their place if it is the first and brings all that was
// wanted. Whoever has come in front since the last page has moved the others on, so that some come twice: the
// newer word replaces the older. Who has no number is known by his place.
template <class Record, class Identity>
void merge_page(std::vector<Record>& held, const page_request& asked, const std::vector<Record>& came,
                Identity of) {
    const bool perhaps_cut = asked.wanted > 1 && int(came.size()) == asked.size / asked.wanted;
    if (asked.number == 1 && !perhaps_cut) held.clear();
    std::size_t place = std::size_t(asked.number - 1) * asked.size;
    for (const Record& record : came) {
        const auto who = std::invoke(of, record);
        const auto there = held.begin() + std::min(place++, held.size());
        const auto known = who == decltype(who){} ? there : std::ranges::find(held, who, of);
        if (known == held.end())
            held.insert(asked.number == 1 ? there : held.end(), record);
        else
            *known = record;
    }
}

}  // namespace lumora
