/*
 * Turns a layout file into a tree of nodes. load_layout reads the file through a builder, which
 * makes each node from the table of its kind, hangs it under its parent, sets its members and
 * place and then goes on to its children. A "use" reads another file and builds its node by the
 * same path, so build and build_used call each other. Timelines find their nodes by name and are
 * therefore read once the nodes they move exist.
 */
#include "engine/controls/layout.h"

#include "engine/controls/layout_kinds.h"
#include "engine/controls/layout_place.h"
#include "engine/controls/layout_source.h"
#include "engine/scene/action.h"
#include "engine/scene/key_frames.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

using json = nlohmann::ordered_json;
using namespace layout_source;

namespace {

constexpr int deepest_use = 16;  // a file that uses itself ends here

struct timeline {
    double seconds = 0;
    std::vector<std::pair<handle<>, node_track>> tracks;
};

// Each track brings its own target, so the node the action runs on is ignored. Every round makes a
// new running, and all of them share the same lines.
action run_timeline(std::shared_ptr<const timeline> lines) {
    struct running final : action::running {
        explicit running(std::shared_ptr<const timeline> lines) : lines(std::move(lines)) {}
        void at(node&, double seconds) override {
            const decoration calm;
            for (auto& [target, track] : lines->tracks)
                if (target) track.apply(*target, seconds);
        }
        double idle(double) const override { return decoration::rest; }
        std::shared_ptr<const timeline> lines;
    };
    return for_ever({lines->seconds, [=] { return std::make_unique<running>(lines); }});
}

// Makes one layout. What is wrong with a node is logged, and the rest of it is made all the same.
class builder {
public:
    // The visitor is kept by reference and has to outlive the builder.
    builder(std::string file, const layout_visitor& each) : file(std::move(file)), each(each) {}

    const json* read(const std::string& path) {
        const auto known = parsed.find(path);
        if (known != parsed.end()) return known->second.is_object() ? &known->second : nullptr;
        // The entry is null until parsing succeeds, so a missing or broken file is reported once
        // and afterwards found as unusable. A map keeps its entries in place, so a part in use
        // stays valid while nested files are added.
        json& into = parsed[path];
        const bool ended = path.ends_with(".json");
        const auto text = files().read(ended ? path : path + ".json");
        if (!text) return complain("there is no layout " + path), nullptr;
        try {
            into = json::parse(*text, nullptr, true, true);
        } catch (const json::exception& broken) {
            complain(path + " can't be read: " + broken.what());
        }
        return into.is_object() ? &into : nullptr;
    }

    void build_all(const json& nodes, node& parent) {
        const bool repeats =
            std::any_of(nodes.begin(), nodes.end(), [](auto& one) { return one.contains("times"); });
        for (auto& one : repeats ? repeated(nodes) : nodes) build(one, parent);
    }

    // Names are looked up below root, so a used file moves the nodes of its own part. Without a
    // positive "seconds" there is no timeline at all; a bad track is left out alone.
    std::optional<action> read_timeline(const json& from, node& root) {
        const auto found = from.find("timeline");
        if (found == from.end()) return std::nullopt;
        auto made = std::make_shared<timeline>();
        made->seconds = found->value("seconds", 0.);
        for (auto& [name, properties] : found->items()) {
            if (name == "seconds") continue;
            node* target = root.find(name);
            if (!target) complain("timeline: there is no node " + name);
            for (auto& [property, keys] : properties.items()) {
                if (!node_track::knows(property))
                    complain("timeline: " + name + ": unknown \"" + property + "\"");
                else if (target)
                    attempt("timeline: " + name, property, [&, &property = property, &keys = keys] {
                        made->tracks.emplace_back(*target, node_track(property, keys));
                    });
            }
        }
        if (made->seconds > 0) return run_timeline(std::move(made));
        complain("timeline: \"seconds\" is missing");
        return std::nullopt;
    }

private:
    void complain(const std::string& what) { log_warning("layout ", file, ": ", what); }

    // Confines a failure to one member: the exception becomes a log line and the caller goes on
    // with the next.
    template <class Call>
    void attempt(const std::string& whose, std::string_view member, Call&& call) {
        try {
            call();
        } catch (const std::exception& wrong) {
            complain(whose + ": \"" + std::string(member) + "\": " + wrong.what());
        }
    }

    node* build(const json& from, node& parent) {
        const std::string word = kind_of(from), whose = word + " " + (is_node(from) ? name_of(from) : "");
        if (word == "use") return build_used(from, parent);
        const layout_kind* kind = find_layout_kind(word);
        if (!kind) return complain("unknown kind \"" + word + "\""), nullptr;

        std::unique_ptr<node> made;
        attempt(whose, word, [&] { made = kind->make(from); });
        if (!made) return nullptr;
        node& one = *made;
        one.set_name(name_of(from));
        // The node joins its parent before its members and place are set, and the reference stays
        // good because only the ownership moves.
        adopt_in_layout(parent, std::move(made), from.value("z", 0));
        set_members(one, from, *kind, whose);
        attempt(whose, "at", [&] { layout_place::read(one, from); });
        if (each) each(one, word);
        if (const auto nodes = from.find("nodes"); nodes != from.end()) build_all(*nodes, one);
        // A list took its items in before they had their members, so it is arranged once they are
        // complete.
        settle_children(one);
        return &one;
    }

    // Goes by the tables, not by the file. A kind's own member hides the common one of that name:
    // a button's "color" goes to its caption and not to the node. An entry without a setter is
    // known here but used by the kind's maker.
    void set_members(node& one, const json& from, const layout_kind& kind, const std::string& whose) {
        const auto set = [&](const layout_member& member) {
            const auto value = from.find(member.name);
            if (value != from.end() && member.set)
                attempt(whose, member.name, [&] { member.set(one, *value); });
        };
        const auto& common = common_layout_members();
        for (auto& member : kind.members) set(member);
        for (auto& member : common)
            if (!has(kind.members, member.name)) set(member);

        // The first member is the kind and the name, which the ordered JSON type keeps in front.
        for (auto member = std::next(from.begin()); member != from.end(); ++member) {
            const std::string& key = member.key();
            if (!has(kind.members, key) && !has(common, key) && !layout_place::knows(key) && key != "z" &&
                key != "nodes")
                complain(whose + ": unknown member \"" + key + "\"");
        }
    }

    static bool has(const std::vector<layout_member>& members, std::string_view name) {
        return std::ranges::find(members, name, &layout_member::name) != members.end();
    }

    node* build_used(const json& from, node& parent) {
        const std::string path = from.begin()->get<std::string>();
        // Uses at depths 0 to 15 are read; the next one inside is refused, which ends a file that
        // uses itself.
        const json* part = depth < deepest_use ? read(path) : nullptr;
        if (!part) return complain("nothing to use at " + path), nullptr;
        ++depth;
        node* made = build(put_in_place(from, *part), parent);
        --depth;
        if (!made) return nullptr;
        // This just checks that the names exist. An object in "set" may rename its node, so the
        // new name is the one to look for.
        if (const auto set = from.find("set"); set != from.end())
            for (auto& [name, value] : set->items())
                if (!made->find(value.is_object() ? value.value("name", name) : name))
                    complain("use " + path + ": there is no node " + name + " to set");
        // A used part starts its timeline at once, while load_layout hands that of the main file
        // to the caller.
        if (auto lines = read_timeline(*part, *made)) made->run(*lines);
        return made;
    }

    std::string file;
    const layout_visitor& each;
    std::map<std::string, json> parsed;
    int depth = 0;
};

}  // namespace

layout load_layout(const std::string& path, const layout_visitor& each) {
    // Colours are thus read anew for each layout.
    forget_named_colors();
    builder build(path, each);
    const json* from = build.read(path);
    if (!from) return {};

    layout made{std::make_unique<node>(), {}};
    try {
        made.root->set_size(read_extent(from->value("size", json{1280, 720})));
        build.build_all(nodes_of(*from), *made.root);
        if (auto lines = build.read_timeline(*from, *made.root))
            made.run_timeline = [lines = *lines](node& root) { root.run(lines); };
    } catch (const std::exception& broken) {
        log_warning("layout ", path, " can't be made: ", broken.what());
        // What has been built so far is dropped with made, so the caller gets a whole tree or
        // none.
        return {};
    }
    return made;
}

}  // namespace lumora
