/*
 * Keeps a list of the sounds that were started and passes each order on to a mixer, unless it is
 * muted. Whether a sound goes on is read from that list and the_clock() alone; nothing comes back
 * from the mixer. A new sound first clears out the effects whose time is up, and volumes are
 * clamped before they are stored or passed on.
 */
#include "engine/sound/sound.h"

#include "engine/sound/mixer.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr double longest_effect = 15;  // seconds

sound_player* current = nullptr;

// Not a number plays nothing.
float audible(float volume) { return volume > 0 ? std::min(volume, 1.0f) : 0; }

bool goes_on(const sound_player::playing_sound& one) {
    // Started at 100, an effect counts until just before 115.
    return one.looping || the_clock().now() < one.since + longest_effect;
}

}  // namespace

sound_player::sound_player(bool muted) : output(muted ? nullptr : std::make_unique<mixer>()) {
    current = this;
}
sound_player::~sound_player() { current = nullptr; }

sound_id sound_player::play(std::string_view name, float volume, bool looping) {
    forget_ended();
    const std::string file = files().full_path(name);
    if (file.empty()) {
        log_warning_once("no sound in " + std::string(name));
        return no_sound;
    }
    volume = audible(volume);
    // ++last comes first, so the entry and the calls below share the new id; the first is 1.
    started.push_back({++last, file, volume, looping, the_clock().now()});
    if (output && looping) output->loop(last, file, volume);
    if (output && !looping) output->play(last, file, volume);
    return last;
}

void sound_player::set_volume(sound_id id, float volume) {
    const auto found = std::ranges::find(started, id, &playing_sound::id);
    if (found == started.end()) return;
    found->volume = audible(volume);
    if (output) output->set_volume(id, found->volume);
}

void sound_player::stop(sound_id id) {
    // Only an id that was still in the list reaches the mixer.
    if (std::erase_if(started, [=](const playing_sound& one) { return one.id == id; }) && output)
        output->stop(id);
}

void sound_player::stop_all() {
    // playing() gives a copy, so stop() can erase from started meanwhile.
    for (const playing_sound& one : playing()) stop(one.id);
}

bool sound_player::playing(sound_id id) const {
    return std::ranges::any_of(started,
                               [=](const playing_sound& one) { return one.id == id && goes_on(one); });
}

std::vector<sound_player::playing_sound> sound_player::playing() const {
    std::vector<playing_sound> going;
    std::ranges::copy_if(started, std::back_inserter(going), goes_on);
    return going;
}

void sound_player::forget_ended() { started = playing(); }

sound_player& sounds() { return *current; }

}  // namespace lumora
