/*
 * Makes the seated robot players chat, throw props and pray as a game goes on. follow() ties it to
 * a table's events: the start of a game picks random moments, counted in draws, and addStep()
 * fires what falls due. Real chat comes in through hear_chat(), which also bars its sender from
 * acting as a robot from then on. The actors are shuffled anew for each occasion, and nearly all
 * of it rests while isOpen is false.
 */
#include "mahjong/robots/robot_manager.h"

#include "core/app/application.h"
#include "core/app/hooks.h"
#include "core/games/shuffle.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "mahjong/events.h"
#include "table/events.h"

namespace lumora::mahjong {

namespace {

constexpr int last_thrown_prop = 9;  // the others are prayers

int hurry_second() { return random_between(6, 9); }

}  // namespace

// RobotMgr points here as long as the manager lives, and the destructor clears it, so there should
// be one manager at a time.
robot_manager::robot_manager(int phrases) : chat_max(phrases) { RobotMgr = this; }

robot_manager::~robot_manager() { RobotMgr = nullptr; }

void robot_manager::follow(node& table) {
    events().listen(table, ui_notify_game_ready_start, [this] { initGameStart(); });
    events().listen(table, ui_notify_user_chatting, [this](const table_chat& chat) { hear_chat(chat); });
    // Draws by anyone in the room count, so with four players step 10 falls in the third time
    // round.
    events().listen(table, ui_notify_user_fellcard, [this](const draw_move& draw) {
        if (get_room_user_by_id(draw.userId)) addStep();
    });
}

void robot_manager::addSeatId(int seat, int user) {
    if (!isOpen) return;
    // A seat that has an actor already keeps him; the user given is then not put in his place.
    RobotPlayer& actor = otherSeatIdList.try_emplace(seat, seat, user, chat_max).first->second;
    // Somebody who chatted before he was added here starts out barred.
    if (limiteUids.contains(user)) actor.setLimite();
}

// ---- the moments of a game

void robot_manager::initGameStart() {
    // hasGreet is left alone, since it has to carry over from one game to the next. A short game
    // may end before the later moments come, and they are then left out.
    curStep = 0;
    greet_step = random_between(1, 2);
    auto_step = random_between(10, 23);
    qidao_step = random_between(25, 50);
    turn_time_step = hurry_second();
    hurry_ups_left = random_between(3, 5);
}

void robot_manager::addStep() {
    // Counted even while closed. A moment is met by equality, so one that passed meanwhile is not
    // made up for.
    ++curStep;
    if (!isOpen) return;
    if (curStep == greet_step) checkGreet();
    if (curStep == auto_step) checkAutoFace();
    if (curStep == qidao_step) checkAutoQiDao();
}

// In every other game at most. The next answers only if the one before him has.
void robot_manager::checkGreet() {
    // A greeting in the last game is used up here and this game stays silent. If nobody greeted,
    // the flag is false and this game tries.
    if (std::exchange(hasGreet, false)) return;
    const actors those = candidates();
    if (those.empty()) return;
    RobotPlayer& greeter = *those.front();
    hasGreet = greeter.checkFirstgGreet(target_for(greeter));
    // The greeter is at 0, so the two after him may answer, and the first who keeps silent ends
    // it.
    for (int place = 1; hasGreet && place <= 2 && place < std::ssize(those); ++place)
        if (!those[place]->checkFirstgGreetBack(place, greeter)) break;
}

void robot_manager::checkAutoFace() {
    const actors those = candidates();
    if (those.empty()) return;
    RobotPlayer& actor = *those.front();
    RobotPlayer* target = target_for(actor);
    // The target is null when nobody else is seated, so checkAutoFace() must not report a prop
    // without one. The user's own seat can be a target but is never made to answer.
    if (actor.checkAutoFace(target) == RobotPlayer::shown::prop && target->uid != get_my_id())
        target->checkAutoFaceBack(RobotPlayer::shown::prop, actor);
}

void robot_manager::checkAutoQiDao() {
    if (const actors those = candidates(); !those.empty()) those.front()->checkAutoQiDao();
}

void robot_manager::setMyTurnTime(std::optional<int> seconds) {
    if (!isOpen) return;
    if (!seconds) thisTurnTime = false;
    // Once in a turn at most, and only on the exact second: with turn_time_step at 7, a call with
    // 8 does nothing and 7 sets it off. No seconds means the turn is over, which allows the next
    // hurry.
    if (thisTurnTime || seconds != turn_time_step || hurry_ups_left == 0) return;
    --hurry_ups_left;
    timeToFast();
    turn_time_step = hurry_second();
    thisTurnTime = true;
}

void robot_manager::timeToFast() {
    int place = 0;
    for (RobotPlayer* actor : candidates()) actor->checkAutoTimeFast(++place);
}

// ---- answers to real chat

void robot_manager::hear_chat(const table_chat& chat) {
    // Comes before the test for isOpen, so chat is remembered even while closed, and before the
    // answer, so the sender can't be picked to answer himself.
    setPlayerLimite(chat.userId);
    if (!isOpen) return;
    if (chat.msgcode != chat_kind::prop)
        hitBackChat(chat.userId);
    else if (chat.duration <= last_thrown_prop)
        hitBackHudong(chat.userId, chat.toUserId);
}

void robot_manager::setPlayerLimite(int user) {
    limiteUids.insert(user);
    if (RobotPlayer* actor = getPlayerByUid(user)) actor->setLimite();
}

void robot_manager::hitBackHudong(int sender, int target) {
    // The one who was hit answers himself, even if he is barred from acting otherwise.
    if (RobotPlayer* hit = getPlayerByUid(target)) hit->hitBackHudong(sender);
}

void robot_manager::hitBackChat(int sender) {
    if (const actors those = candidates(); !those.empty()) those.front()->hitBackChat(sender);
}

// ---- who acts

RobotPlayer* robot_manager::getPlayerByUid(int user) {
    for (auto& [seat, actor] : otherSeatIdList)
        if (actor.uid == user) return &actor;
    return nullptr;
}

// The pointers lead into otherSeatIdList, so use them at once and don't keep them past a change of
// seats.
robot_manager::actors robot_manager::shuffled(const std::function<bool(const RobotPlayer&)>& wanted) {
    actors those;
    for (auto& [seat, actor] : otherSeatIdList)
        if (wanted(actor)) those.push_back(&actor);
    gt::getRandomTable(those);
    return those;
}

robot_manager::actors robot_manager::candidates() {
    return shuffled([](const RobotPlayer& actor) { return actor.uid != get_my_id() && !actor.limite(); });
}

// Unlike candidates() this admits the user himself and barred players: they may be addressed,
// though they don't act.
RobotPlayer* robot_manager::target_for(const RobotPlayer& actor) {
    const actors others = shuffled([&](const RobotPlayer& other) { return other.uid != actor.uid; });
    return others.empty() ? nullptr : others.front();
}

void install_robots(module_hooks& hooks, int phrases) {
    // The application keeps the manager, and the hooks hold a plain reference to it, so it must
    // outlive them.
    robot_manager& manager = the_application().keep(std::make_shared<robot_manager>(phrases));
    hooks.robots.clearPlayer = [&manager] { manager.clearPlayer(); };
    hooks.robots.addSeatId = [&manager](int seat, int user) { manager.addSeatId(seat, user); };
    hooks.robots.removeSeatId = [&manager](int seat) { manager.removeSeatId(seat); };
}

}  // namespace lumora::mahjong
