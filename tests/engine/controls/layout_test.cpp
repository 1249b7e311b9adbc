/*
 * Turns layouts written as JSON into trees of nodes and checks the nodes, the warnings and what
 * happens afterwards: resizing, copying and running a timeline. Most tests write a text to a file
 * and load it by name, as the game does with its own. Mistakes inside a node become warnings, and
 * the rest is still made; a text that cannot be read at all gives no layout. Warnings gather in a
 * list shared with the engine fixture, so a test that loads several times clears it in between.
 */
#include "engine/controls/layout.h"

#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

struct layouts : with_engine {
    layout load(const std::string& text) {
        write("tried.json", text);
        return load_layout("tried");
    }
    // With none or several warnings it gives their number as text, so a failed comparison shows
    // how many there were.
    std::string only_warning() const {
        return warnings.size() == 1 ? warnings[0] : std::to_string(warnings.size()) + " warnings";
    }
};

TEST_F(layouts, make_nodes_as_written) {
    const layout made = load(R"({"size": [800, 600], "nodes": [
        // a remark
        {"panel": "f_bg", "size": [400, 300], "at": [10, 20], "ground": "#102030", "z": 2, "nodes": [
            {"label": "label", "text": "加入房间", "font": 36, "color": "gold", "at": [200, 280]},
            {"button": "bt_ok", "size": [100, 50], "text": "好", "at": [200, 40], "enabled": false},
            {"edit": "name", "size": [100, 40], "longest": 7, "hint": "名字"}]},
        {"image": "hidden", "visible": false, "opacity": 128, "scale": [1, 2], "rotate": 90, "tag": 7}]})");
    ASSERT_TRUE(made);
    // The message is built only when the check fails, so an empty list is never indexed.
    EXPECT_TRUE(warnings.empty()) << warnings[0];
    EXPECT_EQ(made.root->size(), (extent{800, 600}));
    auto* text = made.root->find<label>("label");
    ASSERT_TRUE(text);
    EXPECT_EQ(text->text(), "加入房间");
    EXPECT_EQ(text->tint(), parse_color("#F5B93C"));
    // The label carries no z of its own here; the 2 belongs to the panel it was written in.
    EXPECT_EQ(text->parent()->z_order(), 2);
    EXPECT_FALSE(made.root->find<button>("bt_ok")->touchable());
    node* hidden = made.root->find("hidden");
    EXPECT_FALSE(hidden->visible());
    EXPECT_EQ(hidden->scale(), (vec2{1, 2}));
    EXPECT_EQ(hidden->tag(), 7);
}

TEST_F(layouts, set_a_text_smaller_for_as_long_as_it_is_too_wide) {
    const layout made = load(R"({"nodes": [{"label": "coins", "text": "12", "font": 30, "widest": 100}]})");
    // The copy is tested and not the original, so the greatest width has to survive the cloning
    // too.
    const auto copy = made.root->find("coins")->clone();
    auto& coins = static_cast<label&>(*copy);
    const extent at_first = coins.size();
    coins.set_text("123456789012");
    // Twelve digits at size 30 would be wider than 100. The text must shrink to between 90 and
    // 100, and the short one below must return to its first size exactly.
    EXPECT_NEAR(coins.size().width, 95, 5);
    coins.set_text("12");
    EXPECT_EQ(coins.size(), at_first);
}

TEST_F(layouts, tell_what_is_wrong_and_make_the_rest) {
    // Each faulty node is followed by a good one named next, which must be made all the same. The
    // expected text is the beginning of the first warning.
    struct {
        const char* node;
        const char* told;
    } cases[] = {
        {R"({"label": "a", "txt": "x"})", "label a: unknown member \"txt\""},
        {R"({"label": "a", "color": "golden"})", "label a: \"color\": unknown colour \"golden\""},
        {R"({"label": "a", "font": "big"})", "label a: \"font\""},
        {R"({"label": "a", "at": [1]})", "label a: \"at\": wants two numbers"},
        {R"({"txt": "a"})", "unknown kind \"txt\""},
        {R"({"use": "nowhere"})", "there is no layout nowhere"},
    };
    for (auto& one : cases) {
        warnings.clear();
        const layout made = load(std::string(R"({"nodes": [)") + one.node + R"(, {"node": "next"}]})");
        ASSERT_TRUE(made);
        EXPECT_TRUE(made.root->find("next"));
        ASSERT_FALSE(warnings.empty()) << one.node;
        EXPECT_NE(warnings[0].find("layout tried: " + std::string(one.told)), std::string::npos)
            << warnings[0];
    }
    warnings.clear();
    EXPECT_FALSE(load(R"({"nodes": [})"));
    EXPECT_FALSE(load_layout("missing"));
    // One warning for the text that breaks off and one for the file that is not there.
    EXPECT_EQ(warnings.size(), 2u);
}

TEST_F(layouts, keep_filled_and_pinned_nodes_in_place_when_resized) {
    const layout made = load(R"({"size": [1280, 720], "nodes": [
        {"panel": "f_bg", "fill": true, "nodes": [
            {"image": "corner", "pin": "top right", "at": [-60, -50]},
            {"panel": "bar", "fill": "x", "size": [-40, 80]}]},
        {"panel": "still", "fill": true, "follow": false, "nodes": [{"node": "in_it", "pin": "right"}]}]})");
    node& root = *made.root;
    root.find("f_bg")->set_scale({0.84f, 1});  // as a screen adapter leaves it
    // Resizing alone does not move the children; arrange_layout does. The panel then fills 1080 by
    // 720 at scale 1. The corner is pinned at 1080 - 60 = 1020 and 720 - 50 = 670. The bar is 1080
    // - 40 = 1040 wide with 20 left on each side. The panel that does not follow keeps its 1280,
    // so its pinned child stays at 1280 by 360.
    root.set_size({1080, 720});
    arrange_layout(root);
    EXPECT_EQ(root.find("f_bg")->size(), (extent{1080, 720}));
    EXPECT_EQ(root.find("f_bg")->scale(), (vec2{1, 1}));
    EXPECT_EQ(root.find("corner")->position(), (vec2{1020, 670}));
    EXPECT_EQ(root.find("bar")->bounds(), (rect{{20, 0}, {1040, 80}}));
    EXPECT_EQ(root.find("in_it")->position(), (vec2{1280, 360}));
}

TEST_F(layouts, use_parts_by_name_and_change_them) {
    write("key.json", R"({"button": "key", "size": [10, 10], "text": "?", "nodes": [{"node": "mark"}]})");
    // Numbers run from 1, row by row. With two columns the fourth key is in the second column and
    // second row: 5 + 20 = 25 and 25 - 10 = 15.
    write("pad.json", R"({"size": [90, 30], "nodes": [
        {"use": "key", "name": "bt_{n}", "text": "{n}", "at": [5, 25], "times": 4, "columns": 2, "step": [20, -10]},
        {"label": "title"}]})");
    // Under set, a plain text changes the text of the named node and an object changes its
    // members. The changes belong to one use: the right pad must keep its own texts where nothing
    // is set.
    const layout made = load(R"({"nodes": [
        {"use": "pad", "name": "left", "at": [100, 0], "set": {"title": "左", "bt_3": {"visible": false}}},
        {"use": "pad", "name": "right", "set": {"bt_1": "一"}}]})");
    ASSERT_TRUE(made);
    EXPECT_TRUE(warnings.empty()) << warnings[0];
    node* left = made.root->find("left");
    EXPECT_EQ(left->size(), (extent{90, 30}));
    EXPECT_EQ(left->find<label>("title")->text(), "左");
    EXPECT_FALSE(left->find("bt_3")->visible());
    EXPECT_EQ(left->find("bt_4")->position(), (vec2{25, 15}));
    EXPECT_TRUE(left->find("bt_4")->find("mark"));
    EXPECT_EQ(made.root->find("right")->find<button>("bt_1")->caption().text(), "一");
    EXPECT_EQ(made.root->find("right")->find<button>("bt_2")->caption().text(), "2");

    load(R"({"nodes": [{"use": "pad", "set": {"bt_9": "九"}}]})");
    EXPECT_EQ(only_warning(), "layout tried: use pad: there is no node bt_9 to set");
}

TEST_F(layouts, number_what_repeats_by_the_nearest_repetition) {
    // A seat takes the number of its own repetition, while the end, which does not repeat, takes
    // that of its row. Even a single repetition is numbered, with 1.
    const layout made = load(R"({"nodes": [{"node": "row{n}", "times": 2, "step": [0, 50], "nodes": [
        {"node": "seat{n}", "times": 3}, {"node": "end{n}"}]}, {"node": "once{n}", "times": 1}]})");
    EXPECT_TRUE(warnings.empty()) << warnings[0];
    EXPECT_EQ(made.root->find("row2")->position(), (vec2{0, 50}));
    EXPECT_TRUE(made.root->find("row2")->find("seat3"));
    EXPECT_TRUE(made.root->find("row2")->find("end2"));
    EXPECT_TRUE(made.root->find("once1"));
}

TEST_F(layouts, show_each_node_when_it_is_made) {
    write("tried.json", R"({"nodes": [{"panel": "a", "nodes": [{"image": "b"}]}, {"label": "c"}]})");
    std::string seen;
    load_layout("tried.json", [&](node& made, std::string_view kind) {
        // The string shows that a parent is told before its children. Each node must already hang
        // in its parent when it is shown.
        seen += made.name() + ":" + std::string(kind) + " ";
        if (made.name() == "b") {
            EXPECT_EQ(made.parent()->name(), "a");
        }
    });
    EXPECT_EQ(seen, "a:panel b:image c:label ");
}

TEST_F(layouts, put_nodes_into_lists_and_scroll_views) {
    const layout made = load(R"({"nodes": [
        {"list": "list", "size": [100, 100], "gap": 5, "nodes": [{"panel": "row{n}", "size": [100, 40], "times": 4}]},
        {"scroll": "scroll", "size": [100, 100], "content": [100, 300], "nodes": [{"label": "label"}]}]})");
    auto* list = made.root->find<list_view>("list");
    EXPECT_EQ(list->items().size(), 4u);
    // Four rows of 40 and three gaps of 5 make 175; the list shows 100 of them, so 75 remain to
    // scroll.
    EXPECT_EQ(list->greatest_offset().y, 75);
    EXPECT_EQ(made.root->find("label")->parent(), &made.root->find<scroll_view>("scroll")->content());
}

TEST_F(layouts, run_their_timeline_in_a_loop) {
    // After 0.5 seconds the scale is halfway from 1 to 3. The hold keeps 3 at 1.5 seconds, where
    // an even change would have come back to 2. The position goes on evenly to 15 meanwhile. At
    // 2.5 seconds the loop has begun again and stands at 0.5, hence 5.
    layout made = load(R"({"nodes": [{"node": "a"}],
        "timeline": {"seconds": 2, "a": {"scale": [[0, 1], [1, 3, "hold"], [2, 1]], "at": [[0, [0, 0]], [2, [20, 0]]]}}})");
    node& root = scene->adopt(std::move(made.root));
    made.run_timeline(root);
    running.pass(0.5);
    EXPECT_NEAR(root.find("a")->scale().x, 2, 0.05);
    running.pass(1);
    EXPECT_NEAR(root.find("a")->scale().x, 3, 0.05);
    EXPECT_NEAR(root.find("a")->position().x, 15, 0.3);
    running.pass(1);
    EXPECT_NEAR(root.find("a")->position().x, 5, 0.3);
}

}  // namespace
}  // namespace lumora
