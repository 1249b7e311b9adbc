/*
 * Walks the resource folder, loading each sprite sheet on the way, then parses the JSON files one
 * by one and sorts them by shape: those with movements are played as clips, nearly all others are
 * loaded as layouts. Warnings that the fixture gathered on the way become failures at the end.
 */
#include "engine/controls/layout.h"
#include "engine/drawing/picture.h"
#include "engine/scene/clip.h"
#include "engine/system/files.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

using package = with_engine;

// All that the client ships, clips included.
TEST_F(package, loads_without_a_word) {
    const auto resources = files().resources();
    std::vector<std::string> names;
    for (auto& entry : std::filesystem::recursive_directory_iterator(resources)) {
        const std::string name = std::filesystem::relative(entry.path(), resources).string();
        if (name.ends_with(".plist")) pictures().load_sheet(name);
        if (name.ends_with(".json")) names.push_back(name);
    }
    // Counts layouts alone, so that a folder found nearly empty can't pass.
    int loaded = 0;
    for (auto& name : names) {
        // Parsed without exceptions and with comments allowed; a file that can't be read becomes
        // empty text, which is discarded and fails below.
        const auto text =
            nlohmann::ordered_json::parse(files().read(name).value_or(""), nullptr, false, true);
        const std::string first = text.is_object() && !text.empty() ? text.begin().key() : "";
        EXPECT_FALSE(text.is_discarded()) << name;
        if (text.contains("movements"))
            for (auto& [movement, parts] : text["movements"].items()) clip::from_file(name)->play(movement);
        if (text.contains("movements") || name == "theme/colors.json" || first.empty()) continue;
        EXPECT_TRUE(load_layout(name)) << name;
        ++loaded;
    }
    EXPECT_GT(loaded, 30);
    for (auto& warning : warnings) ADD_FAILURE() << warning;
}

}  // namespace
}  // namespace lumora
