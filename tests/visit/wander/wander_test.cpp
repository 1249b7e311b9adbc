// The walks and the stocktaking find what they are there to find.
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

using testing::HasSubstr;

struct a_walk : in_the_lobby {
    a_walk() { run("lobby"); }

    // Why it failed; empty when it did not.
    std::string failure_of(std::string_view lines) try {
        run(lines);
        return "";
    } catch (const step_failed& failed) {
        return failed.what();
    }
};

// It has buttons, and nobody hears them.
struct deaf_box : view {
    static constexpr const char* layout = "common/tips/msg_box";
    static constexpr std::string_view class_name = "deaf_box";
};

TEST_F(a_walk, fails_on_a_dead_end) {
    open<deaf_box>(lobby());
    EXPECT_THAT(failure_of("wander 3"), testing::ContainsRegex("no press leads on from .*deaf_box"));
}

TEST_F(a_walk, fails_on_an_uncaught_error) {
    lobby().after(1, [] { throw std::runtime_error("out of tiles"); });
    EXPECT_THAT(failure_of("wander 3"), testing::ContainsRegex("an uncaught error: .*out of tiles"));
}

TEST_F(a_walk, fails_on_balances_that_are_not_the_halls) {
    run("spoil user/getUserInfo withheld\nowns coin 7");
    EXPECT_THAT(failure_of("wander 1"),
                HasSubstr("label_coins_count reads \"20000\", but the hall has \"7\""));
}

TEST_F(a_walk, takes_stock_of_a_single_node) {
    run("stock taken\nstock kept");
    lobby().add<node>();
    EXPECT_THAT(failure_of("stock kept"), HasSubstr("something piles up"));
}

}  // namespace
}  // namespace lumora
