#include "mahjong/robots/robot_player.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "engine/system/settings.h"
#include "table/events.h"

namespace lumora::mahjong {

namespace {

constexpr const char* greetings_key = "CHECK_FIRST_GREET_INDEX";  // how often this device has been greeted
constexpr int hello = 1;
constexpr double rest_seconds = 3;

// What stands there twice comes twice as often.
template <class Value>
Value pick(std::initializer_list<Value> among) {
    return among.begin()[random_between(0, int(among.size()) - 1)];
}

int any_prop() { return random_between(0, 9); }

}  // namespace

RobotPlayer::RobotPlayer(int seat, int user, int phrases) : seatId(seat), uid(user), chat_max(phrases) {}

void RobotPlayer::setLimite() {
    is_limited = true;
    clearViewDealy();
}

bool RobotPlayer::rolls(int chance) const { return !is_limited && random_between(1, 100) < chance; }

// ---- the checks

// A newcomer is greeted more often, and in words.
bool RobotPlayer::checkFirstgGreet(const RobotPlayer* target) {
    const std::int64_t greeted = settings().integer(greetings_key);
    if (!rolls(greeted <= 1 ? 90 : 60)) return false;
    settings().set_integer(greetings_key, greeted + 1);
    const bool by_face = greeted > 1 && random_between(1, target ? 3 : 4) == 1;
    delayViewFun("checkFirstgGreet", 2, [=, this] {
        if (by_face)
            faceChat(random_between(0, 4));
        else
            playLangChat(greeted == 0 ? hello : pick({1, 3, 5}));
    });
    return true;
}

bool RobotPlayer::checkFirstgGreetBack(int place, const RobotPlayer& greeter) {
    using enum shown;
    if (!rolls(place == 1 ? 50 : 10)) return false;
    const double wait = 2 * place + 2;
    switch (pick({phrase, face, prop, prop, phrase})) {
        case phrase:
            delayViewFun("checkFirstgGreetBack", wait, [this] { playLangChat(pick({1, 3, 4, 5})); });
            break;
        case face:
            delayViewFun("checkFirstgGreetBack2", wait, [this] { faceChat(random_between(0, 5)); });
            break;
        case prop:
            delayViewFun("checkFirstgGreetBack3", wait,
                         [this, at = greeter.uid] { hudongChat(any_prop(), at); });
    }
    return true;
}

std::optional<RobotPlayer::shown> RobotPlayer::checkAutoFace(const RobotPlayer* target) {
    using enum shown;
    if (!rolls(80)) return {};
    const shown kind = target ? pick({phrase, face, prop, prop, prop}) : pick({phrase, face});
    if (kind == phrase) playLangChat(random_between(1, chat_max));
    if (kind == face) faceChat(random_between(0, 9));
    if (kind == prop) hudongChat(pick({1, 4, 5, 6, 7}), target->uid);
    return kind;
}

bool RobotPlayer::checkAutoFaceBack(shown kind, const RobotPlayer& thrower) {
    if (!rolls(kind == shown::prop ? 80 : 50)) return false;
    delayViewFun("checkAutoFaceBack", 3, [this, at = thrower.uid] { hudongChat(any_prop(), at); });
    return true;
}

bool RobotPlayer::hitBackHudong(int thrower) { return hit_back("hitBackHudong", 80, for_props, thrower); }

bool RobotPlayer::hitBackChat(int sender) { return hit_back("hitBackChat", 50, for_words, sender); }

bool RobotPlayer::hit_back(const std::string& name, int chance, patience& left, int at) {
    if (left.used >= left.most || !rolls(chance)) return false;
    ++left.used;
    delayViewFun(name, random_between(2, 4), [this, at] { hudongChat(any_prop(), at); });
    return true;
}

bool RobotPlayer::checkAutoQiDao() {
    if (!rolls(70)) return false;
    qidaoChat(pick({10, 10, 10, 10, 10, 12, 13}));
    return true;
}

bool RobotPlayer::checkAutoTimeFast(int place) {
    using enum shown;
    if (!rolls(80 - 30 * (place - 1))) return false;
    if (pick({phrase, prop, phrase, phrase}) == prop)
        hudongChat(pick({0, 4, 9, 9, 4}), get_my_id());
    else
        delayViewFun("checkAutoTimeFast", place, [this] { playLangChat(pick({2, 6})); });
    return true;
}

// ---- showing

void RobotPlayer::playLangChat(int phrase) { emit(chat_kind::phrase, phrase); }

void RobotPlayer::faceChat(int face) { emit(chat_kind::face, face); }

void RobotPlayer::hudongChat(int prop, int target) {
    if (get_room_user_by_id(target)) emit(chat_kind::prop, prop, target);
}

void RobotPlayer::emit(int msgcode, int number, int target) {
    if (is_limited || chat_ing || uid == get_my_id() || !get_room_user_by_id(uid)) return;
    chat_ing = true;
    delayViewFun("chatIngLimite", rest_seconds, [this] { chat_ing = false; });
    events().raise(ui_notify_user_chatting_robote, {.msgcode = msgcode,
                                                    .userId = uid,
                                                    .chairID = seatId,
                                                    .duration = double(number),
                                                    .toUserId = target,
                                                    .len = uid,
                                                    .buff = {}});
}

void RobotPlayer::delayViewFun(const std::string& name, double seconds, std::function<void()> call) {
    the_clock().cancel(std::exchange(viewDelayTimeList[name], the_clock().after(seconds, std::move(call))));
}

void RobotPlayer::clearViewDealy() {
    for (const auto& [name, pending] : std::exchange(viewDelayTimeList, {})) the_clock().cancel(pending);
}

}  // namespace lumora::mahjong
