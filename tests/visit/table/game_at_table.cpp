#include "visit/table/game_at_table.h"

#include "core/views/texts.h"
#include "engine/controls/controls.h"
#include "engine/screen.h"
#include "stand_in/hall.h"

namespace lumora {

std::string text_differs(const visitor& who, const std::string& path, const std::string& truth) {
    const node* shown = who.find(path);
    if (!shown) return path + " does not show; it should read " + truth;
    const std::string text = visitor::text_of(*shown);
    return text == truth ? "" : path + " reads " + text + ", not " + truth;
}

namespace {

// A long name may end in "..".
std::string name_differs(const visitor& who, const std::string& path, const std::string& name) {
    // "Alexan.." passes for "Alexander", since what stands before the dots begins the name. A
    // missing node leaves the text empty and falls through to text_differs, which reports it.
    const node* shown = who.find(path);
    const std::string text = shown ? visitor::text_of(*shown) : "";
    const bool is_cut =
        text.size() > 2 && text.ends_with("..") && name.starts_with(text.substr(0, text.size() - 2));
    return is_cut ? "" : text_differs(who, path, name);
}

}  // namespace

// With four seats and the viewer at 2, seat 3 gives (1 + 4) % 4 + 1 = 2 and seat 1 gives (-1 + 4)
// % 4 + 1 = 4. Without the added seat count the remainder could be negative.
int game_at_table::view_of(const stand_in_table& table, int seat) {
    return (seat - table.viewer() + table.seats()) % table.seats() + 1;
}

int game_at_table::panel_of(const stand_in_table& table, int seat) const {
    const int view = view_of(table, seat);
    // The last view moves on by one, but not past 4: of three seats view 3 becomes 4, of two view
    // 2 becomes 3, of four view 4 stays.
    return view == table.seats() ? std::min(view + 1, 4) : view;
}

std::string game_at_table::seats_differ(const visitor& who, const stand_in_table& table) const {
    for (int seat = 0; seat < table.seats(); ++seat) {
        const std::string panel = "auto_user_portrait_" + std::to_string(panel_of(table, seat));
        if (!table.user_at(seat)) {
            const bool is_named_in_result = who.find("game_end");
            if (who.find(panel + "/label_name") && !is_named_in_result)
                return panel + " shows a player, and nobody sits there";
            continue;
        }
        const stand_in_player& player = table.player_at(seat);
        const auto score = table.is_coin_match() ? player.coin : table.seat(seat).totalScore;
        for (auto why : {name_differs(who, panel + "/label_name", player.nickname),
                         text_differs(who, panel + "/label_score", format_coins(double(score)))})
            if (!why.empty()) return why;
    }
    return "";
}

std::vector<needed> game_at_table::needed_in_sight(const visitor& who) const {
    std::vector<needed> all;
    for (const node* score : who.shown("label_score")) all.push_back({score});
    each_below(*the_screen().scene(), [&](const node& one) {
        if (dynamic_cast<const button*>(&one) && one.touchable()) all.push_back({&one});
    });
    return all;
}

const node* first_reached(const visitor& who, std::initializer_list<const char*> paths) {
    for (const char* path : paths)
        if (const node* one = who.find(path); one && who.obstacle(*one).empty()) return one;
    return nullptr;
}

// Pressing nothing is no failure here; the caller learns of it from false. After the press the
// pointer serves as a yes or no and is not looked into, as the press may change the scene.
bool press_any(visitor& who, std::initializer_list<const char*> paths) {
    const node* one = first_reached(who, paths);
    if (one) who.press(visitor::middle_of(*one));
    return one;
}

}  // namespace lumora
