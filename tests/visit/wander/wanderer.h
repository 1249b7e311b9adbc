// Somebody who presses, types, drags and waits at random, wherever he can, while others are at work. He fails
// on an uncaught error, on a screen from which no press leads on or that does not show what the hall has, at
// a table without a way on, and when a request names another row than the one that was pressed.
#pragma once

#include <set>

#include "visit/truth/pointing.h"
#include "visit/wander/curiosity.h"
#include "visit/wander/others.h"

namespace lumora {

class wanderer {
public:
    wanderer(visitor& who, unsigned seed, bool rough);
    ~wanderer();

    void walk(int steps);

    std::set<std::string> met;  // views by their classes, and states

private:
    void step();
    bool is_tired_of_table() const { return steps_at_table > table_patience; }
    void press(vec2 at, double held_for = 0);
    void press_something();
    void hurry_table();
    void dial_the_room();
    void drag_somewhere();
    void type_something();
    void answer_the_phone(bool loses_calls);
    void log_in_again();
    void watch_client();
    void find_way_out();
    void hold_to_way_on();
    void compare_with_hall();
    void note(std::string what);

    visitor& who;
    luck chance;
    others neighbours;
    pointing finger;
    curiosity wishes{chance};
    bool rough;
    struct of_the_client {
        std::string error;
        bool has_quit = false;
    };
    std::shared_ptr<of_the_client> heard = std::make_shared<of_the_client>();  // the hooks may outlive us
    std::vector<std::string> trail;
    int steps_at_table = 0;
    int table_patience = 300;
    std::map<std::string, int> calls_heard;  // of the phone, by method
};

}  // namespace lumora
