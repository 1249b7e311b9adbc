/*
 * Plays small animations described in JSON. Files are parsed once into a registry by name, and
 * clips share what was parsed. play() builds a stage with an image for each part, and an endless
 * action on that stage calls advance(), which moves the time on, shows the moment and reports the
 * end of a cycle. hold() and resume() end and begin that action, while the time and the parts
 * stay. For a looping clip, find_rest() works out how long the action may idle between pictures.
 */
#include "engine/scene/clip.h"

#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "engine/scene/key_frames.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

using json = nlohmann::ordered_json;

namespace {

// By the file's name without folder and ending.
std::map<std::string, std::shared_ptr<const json>>& registered() {
    static std::map<std::string, std::shared_ptr<const json>> all;
    return all;
}

std::string name_of(const std::string& path) { return std::filesystem::path(path).stem().string(); }

std::shared_ptr<const json> read_clip(const std::string& path) {
    const auto text = files().read(std::filesystem::path(path).replace_extension(".json").string());
    // Comments are allowed in the file. Broken text does not throw but gives a discarded value,
    // which is no object and so ends in the log line.
    const json read = text ? json::parse(*text, nullptr, false, true) : json();
    const auto movements = read.is_object() ? read.find("movements") : read.end();
    // An empty list is refused because play() falls back on the first movement.
    if (read.is_object() && movements != read.end() && movements->is_object() && !movements->empty())
        return std::make_shared<const json>(read);
    log_warning_once("there is no clip " + path);
    return nullptr;
}

}  // namespace

struct clip::part {
    handle<image> shown;
    std::vector<node_track> tracks;
    std::vector<std::string> flips;
    double each = 0.1;
    std::array<vec2, 2> corners_were{};
    int opacity_was = 0;

    // Since it was last asked: in units, with four shades of opacity for one.
    float change() {
        if (!shown) return 0;
        // Two opposite corners show a turn or a change of size as well as a move. The first call
        // measures from the zeros that the part was made with.
        const std::array corners{shown->to_window({}),
                                 shown->to_window({shown->size().width, shown->size().height})};
        const auto before = std::exchange(corners_were, corners);
        const int faded = std::abs(shown->opacity() - std::exchange(opacity_was, shown->opacity()));
        return std::max({distance(corners[0], before[0]), distance(corners[1], before[1]), float(faded) / 4});
    }

    void show_at(double time) {
        if (!shown) return;
        for (auto& track : tracks) track.apply(*shown, time);
        if (flips.empty()) return;
        // The small addition makes up for rounding: 0.3 / 0.1 comes out just under 3 and would
        // show the picture before.
        const auto turn = static_cast<std::size_t>(time / each + 1e-6) % flips.size();
        if (shown->picture() != flips[turn]) shown->show_picture(flips[turn]);
    }
};

bool clip::add_file(const std::string& path) {
    auto read = read_clip(path);
    if (!read) return false;
    registered()[name_of(path)] = std::move(read);
    return true;
}

// Clips already made keep their file through the shared pointer.
void clip::drop_file(const std::string& path) { registered().erase(name_of(path)); }
void clip::drop_files() { registered().clear(); }

std::unique_ptr<clip> clip::make(const std::string& name) {
    const auto found = registered().find(name);
    if (found == registered().end()) {
        log_warning_once("no clip is registered as " + name);
        return nullptr;
    }
    return std::unique_ptr<clip>(new clip(found->second));
}

std::unique_ptr<clip> clip::from_file(const std::string& path) {
    // A registered name is not read again, so files of the same name in different folders count as
    // one.
    return registered().contains(name_of(path)) || add_file(path) ? make(name_of(path)) : nullptr;
}

clip::clip(std::shared_ptr<const json> read) : file(std::move(read)) {
    set_anchor({0.5f, 0.5f});
    if (file->contains("size")) {
        const vec2 size = read_vec2((*file)["size"]);
        set_size({size.x, size.y});
    }
}

void clip::play(const std::string& movement, bool looping) {
    const json& all = file->at("movements");
    const auto found = all.find(movement);
    const json& chosen = found == all.end() ? all.begin().value() : *found;

    if (stage) stage->remove();
    stage = add<node>();
    // Before the parts are added, since add_parts() places them from the centre of this size: in
    // 200 by 100, an "at" of [10, -20] is (110, 30).
    stage->set_size(size());
    parts.clear();
    loops = looping;
    time = 0;
    // Kept above 0, since advance() takes the remainder by it.
    length = std::max(0.01, chosen.value("seconds", 1.));
    // A value of the wrong type throws; the parts made before it stay and are played.
    try {
        add_parts(chosen.value("parts", json::array()), *stage);
    } catch (const std::exception& wrong) {
        log_warning("clip movement ", movement, ": ", wrong.what());
    }
    show_moment();
    // The old action went with the old stage. With its id still set, resume() would do nothing.
    ticking = 0;
    resume();
}

void clip::add_parts(const json& list, node& to) {
    for (auto& from : list) {
        auto& shown = to.add<image>(from.value("picture", ""));
        auto made = std::make_shared<part>(part{shown});
        if (from.contains("flip")) made->flips = from["flip"].get<std::vector<std::string>>();
        // Kept above 0, since show_at() divides by it.
        made->each = std::max(0.001, from.value("each", made->each));
        const vec2 centre{to.size().width / 2, to.size().height / 2};
        const vec2 place = centre + (from.contains("at") ? read_vec2(from["at"]) : vec2{});
        shown.set_position(place);
        if (from.contains("anchor")) shown.set_anchor(read_vec2(from["anchor"]));
        if (from.contains("color")) shown.set_color(parse_color(from["color"].get<std::string>()));
        for (auto& [key, value] : from.items())
            if (key != "at" && node_track::knows(key)) made->tracks.emplace_back(key, value, place);
        // Before the parts within it are added, so that one with flips has its first picture by
        // then.
        made->show_at(0);
        parts.push_back(std::move(made));
        if (from.contains("parts")) add_parts(from["parts"], shown);
    }
}

void clip::show_moment() {
    for (auto& one : parts) one->show_at(time);
}

void clip::hold() {
    // The id is cleared, so a second hold() passes 0, which node::stop ignores.
    if (stage) stage->stop(std::exchange(ticking, 0));
}

void clip::resume() {
    struct passing final : action::running {
        explicit passing(clip& what) : what(what) {}
        // Hands on the time since the last call: 0.5 after 0.3 gives 0.2. Each run starts again
        // from 0, so the time spent on hold is not counted.
        void at(node&, double seconds) override { what.advance(seconds - std::exchange(before, seconds)); }
        double idle(double) const override { return what.loops ? what.rest : 0; }
        clip& what;  // the parent of whom this runs on
        double before = 0;
    };
    if (!stage || ticking) return;
    ticking =
        stage->run({std::numeric_limits<double>::infinity(), [this]() -> std::unique_ptr<action::running> {
                        return std::make_unique<passing>(*this);
                    }});
}

void clip::advance(double seconds) {
    time += seconds * speed;
    const bool cycle_ends = time >= length;
    // With a length of 0.8, a loop goes from 0.85 to 0.05, while a clip played once stops at
    // exactly 0.8.
    if (cycle_ends) time = loops ? std::fmod(time, length) : length;
    {
        std::optional<decoration> calm;
        if (loops) calm.emplace();
        show_moment();
    }
    if (loops) find_rest(seconds);
    if (!cycle_ends) return;
    // Before the call, so that it finds playing() false and can start the clip anew.
    if (!loops) hold();

    const handle<> self = *this, played = stage;
    // A copy, since the call may set another through on_cycle() while it runs.
    if (const auto call = finished) call();
    const bool goes_on = loops || stays || ticking;  // it may have been started anew
    if (self && played && played->running() && !goes_on) remove();
}

// What creeps needs no new picture until it has come a unit further.
void clip::find_rest(double passed) {
    constexpr double longest = 0.1;
    // In seconds of the clock, hence the division: 0.1 left at double speed is 0.05. The upper
    // limit lets a part that stood still be noticed soon after it moves.
    rest = std::min(longest, (length - time) / speed);
    for (auto& one : parts) {
        // The time for one unit at the present pace: 3 units in 0.06 seconds give 0.02. Each part
        // is asked on every call, as change() measures from the last one.
        if (const float change = one->change(); change > 0) rest = std::min(rest, passed / change);
        if (!one->flips.empty()) rest = std::min(rest, (one->each - std::fmod(time, one->each)) / speed);
    }
    // Comes last, so that it holds however fast the parts move.
    rest = std::max(rest, decoration::rest);
}

void clip::on_cycle(std::function<void()> call) { finished = std::move(call); }

std::unique_ptr<node> flip_book(std::vector<std::string> pictures, double each) {
    auto book = std::make_unique<image>(pictures.empty() ? "" : pictures[0]);
    // The position is shared because every round copies this function for a new run; a plain
    // number would start at 0 each time.
    const auto turn = [pictures = std::move(pictures), at = std::make_shared<std::size_t>(0)](node& shown) {
        const decoration calm;
        // Counts up first, as picture 0 is shown from the start: three pictures go 1, 2, 0. The
        // cast holds because the action runs on the image made above.
        if (!pictures.empty()) static_cast<image&>(shown).show_picture(pictures[++*at % pictures.size()]);
    };
    book->run(for_ever(sequence(wait(each), call_with(turn))));
    return book;
}

}  // namespace lumora
