// Once the house stands, all that the core asks of the modules is answered.
#include "core/app/hooks.h"

#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

using the_house = in_the_lobby;

template <class... Hooks>
void expect_filled(const char* group, const Hooks&... all) {
    int place = 0;
    // The braces make a list of bools in the order of the arguments, and `place` counts from 1, so
    // "hook 3" is the third name at the call. EXPECT_TRUE goes on after a failure, so one run
    // tells all empty hooks.
    for (const bool filled : {bool(all)...}) {
        ++place;
        EXPECT_TRUE(filled) << "hook " << place << " of " << group;
    }
}

// Takes the group apart, so that this does not compile while a member goes unnamed.
#define EXPECT_FILLED(group, ...)           \
    {                                       \
        const auto& [__VA_ARGS__] = group;  \
        expect_filled(#group, __VA_ARGS__); \
    }

TEST_F(the_house, leaves_no_hook_empty) {
    who.start();
    // Names that stand for whole groups are taken apart further down; the single hooks are checked
    // right here.
    const auto& [make, center, game, proto, request, download, schema, packets, mail, guide, launch, login,
                 hall, again, games, open, heads, phone, robots, channel] = hooks();
    expect_filled("its own", proto, request, download, schema, packets, mail, guide, launch, login, hall,
                  again);
    EXPECT_FILLED(make, store, net, push_net, mall, guides, updates, features, mails, bridge);
    EXPECT_FILLED(center, state, close, reconnect);
    expect_filled("game", game.state, game.close, game.start_reconnect, game.close_with_heart);
    // The four hooks of `game` are named by hand, so the compiler would not miss a fifth. Holding
    // its size to that of `center` plus one hook does.
    static_assert(sizeof game == sizeof center + sizeof game.close_with_heart);
    EXPECT_FILLED(open, mall, identification, web_page, reward, vouchers, club);
    EXPECT_FILLED(heads, await, address, at_hand, fetch, forget);
    EXPECT_FILLED(phone, exit, distance, report_user, report);
    EXPECT_FILLED(robots, clear, add, remove);
    EXPECT_FILLED(channel, log_out, is_huawei, by_sdk, has_real_name, open_real_name);

    // With no games the loop below would check nothing and still pass.
    EXPECT_FALSE(games.empty());
    for (const auto& [folder, entry] : games) {
        // The binding has to name `musics` too, though only the other two must be filled.
        const auto& [musics, table, replay] = entry;
        expect_filled(folder.c_str(), table, replay);
    }
}

}  // namespace
}  // namespace lumora
