// For screens whose goods, tasks or rewards are those of the hall's day.
#pragma once

namespace lumora {

class node;

// Called a few seconds into each new day, for as long as the screen stands.
void on_new_day(node& screen, std::function<void()> begun);

}  // namespace lumora
