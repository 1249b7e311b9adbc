// What can happen to a client while it changes the disk: a flat battery between two changes, and a disk that
// doesn't answer.
#pragma once

#include <atomic>

namespace lumora {

// Counts changes from now on, and ends this process right before the given one. Returns how many there were
// until now.
int end_before_change(int which);

// Runs the call in a process of its own; what it returned, or nothing if it ended early.
std::optional<int> in_own_process(const std::function<int()>& call);

// While it hangs, a downloaded file that is to take its place doesn't get there. A full one takes no more
// bytes.
enum class disk_state { works, full, hangs, hangs_and_is_waited_for };
inline std::atomic<disk_state> disk = disk_state::works;

}  // namespace lumora
