// For what comes or changes by itself, under a finger that is busy with something else.
#pragma once

namespace lumora {

class node;
class view;

// While it lives, an answer is heard that the player waits for. What opens now is no surprise to him.
class awaited_answer {
public:
    explicit awaited_answer(bool is_his = true) : before(std::exchange(heard, is_his)) {}
    ~awaited_answer() { heard = before; }
    awaited_answer(const awaited_answer&) = delete;
    awaited_answer& operator=(const awaited_answer&) = delete;

private:
    friend bool is_asked_for();
    static inline bool heard = false;
    bool before;
};

// Whether this very call follows from a press of his, or from the answer to one.
bool is_asked_for();

// Called by the opened() of questions and notices. What no press of his has opened takes every touch for a
// moment, and hears none. After an answer that he waits for that is no longer than his eyes need: a press
// that comes sooner was meant for what lay there before.
void wait_unless_asked_for(view& question);

// For a row, a card or a button that stands for something else from now on. The player has to see that first:
// a press that began before, or begins in the next moment, chooses nothing.
void let_eyes_follow(node& changed);

}  // namespace lumora
