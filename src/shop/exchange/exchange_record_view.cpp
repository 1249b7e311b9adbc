/*
 * Shows past exchanges in a list that grows by pages of 15. The paged list calls
 * request_ticket_exchange for a page, and the answer returns as
 * ui_notify_query_exchangelist_success, from which add appends the records to `item`. The rows are
 * drawn from `item`; the list is built in opened but started in on_easebackout.
 */
#include "shop/exchange/exchange_record_view.h"

#include "core/wire/read_json.h"
#include "session/web/ask.h"
#include "session/web/keep_true.h"
#include "shop/events.h"

namespace lumora {

namespace {

constexpr int page_size = 15;
constexpr color waiting_color{233, 94, 94}, done_color{5, 168, 105};

void request_ticket_exchange(const page_request& page) {
    ask_web("query_ticket_exchangelist_event", "api/ticket/queryExchangeList",
            {{"limit", page_size}, {"page", page.number}}, page, page.ended);
}

}  // namespace

exchange_record read_exchange_record(const nlohmann::json& from) {
    return {.createTime = read_text(from, "createTime"),
            .goodName = read_text(from, "goodName"),
            .phone = read_text(from, "phone"),
            .under_review = read_int(from, "orderState") == 1};
}

void exchange_record_view::opened() {
    listen(ui_notify_query_exchangelist_success, [this](const exchange_page& page) { add(page); });
    on_press("bt_close", [this] { remove(); });
    // The list counts its rows from 1, so row 1 shows item[0].
    list = add_paged_list(
        get("list_record"), get("im_item"),
        {.loading_count_event = [this] { return int(item.size()); },
         .loading_data_event = [this](node& row, int index) { loading_item_info(row, item.at(index - 1)); }},
        {.ask = request_ticket_exchange, .page_size = page_size, .empty_page_is_last = false});
    keep_true(*this, [this] {
        // Once records are held nothing is renewed here, so the pages stay as they were loaded.
        if (item.empty()) list->renew();
    });
}

void exchange_record_view::on_easebackout() {
    if (list) list->start();
}

void exchange_record_view::add(const exchange_page& page) {
    // The event goes to whoever listens, so a page that this list isn't waiting for is dropped
    // before it can be appended twice or out of turn.
    if (!list->awaits(page.asked)) return;
    list->add_page(page.list.size(), [&] { item.insert(item.end(), page.list.begin(), page.list.end()); });
    get("label_empty").set_visible(item.empty());
}

void exchange_record_view::loading_item_info(node& row, const exchange_record& record) {
    set_text(row, "label_time", record.createTime);
    set_text(row, "label_gift", record.goodName);
    set_text(row, "label_phone", record.phone);
    set_text(row, "label_status", record.under_review ? "正在审核" : "兑换完成");
    get(row, "label_status").set_color(record.under_review ? waiting_color : done_color);
}

}  // namespace lumora
