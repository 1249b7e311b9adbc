// Where an answer goes in each state, and the pictures that are kept.
#include "session/web/routes.h"

#include "core/games/catalogue.h"
#include "engine/drawing/picture.h"
#include "session/web/picture_cache.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Each rule registered here answers by adding its name to told, so a test reads from the words
// which rule took an answer and in which order. The server has one address that agrees and one
// that refuses.
struct routed : with_hall {
    static constexpr const char* unlocking = "club_my_record";

    void SetUp() override {
        with_hall::SetUp();
        hall.web.answer("/yes", {{"code", 200}});
        hall.web.answer("/no", {{"code", 500}});
        routes().on_awaited(unlocking, telling("route"));
        routes().on_failure(unlocking, telling("own failure"));
        routes().general_failure = telling("general");
        routes().failure_at_table = telling("table's failure");
    }

    struct teller {
        routed& test;
        std::string what;
        void operator()(const auto& answer) const {
            // The 7 sent as .about in ask() comes back with the answer, which turns "route" into
            // "route 7". Where the request was not about an int, the pointer is null and only the
            // name is told.
            const int* page = asked_about<int>(answer);
            test.told.push_back(what + (page ? " " + std::to_string(*page) : ""));
        }
    };
    teller telling(std::string what) { return {*this, std::move(what)}; }

    std::vector<std::string> ask(const char* id, const char* path) {
        told.clear();
        g_notifyer->request_http_event({.event_name = id, .url = hall.web.url(path), .about = 7});
        wait(0);
        return take_told();
    }
};

TEST_F(routed, the_hall_unlocks_first_and_falls_back_on_the_general_rule) {
    // Still in the log-in state here, so neither the unlocking nor the route is heard. After
    // quit_to_hall() the same request gives both.
    EXPECT_THAT(ask(unlocking, "/yes"), IsEmpty()) << "the log-in hears its own";
    g_notifyer->quit_to_hall();
    EXPECT_THAT(ask(unlocking, "/yes"), ElementsAre("unlock", "route 7"));
    EXPECT_THAT(ask(unlocking, "/no"), ElementsAre("unlock", "own failure 7"));
    EXPECT_THAT(ask("unheard_of", "/yes"), IsEmpty());
    EXPECT_THAT(ask("unheard_of", "/no"), ElementsAre("general 7"));
}

TEST_F(routed, a_refusal_that_once_passed_books_nothing_and_is_told_in_the_servers_words) {
    const std::pair<nlohmann::json, const char*> cases[] = {
        {{{"code", 300}, {"msg", "已经领完"}}, "box 已经领完"}, {{{"code", 300}}, "box 没有成功"}};
    // tested() looks at the code inside an answer that would otherwise pass. With a msg the player
    // reads that, without one the fallback given to tell(). "granted" must not appear in either
    // case.
    routes().on_success("tested", tested(telling("granted"), tell("没有成功")));
    routes().on_success("untested", telling("granted"));
    g_notifyer->quit_to_hall();
    for (const auto& [answer, words] : cases) {
        hall.web.answer("/300", answer);
        EXPECT_THAT(ask("tested", "/300"), ElementsAre(words));
        // With no tell() of its own, the same answer falls through to the general failure.
        EXPECT_THAT(ask("untested", "/300"), ElementsAre("general 7"));
    }
}

TEST_F(routed, a_table_has_rules_of_its_own_and_hears_nothing_that_would_move_the_player) {
    sit_down(GAME_IDS::DDZ_COIN);
    EXPECT_THAT(ask(unlocking, "/yes"), ElementsAre("unlock", "route 7"));
    EXPECT_THAT(ask(unlocking, "/no"), ElementsAre("unlock", "table's failure 7"));
    // This silences the whole exchange at a table: even the "unlock" is gone, for success and
    // failure alike.
    routes().never_at_table(unlocking);
    EXPECT_THAT(ask(unlocking, "/yes"), IsEmpty());
    EXPECT_THAT(ask(unlocking, "/no"), IsEmpty());
}

TEST_F(routed, a_picture_is_fetched_once_and_goes_only_to_who_still_wants_it) {
    g_notifyer->quit_to_hall();
    wait(0);
    node& asker = the_screen().scene()->add<node>();
    std::vector<std::string> came;
    auto want = [&](const char* path) {
        await_picture(asker, picture_of::activity, hall.web.url(path),
                      [&](auto& file) { came.push_back(file); });
    };
    // The first picture takes 2 seconds and the second is wanted after 1, so the first arrives
    // when the asker has already changed its mind. Only the second may reach the callback.
    hall.web.spoil("/heads/1001.png", {.delay = 2});
    want("/heads/1001.png");
    wait(1);
    want("/heads/1002.png");
    wait(3);
    const std::string second = cached_picture_path(picture_of::activity, hall.web.url("/heads/1002.png"));
    EXPECT_THAT(came, ElementsAre(second));

    want("/heads/1002.png");
    // Even a picture that is already kept is handed over later, not within the call, so the count
    // stays at 1 until the next wait.
    EXPECT_EQ(came.size(), 1u) << "a dialog that is still set up would miss it";
    wait(1);
    EXPECT_THAT(came, ElementsAre(second, second));
    EXPECT_EQ(hall.web.times_asked("/heads/1002.png"), 1);
}

}  // namespace
}  // namespace lumora
