/*
 * Keeps all values as texts in a map and follows each change in a journal on the disk. Getters
 * read only the map and parse the text on demand; setters turn their value into text and pass it
 * to store(), which appends a line or, where that fails, writes the whole file anew. The flag
 * complete ties the two together: while it is false the map is ahead of the file, and the next
 * store() has to rewrite.
 */
#include "engine/system/settings.h"

#include <fcntl.h>
#include <unistd.h>

#include <charconv>

#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

// Set by the constructor and cleared by the destructor; settings() may be called only in between.
setting_store* current = nullptr;

// The file is a journal: one line a value, the later one counts. A killed process, a full disk or a battery
// that falls out can cut the last line short; what has no end was never stored.

constexpr std::pair<char, char> escapes[] = {{'\\', '\\'}, {'\n', 'n'}, {'\t', 't'}, {'\0', '0'}};

// Tab and newline part the fields and the lines, so neither may stand raw in a key or value. A
// zero byte is escaped too, which lets load() take a raw one for damage.
std::string escaped(std::string_view text) {
    std::string out;
    for (const char c : text) {
        const auto found = std::ranges::find(escapes, c, &std::pair<char, char>::first);
        if (found == std::end(escapes))
            out += c;
        else
            out.append({'\\', found->second});
    }
    return out;
}

std::string unescaped(std::string_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto found = text[i] == '\\' && i + 1 < text.size()
                               ? std::ranges::find(escapes, text[i + 1], &std::pair<char, char>::second)
                               : std::end(escapes);
        // A backslash before an unknown letter, or at the very end, stands for itself: \q stays
        // \q, while \n becomes a newline.
        out += found == std::end(escapes) ? text[i] : (++i, found->first);
    }
    return out;
}

std::string record_of(const std::string& key, const std::string& value) {
    return escaped(key) + '\t' + escaped(value) + '\n';
}

template <class Number>
std::string written(Number value, auto... format) {
    char text[400];  // the longest double without an exponent
    return {text, std::to_chars(text, std::end(text), value, format...).ptr};
}

}  // namespace

setting_store::setting_store(std::filesystem::path file) : file(std::move(file)) {
    load();
    current = this;
}

setting_store::~setting_store() { current = nullptr; }

void setting_store::load() {
    const std::string journal_text = read_whole(file.string()).value_or("");
    std::string_view rest = journal_text;
    std::size_t lines = 0;
    // Only what ends in a newline counts. Of "a⇥1⏎b⇥2", with ⇥ a tab and ⏎ a newline, a is taken,
    // and the rest marks the file as incomplete.
    for (std::size_t end; (end = rest.find('\n')) != rest.npos; rest.remove_prefix(end + 1), ++lines) {
        const std::string_view line = rest.substr(0, end);
        const std::size_t tab = line.find('\t');
        if (tab == line.npos || line.find('\0') != line.npos)
            complete = false;
        else
            values[unescaped(line.substr(0, tab))] = unescaped(line.substr(tab + 1));
    }
    if (!rest.empty()) complete = false;
    if (!complete) log_info("mended ", file.string(), ", of which a part was never written");
    // Repeated changes leave old lines behind. With 10 values the file is written anew from the
    // 121st line on, which keeps it in proportion to what it holds.
    if (!complete || lines > 100 + 2 * values.size()) complete = rewrite();
}

// Before the file is written anew: all that this window has stored is in there, and what others have since.
void setting_store::take_in_others() {
    // An incomplete file is older than the map, and loading it would put old values back over new
    // ones.
    if (complete) load();
}

void setting_store::store(const std::string& key, std::string value) {
    const auto [place, fresh] = values.try_emplace(key);
    // An equal value is skipped only if the file surely has it, so storing it again after a failed
    // write tries again. A new key is written even when its value is empty, or has() would lose it
    // at the next start.
    if (!fresh && complete && place->second == value) return;
    place->second = std::move(value);
    // A failed append may leave half a line behind; the rewrite then replaces the file as a whole.
    complete = (complete && append(record_of(key, place->second))) || rewrite();
}

// Opened each time: a second window of the client may have put another file in its place.
bool setting_store::append(const std::string& record) {
    const int journal = ::open(file.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (journal < 0) return false;
    // One call for the whole line, put at the end as it is at that moment. A line written only in
    // part counts as a failure.
    const bool written = ::write(journal, record.data(), record.size()) == ssize_t(record.size());
    ::close(journal);
    return written;
}

bool setting_store::rewrite() {
    std::string all;
    for (const auto& [key, value] : values) all += record_of(key, value);
    return write_whole(file, all);
}

const std::string& setting_store::stored(const std::string& key) const {
    static const std::string none;
    const auto found = values.find(key);
    return found == values.end() ? none : found->second;
}

std::int64_t setting_store::integer(const std::string& key) const {
    const std::string& text = stored(key);
    std::int64_t value = 0;
    // Stops at the first character that doesn't fit, and leaves the zero when there is no number
    // or one too large: "2.5" reads as 2, "abc" as 0.
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

double setting_store::number(const std::string& key) const {
    const std::string& text = stored(key);
    double value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

// Goes by the number, so "0.5" is true, but the word "true" is not.
bool setting_store::flag(const std::string& key) const { return number(key) != 0; }
std::string setting_store::text(const std::string& key) const { return stored(key); }
bool setting_store::has(const std::string& key) const { return values.contains(key); }

void setting_store::set_integer(const std::string& key, std::int64_t value) { store(key, written(value)); }
void setting_store::set_number(const std::string& key, double value) {
    // Otherwise 100000 could become "1e+05", which integer() would read as 1.
    store(key, written(value, std::chars_format::fixed));  // so that it also reads as an integer
}
void setting_store::set_flag(const std::string& key, bool value) { store(key, value ? "1" : "0"); }
void setting_store::set_text(const std::string& key, std::string value) { store(key, std::move(value)); }

void setting_store::overwrite(const std::map<std::string, std::string>& texts) {
    take_in_others();
    std::string records;
    for (const auto& [key, text] : texts) records += record_of(key, values[key] = text);
    // Lines may be appended only behind a whole one; behind a cut one the first of them would run
    // into it. Even if they are taken, complete stays false, so that the next store() writes the
    // file anew.
    const bool ends_well = complete;
    complete = rewrite();
    if (!complete && ends_well) append(records);  // a full disk may still take these
}

void setting_store::clear(const std::set<std::string>& but) {
    // Loaded first, so that the keys that stay keep the value another window may have given them.
    take_in_others();
    std::erase_if(values, [&but](const auto& value) { return !but.contains(value.first); });
    complete = rewrite();
}

setting_store& settings() { return *current; }

}  // namespace lumora
