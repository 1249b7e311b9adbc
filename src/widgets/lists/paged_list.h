// A list that a server gives page by page: a pull beyond its end asks for the next one, and one is out at a
// time. Its owner keeps the records and sends the requests:
//
//     list = add_paged_list(get("list"), get("im_item"), rows, {.ask = [](const page_request& page) {
//         g_notifyer->request_http_event({..., .about = page, .ended = page.ended});
//     }});
//     list->start();
//     ...
//     if (list->awaits(page)) list->add_page(came.size(), [&] { append(records, came); });
#pragma once

#include "widgets/lists/table_view.h"

namespace lumora {

struct page_request {
    int number = 0;  // from 1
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
    // Shows the records as they are, from the top, and asks for no more: what a search has found.
    void stop_paging();

    // Whether an answer is the one to the page that is out.
    bool awaits(const page_request& page) const { return out != 0 && page.ticket == out; }
    // That page has come with so many records, which `append` adds. The first of them then stands at the top,
    // as far as the list reaches.
    void add_page(std::size_t came, const std::function<void()>& append);
    // A record has gone at the server, and the first of the next page has moved up into the last one. That
    // comes once more, and `append` has to leave out what is there already.
    void lost_record() { last_is_due_again = next_page > 1; }

private:
    void pulled();
    void ask();

    std::function<int()> count;
    paging pages;
    int next_page = 1;
    bool last_is_due_again = false;
    std::uint64_t out = 0;  // the ticket
    bool has_more = false;
    bool resting = false;  // for a second after a pull
};

paged_list& add_paged_list(node& place, node& item, table_rows rows, paging pages);

}  // namespace lumora
