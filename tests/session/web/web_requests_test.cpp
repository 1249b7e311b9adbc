// What becomes of an answer of the web API, and of a picture that is fetched.
#include "session/web/web_requests.h"

#include "core/app/build_settings.h"
#include "engine/system/files.h"
#include "session/web/balances.h"
#include "session/web/head_cache.h"
#include "session/web/routes.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Both kinds of answer become one line of text: "yes id{...}" for a success, "no id", the data and
// the code for a failure. The data is dumped as JSON, so a plain text keeps its quotes: a refusal
// with code 7 and msg 满了 reads no id"满了"7.
struct web_requests : with_hall {
    void SetUp() override {
        with_hall::SetUp();
        note(core_notify_http_response_successful,
             [](auto& answer) { return "yes " + answer.event_name + answer.response_data.dump(); });
        note(core_notify_http_response_failed, [](auto& no) {
            return "no " + no.event_name + no.response_data.dump() + std::to_string(no.response_code);
        });
        note(ui_notify_headimg_download_success,
             [](auto& head) { return std::to_string(head.user) + " " + head.img_path; });
    }

    std::vector<std::string> ask(const std::string& url, double seconds = 0) {
        g_notifyer->request_http_event({.event_name = "id", .url = url});
        // With no seconds given, a single step of no length is enough for a server that answers
        // without delay.
        wait(seconds);
        return take_told();
    }
};

TEST_F(web_requests, know_all_ways_to_say_yes) {
    // Success has many spellings. Besides code 200 as number or text, the mere presence of some
    // fields is enough, even with null or an empty value, as for passive, img and array. But share
    // must not be false, although 0 passes.
    std::map<std::string, bool> answers = {{R"({"data":1})", true},
                                           {R"({"code":200})", true},
                                           {R"({"code":"200"})", true},
                                           {R"({"code":[1]})", true},
                                           {R"({"code":[]})", false},
                                           {R"({"code":null})", false},
                                           {R"({"code":500,"share":0})", true},
                                           {R"({"code":500,"share":false})", false},
                                           {R"({"code":500,"array":[]})", true},
                                           {R"({"code":1,"state":200})", true},
                                           {R"({"code":1,"img":""})", true},
                                           {R"({"code":300})", false},
                                           {R"({"code":1,"passive":null})", true},
                                           {R"({"code":1,"msg":"请求成功"})", true},
                                           {R"({"code":0,"msg":"no"})", false}};
    for (auto& [body, yes] : answers) {
        // The body is sent as raw text, so the client parses exactly what stands in the table.
        hall.web.answer("/x", [&](auto&) { return web_reply{body}; });
        const auto heard = ask(hall.web.url("/x"));
        ASSERT_EQ(heard.size(), 1u) << body;
        // The brace belongs to the check: what is told as a success must carry an object as its
        // data.
        EXPECT_EQ(heard[0].starts_with("yes id{"), yes) << body;
    }
}

TEST_F(web_requests, a_refusal_without_words_is_no_time_out) {
    // A msg of null and an empty one must read alike: the general text, with the server's own code
    // 500 kept.
    for (const nlohmann::json& msg : {nlohmann::json(), nlohmann::json("")}) {
        hall.web.answer("/x", {{"code", 500}, {"msg", msg}});
        EXPECT_THAT(ask(hall.web.url("/x")), ElementsAre(R"(no id"请求错误!"500)"));
    }
}

TEST_F(web_requests, end_exactly_once_also_where_no_event_tells_of_it) {
    // An unspoiled answer, an empty body, a refusal with code -1, an answer that is too late and
    // an address that cannot be used: each must end the request, and only the first with true.
    const struct {
        std::string url;
        web_fault fault;
        bool succeeded;
    } cases[] = {{hall.web.url("/x"), {}, true},
                 {hall.web.url("/x"), {.body = ""}, false},
                 {hall.web.url("/x"), {.body = R"({"code":-1,"msg":"稍后"})"}, false},
                 {hall.web.url("/x"), {.delay = 11}, false},
                 {"nowhere", {}, false}};
    hall.web.answer("/x", {{"code", 200}});
    for (const auto& [url, fault, succeeded] : cases) {
        hall.web.spoil("/x", fault);
        std::vector<bool> ends;
        g_notifyer->request_http_event({.event_name = "club_room_tables_event",
                                        .url = url,
                                        .ended = [&](bool yes) { ends.push_back(yes); }});
        // Longer than the delay of 11 seconds, so that a late answer would have its chance to end
        // the request a second time.
        wait(15);
        // The matcher wants exactly one element, so a missing end fails as surely as a doubled
        // one.
        EXPECT_THAT(ends, ElementsAre(succeeded)) << url << fault.body.value_or("");
    }
}

TEST_F(web_requests, tell_each_failure_once) {
    // The code in the told line is the server's only if the body could be read as an object;
    // otherwise it is 0. An empty body tells nothing, and a time-out is told with an empty text.
    struct {
        web_fault fault;
        std::vector<std::string> tells;
    } cases[] = {
        {{.body = R"({"code":7,"msg":"满了"})"}, {R"(no id"满了"7)"}},
        {{.body = R"({"code":300,"msg":"你来晚了"})"}, {R"(no id"你来晚了"300)"}},
        {{.body = R"({"code":1})"}, {R"(no id"请求错误!"1)"}},
        {{.body = "7"}, {R"(no id"解析格式错误!"0)"}},
        {{.body = "<html>"}, {R"(no id"解析格式错误!"0)"}},
        {{.body = ""}, {}},
        {{.status = 404}, {R"(no id"网络开小差~获取数据失败，请重试!erro:id"0)"}},
        {{.cut = true, .body = std::string(100, ' ')},
         {R"(no id"网络开小差~获取数据失败，请重试!erro:id"0)"}},
        {{.delay = 11}, {R"(no id""0)"}},
    };
    for (auto& each : cases) {
        hall.web.spoil("/x", each.fault);
        // The 13 seconds outlast the delay of 11, so a second telling by the late answer would
        // show up here.
        EXPECT_EQ(ask(hall.web.url("/x"), 13), each.tells);
    }
    // Addresses that cannot be asked over HTTP are dropped without a word to the player.
    EXPECT_THAT(ask("ftp://x"), IsEmpty());
    EXPECT_THAT(ask(""), IsEmpty());
}

TEST_F(web_requests, ask_for_a_second_try_only_of_what_cannot_be_booked) {
    // From here on a broken answer to this event leaves open whether the server has acted, and the
    // text must say so instead of inviting a second try.
    routes().never_repeat("id");
    constexpr auto in_doubt = "操作可能已经生效", again = "请重试";
    hall.web.spoil("/x", {.status = 502});
    EXPECT_THAT(ask(hall.web.url("/x")), ElementsAre(HasSubstr(in_doubt)));
    hall.web.spoil("/x", {.body = "<html>"});
    EXPECT_THAT(ask(hall.web.url("/x")), ElementsAre(HasSubstr(in_doubt)));
    // No connection came about, so nothing can have been booked, and trying again may be suggested
    // even for this event.
    EXPECT_THAT(ask("http://127.0.0.1:1/"), ElementsAre(HasSubstr(again))) << "nobody is there";
    // The second rule outweighs the first: the same 502 that was in doubt above now asks for
    // another try.
    routes().never_at_table("id");
    hall.web.spoil("/x", {.status = 502});
    EXPECT_THAT(ask(hall.web.url("/x")), ElementsAre(HasSubstr(again))) << "he is led back to his seat";
}

// The server closes the connections that it has kept for the client, each time that it is asked.
TEST_F(web_requests, are_repeated_on_the_next_connection_unless_they_book_something) {
    hall.web.answer("/asked", [this](auto&) {
        hall.web.drop_all();
        return web_reply{};
    });
    // Counts how often the server saw a single request. The one to /x goes first, because only a
    // connection kept from before can turn out to be closed under the next request.
    const auto times_sent = [this](auto send) {
        ask(hall.web.url("/x"));  // over a connection that is kept
        const int before = hall.web.times_asked("/asked");
        send();
        wait(1);
        return hall.web.times_asked("/asked") - before;
    };
    // The first attempt reaches the server and loses its connection, the second goes over a new
    // one, which makes 2. A booking must stay at 1, since a repeat could book it twice, and
    // never_repeat() gives an ordinary question the same protection.
    EXPECT_EQ(times_sent([] { ask_web("a_question", "asked"); }), 2);
    EXPECT_EQ(times_sent([] { ask_to_book("an_exchange", "asked"); }), 1);
    routes().never_repeat("a_wish");
    EXPECT_EQ(times_sent([] { ask_web("a_wish", "asked"); }), 1);
}

TEST_F(web_requests, heads_are_kept_whole_or_not_at_all) {
    const std::string url = hall.web.url("/heads/1002.png");
    download_headimg(1002, "");
    // Without an address the default picture is told within the call, with no wait and no request.
    EXPECT_THAT(take_told(), ElementsAre("1002 common/load_img/common/hall_head_default.png"));

    int refused = 0;
    // Five ways to get no picture, up to a body that starts with the PNG signature but holds no
    // image after it. A check of the first bytes alone would let that one through.
    for (auto fault :
         {web_fault{.cut = true}, web_fault{.status = 404}, web_fault{.body = ""},
          web_fault{.body = "<html>no picture</html>"}, web_fault{.body = "\x89PNG\r\n\x1a\n..."}}) {
        hall.web.spoil("/heads/", fault);
        // The growing number makes each address a new one; with the same address the later faults
        // would not be tried at all.
        download_headimg(1002, url + "?" + std::to_string(++refused));  // none is asked for again
        wait(0);
        EXPECT_THAT(take_told(), IsEmpty());
        // The folder may be missing or empty, but no file may remain, not even a part of one,
        // because it would be taken for the head later.
        EXPECT_FALSE(std::filesystem::exists(folder / "head") && !std::filesystem::is_empty(folder / "head"));
    }

    // Without a fault the path is served normally again.
    hall.web.spoil("/heads/");
    const auto before = hall.web.asked().size();
    // Three seats showing the same player share one request and one telling.
    for (int seat = 0; seat < 3; ++seat) download_headimg(1002, url);
    wait(0);
    const auto first = take_told();
    ASSERT_EQ(first.size(), 1u);
    const auto requests = hall.web.asked().size();
    EXPECT_EQ(requests, before + 1);
    // The kept file answers at once: the telling is there without a wait, and the count of
    // requests does not move.
    download_headimg(1002, url);
    EXPECT_EQ(take_told(), first);
    EXPECT_EQ(hall.web.asked().size(), requests);

    // Cuts off "1002 ", four digits and a space, to leave the path.
    const std::string file = first[0].substr(5);
    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);  // the phone lost power
    download_headimg(1002, url);
    wait(0);
    EXPECT_EQ(take_told(), first);
    // Half a file must be noticed as damaged and fetched anew, which costs exactly one more
    // request and ends at the same path.
    EXPECT_EQ(hall.web.asked().size(), requests + 1);
}

TEST_F(web_requests, pictures_are_told_with_what_belongs_to_them) {
    const auto file = folder / "img.png";
    const std::string path = file.string();
    picture_download wish{.event_name = "id", .url = hall.web.url("/heads/1.png"), .save_to = file};
    // The same wish goes through three functions that add different data to the answer. The lines
    // are sorted, so the order in which the downloads finish does not matter.
    const auto fetch = [&] {
        http_share_download_request(wish, "t", "c", "u");
        http_download_imcode_request(wish);
        http_download_im_withid_request(wish, 7);
        wait(0);
        auto heard = take_told();
        std::ranges::sort(heard);
        return heard;
    };
    // In sorted order the comma after the path comes before the closing brace, so the line with
    // product_id stands ahead of the bare one.
    EXPECT_THAT(fetch(),
                ElementsAre(R"(yes id{"app_url":"u","content":"c","img_path":")" + path + R"(","title":"t"})",
                            R"(yes id{"img_path":")" + path + R"(","product_id":7})",
                            R"(yes id{"img_path":")" + path + "\"}"));
    hall.web.spoil("/heads/", {.cut = true});
    // The three fail with data of different shapes: a list holding a text, the share's own fields
    // with an empty path, and an empty object. Listeners have to cope with each.
    EXPECT_THAT(fetch(),
                ElementsAre(R"(no id["下载失败"]0)",
                            R"(no id{"app_url":"u","content":"c","img_path":"","title":"t"}0)", "no id{}0"));
    // Here no answer comes at all, and after 12 seconds the download has ended with an empty text,
    // as a late request does above.
    hall.web.spoil("/heads/", {.withheld = true});
    http_download_imcode_request(wish);
    wait(12);
    EXPECT_THAT(take_told(), ElementsAre(R"(no id""0)"));
}

TEST_F(web_requests, the_heads_that_were_wanted_last_are_asked_first) {
    for (int user = 1; user <= 40; ++user) HeadCacheMgr->await_address(user);
    wait(0.1);
    // User 30 has been waiting among the first forty and is wanted again. It must move to the
    // front rather than keep its place.
    for (int user : {41, 42, 30}) HeadCacheMgr->await_address(user);
    wait(0.5);
    // Five fit in a batch: the three wanted last, then 1 and 2 from the head of the older queue.
    EXPECT_EQ(hall.web.asked().back().query.at("userIds"), "30,41,42,1,2");
}

TEST_F(web_requests, addresses_of_heads_are_asked_in_batches) {
    note(ui_notify_update_new_head_url, [](auto& head) { return "known " + std::to_string(head.uid); });
    // Reads the batches from what the server was asked, so requests for the pictures themselves
    // are left out.
    auto batches = [&] {
        std::vector<std::string> asked;
        for (auto& each : hall.web.asked())
            if (each.path == "/user/userHeadImg") asked.push_back(each.query.at("userIds"));
        return asked;
    };
    // True means that the address is still to come and the caller may wait for it.
    for (int user = 1; user <= 12; ++user) EXPECT_TRUE(HeadCacheMgr->await_address(user));
    EXPECT_TRUE(HeadCacheMgr->await_address(1));  // a second screen waits too
    wait(0.25);
    // After a quarter of a second nothing has been sent, which leaves time for more wishes to
    // gather. The first batch is out by half a second.
    EXPECT_THAT(batches(), IsEmpty());
    wait(0.25);
    EXPECT_THAT(batches(), ElementsAre("1,2,3,4,5"));
    // Already asked and not answered with an address: the wait goes on, but user 1 does not appear
    // in a later batch.
    EXPECT_TRUE(HeadCacheMgr->await_address(1));
    wait(3);
    // Twelve users make batches of 5, 5 and 2; the second wish for user 1 added no entry.
    EXPECT_THAT(batches(), ElementsAre("1,2,3,4,5", "6,7,8,9,10", "11,12"));

    // Clearing lets user 1 be asked again, which makes the fourth batch. After the next clearing
    // the wish is turned down, so the count stays at 4.
    HeadCacheMgr->clearAllRequestIng();
    HeadCacheMgr->await_address(1);
    wait(1);
    HeadCacheMgr->clearAllRequestIng();
    EXPECT_FALSE(HeadCacheMgr->await_address(1));  // twice in vain is enough
    wait(1);
    EXPECT_EQ(batches().size(), 4u);

    take_told();
    EXPECT_TRUE(HeadCacheMgr->await_address(1002));
    wait(1);
    EXPECT_THAT(told, testing::Contains("known 1002"));
    // False here has another reason than above: the address is known and can be read at once.
    EXPECT_FALSE(HeadCacheMgr->await_address(1002));
    EXPECT_EQ(HeadCacheMgr->getHeadUrlByID(1002), hall.web.url("/heads/1002.png"));
}

TEST_F(web_requests, a_picture_that_cannot_be_written_fails_without_a_text) {
    // A plain file takes the name that the path needs for a folder, so the download arrives but
    // cannot be stored.
    write("file", "where a folder should be");
    http_download_imcode_request({"id", hall.web.url("/heads/1.png"), folder / "file/img.png"});
    wait(0);
    // The data is an empty object, not a text, so a listener that expects words finds none.
    EXPECT_THAT(take_told(), ElementsAre("no id{}0"));
}

TEST_F(web_requests, a_debug_build_keeps_quiet_about_a_refused_location) {
    hall.web.answer("/where", {{"code", 500}, {"msg", "no"}});
    for (const int level : {1, 0}) {
        the_build().DEBUG = level;
        g_notifyer->request_http_event({.event_name = "location_request", .url = hall.web.url("/where")});
        wait(0);
        // The same refusal is swallowed at level 1 and told once at level 0.
        EXPECT_EQ(take_told().size(), level ? 0u : 1u);
    }
}

}  // namespace
}  // namespace lumora
