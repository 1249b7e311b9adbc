// Ends a process the way a flat battery does: between two changes of the disk.
#pragma once

namespace lumora {

// Counts from now on, and ends this process right before the given one. Returns how many there were until
// now.
int end_before_change(int which);

// Runs the call in a process of its own; what it returned, or nothing if it ended early.
std::optional<int> in_own_process(const std::function<int()>& call);

}  // namespace lumora
