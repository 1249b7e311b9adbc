/*
 * Tells what follows from a player's press from what comes by itself, and keeps a question that
 * opens unasked deaf for a moment.
 */
#include "core/views/unasked.h"

#include "core/views/view.h"
#include "engine/scene/touches.h"
#include "engine/screen.h"

namespace lumora {

bool is_asked_for() { return the_screen().hears_player() || awaited_answer::heard; }

void wait_unless_asked_for(view& question) {
    constexpr double for_surprise = 0.8, for_answer = 0.3;  // seconds
    if (the_screen().hears_player()) return;
    const double moment = is_asked_for() ? for_answer : for_surprise;
    question.set_deaf(true);
    // A question that began to close within the moment stays deaf.
    question.after(moment, [&question] { question.set_deaf(question.closing()); });
}

void let_eyes_follow(node& changed) { let_rest(changed, 0.5); }

}  // namespace lumora
