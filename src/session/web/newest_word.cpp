#include "session/web/newest_word.h"

namespace lumora {

namespace {

std::int64_t last_moment = 0;
std::int64_t answered = 0;  // when the answer that is being heard was asked for; 0 while there is none

}  // namespace

std::int64_t next_moment() { return ++last_moment; }

std::int64_t holds_since() { return answered ? answered : next_moment(); }

answer_heard::answer_heard(std::int64_t asked) : before(std::exchange(answered, asked)) {}
answer_heard::~answer_heard() { answered = before; }

bool newest_word::note() {
    const std::int64_t since = holds_since();
    if (since < newest) return false;
    newest = since;
    return true;
}

}  // namespace lumora
