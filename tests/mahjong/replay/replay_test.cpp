// A replay's screen against the recording, step by step.
#include <gtest/gtest.h>

#include "mahjong/tiles/mj_card.h"
#include "visit/scripted_client.h"

namespace lumora::mahjong {
namespace {

using nlohmann::json;

struct mahjong_replay : testing::Test, scripted_client {
    // A reference into the open hall: what a test writes here changes the recording that the next
    // replay plays.
    kept_room& kept() { return open_hall(who).records.back(); }

    // Paused at the opening table.
    json begin(const std::string& table) {
        // Play is pressed only once the first tile is seen, so that the table is laid when it
        // stops. The content is returned as a copy.
        run("replay " + table + "\nsee auto_handcard_1/hand_1\npress auto_bt_play");
        return kept().rounds.back().content;
    }

    // Melds are told apart by their name, and whatever else lies in the panel has to be an mj_card
    // for the cast to hold. Sorting lets the hand be compared without its order on the screen.
    tiles lying_in(const std::string& panel) {
        tiles all;
        for (const auto& one : who.wait_for(panel).children())
            if (!one->name().starts_with("meld_")) all.push_back(static_cast<mj_card&>(*one).get_data());
        return mahjong_sort_card(all);
    }

    // An offer, a pass or a win moves no tile: all lie as the step before has left them.
    void expect_table_at(const json& content, std::size_t at) {
        // Keeps the step that was asked for, to name it in a failure, before the index moves back
        // to the last one with an act from 0 to 5. There has to be one, as the index can not go
        // below 0.
        const json& step = content[at];
        while (content[at]["act"] < 0 || content[at]["act"] > 5) --at;
        for (int seat = 0; seat < 4; ++seat) {
            const json& truth = content[at]["users"][seat];
            const std::string side = std::to_string(seat + 1);
            EXPECT_EQ(lying_in("auto_handcard_" + side), mahjong_sort_card(truth["remainCards"])) << step;
            EXPECT_EQ(lying_in("auto_outcard_" + side), mahjong_sort_card(truth["usedCards"])) << step;
        }
    }
};

// The first step back shows the same step again, and the second the one before.
TEST_F(mahjong_replay, shows_every_step_as_it_was_in_both_directions) {
    const json content = begin("HZGMJ guiMode=0 seed 6 with chow");
    // With fewer than two steps of act 4 the test stops here, as it would hardly walk through
    // them.
    ASSERT_GE(std::ranges::count_if(content, [](auto& step) { return step.value("act", 0) == 4; }), 2);
    // For step 5 these show 5, 5, 4, 4 and 5 again, so one round ends where the next forward leads
    // to step 6.
    const std::pair<const char*, int> presses[] = {{"auto_bt_forward", 0},
                                                   {"auto_bt_rewind", 0},
                                                   {"auto_bt_rewind", 1},
                                                   {"auto_bt_forward", 1},
                                                   {"auto_bt_forward", 0}};
    who.press("auto_bt_forward");
    // Step 1 is already shown, and the rewinds of the first round return to it. The first failure
    // ends the walk, or each later step would report it again.
    for (std::size_t at = 2; at + 1 < content.size() && !HasFailure(); ++at)
        for (const auto& [button, back] : presses) {
            who.press(button);
            expect_table_at(content, at - back);
        }
}

TEST_F(mahjong_replay, drops_steps_that_it_can_not_read_and_goes_on) {
    const json content = begin("HZGMJ seed 6");
    // Three copies of one sound draw, each spoilt in another way: a user who is not at the table,
    // a disAct that does not parse, and no users at all.
    json draw = content[2], by_stranger = draw, garbled = draw, bare = draw;
    by_stranger["userId"] = 4711;
    garbled["users"][0]["disAct"] = "[{";
    bare.erase("users");
    // Has no users either, but is to be accepted. It names the third seat, so the mark is looked
    // for on portrait 3.
    const json trusteeship = {{"act", 12}, {"userId", content[0]["users"][2]["userId"]}};
    kept().rounds.back().content = {content[0], by_stranger, garbled, bare, trusteeship, draw};
    // The label counts the dropped steps too. No drawn tile may show before the last step, which
    // is the unspoilt draw.
    run(R"(replay
           warns "step 2 is dropped"
           warns "step 3 is dropped"
           warns "step 4 is dropped"
           warns "disAct does not parse"
           expect label_leftnum "4/6"
           gone drawn
           see auto_user_portrait_3/im_tuoguan auto_handcard_1/drawn)");
}

}  // namespace
}  // namespace lumora::mahjong
