/*
 * Lets a script decide what the hall's entry offers as an update. One step publishes a version
 * built from packaged files, the other delays a file of it. Both reach the entry through the
 * visitor's companions, so what they set up lasts for the whole visit.
 */
#include "core/app/build_settings.h"
#include "engine/system/files.h"
#include "stand_in/hall.h"
#include "stand_in/update_store.h"
#include "visit/steps.h"

namespace lumora {

namespace {

using words = std::span<const script_word>;

update_store& store(visitor& who) {
    // Optional, because a companion is made without arguments and the store needs the entry.
    auto& kept = who.companion<std::optional<update_store>>();
    if (!kept) kept.emplace(who.companion<stand_in_hall>().entry);
    the_build().update_key = kept->update_key();
    return *kept;
}

std::string packaged(const std::string& name) {
    const auto bytes = read_whole(files().resources() / name);
    if (!bytes) throw step_failed("the package has no " + name);
    return *bytes;
}

std::string with_another_text(std::string file, const std::string& text, const std::string& other) {
    // Only the first occurrence is replaced.
    const std::size_t at = file.find(text);
    if (at == file.npos) throw step_failed("there is no " + text + " in it");
    return file.replace(at, text.size(), other);
}

void release(visitor& who, words said) {
    const std::string& name = said[1].text;
    // Words "2 a b" publish version 2, in which a has b's content; "2 a x y" publishes a's own
    // content with x turned into y.
    store(who).publish(int(number(said[0])),
                       {{name, said.size() > 3 ? with_another_text(packaged(name), said[2].text, said[3].text)
                                               : packaged(said[2].text)}});
}

void delay(visitor& who, words said) {
    who.companion<stand_in_hall>().entry.spoil(update_store::path(int(number(said[0])), said[1].text),
                                               {.delay = number(said[2])});
}

}  // namespace

const std::vector<visit_step>& update_steps() {
    static const std::vector<visit_step> all = {
        {"update",
         "VERSION NAME OTHER|\"TEXT\" \"OTHER\"   the hall offers a version in which the file has another "
         "one's content, or another text in it",
         3, release, true},
        {"late", "VERSION NAME SECONDS   that file of it comes so late", 3, delay, true},
    };
    return all;
}

}  // namespace lumora
