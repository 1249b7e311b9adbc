#include "core/views/unasked.h"

#include "core/views/view.h"
#include "engine/scene/touches.h"
#include "engine/screen.h"

namespace lumora {

bool is_asked_for() { return the_screen().hears_player() || awaited_answer::heard; }

void wait_unless_asked_for(view& question) {
    constexpr double moment = 0.8;  // seconds
    if (is_asked_for()) return;
    question.set_deaf(true);
    question.after(moment, [&question] { question.set_deaf(question.closing()); });
}

void let_eyes_follow(node& changed) { let_rest(changed, 0.5); }

}  // namespace lumora
