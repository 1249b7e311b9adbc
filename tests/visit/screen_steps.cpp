/*
 * Holds the steps with which a script acts on the screen and checks it. Each is a function of the
 * visitor and the words of its line, and the table at the end ties it to a name and a help text.
 * Acting steps press, type or let time pass. Checking steps either wait until something holds or
 * look once and throw step_failed. What has to last from one step to another, such as resting
 * fingers, is kept by the visitor as a companion.
 */
#include <deque>
#include <iostream>

#include "engine/controls/controls.h"
#include "engine/engine.h"
#include "engine/scene/events.h"
#include "engine/screen.h"
#include "engine/sound/sound.h"
#include "engine/system/clock.h"
#include "visit/contrast.h"
#include "visit/flaws.h"
#include "visit/standstill.h"
#include "visit/steps.h"
#include "visit/table/at_table.h"

namespace lumora {

namespace {

using words = std::span<const script_word>;

// "x,y", in design units from the lower left.
std::optional<vec2> point(const script_word& word) {
    // The comma decides: "640,360" is a point, while a word without one gives nothing and is taken
    // as a node's path by the callers.
    const std::size_t comma = word.text.find(',');
    if (comma == word.text.npos) return {};
    return vec2{static_cast<float>(number({word.text.substr(0, comma)})),
                static_cast<float>(number({word.text.substr(comma + 1)}))};
}

vec2 place(visitor& who, const script_word& word) {
    const auto at = point(word);
    // A point is used as it is; a node is waited for, so time may pass in here.
    return at ? *at : visitor::middle_of(who.wait_for(word.text));
}

bool is_seen(visitor& who, const script_word& word) {
    // Quotes tell a text on the screen from the path of a node.
    return word.quoted ? who.sees_text(word.text) : !who.shown(word.text).empty();
}

void press(visitor& who, words given) {
    for (auto& word : given)
        if (const auto at = point(word))
            who.press(*at);
        else
            who.press(word.text);
}

void hold(visitor& who, words names) { who.press(names[0].text, names.size() > 1 ? number(names[1]) : 1); }

// Beside the one that other steps press with.
struct resting_fingers {
    // Number and place of each finger, oldest first. Both are needed again to release it.
    std::deque<std::pair<std::int64_t, vec2>> down;
    // Only grows, so a finger that comes down later never shares the number of one that still
    // rests.
    std::int64_t next = 0;
};

void rest(visitor& who, words given) {
    auto& fingers = who.companion<resting_fingers>();
    for (auto& word : given) {
        const vec2 at = place(who, word);
        the_screen().press(at, fingers.next);
        fingers.down.emplace_back(fingers.next++, at);
        // A frame passes after each finger, so they come down one after another.
        who.pass(1. / 60);
    }
}

void lift(visitor& who, words) {
    auto& down = who.companion<resting_fingers>().down;
    if (down.empty()) throw step_failed("no finger rests");
    // rest() appends at the back, so the front has rested longest: after "rest a b" the first lift
    // releases a.
    the_screen().release(down.front().second, down.front().first);
    down.pop_front();
    who.pass(1. / 60);
}

void drag(visitor& who, words given) {
    const vec2 from = place(who, given[0]);
    // "by" is a keyword only with a third word after it; otherwise it is the target's name. From
    // 640,300 "by 0,250" ends at 640,550.
    const bool by = given[1].text == "by" && given.size() > 2;
    who.drag(from, by ? from + place(who, given[2]) : place(who, given[1]));
}

void wheel(visitor& who, words given) {
    // The sign is turned, so that a positive number of notches in the script turns the wheel down.
    the_screen().turn_wheel(place(who, given[0]), {0, -static_cast<float>(number(given[1]))});
    who.pass(1. / 60);
}

void type(visitor& who, words given) {
    // With two words the node is pressed first, to give it the cursor. The text is the last word
    // in either case.
    if (given.size() > 1) who.press(given[0].text);
    who.type(given.back().text);
}

void see(visitor& who, words all) {
    // The words are waited for in turn, not together: the first may have gone again by the time
    // the last one shows.
    for (auto& word : all) who.until(word.text + " does not show", [&] { return is_seen(who, word); });
}

void gone(visitor& who, words all) {
    for (auto& word : all) who.until(word.text + " still shows", [&] { return !is_seen(who, word); });
}

void leave_app(visitor& who, words given) {
    events().raise(notify_app_background);
    // A second word, whatever it says, moves the clock in one step instead of letting the visitor
    // pass the time. Both ways lie between the two events, as the client has to hear of the
    // leaving before the return.
    if (given.size() > 1)
        the_clock().step(number(given[0]));
    else
        who.pass(number(given[0]));
    events().raise(notify_app_resume);
}

void freeze(visitor& who, words given) {
    std::vector<vec2> presses;
    // Places are found before the standstill, since waiting for a node may need time to pass.
    for (auto& word : given.subspan(1)) presses.push_back(place(who, word));
    if (presses.empty())
        the_engine().step(number(given[0]));
    else
        stand_still(number(given[0]), presses);
}

std::string size_of(const node& one) {
    // Rounded, so 355.6 by 116.2 reads "356x116". It is the node's own size, not the one it is
    // drawn at.
    return std::to_string(std::lround(one.size().width)) + "x" +
           std::to_string(std::lround(one.size().height));
}

// "hidden" holds for nodes that are not there too.
bool is_so(visitor& who, const std::string& path, const script_word& wanted) {
    // Has to come before the search below, which answers false for a missing node.
    if (wanted.text == "hidden" && !wanted.quoted) return who.shown(path).empty();
    const node* one = who.find(path);
    if (!one) return false;
    // Tested before the states, so a quoted "shown" is compared with the text and not taken as a
    // state.
    if (wanted.quoted) return visitor::text_of(*one) == wanted.text;
    const auto* box = dynamic_cast<const check_box*>(one);
    const auto* key = dynamic_cast<const button*>(one);
    // A word that begins with a digit is a size. front() needs at least one character, so an
    // unquoted word must not be empty.
    if (std::isdigit(wanted.text.front())) return size_of(*one) == wanted.text;
    if (wanted.text == "shown") return true;
    // On a node that is no image, the name of a picture matches nothing further down and ends as
    // an unknown state.
    if (const auto* drawn = dynamic_cast<const image*>(one); drawn && wanted.text.ends_with(".png"))
        return drawn->picture().ends_with(wanted.text);
    // A node that is no check box is neither checked nor unchecked, so both of these wait in vain.
    if (wanted.text == "checked") return box && box->checked();
    if (wanted.text == "unchecked") return box && !box->checked();
    // Exact opposite of "disabled" below: a dimmed button counts as disabled even if it still
    // takes touches. "faded" asks for the dimming alone.
    if (wanted.text == "enabled") return one->touchable() && !(key && key->dimmed());
    if (wanted.text == "disabled") return !one->touchable() || (key && key->dimmed());
    if (wanted.text == "faded") return key && key->dimmed();
    // Reached only once the node exists, so a misspelt state goes unnoticed while the node is
    // missing.
    throw step_failed("unknown state " + wanted.text);
}

void expect(visitor& who, words given) {
    const std::string& path = given[0].text;
    // An empty string ends the wait. Any other is the complaint, built anew at each try, so that
    // it tells what was there last.
    who.wait_while([&]() -> std::string {
        if (is_so(who, path, given[1])) return "";
        const node* one = who.find(path);
        return "expected " + path + " " + given[1].text + ", but it " +
               (one ? "shows \"" + visitor::text_of(*one) + "\"" : "is not there");
    });
}

void hears(visitor& who, words all) {
    for (auto& word : all)
        who.until(word.text + " does not sound", [&] {
            return std::ranges::any_of(sounds().playing(), [&](const auto& one) {
                // A looping sound counts for as long as it plays, any other for its first second:
                // begun at 12.0, it is no longer heard at 13.0.
                const bool has_just_begun = the_clock().now() - one.since < 1;
                return (one.looping || has_just_begun) && one.file.find(word.text) != std::string::npos;
            });
        });
}

void save(visitor& who, words name) {
    const auto picture = who.save_picture(name[0].text);
    std::cout << picture.string() << "\n";
    // Flaws are printed here and do not fail the script; "tidy" and "legible" do that.
    if (!who.tells_flaws) return;
    const node& scene = *the_screen().scene();
    for (const auto& flaws : {find_flaws(scene), find_faint(scene, picture), hidden_from_decider(who)})
        for (const std::string& flaw : flaws) std::cout << "flaw: " << name[0].text << ": " << flaw << "\n";
}

void fail_for(const std::string& reason, const std::vector<std::string>& flaws) {
    std::string told = reason;
    for (const std::string& one : flaws) told += "\n  " + one;
    // Without flaws the step passes quietly; otherwise the message holds the reason and one
    // indented line for each.
    if (!flaws.empty()) throw step_failed(told);
}

void legible(visitor& who, words) {
    // find_faint() needs the picture besides the nodes, so this step leaves one named "legible"
    // behind.
    const auto picture = who.save_picture("legible");
    fail_for("too faint to read:", find_faint(*the_screen().scene(), picture));
}

void print_tree(visitor& who, words from) {
    // A null node stands for no choice, when the script names none.
    std::cout << who.tree(from.empty() ? nullptr : &who.wait_for(from[0].text));
}

}  // namespace

const std::vector<visit_step>& screen_steps() {
    // The number is how many words a line needs at least. The functions index their words without
    // asking, so it must cover what they read: drag() uses given[1], hence 2.
    static const std::vector<visit_step> all = {
        {"press",
         "NODE|X,Y...         presses each; a node once it rests where a finger reaches it, X,Y at once, as "
         "a double tap does",
         1, press},
        {"hold", "NODE [SECONDS]      presses it for that long", 1, hold},
        {"rest", "NODE|X,Y...         a finger comes down on each and stays, while others press", 1, rest},
        {"lift", "                    lifts the one that has rested longest", 0, lift},
        {"drag", "FROM TO             a node or x,y; FROM by X,Y moves that far", 2, drag},
        {"wheel", "NODE|X,Y NOTCHES    turns the mouse's wheel down over it", 2, wheel},
        {"type", "[NODE] \"TEXT\"       into the field, or into the one that has the cursor", 1, type},
        {"key", "NAME                return, backspace, escape (the phone's back key), left, ...", 1,
         [](visitor& who, words given) { who.key(given[0].text); }},
        {"wait", "SECONDS             lets time pass", 1,
         [](visitor& who, words given) { who.pass(number(given[0])); }},
        {"freeze",
         "SECONDS [NODE|X,Y]  the client stands still, and then has one frame for all that time; what he "
         "presses meanwhile follows",
         1, freeze},
        {"patience", "SECONDS             that later steps wait for what they want; 10 at first", 1,
         [](visitor& who, words given) { who.patience = number(given[0]); }, true},
        {"see", "NODE|\"TEXT\"...      waits until each shows", 1, see},
        {"gone", "NODE|\"TEXT\"...      waits until none of them shows", 1, gone},
        {"expect",
         "NODE \"TEXT\"|STATE   waits until it reads so, or is shown, hidden, checked, unchecked, enabled, "
         "disabled, faded, a picture: x.png, or so large: 356x116",
         2, expect},
        {"hears", "FILE...             waits until a sound plays that has this in its name", 1, hears},
        {"warns", "\"TEXT\"              a warning with this text is expected from here on", 1,
         [](visitor& who, words given) { who.announce(given[0].text); }, true},
        {"away",
         "SECONDS [asleep]    the phone shows something else for that long; asleep, the client hears nothing "
         "before it is back",
         1, leave_app},
        {"restart", "                    ends the client and starts it again", 0,
         [](visitor& who, words) { who.restart(); }},
        {"save", "NAME                the screen as NAME.png", 1, save},
        {"legible", "                    fails when a text has a contrast below 3", 0, legible},
        {"tidy",
         "                    fails when something is cut off or overlaps, or neighbours differ in size", 0,
         [](visitor&, words) { fail_for("untidy:", find_flaws(*the_screen().scene())); }},
        {"tree", "[NODE]              prints the named nodes with place and visibility", 0, print_tree},
    };
    return all;
}

}  // namespace lumora
