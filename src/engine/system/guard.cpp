/*
 * Keeps one process-wide hook that is told of exceptions caught at the engine's border, and falls
 * back on the log when the hook itself throws.
 */
#include "engine/system/guard.h"

#include "engine/system/log.h"

namespace lumora {

namespace {

void log_error(const std::string& where, const std::string& what) { log_warning(where, ": ", what); }

error_hook& current_hook() {
    static error_hook hook = log_error;
    return hook;
}

}  // namespace

error_hook set_error_hook(error_hook hook) {
    return std::exchange(current_hook(), hook ? std::move(hook) : error_hook(log_error));
}

void report_current_exception(const char* where) {
    std::string what = "unknown exception";
    try {
        // Throws the exception being handled once more to learn its type; outside a catch block
        // this would end the process.
        throw;
    } catch (const std::exception& error) {
        what = error.what();
    } catch (...) {
    }
    // A copy, so that the hook may replace itself while it runs.
    error_hook hook = current_hook();
    try {
        hook(where, what);
    } catch (...) {
        log_error(where, what + " (and the error hook failed)");
    }
}

}  // namespace lumora
