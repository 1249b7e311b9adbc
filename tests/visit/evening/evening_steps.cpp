/*
 * Adds the step that reads its words into a match count, a seed and a choice of sound, then lets a
 * regular spend the evening.
 */
#include "visit/evening/evening_steps.h"

#include "visit/evening/regular.h"

namespace lumora {

namespace {

void spend_evening(visitor& who, std::span<const script_word> said) {
    unsigned seed = 1;
    bool sound = false;
    for (std::size_t at = 1; at < said.size(); ++at)
        if (said[at].text == "sound")
            sound = true;
        else if (said[at].text == "seed")
            seed = unsigned(whole(said, ++at));
        else
            throw step_failed("an evening knows no " + said[at].text);
    regular(who, seed, !sound).spend(whole(said, 0));
}

}  // namespace

const std::vector<visit_step>& evening_steps() {
    static const std::vector<visit_step> all = {
        {"evening", "MATCHES [seed N] [sound]  coin matches, friends and the club, by one with a purpose", 1,
         spend_evening},
    };
    return all;
}

}  // namespace lumora
