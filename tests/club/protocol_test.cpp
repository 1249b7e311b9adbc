// What goes over the wire, word for word, and what answers become that pass without a plain yes.
#include "club/events.h"
#include "club/install.h"
#include "club/protocol/requests.h"
#include "engine/net/http.h"
#include "session/web/routes.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

using nlohmann::json;
using namespace club_api;
using testing::ElementsAre;

// Runs the club module against a test hall. Requests are caught on their way out with sent_by, and
// answers are put in by hand with told_of, so neither direction depends on what the hall would
// reply.
struct club_protocol : with_hall {
    void install_more(module_hooks& hooks) override { install_club(hooks); }

    // The request's id and address, with S for the session.
    std::string sent_by(const std::function<void()>& request) {
        // Only the last request is kept, and it has to go out before request() returns. If none
        // does, find gives npos and replace throws, so a silent request fails the test instead of
        // comparing as empty.
        std::string sent;
        hooks().http_request = [&](const http_event& asked) {
            sent = asked.event_name + " " + asked.url.substr(g_client.PHP_URL.size());
        };
        request();
        return sent.replace(sent.find(hall.sid()), hall.sid().size(), "S");
    }

    // Raises the answer as if the request named by id had succeeded over HTTP, then returns the
    // boxes and notes that followed. The scene is set to the hall first, as these answers are
    // meant to be heard there.
    std::vector<std::string> told_of(const std::string& id, json answer) {
        g_client.CURRENT_SCENE = app_state::hall;
        events().raise(core_notify_http_response_successful, {id, answer});
        // Unlocking the screen is noted as well; it is dropped so that the expected lists hold
        // only what these tests are about.
        std::erase(told, "unlock");
        return take_told();
    }
};

// The parameters are JSON text that is encoded as a whole into one query value. The club is fixed
// at 5, so the requests compared with this must be made for club 5.
std::string operation(int action, const char* parameters) {
    return "api/room/managerOperate?sid=S&action=" + std::to_string(action) +
           "&actionParam=" + url_encode(parameters) + "&agId=5";
}

TEST_F(club_protocol, requests_keep_their_order_and_encode_what_was_typed) {
    using enum club_manager_action;
    // Whole strings are compared, so the order of the query parameters counts too. Club numbers
    // and search words travel as typed, with their leading zeros: "05" and "007". A rule of 0 is
    // sent without a slot, while rule 57 brings slotId=2 along.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[] { request_enter_club(5); }, "club_enter_event api/room/enterVipNew?sid=S&agId=5&ruleId=0"},
        {[] { request_create_club("a&b", {}); },
         "request_club_create api/room/createVipRoom?roomName=a%26b&sid=S"},
        {[] { request_join_club("05"); }, "club_join_event api/room/vipOperate?sid=S&action=0&agId=05"},
        {[] { request_room_tables(5, 0, 0, {}); },
         "club_room_tables_event api/room/getRoomTablesNew?sid=S&agId=5&ruleId=0"},
        {[] { request_room_tables(5, 2, 57, {}); },
         "club_room_tables_event api/room/getRoomTablesNew?sid=S&agId=5&ruleId=57&slotId=2"},
        {[] {
             // The pair is page and limit: {2, 20} becomes page=2&limit=20.
             request_members({5, member_list_kind::all, {2, 20}});
         },
         "club_member_event api/room/vipMembers?agId=5&sid=S&action=0&page=2&limit=20"},
        {[] {
             // Without a page given, both page and limit stay out of the address.
             request_members({5, member_list_kind::absent});
         },
         "club_member_event api/room/vipMembers?agId=5&sid=S&action=2"},
        {[] {
             // Candidates are asked for with the same action 0 as all members. Only the event name
             // differs, and it is what tells the two answers apart.
             request_members({5, member_list_kind::candidates, {1, 10}});
         },
         "club_group_member_event api/room/vipMembers?agId=5&sid=S&action=0&page=1&limit=10"},
        {[] { request_search_member({5}, "007"); },
         "club_search_member_event api/room/vipMembers?agId=5&sid=S&action=0&searchUser=007"},
        {[] {
             // Turning an application down is option 1.
             request_answer_application(5, {9, false}, {});
         },
         "club_apply_event " + operation(1, R"({"applyId":9,"option":1})")},
        {[] {
             // Kicking has an action and a key of its own, kickId, where banning below names the
             // member as userId and adds an option.
             request_member_operation(5, {9, kick});
         },
         "club_kick_event " + operation(2, R"({"kickId":9})")},
        {[] {
             request_member_operation(5, {9, ban, 1});
         },
         "club_kick_event " + operation(9, R"({"userId":9,"option":1})")},
        {[] {
             // The quote is escaped by JSON first, and then the whole text is encoded for the
             // address. Without the second step the & would end actionParam early.
             request_user_beizhu(5, {9, "\"&好"});
         },
         "club_remark_event " + operation(7, R"({"userId":9,"remark":"\"&好"})")},
        {[] {
             // An empty notice is still sent, while the unset last field is left out. The club's
             // number comes before the action here, which is why operation() can't build this
             // address.
             request_save_info({5, "a", "", 1, {}});
         },
         "club_setting_event api/room/managerOperate?sid=S&agId=5&action=3&actionParam=" +
             url_encode(R"({"name":"a","notice":"","speak":1})")},
        {[] {
             request_stop_watch({5, true});
         },
         "club_open_watch_event api/room/setManagerRules?agId=5&sid=S&rule=5&type=1"},
        {[] { request_add_forbidgroup_user(5, {}, 9, {}); },
         "club_add_forbidgroup_user_event api/room/addGroupUser?sid=S&agId=5&userId=9"},
        {[] {
             request_ranking({5, 3, 2});
         },
         "club_member_count_event "
         "api/record/newDayRank?agId=5&pageSize=500&orderType=1&searchDay=2&matchType=0&sid=S"},
        {[] { request_consumption(5); },
         "club_diamond_info_event api/record/getRecordConsumeByAg?agId=5&channelId=1003&sid=S"}};
    for (const auto& [request, expected] : cases) EXPECT_EQ(sent_by(request), expected);
}

TEST_F(club_protocol, answers_without_code_200_are_no_yes) {
    // Both answers are refusals by their code; only the second brings words of its own. Words from
    // the server win over the fixed text that belongs to the request's id.
    const json vague = {{"code", 300}}, worded = {{"code", 300}, {"msg", "再说"}};
    const std::pair<const char*, const char*> cases[] = {{"club_search_event", "您搜索的牌友圈不存在"},
                                                         {"club_exit_event", "请求退出亲友圈失败"},
                                                         {"club_room_tables_event", "请求错误!"},
                                                         {"club_dismiss_table_event", "获取信息列表数据失败"},
                                                         {"club_kick_event", "踢人失败"},
                                                         {"club_setting_event", "设置馆名失败"},
                                                         {"club_my_record", "获取成员信息失败"},
                                                         {"club_delete_all_group_event", "请求错误!"}};
    for (const auto& [id, words] : cases) {
        EXPECT_THAT(told_of(id, vague), ElementsAre("box " + std::string(words)));
        EXPECT_THAT(told_of(id, worded), ElementsAre("box 再说")) << id;
    }

    // These events have their own listeners in the screens, so each is noted by a short word to
    // show whether it was raised along with a box or instead of one.
    note(ui_notify_club_info_faild, [](auto&) { return "no list"; });
    note(ui_notify_club_create, [](auto&) { return "founded"; });
    note(ui_notify_club_diamond_info_succes, [](auto&) { return "cards"; });
    // A failed club list is told twice, to the player in a box and to the screens by an event.
    EXPECT_THAT(told_of("club_info_event", vague), ElementsAre("box 获取亲友圈信息失败", "no list"));
    // The event for a founded club is raised even for code 300, and no box is shown.
    EXPECT_THAT(told_of("request_club_create", vague), ElementsAre("founded"));
    // Even an answer with no code at all is passed on here.
    EXPECT_THAT(told_of("club_diamond_info_event", json::object()), ElementsAre("cards"));
    // A refused update of the room's news leaves no trace.
    EXPECT_THAT(told_of("club_room_newinfo_event", vague), ElementsAre());
}

// The event comes in all three cases; the box depends on the rank. Rank 10 is the owner, whose
// leaving dissolves the club, and it is understood as text as well as a number. Without a rank
// there is no box. The room's name arrives percent-encoded and is decoded for the words.
TEST_F(club_protocol, leaving_is_told_by_the_rank_that_the_answer_names) {
    note(ui_notify_club_apply_exit_succes, [](auto&) { return "left"; });
    const auto left = [&](json data) { return told_of("club_exit_event", {{"code", 200}, {"data", data}}); };
    EXPECT_THAT(left({{"rank", "10"}, {"roomName", "%E8%8C%B6"}}),
                ElementsAre("left", "box 你已解散 茶 亲友圈"));
    EXPECT_THAT(left({{"rank", 8}, {"roomName", "%E8%8C%B6"}}),
                ElementsAre("left", "box 你已退出 茶 亲友圈"));
    EXPECT_THAT(left({{"roomName", "a"}}), ElementsAre("left"));
}

// A connection that never stood has no words of its own.
TEST_F(club_protocol, a_founding_that_times_out_is_told) {
    g_client.CURRENT_SCENE = app_state::hall;
    json no_words = "";
    // was_sent is false, so the text can't come from the answer; the box has to be the fixed
    // perhaps_booked.
    events().raise(core_notify_http_response_failed,
                   {.event_name = "request_club_create", .response_data = no_words, .was_sent = false});
    EXPECT_THAT(take_told(), ElementsAre("box " + std::string(perhaps_booked)));
}

// The visits lean on this: a screen that offered too much would be refused there.
TEST_F(club_protocol, the_stand_in_refuses_what_a_rank_does_not_allow) {
    using enum club_manager_action;
    // Two clubs of the hall in which the player's rank differs, so a single session can try both.
    constexpr int as_member = 23456, as_manager = 34567;
    // dump() keeps the JSON quotes around the text, which is why the expected words below have
    // quotes of their own.
    note(core_notify_http_response_failed, [](auto& failure) { return failure.response_data.dump(); });
    // The first two are tried as a plain member, the others as a manager, so the hall has to look
    // at the rank and not just at membership.
    const std::function<void()> too_much[] = {[] {
                                                  request_members({as_member, member_list_kind::banned});
                                              },
                                              [] { request_dismiss_table(as_member, 500110); },
                                              [] { request_dismiss_table(as_manager, 500112); },
                                              [] { request_dele_wanfa(as_manager, 31); },
                                              [] {
                                                  request_member_operation(as_manager, {2010, ban});
                                              },
                                              [] {
                                                  request_member_operation(as_manager, {2010, appoint});
                                              },
                                              [] {
                                                  request_member_operation(as_manager, {2001, kick});
                                              },
                                              [] {
                                                  request_save_info({as_manager, "别的名字", "", {}, {}});
                                              },
                                              [] { request_cleanup({as_manager}, 2010); },
                                              [] {
                                                  request_stop_watch({as_manager, false});
                                              }};
    for (const auto& request : too_much) {
        request();
        // These requests really go to the hall, so its answer has to be let in before anything can
        // be checked.
        wait(0);
        // The refusal may stand among other notes. Subtracting the array from the element's
        // address gives the index of the case that failed.
        EXPECT_THAT(take_told(), testing::Contains("\"您没有权限进行此操作\"")) << &request - too_much;
    }
}

TEST_F(club_protocol, a_search_reaches_both_lists) {
    // Makes a listener that answers with the list's name only if the found members are marked as a
    // search; an ordinary page would show up as "a page" and fail the test.
    const auto as = [](const char* list) {
        return [list](const member_answer& found) { return found.isSearch ? list : "a page"; };
    };
    note(ui_notify_club_member_succes, as("members"));
    note(ui_notify_group_member_success, as("candidates"));
    // One answer raises both events, because the request doesn't say which of the two lists is
    // open.
    EXPECT_THAT(told_of("club_search_member_event", {{"code", 200}}), ElementsAre("members", "candidates"));
}

TEST_F(club_protocol, permissions_come_as_an_object_or_its_text_and_broken_ones_not_at_all) {
    // The value may be the number 1 or the text "1"; both must give the same map.
    const manager_rules kicks = {{club_permission::managerKick, 1}};
    EXPECT_EQ(find_manager_rules({{"managerRules", {{"managerKick", "1"}}}}), kicks);
    EXPECT_EQ(find_manager_rules({{"managerRules", R"({"managerKick":1})"}}), kicks);
    // The cases are null, a number, text holding an array, and text that isn't complete JSON. The
    // result is no map at all rather than an empty one, so a caller can tell unreadable
    // permissions from an object that names none.
    for (const json& broken : {json(), json(7), json("[1]"), json("{")})
        EXPECT_EQ(find_manager_rules({{"managerRules", broken}}), std::nullopt) << broken;
}

}  // namespace
}  // namespace lumora
