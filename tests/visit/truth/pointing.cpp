/*
 * Notes the numbered rows under each press and checks that later requests name the same numbers.
 * finger_down climbs from the touched node and files each number under its kind in pointed_at;
 * judge_requests takes the web requests not yet judged and throws step_failed on one that names
 * another. Kinds that a press does not touch keep their number, so mail_3 still counts when a
 * button in a dialog is pressed next. Requests have to be judged before pointed_at changes, which
 * finger_down and lose_track see to themselves.
 */
#include "visit/truth/pointing.h"

#include "core/wire/read_json.h"
#include "engine/scene/tree.h"
#include "engine/screen.h"
#include "engine/system/clock.h"
#include "stand_in/answers.h"
#include "visit/truth/screens.h"

namespace lumora {

namespace {

struct pointed_request {
    const char *path, *field, *kind;
};

constexpr pointed_request pointed_requests[] = {
    {"/api/room/managerOperate", "kickId", "member"},
    {"/api/room/managerOperate", "userId", "member"},
    {"/api/room/managerOperate", "applyId", "applicant"},
    {"/api/room/dismissTable", "tableId", "table"},
    {"/api/room/deleteRule", "ruleId", "rule"},
    {"/api/table/quickJoin", "ruleId", "rule"},
    {"/api/room/deleteGroup", "groupId", "group"},
    {"/api/room/deleteGroupUser", "groupId", "group"},
    {"/api/room/addGroupUser", "userId", "candidate"},
    {"/api/mail/reward", "mailId", "mail"},
    {"/vip/inviteOperate", "mailId", "mail"},
    {"/api/ticket/ticketExchange", "mallId", "goods"},
};

// Rows are named so: member_2003.
std::optional<std::pair<std::string, int>> numbered(const std::string& name) {
    // Cut at the last bar, since a kind may have bars itself: item_c_1 gives item_c and 1.
    const std::size_t bar = name.rfind('_');
    const auto number = bar == name.npos ? std::nullopt : parse_number<int>(name.substr(bar + 1));
    return number ? std::optional(std::pair(name.substr(0, bar), *number)) : std::nullopt;
}

// In the query, in the JSON of the form, or in the JSON within the query.
std::optional<int> number_in(const web_question& asked, const std::string& field) {
    if (asked.query.contains(field)) return number_asked(asked, field);
    // parse is told not to throw: text that is no JSON comes back as something other than an
    // object and is passed over.
    for (const std::string& text : {parse_query(asked.body)["data"], text_asked(asked, "actionParam")})
        if (const auto told = nlohmann::json::parse(text, nullptr, false);
            told.is_object() && has(told, field))
            return read_int(told, field);
    return {};
}

}  // namespace

void pointing::finger_down(vec2 at) {
    judge_requests();  // those of the press before
    node& scene = *the_screen().scene();
    if (the_screen().guards(at)) return;
    if (the_clock().now() < lists_rest_at) return pointed_at.clear();
    const node* touched = tree::touched_at(scene, at);
    // The climb goes outward, so where two nodes of one kind are nested, the outer number stays.
    for (const node* one = touched; one; one = one->parent()) {
        if (one->name() == "bt_kown") return pointed_at.clear();  // refused: what showed before still shows
        if (const auto row = numbered(one->name())) pointed_at[row->first] = row->second;
        if (const std::string id = text_on(*one, "label_user_id"); id.starts_with("ID:"))  // a member's card
            pointed_at["member"] = parse_number<int>(id.substr(3)).value_or(0);
        if (one->name() != "club_view") continue;
        if (const auto rule = rule_pointed_at(hall, *one, *touched)) pointed_at["rule"] = *rule;
        break;
    }
}

void pointing::lose_track() {
    constexpr double longest_glide = 1.5;
    judge_requests();
    pointed_at.clear();
    lists_rest_at = the_clock().now() + longest_glide;
}

void pointing::judge_requests() {
    // judged moves on before judge can throw, so a request that failed is not judged again by the
    // next call.
    for (const auto& all = hall.web.asked(); judged < all.size();) judge(all[judged++]);
}

void pointing::judge(const web_question& asked) const {
    if (text_asked(asked, "actionParam").find("\"remark\"") != std::string::npos)
        return;  // is sent when the finger leaves its field, for another row maybe
    // One path may stand in several lines: managerOperate is checked for kickId, userId and
    // applyId in turn. A field that is not sent, or a kind that was not pointed at, passes.
    for (const auto& [path, field, kind] : pointed_requests) {
        if (asked.path != path) continue;
        const auto named = number_in(asked, field);
        const auto meant = pointed_at.find(kind);
        if (named && meant != pointed_at.end() && *named != meant->second)
            throw step_failed(std::string(path) + " names " + kind + " " + std::to_string(*named) +
                              ", but the finger was on " + std::to_string(meant->second));
    }
}

}  // namespace lumora
