/*
 * Tests how mails are read and sorted, and how their gifts reach the purse. Two tests feed JSON
 * straight to the reader; the others open the mail view in a scripted lobby and withhold, delay or
 * refuse the server's answers. Claims are kept in g_mail_mgr, which outlives the view, so a gift
 * is not credited twice when the view is reopened. The tests that count coins withhold
 * user/getUserInfo, so that the change they see is the client's own.
 */
#include "core/player/user_record.h"
#include "core/wire/amount.h"
#include "core/wire/read_each.h"
#include "mail/mail_manager.h"
#include "mail/mail_record.h"
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

using nlohmann::json;

TEST(mails, come_unread_first_then_with_gifts_and_newest_first) {
    const json answer = json::parse(R"({"data": [
        {"title": "A", "state": 0, "createTime": 5},
        {"title": "B", "state": 1, "createTime": 9, "rewards": "1,5"},
        {"title": "C", "state": 1, "createTime": 7, "rewards": ""},
        {"title": "D", "state": 2, "createTime": 10, "rewards": "1,5"},
        {"title": "E", "state": 0, "createTime": 6}]})");
    // E and A are unread, 6 before 5. B comes before D although D is newer, 10 against 9, because
    // D is in state 2. C, without a gift, is last.
    auto mails = read_each(answer, "data", read_mail);
    sort_mails(mails);
    std::string order;
    for (auto& mail : mails) order += mail.title;
    EXPECT_EQ(order, "EABDC");
}

TEST(mails, keep_a_time_that_came_as_words) {
    EXPECT_EQ(read_mail({{"createTime", "昨天 20:00"}}).when(), "昨天 20:00");
}

struct mailbox : in_the_lobby {
    void SetUp() override {
        // Set before the lobby opens, as the flag comes with the player's data. The one mail holds
        // 500 coins.
        hall().me().more["existNewMail"] = true;
        run(R"(server api/mail/list data [{"id":1,"state":0,"rewards":"1,500"}])"
            "\nlobby\npress bt_mail\nsee mail_1");
    }
};

TEST_F(mailbox, has_no_new_mail_once_the_last_is_read) {
    EXPECT_TRUE(g_mail_mgr->get_new_mail_state());
    run("press mail_1\nwait 1");
    EXPECT_FALSE(g_mail_mgr->get_new_mail_state());
}

TEST_F(mailbox, keeps_in_mind_a_mail_that_came_while_it_was_open) {
    // The list is fetched only once, so the new mail is not in it, and reading the listed one must
    // not clear the flag.
    run("push center 30438\npress mail_1\nwait 1\ntimes api/mail/list 1");
    EXPECT_TRUE(g_mail_mgr->get_new_mail_state());
}

TEST_F(mailbox, adds_a_gift_to_the_fullest_purse) {
    // Adding 500 to this would overflow; the sum has to stop at largest_amount.
    set_my_coin_game(INT64_MAX);
    run("spoil user/getUserInfo withheld\npress mail_1 bt_reward\nwait 2");
    EXPECT_EQ(get_my_coin(), largest_amount);
}

TEST_F(mailbox, credits_a_gift_once_even_when_the_server_says_yes_twice) {
    const auto before = get_my_coin();
    // The answer is a second late, so the second press falls while the first claim is open.
    run("server api/mail/reward\nspoil api/mail/reward late 1\nspoil user/getUserInfo withheld\n"
        "press mail_1 bt_reward bt_reward\nwait 2");
    EXPECT_EQ(get_my_coin(), before + 500);
    EXPECT_EQ(who.shown("reward_view").size(), 1u);
}

TEST_F(mailbox, credits_at_once_after_a_refusal_but_not_while_an_earlier_claim_is_unheard) {
    const auto before = get_my_coin();
    run(R"(server api/mail/list data [{"id":1,"rewards":"1,500"},{"id":2,"rewards":"1,70"}]
           spoil user/getUserInfo withheld
           press mail_view/bt_close bt_mail
           server api/mail/reward code 500
           press mail_1 bt_reward bt_kown
           server api/mail/reward
           press bt_reward reward_view/bt_reward)");
    EXPECT_EQ(get_my_coin(), before + 500);

    // The first claim of the 70 coins gets no answer, so the server may have paid it already. The
    // second one succeeds and shows the reward, but adds nothing.
    run(R"(spoil api/mail/reward withheld
           press mail_2 mail_view/bt_reward mail_view/bt_close
           spoil api/mail/reward sound
           press bt_mail mail_2 mail_view/bt_reward
           see reward_view)");
    EXPECT_EQ(get_my_coin(), before + 500);
}

TEST_F(mailbox, forgets_the_claims_of_who_played_before) {
    run("spoil api/mail/reward withheld\npress mail_1 bt_reward\nwait 1");
    // Another player signs in while the claim on mail 1 is open. The same id has to count as a
    // first claim, measured from the new balances.
    set_user_info({{"userId", 1002}, {"sid", "session-1002"}, {"coin", 7}});
    const auto claim = g_mail_mgr->begin_claim(1);
    EXPECT_TRUE(claim.is_first);
    EXPECT_EQ(claim.before, my_balances());
}

}  // namespace
}  // namespace lumora
