/*
 * Sends requests and downloads through the client to servers that the tests run themselves, and
 * checks what comes back and how often the servers were asked. Most tests move a clock of their
 * own: a request is sent, time passes, and the answers gathered meanwhile are returned, so that a
 * missing or a second answer shows. Some must wait in real time, because libcurl or a name look-up
 * does not follow that clock. The downloads build on the same set-up and look at the files left
 * behind as well.
 */
#include "engine/net/http.h"

#include <unistd.h>

#include <boost/asio/io_context.hpp>
#include <fstream>
#include <semaphore>

#include "engine/net/two_addresses.h"
#include "engine/network.h"
#include "engine/system/files.h"
#include "stand_in/blunt_server.h"
#include "temporary_folder.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class requests : public network {
protected:
    // The answers to one request, after so many seconds.
    std::vector<http_answer> ask(web_request request, double seconds = 0) {
        // Shared with the callback, because an answer may still arrive when this method has
        // returned, as in the test that stops before the time limit.
        auto answers = std::make_shared<std::vector<http_answer>>();
        client.send(std::move(request), [=](auto& answer) { answers->push_back(answer); });
        // An answer must not come from within send() itself, where the caller is not yet ready for
        // it.
        EXPECT_THAT(*answers, IsEmpty());
        pass(seconds);
        return *answers;
    }

    stand_in_server server;
};

TEST_F(requests, bring_what_the_server_says_and_take_along_what_it_should_hear) {
    server.answer("/api/table/join", [](auto& question) {
        return web_reply{question.method + " " + question.query.at("a") + " " + question.body + " " +
                         question.user_agent};
    });
    auto got = ask({.url = server.url("/api/table/join?a=%E6%88%BF"), .header = "User-Agent: Mozilla/5.0"});
    ASSERT_EQ(got.size(), 1u);
    EXPECT_TRUE(got[0].ok());
    // The query arrives decoded. The two spaces enclose the empty body of a GET.
    EXPECT_EQ(got[0].body, "GET 房  Mozilla/5.0");

    // Plus signs would turn into spaces if anyone treated the body as a form, so they must arrive
    // as they were sent.
    std::string body = "data={\"a\":\"" + std::string(3000, '+') + "\"}";
    got = ask({.url = server.url("/api/table/join?a="), .method = "POST", .body = body});
    EXPECT_EQ(got.at(0).body, "POST  " + body + " ");

    // The length is given because the bytes begin with a zero, at which a plain literal would end.
    server.answer("/picture", [](auto&) { return web_reply{std::string("\0\xff\n", 3), 206}; });
    EXPECT_EQ(ask({.url = server.url("/picture")}).at(0).body, std::string("\0\xff\n", 3));
    EXPECT_EQ(ask({.url = server.url("/nothing")}).at(0).status, 404);
}

TEST_F(requests, end_in_one_failure_whatever_goes_wrong) {
    stand_in_server secure(the_test_authority().vouch());
    for (auto* path : {"/withheld", "/cut", "/long", "/late"})
        server.answer(path, [](auto&) { return web_reply{std::string(5000, 'x')}; });
    server.spoil("/withheld", {.withheld = true});
    // Longer than the client waits by default but shorter than the 12 seconds that pass below. So
    // the late reply does go out and must not lead to a second answer.
    server.spoil("/late", {.delay = 11});
    server.spoil("/cut", {.cut = true});
    secure.answer("/away", [&](auto&) { return web_reply{"", 302, "", server.url("/plain")}; });
    server.answer("/round", [&](auto&) { return web_reply{"", 302, "", server.url("/round")}; });
    blunt_server endless("HTTP/1.1 200 OK\r\n\r\nmore and more", true);
    blunt_server no_web("220 mail ready\r\n\r\n");
    // Started only to get an address and then taken down, so that connections to it are refused.
    auto nobody = std::make_unique<stand_in_server>();
    auto nobody_there = nobody->url();
    nobody.reset();

    std::map<std::string, std::string> urls = {{"no answer", server.url("/withheld")},
                                               {"late answer", server.url("/late")},
                                               {"cut answer", server.url("/cut")},
                                               {"long answer", server.url("/long")},
                                               {"endless answer", "http://" + endless.address()},
                                               {"redirect out of TLS", secure.url("/away")},
                                               {"redirect in a ring", server.url("/round")},
                                               {"no web server", "http://" + no_web.address()},
                                               {"refused", nobody_there},
                                               {"another scheme", "file:///etc/hostname"},
                                               {"no address", ""}};
    for (auto& [what, url] : urls) {
        // One byte less than the 5000 that "/long" sends, so the limit is tested at its edge.
        auto got = ask({.url = url, .most_bytes = 4999}, 12);
        ASSERT_EQ(got.size(), 1u) << what;
        EXPECT_EQ(got[0].status, 0) << what;
        EXPECT_EQ(got[0].body, "") << what;
        EXPECT_NE(got[0].error, "") << what;
        // Only the two that kept the client waiting are told as timed out. The others fail for
        // reasons of their own.
        EXPECT_EQ(got[0].timed_out, what == "no answer" || what == "late answer") << what;
    }
    // The redirect was received but not followed: the secure server was asked, and the plain one
    // it points to was not.
    EXPECT_EQ(secure.times_asked("/away"), 1);
    EXPECT_EQ(server.times_asked("/plain"), 0);
}

TEST_F(requests, follow_a_redirect_into_tls) {
    stand_in_server secure(the_test_authority().vouch());
    secure.answer("/head.png", [](auto&) { return web_reply{"a head"}; });
    // The way from plain HTTP into TLS is allowed, unlike the way out of it.
    server.answer("/head.png", [&](auto&) { return web_reply{"", 301, "", secure.url("/head.png")}; });
    EXPECT_EQ(ask({.url = server.url("/head.png")}, 1).at(0).body, "a head");
}

TEST_F(requests, keep_their_method_and_body_behind_a_proxy) {
    stand_in_server secure(the_test_authority().vouch());
    server.answer("/book", [](auto& asked) { return web_reply{asked.method + " " + asked.body}; });
    // Many clients turn a POST into a GET after 301 or 302. Here all four must arrive as a POST
    // with its body.
    for (const int status : {301, 302, 307, 308}) {
        auto leads_to_booking = [&](auto&) { return web_reply{"", status, "", server.url("/book")}; };
        server.answer("/moved", leads_to_booking);
        EXPECT_EQ(ask({.url = server.url("/moved"), .method = "POST", .body = "data={}"}).at(0).body,
                  "POST data={}");
        secure.answer("/moved", leads_to_booking);
        EXPECT_EQ(ask({.url = secure.url("/moved"), .method = "POST", .body = "data={}"}).at(0).status, 0);
    }
    // One for each status from the plain server. The four requests that began in TLS must not have
    // arrived here.
    EXPECT_EQ(server.times_asked("/book"), 4) << "never out of TLS";
}

// The server restarts, say, while it has the client's connections from before.
TEST_F(requests, that_book_something_are_sent_once_whatever_happens) {
    const auto keep_connections = [this] {
        // All three are sent before time passes, so they run side by side and can leave several
        // open connections behind.
        for (int i = 0; i < 3; ++i) client.send({.url = server.url("/")}, [](auto&) {});
        pass();
    };
    server.answer("/hangs_up", [this](auto&) {
        // The request has arrived, but its connection and all the others break before the reply.
        // The client cannot tell whether it was booked, and libcurl by itself tries again when a
        // reused connection turns out dead.
        server.drop_all();
        return web_reply{};
    });
    server.answer("/moved", [this](auto&) { return web_reply{"", 302, "", server.url("/hangs_up")}; });
    int sent = 0;
    // Three kinds of booking: a GET marked as one, a POST, and a POST that gets there by a
    // redirect. Each may raise the count by exactly one.
    for (const web_request& booking : {web_request{.url = server.url("/hangs_up"), .once = true},
                                       web_request{.url = server.url("/hangs_up"), .method = "POST"},
                                       web_request{.url = server.url("/moved"), .method = "POST"}}) {
        // Needed in each round, since the one before has cut all connections.
        keep_connections();
        EXPECT_EQ(ask(booking, 1).at(0).status, 0);
        EXPECT_EQ(server.times_asked("/hangs_up"), ++sent);
    }
    keep_connections();
    ask({.url = server.url("/hangs_up")}, 1);
    // Once for the first attempt and once for the repetition.
    EXPECT_EQ(server.times_asked("/hangs_up"), sent + 2) << "a mere question goes out again";
}

// libcurl takes the time for it from the real clock.
TEST_F(requests, try_the_next_address_where_one_leads_nowhere) {
    const two_addresses server_name(server.address());
    int status = 0;
    client.send({.url = "http://" + server_name.place() + "/", .timeout = 2},
                [&](auto& answer) { status = answer.status; });
    // Waits up to five seconds of real time but stops at the first status. The test's own clock is
    // not moved.
    for (int tenths = 0; tenths < 50 && !status; ++tenths) loop.wait(0.1);
    EXPECT_EQ(status, 404);
}

// With a name server that is dead, each look-up takes as long as the whole request may.
TEST_F(requests, find_a_name_that_earlier_ones_gave_up_waiting_for) {
    // Starts at zero, so each look-up hangs until the test releases one.
    std::counting_semaphore<> answers(0);
    const made_up_name slow("slow.test", [&] {
        answers.acquire();
        return std::vector<std::string>{"127.0.0.1"};
    });
    const auto at = server.address();
    std::vector<int> statuses;
    const auto ask_slow_server = [&] {
        // Keeps the colon and the port of the real server and puts the made-up name in front.
        client.send({.url = "http://slow.test" + at.substr(at.find(':')) + "/", .timeout = 5},
                    [&](auto& answer) { statuses.push_back(answer.status); });
    };
    const auto wait_for = [&](std::size_t wanted) {
        for (int tenths = 0; tenths < 50 && statuses.size() < wanted; ++tenths) loop.wait(0.1);
    };
    ask_slow_server();
    // Reaches the limit of the first request, which ends with status 0 while its look-up still
    // hangs.
    clock.step(5);
    ask_slow_server();
    // A single release: the second request has to profit from the look-up that the first one
    // began.
    answers.release();
    wait_for(2);
    ask_slow_server();  // needs no look-up
    wait_for(3);
    // Lets a further look-up finish, if there is one, so that it does not hang when the test ends.
    answers.release();
    EXPECT_THAT(statuses, ElementsAre(0, 404, 404));
}

TEST_F(requests, go_on_with_old_addresses_while_the_name_server_is_dead) {
    std::vector<std::string> addresses{"127.0.0.1"};
    // Reads the list by reference, so the lines below change what the name server says. An empty
    // list stands for one that gives no address.
    const made_up_name server_name("moving.test", [&] { return addresses; });
    const auto at = server.address();
    const auto ask_by_name = [&] {  // on a new connection
        const std::string url = "http://moving.test" + at.substr(at.find(':')) + "/";
        return ask({.url = url, .timeout = 2, .once = true}).at(0).status;
    };
    EXPECT_EQ(ask_by_name(), 404);
    addresses = {};
    clock.step(61);
    EXPECT_EQ(ask_by_name(), 404);
    EXPECT_EQ(ask_by_name(), 404);
    addresses = {"127.0.0.9"};  // nobody is there
    // The old address still serves this request, while the new one is looked up beside it. The
    // next request then uses the new one and fails.
    EXPECT_EQ(ask_by_name(), 404) << "nobody waits for the new one";
    EXPECT_EQ(ask_by_name(), 0);
}

TEST_F(requests, time_out_on_the_clock_and_not_before) {
    // Just within the limit of 5 seconds, so the answer counts. Below, nothing may have been told
    // after 4.9 seconds, so the limit does not strike early either.
    server.spoil("/", {.delay = 4.9});
    EXPECT_EQ(ask({.url = server.url("/"), .timeout = 5}, 5).at(0).status, 404);
    server.spoil("/", {.withheld = true});
    EXPECT_THAT(ask({.url = server.url("/"), .timeout = 5}, 4.9), IsEmpty());
}

TEST_F(requests, are_not_late_because_the_client_stood_still) {
    server.spoil("/", {.delay = 1});
    int status = 0;
    client.send({.url = server.url("/"), .timeout = 5}, [&](auto& answer) { status = answer.status; });
    loop.drain();
    // One step goes past both the server's delay of 1 second and the limit of 5. The answer must
    // be heard before the limit is applied.
    clock.step(60);
    pass();
    EXPECT_EQ(status, 404);
}

// libcurl has a clock of its own, by which it gives up connecting.
TEST_F(requests, go_on_connecting_after_a_standstill) {
    stand_in_server secure(the_test_authority().vouch());
    int status = 0;
    // The limit of 50 milliseconds is shorter than the real pause of 100 that follows, so by
    // libcurl's own clock the time to connect has run out.
    client.send({.url = secure.url("/"), .timeout = 0.05}, [&](auto& answer) { status = answer.status; });
    loop.context().poll_one();  // it has begun
    ::usleep(100'000);
    // The loop's clock leaps as well, from here on standing at 60 seconds.
    clock.follow([] { return 60.; });
    loop.drain();
    EXPECT_EQ(status, 404);
}

TEST_F(requests, may_be_aborted_and_begun_inside_an_answer) {
    int answers = 0;
    auto other = client.send({.url = server.url("/b")}, [&](auto&) { ++answers; });
    // Set before any time passes, so it still holds for the request above and keeps that one open
    // when "/a" is answered.
    server.spoil("/b", {.delay = 1});
    client.send({.url = server.url("/a")}, [&](auto&) {
        client.abort(other);
        client.send({.url = server.url("/c")}, [&](auto&) { answers += 10; });
    });
    pass(12);
    // Ten from the request begun inside the answer, and nothing from the aborted one, which would
    // have added 1.
    EXPECT_EQ(answers, 10);
}

TEST_F(requests, tell_nothing_to_a_server_that_is_not_proven) {
    stand_in_server good(the_test_authority().vouch());
    // First a server with a proper certificate, to show that the failures below come from the
    // false identities.
    EXPECT_EQ(ask({.url = good.url("/")}).at(0).status, 404);
    for (auto& [what, identity] : false_identities()) {
        stand_in_server impostor(identity);
        EXPECT_EQ(ask({.url = impostor.url("/?sid=secret")}).at(0).status, 0) << what;
        // Refusing the answer is not enough: no part of the request, with the session in its
        // address, may have gone out.
        EXPECT_EQ(impostor.bytes_seen(), 0u) << what;
    }
}

class downloads : public requests {
protected:
    // Lists the names beside the target, so that a test notices partial files left lying there.
    std::vector<std::string> beside_target() const {
        std::vector<std::string> names;
        for (auto& each : std::filesystem::directory_iterator(target.parent_path()))
            names.push_back(each.path().filename());
        return names;
    }

    // A missing file reads as "nothing", which tells it apart from an empty one.
    std::string content() const { return read_whole(target.string()).value_or("nothing"); }

    std::vector<download_result> fetch(const std::string& path, double seconds = 0) {
        std::vector<download_result> results;
        // The limit is 1 MiB. Progress gathers in the member across calls, while the results
        // belong to this call.
        client.download(
            {.url = server.url(path), .target = target, .identifier = "head", .most_bytes = 1 << 20},
            [&](auto& result) { results.push_back(result); }, [&](auto& now) { progress.push_back(now); });
        pass(seconds);
        return results;
    }

    temporary_folder folder;
    // The folder "new" does not exist at first, so a download has to make it. Declared after
    // folder, from which it is initialised.
    std::filesystem::path target = folder / "new" / "head.png";
    std::vector<download_progress> progress;
};

TEST_F(downloads, are_there_when_whole_and_tell_how_far_they_are) {
    std::string bytes(300'000, 'x');
    server.answer("/head.png", [&](auto&) { return web_reply{bytes}; });
    auto got = fetch("/head.png");
    ASSERT_EQ(got.size(), 1u);
    EXPECT_EQ(got[0].error, "");
    EXPECT_EQ(got[0].identifier, "head");
    EXPECT_EQ(got[0].target, target);
    EXPECT_EQ(content(), bytes);
    ASSERT_FALSE(progress.empty());
    EXPECT_EQ(progress.back().identifier, "head");
    // The last report must be the complete one, with as much received as there is in total.
    EXPECT_EQ(progress.back().received, bytes.size());
    EXPECT_EQ(progress.back().total, bytes.size());
}

TEST_F(downloads, leave_what_was_there_when_they_fail) {
    std::filesystem::create_directories(target.parent_path());
    std::ofstream(target) << "old";
    for (auto* path : {"/cut", "/withheld", "/error", "/long"})
        server.answer(path, [&](auto&) { return web_reply{std::string(2 << 20, 'x')}; });
    server.spoil("/cut", {.cut = true, .body = std::string(4000, 'x')});
    server.spoil("/withheld", {.withheld = true});
    server.spoil("/error", {.status = 500, .body = "oops"});
    for (auto* path : {"/cut", "/withheld", "/error", "/long"}) {
        // Long enough for the withheld answer to run into its time limit.
        auto got = fetch(path, 16);
        ASSERT_EQ(got.size(), 1u) << path;
        EXPECT_NE(got[0].error, "") << path;
        EXPECT_EQ(content(), "old") << path;
    }
    EXPECT_THAT(beside_target(), ElementsAre("head.png"));
}

TEST_F(downloads, begin_anew_where_the_server_knows_no_parts_or_has_another_file) {
    server.answer("/package", [](auto&) { return web_reply{"0123456789"}; });
    // In the first case the server sends the whole file though only the rest was asked for. In the
    // second the part has 21 bytes and the server's file 10, so there is no rest to send.
    for (auto& [part, fault] : std::map<std::string, web_fault>{{"01234", {.ignores_ranges = true}},
                                                                {"an older, longer file", {}}}) {
        std::filesystem::create_directories(target.parent_path());
        std::ofstream(target.string() + ".part") << part;
        server.spoil("/package", fault);
        // The first attempt fails and reports the part as useless. The second must then begin from
        // nothing and succeed.
        for (bool good : {false, true}) {
            // Stands until the callback replaces it, so an answer that does not come cannot pass
            // for success.
            download_result result{.error = "no answer"};
            client.download({.url = server.url("/package"), .target = target, .resume = true},
                            [&](auto& how) { result = how; });
            pass();
            EXPECT_EQ(result.error.empty(), good) << part << ": " << result.error;
            EXPECT_EQ(result.useless_part, !good);
        }
        // Only the server's bytes, with nothing of the old part mixed in.
        EXPECT_EQ(content(), "0123456789");
    }
}

}  // namespace
}  // namespace lumora
