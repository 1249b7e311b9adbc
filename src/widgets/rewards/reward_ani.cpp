/*
 * Plays a reward in timed steps and then removes itself. opened adds up the gifts by kind, sends
 * off the icons and sets the counters to the balances from before; later steps drop the bar, roll
 * the counters and close the view. gain, won.before, counters and nodes_of share one index, the
 * value of the gift's type, so their order must agree.
 */
#include "widgets/rewards/reward_ani.h"

#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "core/wire/amount.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "engine/system/clock.h"
#include "widgets/rewards/reward_view.h"

namespace lumora {

namespace {

// By good_type. They read as the lobby's own, which they cover.
constexpr struct {
    const char* counter;
    const char* number;
    RollLabel::wording* reads;
} nodes_of[] = {
    {"user_diamonds", "label_diamonds_count", [](std::int64_t cards) { return std::to_string(cards); }},
    {"user_coins", "label_coins_count", [](std::int64_t coins) { return format_coins(double(coins)); }},
    {"bt_buy_liquan", "label_liquan_count", gt::getMyTicketToMoney}};

// An amount of 3 gives 3 icons and 500 gives 6 to 8; zero or less gives none.
int icons_for(std::int64_t amount) {
    return amount <= 8 ? int(std::max<std::int64_t>(amount, 0)) : random_between(6, 8);
}

vec2 scatter() {
    // The second term is at least 80 and outweighs the lowest -80, so the height lies between 0
    // and 180.
    return {float(random_between(-50, 50)), float(random_between(-80, 80) + random_between(80, 100))};
}

}  // namespace

void reward_ani::opened() {
    get("panel_top").set_visible(false);
    for (const auto& nodes : nodes_of) get(nodes.counter).set_visible(false);

    // Only the first gift of a kind flies.
    for (std::size_t place = 0; place < won.gifts.size(); ++place) {
        // As an unsigned number a negative type becomes huge, so the next test skips it along with
        // kinds that have no counter.
        const auto kind = std::size_t(won.gifts[place].type);
        if (kind >= gain.size()) continue;
        // A gain of zero is what lets a gift fly, so the sum must come after this.
        if (gain[kind] == 0) fly(place);
        gain[kind] = bounded_amount(gain[kind] + won.gifts[place].num);
    }

    // By now the record may hold these gifts, and others that were booked since they were asked for.
    const balances now = my_balances();
    for (std::size_t kind = 0; kind < counters.size(); ++kind) {
        // With 100 before and a gain of 50, a record of 150 gives 100 again, and one of 180 gives
        // 130, so the roll ends at 180. If the gift isn't booked yet, 100 - 50 is too low and the
        // 100 stays.
        won.before[kind] = std::max(won.before[kind], now[kind] - gain[kind]);
        if (const auto& nodes = nodes_of[kind]; has(nodes.number))
            counters[kind].emplace(get<label>(nodes.number), nodes.reads).setStillValue(won.before[kind]);
    }

    delayViewFun("bar", 0.1, [this] { drop_bar(); });
    delayViewFun("roll", 0.4, [this] { roll(); });
    delayViewFun("end", 1.2, [this] { remove(); });
}

void reward_ani::fly(std::size_t place) {
    const award& gift = won.gifts[place];
    node& counter = get(nodes_of[gift.type].counter);
    counter.set_visible(true);

    node& sky = get("auto_bg");
    // The counter's position counts from its parent, so it goes through window coordinates into
    // those of the sky, where the icons move.
    const vec2 target = sky.from_window(counter.parent()->to_window(counter.position()));
    const vec2 start{sky.size().width / 2 + gift_offset(place, won.gifts.size()), sky.size().height / 2};
    for (int one = 0, icons = icons_for(gift.num); one < icons; ++one) {
        auto& icon = sky.add<image>(gt::getFlyIconImg(gift.type));
        icon.set_position(start + scatter());
        // Only the first icon of the first gift carries the sound, so that it doesn't play for
        // each one that lands.
        const action landed = place == 0 && one == 0 ? call(gt::playAwardSound) : wait(0);
        icon.run(sequence(wait(0.2), move_to(0.3, target), landed, remove_self()));
    }
}

void reward_ani::drop_bar() {
    node& bar = get("panel_top");
    // The layout's own position is where the bar ends; it must be read before the bar is lifted.
    const vec2 rest = bar.position();
    bar.set_visible(true);
    bar.set_y(rest.y + 100);
    bar.run(move_to(0.1, rest));
}

void reward_ani::roll() {
    request_balances();
    for (std::size_t kind = 0; kind < counters.size(); ++kind)
        if (gain[kind] > 0 && counters[kind]) counters[kind]->setRollValue(won.before[kind] + gain[kind], 10);
}

}  // namespace lumora
