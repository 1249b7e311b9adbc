/*
 * Compares what a screen's nodes show with facts that the caller has drawn up, and words the first
 * mismatch. differs checks the single facts, then gives each list to a leafing, which finds rows
 * by their numbered names and scrolls through them. Nodes are reached through each_shown, which
 * passes over hidden nodes and dialogs with all that is below them. Leafing moves the real scroll
 * window and puts it back afterwards.
 */
#include "visit/truth/facts.h"

#include "core/views/texts.h"
#include "core/views/view.h"
#include "engine/controls/scrolling.h"

namespace lumora {

namespace {

constexpr std::string_view cut_mark = "..";

bool is_other_screen(const node& one) {
    const auto* screen = dynamic_cast<const view*>(&one);
    return screen && screen->is_dialog();
}

// Goes depth first and hands over a node before its children; from itself is not handed over.
template <class See>
void each_shown(const node& from, const See& see) {
    for (auto& child : from.children())
        if (child->visible() && !is_other_screen(*child)) see(*child), each_shown(*child, see);
}

// Accepts the truth, its one-line form, or a cut start of that form: "Alexan.." passes for
// "Alexander" once the mark is taken off. The mark alone leaves nothing to compare and fails.
bool reads_as(std::string shown, const std::string& truth) {
    const std::string whole = one_line(truth);
    if (shown == truth || shown == whole) return true;
    if (!shown.ends_with(cut_mark)) return false;
    shown.resize(shown.size() - cut_mark.size());
    return !shown.empty() && whole.starts_with(shown);
}

std::string differs(const node& below, const std::string& where, const std::vector<fact>& facts) {
    for (const auto& [path, truth] : facts) {
        if (const bool* shows = std::get_if<bool>(&truth)) {
            if (bool(shown_on(below, path)) != *shows)
                return where + "/" + path + (*shows ? " does not show" : " shows") + ", unlike in the hall";
        } else if (const std::string shown = text_on(below, path);
                   !reads_as(shown, std::get<std::string>(truth))) {
            return where + "/" + path + " reads \"" + shown + "\", but the hall has \"" +
                   std::get<std::string>(truth) + "\"";
        }
    }
    return "";
}

// ---- lists

std::optional<int> number_after(const std::string& prefix, const std::string& name) {
    // substr throws when it starts past the end, so the start is held within a name shorter than
    // the prefix.
    const std::string digits = name.substr(std::min(prefix.size(), name.size()));
    if (!name.starts_with(prefix) || digits.empty() || digits.find_first_not_of("0123456789") != digits.npos)
        return {};
    return std::stoi(digits);
}

scroll_view* window_around(const node& row) {
    for (node* above = row.parent(); above; above = above->parent())
        if (auto* window = dynamic_cast<scroll_view*>(above)) return window;
    return nullptr;
}

// Looks at the rows that exist, turns the page, and so on, since a long list only makes those in sight.
class leafing {
public:
    leafing(const node& screen, const listed& list) : screen(screen), list(list) {}

    std::string to_the_end() {
        look();
        if (window && told.empty()) leaf();
        // Only after the last page can seen tell that a row is missing.
        if (told.empty() && !list.comes_in_pages)
            for (const auto& [number, facts] : list.rows)
                if (!seen.contains(number)) return list.prefix + std::to_string(number) + " is missing";
        return told;
    }

private:
    void look() {
        each_shown(screen, [this](const node& one) {
            const auto number = number_after(list.prefix, one.name());
            // The first mismatch stays: once told is filled, later rows are not compared.
            if (!number || !told.empty()) return;
            const auto row = list.rows.find(*number);
            told = row == list.rows.end() ? one.name() + " shows, and the hall has none"
                                          : differs(one, one.name(), row->second);
            seen.insert(*number);
            window = window_around(one);
        });
    }

    void leaf() {
        const vec2 rest = window->offset(), end = window->greatest_offset();
        const extent page = window->size();
        for (vec2 at; told.empty();) {
            window->set_offset(at);
            look();
            if (at.x >= end.x && at.y >= end.y) break;
            // Half a page at a time, so that looks overlap. From 0, with a page of 400 and an end
            // of 500, the offsets are 200, 400 and 500; min lands on the end, where the loop
            // breaks.
            at = {std::min(end.x, at.x + page.width / 2), std::min(end.y, at.y + page.height / 2)};
        }
        window->set_offset(rest);
    }

    const node& screen;
    const listed& list;
    scroll_view* window = nullptr;
    std::set<int> seen;
    std::string told;
};

}  // namespace

const node* shown_on(const node& screen, std::string_view path) {
    const std::size_t slash = path.find('/');
    const node* found = nullptr;
    // The first part of the path may match at any depth. If a namesake lacks the rest of the path,
    // found stays null and the search goes on to the next one.
    each_shown(screen, [&](const node& one) {
        if (found || one.name() != path.substr(0, slash)) return;
        found = slash == path.npos ? &one : shown_on(one, path.substr(slash + 1));
    });
    return found;
}

std::string text_on(const node& screen, std::string_view path) {
    const node* one = shown_on(screen, path);
    return one ? visitor::text_of(*one) : "";
}

std::string differs(const node& screen, const screen_truth& truth) {
    std::string told = differs(screen, screen.name(), truth.facts);
    for (auto list = truth.lists.begin(); told.empty() && list != truth.lists.end(); ++list)
        told = leafing(screen, *list).to_the_end();
    return told;
}

}  // namespace lumora
