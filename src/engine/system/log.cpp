#include "engine/system/log.h"

#include <iostream>

namespace lumora {

namespace {

void to_terminal(severity how, const std::string& line) {
    std::cerr << (how == severity::warning ? "lumora: warning: " : "lumora: ") << line << '\n';
}

log_sink& current_sink() {
    static log_sink sink = to_terminal;
    return sink;
}

}  // namespace

log_sink set_log_sink(log_sink sink) {
    return std::exchange(current_sink(), sink ? std::move(sink) : log_sink(to_terminal));
}

void write_log(severity how, const std::string& line) {
    log_sink sink = current_sink();  // it may replace itself
    sink(how, line);
}

void log_warning_once(const std::string& line) {
    static std::unordered_set<std::string> written;
    if (written.insert(line).second) write_log(severity::warning, line);
}

}  // namespace lumora
