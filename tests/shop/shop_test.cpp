#include "core/app/notify_center.h"
#include "core/events.h"
#include "engine/system/log.h"
#include "shop/mall/goods.h"
#include "shop/mall/wealmall_data.h"
#include "stand_in/answers.h"
#include "visit/in_the_lobby.h"
#include "widgets/lists/paged_list.h"

namespace lumora {
namespace {

using nlohmann::json;

TEST(ticket_goods, tell_how_much_of_the_day_is_given) {
    // The percentage is what has gone, rounded down: 2 left of 3 gives 33. It stays within 0 and
    // 100 when more is left than the day offers, as with 12 of 10. With a day of 0 it is 100 if
    // nothing is left and 0 otherwise.
    struct {
        int left, a_day, percent;
    } cases[] = {{3, 10, 70}, {2, 3, 33}, {71, 100, 29}, {0, 10, 100}, {-1, 0, 100}, {5, 0, 0}, {12, 10, 0}};
    for (auto [left, a_day, percent] : cases) {
        ticket_goods goods;
        goods.number = left;
        goods.param = a_day;
        EXPECT_EQ(goods.percent_given(), percent) << left << " of " << a_day;
    }
}

struct shop : in_the_lobby {
    void serve_history(int records) {
        json all = json::array();
        // Records are numbered from 1, so a label on the screen tells which page it came from.
        for (int one = 1; one <= records; ++one) all.push_back({{"goodName", "礼品" + std::to_string(one)}});
        // The handler takes its own copy of the records, because it is called long after this
        // function has returned.
        serve_json(hall(), "/api/ticket/queryExchangeList", [all](auto&, auto& asked) {
            return agreed({{"list", page_asked(asked, all)}});
        });
    }
    std::vector<std::string> pages_asked() {
        std::vector<std::string> pages;
        for (auto& asked : hall().web.asked())
            if (asked.path.ends_with("queryExchangeList")) pages.push_back(asked.query.at("page"));
        return pages;
    }
    paged_list& open_history() {
        run("lobby\npress bt_liquan label_tips_record\nsee '礼品1'");
        return *list_in<paged_list>(the("exchange_record_view"));
    }
};

TEST_F(shop, lays_its_cards_out_from_the_top_however_few_they_are) {
    run("lobby\npress bt_shangcheng");
    const rect first = the("goods_1").window_bounds(), fifth = the("goods_5").window_bounds();
    // y grows upwards, so the fifth card lies one height and a gap of 20 below the first. Four
    // cards make a row: the fourth stands three widths and gaps to the right.
    EXPECT_EQ(fifth.origin, first.origin - (vec2{0, first.size.height + 20}));
    EXPECT_EQ(the("goods_4").window_bounds().origin, first.origin + (vec2{3 * (first.size.width + 20), 0}));

    run("press panel_side/bt_close\nserver api/getMallList result {\"room\":[{\"id\":9}]}\npress "
        "bt_shangcheng");
    // A single card must take the same place as the first of many, not sink or be centred.
    EXPECT_EQ(the("goods_9").window_bounds().origin, first.origin);
}

TEST_F(shop, forgets_its_goods_with_the_state) {
    run("lobby\npress bt_shangcheng\nsee goods_1");
    ASSERT_TRUE(table_mall_shopid());
    g_notifyer->quit_to_login();
    run("see login_view\nlobby\nsee bt_shangcheng");
    // Coming back to the lobby alone must not bring the old goods back; they are filled again when
    // the shop is opened.
    EXPECT_FALSE(table_mall_shopid());
    run("press bt_shangcheng\nsee goods_1");  // and the shop that went with its scene keeps no other out
}

TEST_F(shop, keeps_the_session_of_an_order_out_of_the_log) {
    run("lobby\npress bt_shangcheng goods_1");
    std::string logged;
    // The sink writes into a local string, so the former one has to be back before the test ends.
    const log_sink before = set_log_sink([&](severity, const std::string& line) { logged += line; });
    run("press bt_buy");
    set_log_sink(before);
    // Shows that the order was logged at all; without it the next check would pass on an empty
    // log.
    EXPECT_THAT(logged, testing::HasSubstr("api/alipay/createOrder"));
    EXPECT_THAT(logged, testing::Not(testing::HasSubstr(hall().sid())));
}

TEST_F(shop, asks_for_one_page_of_the_history_at_a_time) {
    serve_history(20);
    paged_list& list = open_history();
    // The second page is held back for 5 seconds, so both pulls fall into the time when it is
    // already on its way.
    run("spoil api/ticket/queryExchangeList late 5");
    for (int pull = 0; pull < 2; ++pull) pull_beyond_end(list);
    run("see '礼品16'\nwait 1");
    // The list stays where the new page begins: 15 records of 132 each, at 1980.
    EXPECT_EQ(list.offset().y, 15 * 132);

    // The second page brought only 5 of its 15 records, so the list knows its end and asks for no
    // third.
    pull_beyond_end(list);
    EXPECT_THAT(pages_asked(), testing::ElementsAre("1", "2"));
}

TEST_F(shop, asks_again_for_a_page_of_the_history_that_was_empty_or_refused) {
    // Fifteen records fill the first page exactly, so the list cannot know yet that the second is
    // empty.
    serve_history(15);
    paged_list& list = open_history();
    pull_beyond_end(list);
    run("server api/ticket/queryExchangeList code 500 msg '稍后再试'");
    pull_beyond_end(list);
    run("press bt_kown\ngone msg_box");
    pull_beyond_end(list);
    // The three requests for page 2 are the empty one, the refused one and the one after the
    // message was closed. Neither outcome may count the page up.
    EXPECT_THAT(pages_asked(), testing::ElementsAre("1", "2", "2", "2"));
}

TEST_F(shop, of_welfare_is_open_as_its_document_says) {
    run("lobby");
    EXPECT_FALSE(g_wealmall_data->is_open_pay());
    // With isOpen at 1 the shop is open whatever stands beside it here; with isOpen at 0 it takes
    // an onlyEnablePay of 2. That 2 does not help when isOpen is missing.
    const std::pair<json, bool> cases[] = {{{{"onlyEnablePay", 2}}, false},
                                           {{{"isOpen", 0}, {"onlyEnablePay", 1}}, false},
                                           {{{"isOpen", 0}, {"onlyEnablePay", 2}}, true},
                                           {{{"isOpen", 1}, {"onlyEnablePay", 1}}, true}};
    for (auto [document, open] : cases) {
        // Raised as an event, the document takes the path of a real answer without a server.
        events().raise(core_notify_http_response_successful, {"request_wealmall_goods", document});
        EXPECT_EQ(g_wealmall_data->get_mall_data(), document);
        EXPECT_EQ(g_wealmall_data->is_open_pay(), open) << document;
    }
}

}  // namespace
}  // namespace lumora
