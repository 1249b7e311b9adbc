// A bad network and confused servers, for a rough walk: answers that are late, cut, refused or misshapen,
// links that break or lag, impolite tables, and pushes out of turn. All is sound again when it ends.
#pragma once

#include "stand_in/hall.h"
#include "visit/wander/luck.h"

namespace lumora {

class mischief {
public:
    mischief(stand_in_hall& hall, luck& chance);
    ~mischief();

    void strike();  // once, now

private:
    web_fault spoil(const web_reply& sound);
    void misshape(nlohmann::json& value);
    void break_link(stand_in_server& server);
    void mend_link();
    void turn_switch();
    void say_again(stand_in_server& server);
    void push_from_center();

    stand_in_hall& hall;
    luck& chance;
    stand_in_server* broken = nullptr;
    frame_clock::handle mending = 0;
    std::set<std::string> turned_on;  // of the impolite switches
};

}  // namespace lumora
