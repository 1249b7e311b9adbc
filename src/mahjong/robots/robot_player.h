// The scripted chat of one seat in a coin match. Each check rolls its chance and, at once or a little later,
// shows a phrase, face or prop on this client alone: nothing is sent. Owned by the manager while the seat is
// taken; what it still meant to show ends with it.
#pragma once

#include "engine/system/clock.h"

namespace lumora::mahjong {

class RobotPlayer {
public:
    enum class shown { phrase = 1, face = 2, prop = 3 };

    RobotPlayer(int seat, int user, int phrases);
    ~RobotPlayer() { clearViewDealy(); }
    RobotPlayer(const RobotPlayer&) = delete;

    const int seatId;
    const int uid;

    // His player has chatted by hand: silent from now on.
    void setLimite();
    bool limite() const { return is_limited; }

    // Each tells whether its roll succeeded, even where nothing can be shown then.
    bool checkFirstgGreet(const RobotPlayer* target);
    bool checkFirstgGreetBack(int place, const RobotPlayer& greeter);  // as the first or second to answer
    std::optional<shown> checkAutoFace(const RobotPlayer* target);
    bool checkAutoFaceBack(shown kind, const RobotPlayer& thrower);
    bool hitBackHudong(int thrower);
    bool hitBackChat(int sender);
    bool checkAutoQiDao();
    bool checkAutoTimeFast(int place);  // from 1; each later one is less likely to urge the player

private:
    struct patience {
        int used;
        int most;
    };

    bool rolls(int chance) const;
    bool hit_back(const std::string& name, int chance, patience& left, int at);

    void playLangChat(int phrase);
    void faceChat(int face);
    void hudongChat(int prop, int target);
    void qidaoChat(int prop) { hudongChat(prop, uid); }
    void emit(int msgcode, int number, int target = 0);

    void delayViewFun(const std::string& name, double seconds, std::function<void()> call);
    void clearViewDealy();

    int chat_max;
    patience for_props{0, random_between(2, 8)};
    patience for_words{0, random_between(2, 3)};
    bool chat_ing = false;  // has just shown something, and drops what comes now
    bool is_limited = false;
    std::map<std::string, frame_clock::handle> viewDelayTimeList;
};

}  // namespace lumora::mahjong
