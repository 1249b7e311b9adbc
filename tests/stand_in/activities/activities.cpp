// The posters of what is going on, the red dots, and what a round counts for.
#include "stand_in/activities/activities.h"

#include "session/links/commands.h"

namespace lumora {

using nlohmann::json;

namespace {

// The jump targets differ in type on purpose of the data: numbers, the text "3" and a whole
// address. A client that reads only one of them would fail on this list.
json activity_list(stand_in_hall& hall, const web_question&) {
    const auto poster = [&hall](const char* title, const std::string& picture, json jump) {
        return json{{"title", title},
                    {"imgUrl", hall.web.url("/pictures/poster/" + picture + ".png")},
                    {"jumpUrlAddress", jump}};
    };
    return agreed(json::array({poster("房卡特惠", "cards-5", 1), poster("金币场", "coins-7", 5),
                               poster("亲友圈", "cards-2", "3"), poster("成为VIP", "present-2", 4),
                               poster("邀请好友", "present-1", 2),
                               poster("茶馆赛", "present-0", hall.web.url("/pages/contest"))}));
}

// Counted at the moment of asking, so a claimed reward lowers its number at the next request.
json red_dots(stand_in_hall& hall, const web_question&) {
    return agreed({{"taskReceive", tasks_to_claim(hall)},
                   {"signReceive", sign_ins_to_claim(hall)},
                   {"inviteReceive", invitations_to_claim(hall)}});
}

}  // namespace

// Every round counts as a deed, and one won by a self-drawn tile counts as a second deed too.
// Rounds outside a coin match end there, without a push.
void stand_in_hall::round_played(bool coin_match, bool self_drawn) {
    count_deed(*this, deed::round);
    if (self_drawn) count_deed(*this, deed::self_draw);
    if (!coin_match) return;
    count_coin_round(*this);
    // Sent after the counting, since a client that asks for its red dots on this push must find
    // the new numbers.
    push_from_center(CENTER_SERVER_PROTO::MSG_UPDATE_REDPOINT_PUSH, json::object());
}

void serve_activities(stand_in_hall& hall) {
    serve_json(hall, "/api/getActivityList", activity_list);
    serve_json(hall, "/api/task/taskRewardState", red_dots);
    // The services share one signature, so a new one only needs its name in this list.
    for (auto serve : {serve_documents, serve_mail, serve_sign_in, serve_tasks, serve_packets,
                       serve_invitations, serve_union})
        serve(hall);
}

}  // namespace lumora
