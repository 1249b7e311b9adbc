/*
 * Builds small trees of nodes in a running engine and checks where they lie, in what order they
 * are drawn, how they are found and who hears what. Witness nodes write their entering, leaving
 * and ending into one shared string, so a single comparison checks the whole order. Time moves
 * when a test steps or passes frames, and what is put off, such as the end of a removed node or a
 * change of scene, shows after that.
 */
#include "engine/scene/node.h"

#include "engine/scene/events.h"
#include "engine/scene/text.h"
#include "engine/scene/tree.h"
#include "engine/system/clock.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

std::string told;  // outlives the scene

struct nodes : with_engine {
    // Cleared at the start rather than at the end, since witnesses still write while the scene of
    // the test before is torn down.
    nodes() { told.clear(); }
};

// Tells what happens to it.
struct witness : node {
    explicit witness(std::string word) : word(std::move(word)) {}
    void on_enter() override { told += "+" + word; }
    void on_entered() override { told += "!" + word; }
    void on_exit() override { told += "-" + word; }
    ~witness() override { told += "~" + word; }

    std::string word;
};

// Places of tiles on a table: a chain of children, each placed in the unscaled size of the one before.
TEST_F(nodes, place_anchor_scale_and_turn) {
    node& seat = scene->add<node>();
    seat.set_size({200, 100});
    seat.set_anchor({1, 1});
    seat.set_position({600, 400});
    seat.set_scale(0.75f);
    // The anchor {1, 1} puts the far corner at the position: 200 x 100 scaled by 0.75 is 150 x 75,
    // so the origin is 600 - 150 = 450 and 400 - 75 = 325.
    EXPECT_EQ(seat.bounds(), (rect{{450, 325}, {150, 75}}));

    node& tile = seat.add<node>();
    tile.set_size({82, 119});
    tile.set_position({40, 20});
    // The scale of the seat applies to the place of the tile too: 450 + 40 * 0.75 = 480 and 325 +
    // 20 * 0.75 = 340.
    EXPECT_EQ(tile.to_window({0, 0}), (vec2{480, 340}));
    EXPECT_EQ(tile.from_window({480, 340}), (vec2{0, 0}));

    // A quarter turn is clockwise: what lay to the right now lies below.
    node& arrow = scene->add<node>();
    arrow.set_size({100, 20});
    arrow.set_position({300, 300});
    arrow.set_rotation(90);
    const rect box = arrow.window_bounds();
    // It turns about its origin at (300, 300). y grows upwards, so 100 to the right becomes 100
    // down, and the box spans y from 200 to 300.
    EXPECT_NEAR(box.origin.x, 300, 0.01);
    EXPECT_NEAR(box.origin.y, 200, 0.01);
    EXPECT_NEAR(box.size.width, 20, 0.01);
    EXPECT_NEAR(box.size.height, 100, 0.01);
}

TEST_F(nodes, stand_in_drawing_order) {
    auto names = [this] {
        std::string all;
        for (auto& child : scene->children()) all += child->name();
        return all;
    };
    for (auto [name, z] : {std::pair{"a", 1}, {"b", 0}, {"c", 1}, {"d", -1}, {"e", 0}}) {
        auto made = std::make_unique<node>();
        made->set_name(name);
        scene->adopt(std::move(made), z);
    }
    // By z first, then by the time of adding: d at -1, b and e at 0, a and c at 1.
    EXPECT_EQ(names(), "dbeac");
    scene->find("b")->set_z_order(1);  // added before c, after a
    EXPECT_EQ(names(), "deabc");
    // A child at z 0 is drawn over its parent, one below 0 behind it.
    EXPECT_TRUE(tree::in_front(*scene->find("e"), *scene));
    EXPECT_FALSE(tree::in_front(*scene->find("d"), *scene));
    // The global order outweighs z: d still has -1, yet now comes in front of c with 1.
    scene->find("d")->set_global_order(1);
    EXPECT_TRUE(tree::in_front(*scene->find("d"), *scene->find("c")));
}

TEST_F(nodes, are_found_by_name_tag_and_kind) {
    node& box = scene->add<node>();
    box.set_name("box");
    box.adopt(std::make_unique<label>("inner"), 0, 7).set_name("text");
    scene->adopt(std::make_unique<node>()).set_name("text");
    // find goes down into box and meets the label first, while child stays with the scene's own
    // children.
    EXPECT_EQ(scene->find("text"), box.child(7));
    EXPECT_EQ(scene->child("text")->parent(), scene);
    EXPECT_EQ(scene->find<label>("text")->text(), "inner");
    EXPECT_EQ(scene->find<label>("box"), nullptr);
}

TEST_F(nodes, leave_at_once_and_end_with_the_frame) {
    auto& parent = scene->add<witness>("p");
    parent.add<witness>("c").set_name("child");
    EXPECT_EQ(told, "+p!p+c!c");  // each was added to a running one

    told.clear();
    handle<> held = parent;
    the_clock().after(0, [&] {
        held->remove();
        EXPECT_EQ(told, "-c-p");
        EXPECT_FALSE(held->running());
        EXPECT_EQ(scene->find("child"), nullptr);
        EXPECT_TRUE(held);  // so that the caller may go on
    });
    running.step(0);
    EXPECT_FALSE(held);
    // ~p comes before ~c, as the body of a derived destructor runs before that of node, which lets
    // the children go.
    EXPECT_EQ(told, "-c-p~p~c");
}

TEST_F(nodes, enter_from_the_outside_in) {
    auto branch = std::make_unique<witness>("a");
    branch->add<witness>("b");
    scene->adopt(std::move(branch));
    // While the branch is apart nothing is told. On adoption + goes down and ! comes back up, so
    // in on_entered a node finds its children entered already.
    EXPECT_EQ(told, "+a+b!b!a");
}

TEST_F(nodes, go_on_elsewhere) {
    node& from = scene->add<node>();
    node& to = scene->add<node>();
    node& one = from.add<node>();
    double waited = 0;
    one.after(1, [&] { waited = the_clock().now(); });
    running.pass(0.5);
    // The wait stands still outside the tree: 0.5 s count before, the 2 s do not, and 0.5 of the
    // last 0.6 s complete it, at about 3 s.
    auto kept = one.take();
    running.pass(2);
    EXPECT_EQ(waited, 0);
    to.adopt(std::move(kept));
    running.pass(0.6);
    EXPECT_GT(waited, 2.9);
}

TEST_F(nodes, clone_a_whole_branch) {
    node& seat = scene->add<node>();
    seat.set_name("seat");
    seat.set_position({10, 20});
    seat.set_value("id", 7);
    seat.on_touch([](const touch&) {});
    auto& name = seat.add<label>("小明", 30, color{1, 2, 3});
    name.set_name("name");
    name.set_z_order(-2);
    name.set_visible(false);

    auto copy = seat.clone();
    EXPECT_EQ(copy->value("id", 0), 7);
    // Asking for another type than the stored one gives the fallback, not a converted 7.
    EXPECT_EQ(copy->value<std::string>("id", "other kind"), "other kind");
    auto* copied = copy->find<label>("name");
    ASSERT_TRUE(copied);
    EXPECT_EQ(copied->text(), "小明");
    EXPECT_EQ(copied->size(), name.size());
    EXPECT_EQ(copied->tint(), (color{1, 2, 3}));
    EXPECT_EQ(copied->z_order(), -2);
    EXPECT_FALSE(copied->visible());
}

TEST_F(nodes, give_way_to_the_next_scene_in_the_next_frame) {
    auto first = std::make_unique<witness>("1");
    node* shown = first.get();
    the_screen().replace_scene(std::move(first));
    EXPECT_EQ(told, "");
    EXPECT_EQ(the_screen().next_scene(), shown);
    running.step(0);
    EXPECT_EQ(the_screen().scene(), shown);

    // From within a call of the scene that ends.
    shown->after(0, [&] {
        the_screen().replace_scene(std::make_unique<witness>("2"));
        // The dot has to come before -1: the call that asks for the change runs to its end before
        // its scene leaves.
        told += ".";
    });
    running.step(0);
    running.step(0);
    EXPECT_EQ(told, "+1!1.-1+2!2~1");
}

// --- events

constexpr event<std::string> called{"called"};

TEST_F(nodes, hear_events_from_front_to_back_before_all_others) {
    auto listen_as = [](node& one, const char* word) {
        events().listen(one, called, [word](std::string& heard) { heard += word; });
    };
    auto other = events().listen(called, [](std::string& heard) { heard += "x"; });
    auto another = events().listen(called, [](std::string& heard) { heard += "y"; });
    node& back = scene->add<node>();
    node& front = scene->add<node>();
    node& inside = back.add<node>();
    auto apart = std::make_unique<node>();
    listen_as(back, "b");
    listen_as(front, "f");
    listen_as(inside, "i");
    listen_as(*apart, "?");
    std::string heard;
    events().raise(called, heard);
    // front is drawn over back, and inside over its parent. The listeners without a node follow in
    // the order they came, and "?" is missing because its node is in no running scene.
    EXPECT_EQ(heard, "fibxy");
    other.reset();
    front.remove();
    heard.clear();
    events().raise(called, heard);
    EXPECT_EQ(heard, "iby");
}

TEST_F(nodes, hear_nothing_once_they_are_removed_within_a_raise) {
    node& back = scene->add<node>();
    node& front = scene->add<node>();
    int heard = 0;
    std::vector<subscription> late;
    events().listen(back, called, [&] { ++heard; });
    events().listen(front, called, [&] {
        back.remove();
        late.push_back(events().listen(called, [&] { heard += 10; }));
        throw std::runtime_error("the others go on");
    });
    events().raise(called);
    EXPECT_EQ(heard, 0);
    EXPECT_EQ(warnings.size(), 1u);
    // The listener of front runs again here. The late one from the first raise adds 10, and the
    // one added just now waits for the next raise.
    events().raise(called);
    EXPECT_EQ(heard, 10);
}

TEST_F(nodes, are_never_handed_a_payload_of_another_type) {
    int heard = 0;
    // Same name as called, but with an int for payload, so the name alone would match.
    const event<int> namesake{called.name};
    const auto mistaken = events().listen(namesake, [&](int) { ++heard; });
    events().raise(called);
    EXPECT_EQ(heard, 0);
    EXPECT_EQ(warnings.size(), 1u);
    events().raise(namesake, 7);
    EXPECT_EQ(heard, 1);
}

}  // namespace
}  // namespace lumora
