/*
 * Walks short scripts through a client of a few nodes, in an engine without window or sound. The
 * fixture writes each script to a temporary folder, walks it with a visitor of its own and returns
 * the failure's text, or nothing, so that success and failure are both checked as one string. Two
 * tests go around the walk: one gives secrets to the log directly, the other only reads a script.
 */
#include "visit/visit.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/controls/controls.h"
#include "engine/engine.h"
#include "engine/scene/action.h"
#include "engine/screen.h"
#include "temporary_folder.h"

namespace lumora {
namespace {

using testing::HasSubstr;

// A lobby with one dialog: bt_open lets it slide in, bt_ok counts, a field can be typed into.
std::shared_ptr<void> small_client() {
    auto scene = std::make_unique<node>();
    auto put = [](node& parent, const std::string& name, vec2 at) -> button& {
        auto& made = parent.add<button>();
        made.set_name(name);
        made.set_size({100, 50});
        made.set_position(at);
        return made;
    };
    auto& field = scene->add<edit_box>(extent{200, 50});
    field.set_name("field");
    field.set_position({200, 600});
    put(*scene, "bt_ok", {900, 100}).set_text("开始");
    node* lobby = scene.get();
    // The callbacks run long after this function has returned, so they hold copies of put and of
    // the pointer; the lobby itself lives on in the screen.
    put(*scene, "bt_open", {200, 100}).on_click([lobby, put] {
        lobby->after(0.5, [lobby, put] {
            auto& box = lobby->add<panel>(extent{1280, 300});
            box.set_name("msg_box");
            box.set_touchable(true);
            auto& ok = put(box, "bt_ok", {640, 200});
            ok.on_click([&ok] { ok.set_text("好"); });
            // The box comes half a second after the press and then slides for 0.2 seconds. A press
            // on its button therefore has to wait twice, until it shows and until it rests.
            box.set_position({-1000, 0});
            box.run(move_to(0.2, {0, 0}));
            // Each script that opens the box and walks on has to announce this, or it fails.
            log_warning("the box is open");
        });
    });
    the_screen().replace_scene(std::move(scene));
    // Only a token: the visitor takes a null result for a client that is not running. A restart
    // calls this function again, which replaces the scene with a fresh one.
    return std::make_shared<int>();
}

struct visits : testing::Test {
    // Declared before the engine, which writes into it and so has to end first.
    temporary_folder folder;
    engine running{engine_settings{.offscreen = true, .muted = true, .writable = folder.path()}};

    std::filesystem::path write(const std::string& name, const std::string& text) {
        std::ofstream(folder / name) << text;
        return folder / name;
    }

    // What went wrong; empty when nothing did.
    std::string walked(const std::string& text) {
        visitor who(small_client, folder.path());
        // Longer than the 0.7 seconds that the box needs to come and rest, yet short for the
        // scripts that are meant to fail.
        who.patience = 1;
        try {
            walk(who, read_script_file(write("tried", text)));
            return "";
        } catch (const step_failed& failed) {
            return failed.what();
        }
    }
};

TEST_F(visits, do_what_a_player_does) {
    // The point 200,600 is where the field lies. Pressing it gives the field the focus that the
    // "type" without a name needs, and the new text goes behind the old.
    EXPECT_EQ(walked(R"(
        # The box opens after half a second
        warns   "box is open"
        type    field "麻将"
        expect  field "麻将"
        press   bt_open
        press   msg_box/bt_ok 200,600
        type    "馆"
        expect  field "麻将馆"
        expect  msg_box/bt_ok "好"
        see     "开始" msg_box
        save    box
        restart
        gone    msg_box
        expect  field "")"),
              "");
    EXPECT_TRUE(std::filesystem::exists(folder / "box.png"));
}

TEST_F(visits, tell_the_line_the_reason_and_what_shows) {
    const std::string told = walked("see bt_open\nexpect bt_ok \"停止\"\n");
    EXPECT_THAT(told,
                HasSubstr("tried:2: expect bt_ok \"停止\"\nexpected bt_ok 停止, but it shows \"开始\""));
    EXPECT_THAT(told, HasSubstr("failed.png"));
    // A node's position is its middle, while the tree tells its corner: 200,100 less half of
    // 100x50 is 150,75.
    EXPECT_THAT(told, HasSubstr("bt_open  150,75 100x50 touch"));
    EXPECT_TRUE(std::filesystem::exists(folder / "failed.png"));
}

TEST_F(visits, walk_what_they_include_and_tell_its_lines) {
    write("typing.part", "type field 麻\nexpect field \"麻麻\"");
    EXPECT_THAT(walked("see bt_ok\nsee field\ninclude typing"), HasSubstr("typing.part:2: expect"));
    EXPECT_EQ(walked("type field 麻\ninclude typing\nexpect field \"麻麻\""), "");
}

TEST_F(visits, fail_on_a_secret_in_the_log) {
    // No client is started: the visitor listens to the log from its construction. The lines are
    // mere information, so secrets are found at other levels than warnings too.
    for (const char* secret :
         {"sid=session-1001", "token-T%3D1", "guest-1001", a_phone_number, an_identity_number}) {
        visitor who(small_client, folder.path());
        log_info("asked with ", secret);
        EXPECT_THROW(who.check_warnings(), step_failed) << secret;
    }
}

TEST(scripts, are_read_by_line_and_word) {
    const auto script = read_script("# a remark\n\n say 'a \"b\"' \"it's\" c#d # more\n");
    ASSERT_EQ(script.size(), 1u);
    EXPECT_EQ(script[0].number, 3);
    const auto& words = script[0].words;
    ASSERT_EQ(words.size(), 4u);
    EXPECT_EQ(words[1].text, "a \"b\"");
    EXPECT_EQ(words[2].text, "it's");
    EXPECT_TRUE(words[2].quoted);
    EXPECT_EQ(words[3].text, "c#d");
    EXPECT_THROW(read_script("say \"open"), std::invalid_argument);
}

TEST_F(visits, fail_for_a_reason_of_their_own) {
    // An empty reason means that the script has to succeed.
    const std::pair<const char*, const char*> cases[] = {
        {"press bt_open", "a warning that was not announced: the box is open"},
        {"warns \"box\"\npress bt_open\nsee msg_box\nsee bt_ok", ""},
        {"warns \"box\"\npress bt_open\nsee msg_box\npress bt_ok",
         "bt_ok names several nodes:\n  bt_ok\n  msg_box/bt_ok"},
        {"warns \"box\"\npress bt_open\nsee msg_box\npress bt_open",
         "bt_open can't be pressed: msg_box lies before it"},
        {"warns \"a thunderstorm\"\nsee bt_ok", "the announced warning never came: a thunderstorm"},
        {"press nobody", "nobody does not show"},
        {"dance", "unknown step"},
        {"press", "wants more"},
        {"wait long", "\"long\" is not a number"},
        {"spoil user/guestLogin late", "\"\" is not a number"},
    };
    for (auto& [script, reason] : cases) {
        // The wait gives the box time to open: its warning comes half a second after the press,
        // when a script of one press would be over.
        const std::string told = walked(std::string(script) + "\nwait 1");
        if (*reason)
            EXPECT_THAT(told, HasSubstr(reason)) << script;
        else
            EXPECT_EQ(told, "") << script;
    }
}

}  // namespace
}  // namespace lumora
