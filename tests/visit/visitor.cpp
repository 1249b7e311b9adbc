/*
 * Plays the user of the running client: finds nodes by path, waits until they can be reached,
 * sends touches and keys to the screen, and passes the time in between. Waiting goes frame by
 * frame through wait_while, which asks for an obstacle, steps the client and checks the log. The
 * log sink only collects warnings and secrets; check_warnings turns them into failures later.
 * Looking works on the scene as it is at that moment, so nodes found before a pass may be gone
 * after it.
 */
#include "visit/visitor.h"

#include <cxxabi.h>

#include <thread>

#include "core/views/view.h"
#include "engine/controls/controls.h"
#include "engine/engine.h"
#include "engine/scene/tree.h"
#include "engine/screen.h"

namespace lumora {

namespace {

constexpr double frame_seconds = 1. / 60;

// The last name has to be the node's own; the rest may match any node above it, tried one by one.
// So "msg_box/bt_ok" also finds a bt_ok that lies in a frame within msg_box.
bool matches(const node& one, std::string_view path) {
    const std::size_t slash = path.rfind('/');
    if (one.name() != path.substr(slash == path.npos ? 0 : slash + 1)) return false;
    if (slash == path.npos) return true;
    for (const node* above = one.parent(); above; above = above->parent())
        if (matches(*above, path.substr(0, slash))) return true;
    return false;
}

// Null for a node without a text of its own, which differs from an empty text. The pointer leads
// into the node.
const std::string* own_text(const node& one) {
    if (auto* text = dynamic_cast<const label*>(&one)) return &text->text();
    if (auto* digits = dynamic_cast<const digit_label*>(&one)) return &digits->text();
    if (auto* field = dynamic_cast<const edit_box*>(&one)) return &field->text();
    return nullptr;
}

std::string rounded(float value) { return std::to_string(std::lround(value)); }

// The stand-in's session ids and open ids begin so, and the tokens with which scripts answer for a phone.
bool holds_secret(const std::string& line) {
    for (const char* secret : {"session-", "guest-", a_token, a_phone_number, an_identity_number})
        if (line.find(secret) != line.npos) return true;
    return false;
}

}  // namespace

// Unnamed nodes above are left out. A node without a name ends its path with a slash, as in
// "msg_box/".
std::string path_of(const node& one) {
    std::string path = one.name();
    for (const node* above = one.parent(); above; above = above->parent())
        if (!above->name().empty()) path = above->name() + "/" + path;
    return path;
}

void each_below(const node& from, const std::function<void(const node&)>& see) {
    see(from);
    for (auto& child : from.children()) each_below(*child, see);
}

// A node lies below itself, too.
bool lies_below(const node& one, const node& above) {
    for (const node* at = &one; at; at = at->parent())
        if (at == &above) return true;
    return false;
}

const node* front_dialog(const node& scene) {
    const node* front = nullptr;
    // The cast needs no check, as shown_views returns nothing but views.
    for (const node* one : shown_views(scene))
        if (static_cast<const view*>(one)->is_dialog() && (!front || tree::in_front(*one, *front)))
            front = one;
    return front;
}

std::vector<const node*> within_reach(node& scene) {
    std::vector<const node*> found;
    const rect window{{}, the_screen().design_size()};
    const node* front = front_dialog(scene);
    each_below(scene, [&](const node& one) {
        if (!one.touchable() || !one.shown()) return;
        const vec2 middle = visitor::middle_of(one);
        // What is neither in the front dialog nor before it counts as out of reach, even where a
        // touch would find it.
        const bool behind_a_dialog = front && !lies_below(one, *front) && !tree::in_front(one, *front);
        // Stricter than obstacle(): the touch has to find this very node, not one above or below
        // it. A button covered at its middle is left out.
        if (!behind_a_dialog && window.contains(middle) && tree::touched_at(scene, middle) == &one)
            found.push_back(&one);
    });
    return found;
}

std::vector<const node*> shown_views(const node& scene) {
    std::vector<const node*> found;
    each_below(scene, [&](const node& one) {
        const auto* screen = dynamic_cast<const view*>(&one);
        if (screen && !screen->closing() && one.shown()) found.push_back(&one);
    });
    return found;
}

std::string class_of(const node& one) {
    // The demangled name is allocated with malloc, so it has to be freed, not deleted.
    const std::unique_ptr<char, decltype(&std::free)> whole(
        abi::__cxa_demangle(typeid(one).name(), nullptr, nullptr, nullptr), std::free);
    std::string name = whole.get();
    // Each part is taken out once, where it first occurs: "lumora::mahjong::game_view" becomes
    // "mahjong::game_view".
    for (const std::string_view part : {"lumora::", "(anonymous namespace)::"})
        if (const std::size_t at = name.find(part); at != name.npos) name.erase(at, part.size());
    return name;
}

visitor::visitor(booter boot, std::filesystem::path folder, bool real_time)
    : boot(std::move(boot)), pictures(std::move(folder)), real_time(real_time) {
    // The sink holds this visitor's address, which is why visitors can't be copied. It passes each
    // line on to the sink that was there before, and it stores what it finds instead of throwing
    // in the middle of the client's logging.
    before = set_log_sink([this](severity how, const std::string& line) {
        if (how == severity::warning && minds_warnings) warnings.push_back(line);
        if (holds_secret(line)) told_secret = line;
        if (before) before(how, line);
    });
}

visitor::~visitor() {
    // The client goes first, while its companions still exist and its last lines can still be
    // heard. Then the old sink returns, as this one would point to a dead visitor.
    client.reset();
    set_log_sink(before);
}

void visitor::start() {
    if (client) return;
    client = boot();
    pass(frame_seconds);
}

void visitor::restart() {
    // The old client has to end before the new one is made; with it still there, start() would do
    // nothing. Companions stay, so the servers remember what happened before.
    client.reset();
    start();
}

node* visitor::scene() const { return the_screen().scene(); }

// --- time

void visitor::pass(double seconds) {
    if (!real_time) return the_engine().pass(seconds);
    // A frame takes what it takes, so that the client's clock keeps up with the real one under load.
    using wall = std::chrono::steady_clock;
    // Shared by all calls, so time spent between two of them goes into the next frame. If 50 ms
    // have gone by since the last one, there is no sleep and the client steps by 50 ms.
    static auto last = wall::now();
    for (double gone = 0; gone < seconds;) {
        std::this_thread::sleep_until(last + std::chrono::duration<double>(frame_seconds));
        const auto now = wall::now();
        const double passed = std::chrono::duration<double>(now - std::exchange(last, now)).count();
        the_engine().step(passed);
        gone += passed;
    }
}

void visitor::wait_while(const std::function<std::string()>& hindered) {
    double waited = 0;
    // Asks before any time passes, so what is already in order costs no frame. A failure tells the
    // latest reason, not the first. With a patience of 1 it comes after about sixty frames.
    for (std::string why = hindered(); !why.empty(); why = hindered()) {
        if (waited > patience) throw step_failed(why);
        pass(frame_seconds);
        // An unexpected warning ends the wait at once and is told instead of the obstacle, which
        // it often explains.
        check_warnings();
        waited += frame_seconds;
    }
}

void visitor::until(const std::string& what, const std::function<bool()>& holds) {
    wait_while([&] { return holds() ? "" : what; });
}

// --- finding

std::vector<node*> visitor::shown(std::string_view path) const {
    std::vector<node*> found;
    // There is no scene before the client starts; then nothing is found.
    if (scene())
        each_below(*scene(), [&](const node& one) {
            if (one.shown() && matches(one, path)) found.push_back(const_cast<node*>(&one));
        });
    return found;
}

node* visitor::find(const std::string& path) const {
    const auto found = shown(path);
    if (found.size() <= 1) return found.empty() ? nullptr : found[0];
    std::string all = path + " names several nodes:";
    for (node* one : found) all += "\n  " + path_of(*one);
    // Thrown through any wait that called this: several matches fail at once and are not waited
    // out.
    throw step_failed(all);
}

node& visitor::wait_for(const std::string& path) {
    node* found = nullptr;
    // Each look overwrites the pointer, so the result comes from the last one, and until() returns
    // only when it isn't null.
    until(path + " does not show", [&] { return (found = find(path)) != nullptr; });
    return *found;
}

bool visitor::sees_text(const std::string& text) const {
    bool seen = false;
    if (scene())
        each_below(*scene(), [&](const node& one) {
            const std::string* own = own_text(one);
            seen |= own && one.shown() && own->find(text) != own->npos;
        });
    return seen;
}

std::string visitor::text_of(const node& one) {
    const std::string* text = nullptr;
    each_below(one, [&](const node& inner) {
        // The first text in drawing order wins, and the node itself comes first.
        if (!text) text = own_text(inner);
    });
    return text ? *text : "";
}

// --- doing

vec2 visitor::middle_of(const node& one) {
    const rect area = one.window_bounds();
    return area.origin + vec2{area.size.width, area.size.height} * 0.5f;
}

std::string visitor::obstacle(const node& one) const {
    const vec2 middle = middle_of(one);
    if (!rect{{}, the_screen().design_size()}.contains(middle)) return "it lies off the screen";
    if (the_screen().guards(middle)) return "it hears nobody yet";
    const node* reached = tree::touched_at(*scene(), middle);
    if (!reached) return "nothing there takes touches";
    // Either may lie within the other: a label is reached when the button around it takes the
    // touch, and a button when something in it does.
    return lies_below(*reached, one) || lies_below(one, *reached) ? ""
                                                                  : path_of(*reached) + " lies before it";
}

void visitor::press(const std::string& path, double held_for) {
    std::optional<vec2> at;
    wait_while([&] {
        const node* one = find(path);
        if (!one) return path + " does not show";
        const auto before = std::exchange(at, middle_of(*one));
        // Rest is judged by two looks a frame apart, less than 1 apart in place. The first look
        // has nothing to compare with and says "it moves", so at least one frame passes before the
        // press.
        const bool rests = before && distance(*before, *at) < 1;
        const std::string why = rests ? obstacle(*one) : "it moves";
        return why.empty() ? why : path + " can't be pressed: " + why;
    });
    // Set by now, as the wait ends only after a look that found the node at rest.
    press(*at, held_for);
}

void visitor::press(vec2 at, double held_for) {
    the_screen().press(at);
    // At least one frame lies between press and release, even when nothing is to be held.
    pass(std::max(held_for, frame_seconds));
    the_screen().release(at);
    pass(frame_seconds);
}

void visitor::aim_at(vec2 at) {
    while (the_screen().guards(at)) pass(frame_seconds);
}

void visitor::tap(vec2 at) {
    aim_at(at);
    press(at);
}

void visitor::drag(vec2 from, vec2 to) {
    constexpr int moves = 12;
    aim_at(from);
    the_screen().press(from);
    for (int i = 1; i <= moves; ++i) {
        pass(frame_seconds);
        // One move a frame, 0.2 seconds in all. A drag by 120 goes in steps of 10, and the twelfth
        // lands on the goal, where the finger is lifted.
        the_screen().drag(from + (to - from) * (static_cast<float>(i) / moves));
    }
    pass(0.2);  // the finger rests, so that nothing runs on
    the_screen().release(to);
    pass(frame_seconds);
}

void visitor::type(const std::string& text) {
    // The focus has to come from an earlier step, such as a press on the field.
    if (!the_screen().focus()) throw step_failed("no field is being typed into");
    the_screen().type(text);
    pass(frame_seconds);
}

void visitor::key(const std::string& name) {
    the_screen().key(name);
    pass(frame_seconds);
}

// --- telling

std::filesystem::path visitor::save_picture(const std::string& name) {
    const auto file = pictures / (name + ".png");
    // A name may contain folders, as "lobby/open" does.
    std::filesystem::create_directories(file.parent_path());
    std::optional<bool> saved;
    the_screen().capture(file, [&](bool well) { saved = well; });
    // The capture reports through the callback while a frame is drawn; a step of 0 draws one
    // without moving the clock. A report that never came counts as a failure, like a bad one.
    the_engine().step(0);
    if (!saved.value_or(false)) throw step_failed("the picture " + file.string() + " could not be saved");
    return file;
}

std::string visitor::tree(const node* from) const {
    if (!from) from = scene();
    std::string lines;
    // The indent is passed by value, so that a node's children are set in but its siblings are
    // not. Unnamed nodes get no line, and their children stand where they would have stood.
    const std::function<void(const node&, std::string)> tell = [&](const node& one, std::string indent) {
        if (!one.name().empty()) {
            const rect area = one.window_bounds();
            lines += indent + one.name() + "  " + rounded(area.origin.x) + "," + rounded(area.origin.y) +
                     " " + rounded(area.size.width) + "x" + rounded(area.size.height);
            if (!one.visible()) lines += " hidden";
            if (one.touchable()) lines += " touch";
            if (const std::string* text = own_text(one)) lines += " \"" + *text + "\"";
            lines += "\n";
            indent += "  ";
        }
        for (auto& child : one.children()) tell(*child, indent);
    };
    if (from) tell(*from, "");
    return lines;
}

// Adding 0 makes the entry if it is new and keeps the count if the same part is announced again.
void visitor::announce(std::string part_of_warning) { announced[std::move(part_of_warning)] += 0; }

void visitor::check_warnings() {
    // Looked at before the warnings, and cleared, so that one secret fails one check only.
    if (!told_secret.empty()) throw step_failed("a secret in the log: " + std::exchange(told_secret, {}));
    const auto all = std::exchange(warnings, {});
    for (auto& line : all) {
        // A line counts for one part only, the first in alphabetical order that it contains.
        const auto known = std::find_if(announced.begin(), announced.end(),
                                        [&](auto& one) { return line.find(one.first) != line.npos; });
        if (known == announced.end()) throw step_failed("a warning that was not announced: " + line);
        ++known->second;
    }
}

void visitor::check_announced() const {
    for (auto& [part, times] : announced)
        if (times == 0) throw step_failed("the announced warning never came: " + part);
}

}  // namespace lumora
