/*
 * Turns answers and pushes about clubs and friends into notices for the views, and remembers what
 * they need later. The constructor subscribes to web answers and to both kinds of chat push. The
 * newest chat ids go to the phone's stored settings, while the clubs' member lists and the
 * friends' dots are held in maps here. A club's list must be marked before its members can be
 * found or updated.
 */
#include "widgets/dormant/friend_data.h"

#include "core/player/stored_settings.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "session/events.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int success = 200;
constexpr int last_state = 2;

}  // namespace

friend_data::friend_data(int myid) : myid(myid) {
    listen(core_notify_http_response_successful, [this](const http_response& answer) {
        if (answer.event_name == "club_info_event") hear_club_list(answer.response_data);
    });
    listen(ui_notify_club_chat_new_msg,
           [this](const json& push) { hear_chat(push, "agId", ui_notify_friend_club_item_show_dot); });
    listen(ui_notify_friend_chat_new_msg,
           [this](const json& push) { hear_chat(push, "userId", ui_notify_friend_friend_item_show_dot); });
}

void friend_data::hear_club_list(const json& answer) {
    if (read_int(answer, "code") != success)
        return show_finish_tip("获取棋牌馆信息失败，您可以试试重启本弹窗~");
    // The list may stand at the top of the answer or inside `data`; the top one wins.
    const json& rooms = read_list(has(answer, "rooms") ? answer : read_object(answer, "data"), "rooms");
    events().raise(ui_notify_friend_act_myclub, json{{"code", success}, {"message", rooms}});
}

// ---- chats

template <class Dot>
void friend_data::hear_chat(const json& push, const char* whose, event<Dot> dot) {
    const auto number = find_int(push, whose), id = find_int(push, "id");
    if (read_int(push, "code") != success || !number || !id) return;
    // Stored before the notice goes out, so a listener that asks for the last chat already gets
    // this id.
    user_storage_data(chat_key(whose, *number), *id);
    events().raise(dot, {*number, *id});
}

// Several players may share a phone.
std::string friend_data::chat_key(const char* whose, int number) const {
    // `whose` keeps clubs and friends with equal numbers apart: player 5 has last_chat_5_agId_12
    // and last_chat_5_userId_12.
    return "last_chat_" + std::to_string(myid) + "_" + whose + "_" + std::to_string(number);
}

int friend_data::last_club_chat(int agId) const { return user_get_data(chat_key("agId", agId), 0); }

int friend_data::last_friend_chat(int userId) const { return user_get_data(chat_key("userId", userId), 0); }

void friend_data::mark_friend_chat_dot(int userId, bool is_show) {
    const auto dot = table_friend_chat_dot.find(userId);
    // A friend without an entry is ignored, not added. The exchange stores the new state and tells
    // whether it changed. If one of two lit dots goes out, the notice still says true.
    if (dot == table_friend_chat_dot.end() || std::exchange(dot->second, is_show) == is_show) return;
    const bool any = std::ranges::any_of(table_friend_chat_dot, [](const auto& one) { return one.second; });
    events().raise(ui_notify_friend_card_show_redot, {any});
}

// ---- members

void friend_data::mark_data_member(int agId, json members, int onLineNum, int totalNum) {
    // Marking replaces the club's whole record. Since only arrays get in, the code that walks
    // `members` can count on a list.
    if (agId < 0 || !members.is_array()) return;
    all_data_member_marks[agId] = {
        {"members", std::move(members)}, {"onLineNum", onLineNum}, {"totalNum", totalNum}};
}

const json* friend_data::get_data_member(int agId) const {
    const auto found = all_data_member_marks.find(agId);
    return found == all_data_member_marks.end() ? nullptr : &found->second;
}

// Listeners get a copy: one of them may mark the club anew.
void friend_data::update_data_member_state(int agId, int userId, int state) {
    if (!find_data_member_user(agId, userId) || state < 0 || state > last_state) return;
    json& record = all_data_member_marks[agId];
    int changed = 0;
    // A member listed twice is changed in both places, and then two notices go out, each with both
    // changes in it.
    for (json& member : record["members"]) {
        if (read_int(member, "userId") != userId) continue;
        member["onLine"] = state;
        ++changed;
    }
    json told = record;
    while (changed-- > 0) events().raise(ui_notify_friend_update_list_member, {told, agId});
}

const json* friend_data::find_data_member_user(int agId, int userId) const {
    const json* record = get_data_member(agId);
    if (!record || userId <= 0) return nullptr;
    // at() finds its key because mark_data_member() writes `members` into every record.
    for (const json& member : record->at("members"))
        if (read_int(member, "userId") == userId) return &member;
    return nullptr;
}

std::optional<bool> friend_data::is_match_member_user(int agId, const std::string& text) const {
    return get_data_member(agId) && !text.empty() ? std::optional(false) : std::nullopt;
}

}  // namespace lumora
