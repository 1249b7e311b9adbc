/*
 * Passes each line, shortened and escaped, to one replaceable sink, which is the terminal unless
 * another is set. The sink and the set of lines already written last as long as the process.
 */
#include "engine/system/log.h"

#include <iomanip>
#include <iostream>

#include "engine/system/clock.h"
#include "engine/system/letters.h"

namespace lumora {

namespace {

constexpr std::size_t longest_line = 4096;  // bytes

std::string escaped(std::string_view bytes) {
    constexpr const char* digits = "0123456789abcdef";
    std::string out;
    // The escape byte 27 becomes \x1b: 27 >> 4 is 1, and 27 & 15 is 11, the digit b.
    for (const unsigned char byte : bytes) out.append({'\\', 'x', digits[byte >> 4], digits[byte & 15]});
    return out;
}

std::string harmless(std::string_view line) {
    std::string out;
    std::string_view rest = line;
    // Checked before each letter, so none is cut in half; an escaped one of three bytes can take
    // 4095 bytes to 4107.
    while (!rest.empty() && out.size() < longest_line) {
        const std::string_view letter = take_letter(rest);
        out += is_control(letter) ? escaped(letter) : std::string(letter);
    }
    return rest.empty() ? out : out + "... (" + std::to_string(line.size()) + " bytes)";
}

void to_terminal(severity how, const std::string& line) {
    const std::tm now = the_world().local(std::int64_t(the_world().wall()));
    std::cerr << "lumora: " << std::put_time(&now, "%T ") << (how == severity::warning ? "warning: " : "")
              << line << '\n';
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
    sink(how, harmless(line));
}

void log_warning_once(const std::string& line) {
    static std::unordered_set<std::string> written;
    // The whole text is the key: a line with a changing number in it is written anew each time,
    // and the set grows with it.
    if (written.insert(line).second) write_log(severity::warning, line);
}

}  // namespace lumora
