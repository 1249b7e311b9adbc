// A player without hands and eyes: finds, presses and reads what the running client shows, on a clock that it
// steps itself. The steps of a script are made of its operations. Owned by the visit.
#pragma once

#include <typeindex>

#include "engine/scene/node.h"
#include "engine/system/log.h"

namespace lumora {

// Why a step could not be done, with the values that show it.
struct step_failed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What a visit types where a screen asks for such numbers. Like session ids, they must never reach the log.
inline constexpr const char* a_phone_number = "13800138000";
inline constexpr const char* an_identity_number = "11010519491231002X";
inline constexpr const char* a_token = "token-";  // how each begins that a scripted phone logs in with

std::string path_of(const node& one);  // by the names of all above it
// All below it, in drawing order, itself first.
void each_below(const node& from, const std::function<void(const node&)>& see);
bool lies_below(const node& one, const node& above);
// The dialog, lock or box that stands in front of all others; null where there is none.
const node* front_dialog(const node& scene);
std::vector<const node*> shown_views(const node& scene);  // but for those that are closing
std::vector<const node*> within_reach(node& scene);       // what a finger on its middle would touch
std::string class_of(const node& one);                    // "mahjong::game_view"

class visitor {
public:
    // Starts the client; it runs for as long as the result lives.
    using booter = std::function<std::shared_ptr<void>()>;

    // Pictures go to the folder. In real time, for a server outside of this process, frames take as long as
    // they last.
    visitor(booter boot, std::filesystem::path pictures, bool real_time = false);
    ~visitor();
    visitor(const visitor&) = delete;

    // The client starts with the first step that needs it, so that others can prepare what it will meet.
    void start();
    void restart();
    bool tells_flaws = false;  // of each picture that is saved

    // What steps of a kind keep for the whole visit, such as the servers that they set; made when first asked
    // for, and ended after the client.
    template <class T>
    T& companion() {
        auto& kept = companions[typeid(T)];
        if (!kept) kept = std::make_shared<T>();
        return *static_cast<T*>(kept.get());
    }

    // --- time

    void pass(double seconds);
    // For as long as something is told to be in the way; fails with that when it takes longer than
    // `patience`.
    void wait_while(const std::function<std::string()>& hindered);
    // Until it holds; fails with "what".
    void until(const std::string& what, const std::function<bool()>& holds);
    double patience = 10;  // seconds of the client's clock

    // --- finding. A path names nodes one below the other, not always directly: msg_box/bt_ok

    std::vector<node*> shown(std::string_view path) const;
    // The one that is shown; fails with the full paths where there are several.
    node* find(const std::string& path) const;
    node& wait_for(const std::string& path);
    bool sees_text(const std::string& text) const;  // as a part of any text on the screen
    static std::string text_of(const node& one);    // its own, or that of the first text below it
    static vec2 middle_of(const node& one);
    // What keeps a finger from the node; nothing when it reaches it, or something in it.
    std::string obstacle(const node& one) const;

    // --- doing

    // Waits until it rests where a finger would reach it.
    void press(const std::string& path, double held_for = 0);
    // At once, be it the second half of a double tap.
    void press(vec2 at, double held_for = 0);
    // As one who has seen what lies there: he waits out the guard against double taps.
    void aim_at(vec2 at);
    void tap(vec2 at);
    void drag(vec2 from, vec2 to);
    void type(const std::string& text);
    void key(const std::string& name);

    // --- telling

    std::filesystem::path save_picture(const std::string& name);
    // Named nodes with place, visibility and text, indented as they lie.
    std::string tree(const node* from = nullptr) const;

    // A warning that the script expects; each other one fails the step during which it came.
    void announce(std::string part_of_warning);
    void check_warnings();
    bool minds_warnings = true;    // a secret in the log fails a step even where it is not
    void check_announced() const;  // at the end: all of them came

private:
    node* scene() const;

    booter boot;
    std::filesystem::path pictures;
    bool real_time;
    std::map<std::type_index, std::shared_ptr<void>> companions;
    std::shared_ptr<void> client;
    std::vector<std::string> warnings;
    std::string told_secret;
    std::map<std::string, int> announced;  // and how often each came
    log_sink before;
};

}  // namespace lumora
