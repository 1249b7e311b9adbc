// What an open screen shows, while words of it come late, twice, out of order or not at all.
#include "session/web/keep_true.h"

#include "session/web/ask.h"
#include "session/web/newest_word.h"
#include "session/web/routes.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr double day = 24 * 3600;

// Stands for a screen that asks a question and shows the answers it accepts. The list shown grows
// by one for each, so a late or doubled answer can be seen.
struct an_open_screen : with_hall {
    static constexpr event<> ui_notify_pushed{"ui_notify_pushed"};
    newest_word newest;
    std::vector<std::string> shown;

    void SetUp() override {
        with_hall::SetUp();
        routes().on_awaited("question", [this](const http_response& answer) {
            // note is called while an answer is being handled and tells whether anything newer was
            // noted since its question went out; if so, the answer is dropped.
            if (newest.note()) shown.push_back(answer.response_data.value("data", ""));
        });
        // Failures that no route handles are silenced, so a message in told comes from the code
        // under test.
        routes().general_failure = [](auto&) {};
        // Going to the hall may itself say something, so that is waited for and taken away before
        // the test begins.
        g_notifyer->quit_to_hall();
        wait(1);
        take_told();
    }

    static void ask() { ask_web("question", "told"); }
    int times_asked() { return hall.web.times_asked("/told"); }
};

TEST_F(an_open_screen, keeps_what_was_told_since_the_question_went_out) {
    hall.web.answer("/told", {{"code", 200}, {"data", "first"}});
    // The first question is answered after 2 seconds and the second, asked half a second later, at
    // once. By the end of the wait both are in, and the older one must not overwrite "second".
    hall.web.spoil("/told", {.delay = 2});
    ask();
    wait(0.5);
    hall.web.answer("/told", {{"code", 200}, {"data", "second"}});
    hall.web.spoil("/told");
    ask();
    wait(3);
    EXPECT_THAT(shown, ElementsAre("second"));

    ask();
    // Outside an answer, note marks a push as the newest word. The question before it is still
    // under way, so its answer is dropped, while the one asked afterwards counts again.
    if (newest.note()) shown.push_back("pushed");
    wait(1);
    EXPECT_THAT(shown, ElementsAre("second", "pushed"));
    ask();
    wait(1);
    EXPECT_THAT(shown, ElementsAre("second", "pushed", "second"));
}

TEST_F(an_open_screen, applies_to_an_answer_the_pushes_that_it_cannot_know) {
    later_words<std::string> pushes;
    std::string list;
    routes().on_success("list", [&](const http_response& answer) {
        list = answer.response_data.value("data", "");
        // The list is replaced first and the pushes are added after. " before" was heard before
        // the question and is left to the answer; " since" came while it was under way and has to
        // be added.
        pushes.unknown_to_answer([&](const std::string& one) { list += one; });
    });
    hall.web.answer("/list", {{"code", 200}, {"data", "answer"}});
    pushes.hear(" before");
    ask_web("list", "list");
    pushes.hear(" since");
    wait(1);
    EXPECT_EQ(list, "answer since");
}

TEST_F(an_open_screen, is_asked_for_anew_without_a_word_until_it_is_answered) {
    node& screen = the_screen().scene()->add<node>();
    hall.web.answer("/told", {{"code", 200}});
    hall.web.answer("/refused", {{"code", 500}, {"msg", "没有了"}});
    // From here on the screen's node goes with the question, and no test code calls ask again:
    // what arrives below was asked for by keep_true.
    keep_true(screen, ask);

    const std::pair<const char*, std::function<void()>> reasons[] = {
        {"the link is back", [] { events().raise(ui_notify_center_reconnect_successful); }},
        {"a new day", [] { the_world().wall = [before = the_world().wall] { return before() + day; }; }},
        {"refused", [] { ask_web("wish", "refused"); }}};
    for (const auto& [reason, happens] : reasons) {
        // The server fails for the first 6 seconds, so the question has to be repeated until an
        // answer comes.
        hall.web.spoil("/told", {.status = 502});
        happens();
        wait(6);
        EXPECT_GT(times_asked(), 0) << reason;
        hall.web.spoil("/told");
        const auto before = shown.size();
        wait(20);
        // Exactly one more answer in 20 seconds shows both that the asking went on after the
        // failures and that it stopped once answered.
        EXPECT_EQ(shown.size(), before + 1) << reason;
        // Neither the failed tries nor the refused wish may put a message before the player.
        EXPECT_THAT(take_told(), IsEmpty()) << reason;
    }
}

}  // namespace
}  // namespace lumora
