// For what comes or changes by itself, under a finger that is busy with something else.
#pragma once

namespace lumora {

class node;
class view;

// Called by the opened() of questions and notices. What no press of the player has opened takes every touch
// for a moment, and hears none.
void wait_unless_asked_for(view& question);

// For a row, a card or a button that stands for something else from now on. The player has to see that first:
// a press that began before, or begins in the next moment, chooses nothing.
void let_eyes_follow(node& changed);

}  // namespace lumora
