// A press asks for what was under the finger. Remembers which row, card or floor the finger last came down
// on, and holds to it each request that names one. A press that the guard against double taps has swallowed
// points at nothing.
#pragma once

#include "visit/truth/facts.h"

namespace lumora {

class pointing {
public:
    explicit pointing(stand_in_hall& hall) : hall(hall), judged(hall.web.asked().size()) {}

    void finger_down(vec2 at);  // before each press
    void lose_track();          // a drag moves lists, and the next press may only stop them
    // Fails on a request since the last time that names another.
    void judge_requests();

private:
    void judge(const web_question& asked) const;

    stand_in_hall& hall;
    std::size_t judged = 0;                 // requests
    std::map<std::string, int> pointed_at;  // by kind: member, table, mail
    double lists_rest_at = 0;
};

}  // namespace lumora
