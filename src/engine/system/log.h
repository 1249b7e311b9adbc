// What the client has to say about itself goes through here: to the terminal, and to whoever listens in a
// test. Never a session id, a token, a login code or an identity number.
#pragma once

namespace lumora {

enum class severity { info, warning };

using log_sink = std::function<void(severity, const std::string&)>;

// Replaces where lines go (the terminal at first) and returns the place before.
log_sink set_log_sink(log_sink sink);

// Lines quote servers and other players: a long one is cut, and control characters are escaped.
void write_log(severity how, const std::string& line);

// log_info("read ", path, " in ", seconds, " s")
template <class... Parts>
void log_info(const Parts&... parts) {
    std::ostringstream line;
    (line << ... << parts);
    write_log(severity::info, line.str());
}

// For what somebody should mend: a missing picture, a broken layout, an answer that does not parse.
template <class... Parts>
void log_warning(const Parts&... parts) {
    std::ostringstream line;
    (line << ... << parts);
    write_log(severity::warning, line.str());
}

// Each text at most once a process life; for things that are missed in every frame.
void log_warning_once(const std::string& line);

}  // namespace lumora
