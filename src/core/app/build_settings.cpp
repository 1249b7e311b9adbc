/*
 * Keeps one settings object for the process, filled at first use from a generated table of names,
 * members and texts. The build's own values and those set later by name both go through set(),
 * where the member's type picks how the text is read.
 */
#include "core/app/build_settings.h"

#include "core/wire/parse_number.h"

namespace lumora {

namespace {

struct setting {
    std::string_view name;
    std::variant<std::string build_settings::*, bool build_settings::*, int build_settings::*> member;
    std::string_view of_this_build;  // empty: as the member begins
};

constexpr setting all_settings[] = {
#include "build_settings.inc"  // written by cmake/build_settings.cmake
};

void read_into(std::string& member, std::string_view value) { member = value; }
// Just the exact text `false` turns it off: `0` or an empty text gives true.
void read_into(bool& member, std::string_view value) { member = value != "false"; }
// Text that is no number gives 0, not the value from before.
void read_into(int& member, std::string_view value) { member = parse_number<int>(value).value_or(0); }

void set(build_settings& in, const setting& which, std::string_view value) {
    std::visit([&](auto member) { read_into(in.*member, value); }, which.member);
}

build_settings as_built() {
    build_settings built;
    for (const setting& each : all_settings)
        if (!each.of_this_build.empty()) set(built, each, each.of_this_build);
    return built;
}

}  // namespace

build_settings& the_build() {
    static build_settings settings = as_built();
    return settings;
}

bool set_build_setting(std::string_view name, std::string value) {
    const auto found = std::ranges::find(all_settings, name, &setting::name);
    if (found == std::end(all_settings)) return false;
    set(the_build(), *found, value);
    return true;
}

}  // namespace lumora
