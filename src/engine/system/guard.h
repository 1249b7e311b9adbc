// The border between engine and application: an exception that escapes from a timer, an event, a touch or an
// answer reaches the error hook, and the client goes on.
#pragma once

namespace lumora {

using error_hook = std::function<void(const std::string& where, const std::string& what)>;

// Owned by the engine; the default logs a warning. Returns the hook before.
error_hook set_error_hook(error_hook hook);

// Gives an exception that is being handled to the hook. For catch blocks.
void report_current_exception(const char* where);

// Runs the call; whether it came back without an exception.
template <class Call>
bool guarded(const char* where, Call&& call) {
    try {
        std::forward<Call>(call)();
        return true;
    } catch (...) {
        report_current_exception(where);
        return false;
    }
}

}  // namespace lumora
