#include "visit/wander/curiosity.h"

#include "core/views/view.h"
#include "visit/visitor.h"

namespace lumora {

namespace {

bool is_named_with(const node& one, std::initializer_list<const char*> words) {
    return std::ranges::any_of(words, [&](auto* word) { return one.name().find(word) != std::string::npos; });
}

// A table keeps him for long, and has walks of its own.
bool leads_to_a_table(const node& one) {
    return is_named_with(one, {"bt_quick", "item_c_", "table_5", "user_enter"}) || one.name() == "bt_join";
}

bool opens_a_menu(const node& one) { return is_named_with(one, {"_more"}); }

// A dialog is the same to him wherever it has been opened.
std::string place_of(const node& one) {
    std::string path = one.name();
    for (const node* above = &one; above && !dynamic_cast<const view*>(above);)
        if ((above = above->parent())) path = above->name() + "/" + path;
    return path;
}

// The cards of a hand and the rows of a list are much alike.
std::string kind_of(const node& one) {
    std::string place = place_of(one);
    std::erase_if(place, [](unsigned char letter) { return std::isdigit(letter); });
    return place;
}

}  // namespace

bool leads_away(const node* one) {
    return is_named_with(
        *one, {"close", "back", "return", "quit", "exit", "canc", "kown", "relogin", "dismiss", "solution"});
}

float curiosity::appeal_of(const node& one, bool wants_out) {
    if (leads_away(&one)) return wants_out ? 5 : 0.2f;
    if (leads_to_a_table(one)) return 0.01f;
    const int times = pressed[place_of(one)];
    if (opens_a_menu(one)) return 4 / float(1 + times);
    return times == 0 ? 1 : 0.02f / float(times);
}

const node* curiosity::choose(const std::vector<const node*>& all, bool wants_out) {
    std::map<std::string, float> alike;
    for (const node* one : all) ++alike[kind_of(*one)];
    const node* chosen = nullptr;
    float all_appeal = 0;
    for (const node* one : all) {
        const float appeal = appeal_of(*one, wants_out) / alike[kind_of(*one)];
        if (chance.up_to(all_appeal += appeal) < appeal) chosen = one;
    }
    if (chosen) ++pressed[place_of(*chosen)];
    return chosen;
}

}  // namespace lumora
