/*
 * Stands between the test program and the kernel, so that changes to the disk can be counted,
 * refused or held up. The wrappers pass through count(), which ends the process once the number
 * set by end_before_change is reached. in_own_process forks, so that just the child ends, and
 * turns its exit code into an empty result.
 */
#include "failing_disk.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include "temporary_folder.h"

namespace {

using lumora::disk;
using lumora::disk_state;

constexpr int ended_early = 99;
std::atomic<int> changes = 0;
std::atomic<int> last = 0;

void count() {
    // With last at 3, two changes go through and the third never reaches the kernel. _exit runs no
    // destructors, so nothing gets tidied up.
    if (++changes == last) _exit(ended_early);
}

template <class... Arguments>
auto system_call(long number, Arguments... arguments) {
    count();
    return int(::syscall(number, arguments...));
}

}  // namespace

// These take the place of the system's own in this program.
extern "C" {

ssize_t write(int file, const void* bytes, size_t size) {
    struct stat what = {};
    const bool is_on_disk = ::fstat(file, &what) == 0 && S_ISREG(what.st_mode);
    // Output to a terminal or a pipe isn't counted, or logging would shift the numbers.
    if (is_on_disk) count();
    if (is_on_disk && disk == disk_state::full) return errno = ENOSPC, -1;
    return ::syscall(SYS_write, file, bytes, size);
}

int rename(const char* from, const char* to) noexcept {
    if (disk == disk_state::hangs && std::string_view(from).ends_with(".upd")) {
        disk = disk_state::hangs_and_is_waited_for;
        // Returns once another state was stored and notified; a store alone needn't wake it.
        disk.wait(disk_state::hangs_and_is_waited_for);
    }
    return system_call(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0);
}
int mkdir(const char* path, mode_t mode) noexcept { return system_call(SYS_mkdirat, AT_FDCWD, path, mode); }
int unlink(const char* path) noexcept { return system_call(SYS_unlinkat, AT_FDCWD, path, 0); }
int unlinkat(int folder, const char* path, int flags) noexcept {
    return system_call(SYS_unlinkat, folder, path, flags);
}
}

namespace lumora {

int end_before_change(int which) {
    last = which;
    return changes.exchange(0);
}

std::optional<int> in_own_process(const std::function<int()>& call) {
    const temporary_folder left_behind;  // by a process that ends early
    const pid_t child = ::fork();
    if (child == 0) {
        ::setenv("TMPDIR", left_behind.path().c_str(), 1);
        _exit(call());
    }
    int status = 0;
    ::waitpid(child, &status, 0);
    // An exit code has eight bits, so the call may return 0 to 255, but not 99.
    if (WIFEXITED(status) && WEXITSTATUS(status) == ended_early) return std::nullopt;
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

}  // namespace lumora
