// What counts as covering, on a scene of a few plain shapes.
#include "visit/sight.h"

#include <gmock/gmock.h>

#include "engine/scene/image.h"
#include "engine/screen.h"
#include "visit/scripted_client.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Starts the client for its window and pictures, then puts a card on a stage of its own. As
// hidden() inspects that stage alone, the client's own nodes can't count as covers.
struct a_card_in_sight : testing::Test, scripted_client {
    void SetUp() override {
        // Comes first, since the scene that the stage is added to is there only once the client
        // runs.
        who.start();
        stage = the_screen().scene()->add<node>();
        stage->set_name("table");
        card = add("card", {100, 100});
    }
    // Later panels are drawn over earlier ones, so the order of the calls matters. A default color
    // is solid.
    panel& add(const char* name, vec2 at) {
        auto& made = stage->add<panel>(extent{100, 100}, color{});
        made.set_name(name);
        made.set_position(at);
        return made;
    }
    std::vector<std::string> hidden(rect part = {}, bool bare = false) const {
        return find_hidden(*stage, {{card.get(), part, bare}});
    }

    handle<> stage, card;
};

TEST_F(a_card_in_sight, is_covered_by_what_is_drawn_later_and_solid) {
    // Covers the card's right half, 50 by 100 points, far above the 40 square points that are let
    // pass. The left half stays free, as the next check shows.
    panel& word = add("word", {150, 100});
    EXPECT_THAT(hidden(), ElementsAre("table/card is covered by table/word"));
    EXPECT_THAT(hidden({{0, 0}, {50, 100}}), IsEmpty());
    word.set_z_order(-1);
    EXPECT_THAT(hidden(), IsEmpty());
    // The global order outweighs the z order of -1 set before.
    word.set_global_order(1);
    EXPECT_THAT(hidden(), ElementsAre("table/card is covered by table/word"));
    // 60 of 255 is about 0.24, below the 0.4 from which a thing counts as solid.
    word.set_opacity(60);
    EXPECT_THAT(hidden(), IsEmpty());
}

TEST_F(a_card_in_sight, shows_through_the_clear_part_of_a_picture) {
    const color clear_above_solid[] = {{0, 0, 0, 0}, {}};
    panel& word = add("word", {100, 50});
    // Without this the panel's own solid ground would cover the card, whatever the picture shows.
    word.set_ground({0, 0, 0, 0});
    word.show_frame(pictures().from_pixels(1, 2, clear_above_solid), true);
    EXPECT_THAT(hidden(), IsEmpty());
    // Brings the solid pixel over the half of the card that the panel overlaps.
    word.set_flipped(false, true);
    EXPECT_THAT(hidden(), ElementsAre("table/card is covered by table/word"));
}

TEST_F(a_card_in_sight, may_lie_under_the_mask_and_its_own_marks_but_not_outside_the_window) {
    add("auto_auto_mask", {100, 100});
    card->adopt(add("mark", {}).take());
    EXPECT_THAT(hidden(), IsEmpty());
    // With bare set, the mark no longer counts as part of the card.
    EXPECT_THAT(hidden({}, true), ElementsAre("table/card is covered by card/mark"));
    // Leaves a strip of 10 by 100 points outside, 1000 square points.
    card->set_x(-10);
    EXPECT_THAT(hidden(), ElementsAre("table/card leaves the window"));
}

}  // namespace
}  // namespace lumora
