// Makes the other players of a coin match seem to chat: it chooses the moments of a game and who acts in
// them. Whoever has been seen chatting by hand is left alone until the app ends. Made at boot as `RobotMgr`;
// the room tells it who sits where.
#pragma once

#include "mahjong/robots/robot_player.h"

namespace lumora {
class node;
struct module_hooks;
struct table_chat;
}  // namespace lumora

namespace lumora::mahjong {

class robot_manager {
public:
    explicit robot_manager(int phrases);  // how many the chat has
    ~robot_manager();

    // The switch stays as the last mahjong table has set it.
    bool isOpen = false;

    // For as long as the table stands, hears its starts, draws and chat.
    void follow(node& table);

    void addSeatId(int seat, int user);
    void removeSeatId(int seat) { otherSeatIdList.erase(seat); }
    void clearPlayer() { otherSeatIdList.clear(); }

    void initGameStart();
    void addStep();  // somebody has drawn
    void hear_chat(const table_chat& chat);

    // Each count that the server pushes: the seconds left of the player's turn, or none in another's.
    void setMyTurnTime(std::optional<int> seconds);

private:
    using actors = std::vector<RobotPlayer*>;

    void checkGreet();
    void checkAutoFace();
    void checkAutoQiDao();
    void timeToFast();

    void setPlayerLimite(int user);
    void hitBackHudong(int sender, int target);
    void hitBackChat(int sender);

    RobotPlayer* getPlayerByUid(int user);
    actors shuffled(const std::function<bool(const RobotPlayer&)>& wanted);
    actors candidates();  // who may act
    RobotPlayer* target_for(const RobotPlayer& actor);

    int chat_max;
    std::map<int, RobotPlayer> otherSeatIdList;  // the player's own seat too
    std::set<int> limiteUids;

    // In draws since the game began; 0: no game has.
    int curStep = 0, greet_step = 0, auto_step = 0, qidao_step = 0;
    bool hasGreet = false;

    int turn_time_step = 0;  // the second at which the player is urged
    int hurry_ups_left = 0;
    bool thisTurnTime = false;  // he has been, in this turn
};

inline robot_manager* RobotMgr = nullptr;

void install_robots(module_hooks& hooks, int phrases);

}  // namespace lumora::mahjong
