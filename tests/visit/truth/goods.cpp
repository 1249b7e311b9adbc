// What the shop offers, and the mailbox.
#include "core/wire/read_json.h"
#include "stand_in/open_books.h"
#include "stand_in/shop/shop.h"
#include "visit/truth/screens.h"

namespace lumora {

using nlohmann::json;

// Of the three tabs one shows, and its cards bear the numbers of its goods.
screen_truth truth_of_shop(stand_in_hall& hall, const node&) {
    // Goods of all tabs are listed though one tab shows; comes_in_pages keeps the others from
    // being told as missing.
    listed goods{.prefix = "goods_", .comes_in_pages = true};
    for (int id = 1; id < 100; ++id)
        if (const auto* one = find_goods(std::to_string(id))) goods.rows[id] = {{"label_name", one->name()}};
    for (const json& one : exchange_goods(hall)) {
        // With param 10 and number 7, given is 3 and the label reads 30%; max keeps a param of 0
        // from dividing by zero.
        const int a_day = read_int(one, "param"), given = a_day - read_int(one, "number");
        goods.rows[read_int(one, "id")] = {
            {"label_name", read_text(one, "name")},
            {"label_price", read_text(one, "price")},
            {"label_process", "今天已领取" + std::to_string(given * 100 / std::max(1, a_day)) + "%"}};
    }
    return {balances_of(hall.me()), {goods}};
}

screen_truth truth_of_mail(stand_in_hall& hall, const node&) {
    constexpr int unread = 0;
    listed mails{"mail_"};
    for (const json& mail : mails_of(hall))
        mails.rows[read_int(mail, "id")] = {{"text_title", read_text(mail, "title")},
                                            {"img_read", read_int(mail, "state") != unread}};
    // im_empty has to show exactly when there are no rows. The list does not come in pages, so
    // each mail must have its row.
    const bool is_empty = mails.rows.empty();
    return {{{"im_empty", is_empty}}, {mails}};
}

}  // namespace lumora
