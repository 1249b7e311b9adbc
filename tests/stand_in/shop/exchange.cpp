// What red-packet tickets can be exchanged for, and what has been.
#include "core/views/time_text.h"
#include "stand_in/open_books.h"
#include "stand_in/shop/shop.h"

namespace lumora {

using nlohmann::json;

namespace {

// The numbers go out as `ectype`, both in the list and in the answer to an exchange, so a changed
// value changes what the client reads. Only `sent_out` needs a phone number.
enum ectype { sent_out = 1, coins = 2, room_cards = 3 };

struct offer {
    int id;
    std::string name;
    ectype kind;
    int amount;
    int price;  // tickets
    int left;
    int a_day;
    std::string picture;
};

// `seconds_ago` counts back from the hall's own clock; 0 means now. The state is 1 under review
// and 2 once done.
json record(const std::string& name, const std::string& phone, bool under_review, double seconds_ago) {
    const std::string time = time_text("%Y-%m-%d %H:%M", std::int64_t(the_world().wall() - seconds_ago));
    return {{"createTime", time}, {"goodName", name}, {"phone", phone}, {"orderState", under_review ? 1 : 2}};
}

// The functions below share these books through the hall's ledger. `left` may start apart from
// `a_day`: offer 25 starts with 0 left and is refused until a new day fills it up to 5.
struct exchange_books {
    std::vector<offer> offers = {{21, "5000金币", coins, 5000, 50, 62, 100, "coins-2"},
                                 {22, "3万金币", coins, 30000, 280, 41, 50, "coins-5"},
                                 {23, "2张房卡", room_cards, 2, 200, 3, 10, "cards-2"},
                                 {24, "10元话费", sent_out, 1, 1000, 9, 20, "present-0"},
                                 {25, "10张房卡", room_cards, 10, 900, 0, 5, "cards-4"},
                                 {26, "功夫茶具", sent_out, 1, 50000, 2, 2, "present-1"}};
    json history = json::array();  // the latest first
    int day = today();

    static int today() { return the_world().local(std::int64_t(the_world().wall())).tm_yday; }

    exchange_books() {
        // The entries lie 97000 seconds apart, about 27 hours, and are pushed from the newest to
        // the oldest. `before` 1 picks offer (1 + 2) % 4 = 3, a thing to be sent, which is why it
        // has a phone and is under review; offers 4 and 5 never come up.
        for (int before = 1; before <= 20; ++before) {
            const offer& one = offers[std::size_t(before + 2) % 4];
            history.push_back(
                record(one.name, one.kind == sent_out ? "13800138000" : "", before == 1, before * 97000));
        }
    }
};

// All refusals come before the first change, so a refused exchange leaves the stock, the purse and
// the history as they were.
json exchange(stand_in_hall& hall, const web_question& asked) {
    auto& books = hall.ledger<exchange_books>();
    const auto wanted = std::ranges::find(books.offers, number_asked(asked, "mallId"), &offer::id);
    const std::string phone = text_asked(asked, "phone");
    if (wanted == books.offers.end()) return refused("没有这件礼品");
    if (wanted->left <= 0) return refused("今天已经兑换完了");
    if (hall.me().ticket < wanted->price) return refused("红包券不够");
    if (wanted->kind == sent_out && phone.empty()) return refused("请填写手机号");

    // With 300 tickets, offer 22 leaves 20 tickets, lowers its stock by one and adds 30000 coins.
    // Things to be sent add nothing to the purse and are only recorded.
    --wanted->left;
    hall.me().ticket -= wanted->price;
    if (wanted->kind == coins) hall.me().coin += wanted->amount;
    if (wanted->kind == room_cards) hall.me().diamond += wanted->amount;
    // Goes in at the front, because the history is kept with the latest first.
    books.history.insert(books.history.begin(), record(wanted->name, phone, wanted->kind == sent_out, 0));
    return agreed({{"ectype", wanted->kind}, {"num", wanted->amount}});
}

json history(stand_in_hall& hall, const web_question& asked) {
    return agreed({{"list", page_asked(asked, hall.ledger<exchange_books>().history)}});
}

}  // namespace

// The reference leads into the books, so a caller can set the stock as well as read it. The id
// must be one of the offers.
int& gifts_left(stand_in_hall& hall, int id) {
    return std::ranges::find(hall.ledger<exchange_books>().offers, id, &offer::id)->left;
}

json exchange_goods(stand_in_hall& hall) {
    auto& books = hall.ledger<exchange_books>();
    // The new day is stored while the old one is compared, so the stock is filled up once a day,
    // when the list is first asked for. An exchange alone doesn't fill it.
    if (std::exchange(books.day, books.today()) != books.today())
        for (auto& one : books.offers) one.left = one.a_day;
    json all = json::array();
    for (auto& one : books.offers)
        all.push_back({{"id", one.id},
                       {"name", one.name},
                       {"price", one.price},
                       {"picture", hall.web.url("/pictures/goods/" + one.picture + ".png")},
                       {"number", one.left},
                       {"param", one.a_day},
                       {"ectype", one.kind}});
    return all;
}

void serve_exchange(stand_in_hall& hall) {
    serve_json(hall, "/api/ticket/ticketExchange", exchange);
    serve_json(hall, "/api/ticket/queryExchangeList", history);
}

}  // namespace lumora
