/*
 * Keeps track of the phone in use, stores secrets as files, and shapes what passes between app and
 * host: answers into JSON objects, calls into Java class names and signatures.
 */
#include "host/device/phone.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/wire/read_json.h"
#include "engine/system/files.h"
#include "engine/system/guard.h"
#include "host/device/desktop_phone.h"

namespace lumora {

namespace {

phone* current = nullptr;

// The name is hashed into one flat file name, whatever characters it has. Writing, reading and
// forgetting must share this path.
std::filesystem::path place_of(const std::string& name) { return "protected/" + to_md5(name); }

}  // namespace

// Each phone remembers the one before it and puts it back at its end, so phones must end in
// reverse order of their making.
phone::phone() : before(std::exchange(current, this)) {}
phone::~phone() { current = before; }

phone& the_phone() {
    // Its constructor sets current, so the return below has a phone even when none was made
    // before.
    if (!current) static desktop_phone always_there;
    return *current;
}

bool phone::keep_secret(const std::string& name, const std::string& secret) {
    return files().write(place_of(name), secret);
}

std::string phone::secret(const std::string& name) const {
    // A secret that cannot be read looks the same as an empty one.
    return read_whole((files().writable() / place_of(name)).string()).value_or("");
}

void phone::forget_secret(const std::string& name) { files().remove(place_of(name)); }

void phone::answer(const phone_callback& waiting, const nlohmann::json& what) {
    if (waiting) guarded("an answer of the phone", [&] { waiting(what); });
}

// Takes an object as it is, or a text that holds one, such as {"battery_percent": 80}. Lists,
// numbers and empty texts give nothing.
std::optional<nlohmann::json> answered_object(const nlohmann::json& answer) {
    if (answer.is_object()) return std::optional(answer);
    if (!answer.is_string() || answer == "") return {};
    auto decoded = parse_json(answer.get_ref<const std::string&>(), "an answer of the phone");
    return decoded && decoded->is_object() ? decoded : std::nullopt;
}

std::string java_class(const phone_call& what) {
    return what.whose == phone_call::host::device ? "HostJni/JniHelper" : "HostJni/ChannelHelper";
}

// One type for each argument, in order: a single callback gives "(I)V", and a call without
// arguments that gives a number "()I". The table must follow the order of the value's
// alternatives.
std::string java_signature(const phone_call& what) {
    static constexpr const char* types[] = {"Ljava/lang/String;", "I", "Z", "I"};  // a callback is a handle
    std::string signature = "(";
    for (const phone_argument& each : what.arguments) signature += types[each.value.index()];
    return signature + (what.result == phone_call::gives::number ? ")I" : ")V");
}

}  // namespace lumora
