/*
 * Decides which order a payment is for, and keeps both on record until the server has settled
 * them. A payment enters by paid or found, which return a claim. take_up stores its receipt and
 * lets the caller ask the server; answered then marks the order delivered, moves the payment to
 * another order, or leaves it for a later try. A claim holds its order as it stood before take_up,
 * and answered relies on that earlier stage. Only on_their_way lives in memory; the rest is in the
 * book.
 */
#include "host/stores/purchases.h"

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "engine/system/clock.h"

namespace lumora {

namespace {

constexpr int taken = 200, settled_before = -1;

// In the text by which the Android host application answers for a payment that is not settled yet.
constexpr std::string_view still_at_work = "处理中";

bool is_mine(const purchase_order& order) { return !order.buyer || order.buyer == get_my_id(); }

// How an order and a payment may belong together, the likeliest first.
enum class match { by_receipt, by_receipt_of_delivered, unanswered, refused, by_renewed_receipt, none };

// The sequence of tests matters: a denial outweighs a known receipt, and a known receipt outweighs
// a different product. Past those, a delivered order takes no further payment.
match match_of(const purchase_order& order, const purchase_claim& payment, const std::string& known_as) {
    using is = purchase_order;
    const bool delivered = order.so_far == is::delivered;
    const bool other_goods =
        !payment.product.empty() && !order.product.empty() && order.product != payment.product;
    if (payment.denied.contains(order.number)) return match::none;
    if (order.receipt == known_as) return delivered ? match::by_receipt_of_delivered : match::by_receipt;
    if (delivered || other_goods) return match::none;
    if (order.is_open()) return order.so_far == is::begun ? match::unanswered : match::refused;
    // A store may renew a receipt. Then only the order that waits with the old one is left.
    return payment.denied.empty() ? match::by_renewed_receipt : match::none;
}

}  // namespace

void purchases::begin(const purchase_order& order) {
    purchase_order mine = order;
    mine.buyer = get_my_id();
    book.begin(mine);
}

void purchases::not_sold(const std::string& order, const std::string& why) {
    const bool has_failed = why.find(still_at_work) == why.npos;
    bool is_news_to_me = false;  // a yes counts, whatever comes after it
    // A tried order stays tried, though its buyer reads the message. For one that is paid or
    // delivered, or that the book lacks, nothing is changed or shown.
    book.change(order, [&](purchase_order& one) {
        is_news_to_me = is_mine(one) && one.so_far < purchase_order::paid;
        if (has_failed && one.is_open()) one.so_far = purchase_order::refused;
    });
    if (!is_news_to_me) return;
    show_box((has_failed ? "支付失败，error:" : "") + why, has_failed ? fairy_type::cry : fairy_type::smile);
}

std::optional<purchase_claim> purchases::paid(const std::string& order, const std::string& receipt) const {
    const auto orders = book.all();
    const auto its_own = std::ranges::find(orders, order, &purchase_order::number);
    if (its_own == orders.end()) return {};
    purchase_claim claim{receipt, *its_own};
    if (its_own->receipt.empty() || its_own->receipt == to_md5(receipt)) {
        // Raised in the claim; keep writes it when it stores a first receipt. A begun order (0)
        // becomes paid (3), a delivered one (4) stays. From paid on, answered takes -1 for a yes
        // and does not move the payment elsewhere.
        claim.order.so_far = std::max(its_own->so_far, purchase_order::paid);
        return claim;
    }
    // An earlier payment, brought up by the store, has taken its place.
    claim.product = its_own->product;
    return find_order(claim, its_own->buyer);
}

std::optional<purchase_claim> purchases::found(const std::string& receipt, const std::string& product) const {
    auto claim = find_order({receipt, {}, product}, get_my_id());
    if (!claim || is_mine(claim->order)) return claim;
    // Stored now, so that kept can return it when its buyer is logged in.
    keep(*claim);
    return {};
}

std::optional<purchase_claim> purchases::find_order(purchase_claim claim, int buyer) const {
    const auto orders = book.all();
    const auto fits = [&, known_as = to_md5(claim.receipt)](const purchase_order& order) {
        return match_of(order, claim, known_as);
    };
    // Only a receipt that is known speaks for another player's order against one of his own.
    const auto rank = [&](const purchase_order& order) {
        const match how = fits(order);
        const bool is_anothers = order.buyer && order.buyer != buyer;
        // The least tuple wins. For player 7, his own refused order gives (false, false, refused)
        // and beats one begun by player 9 with (false, true, unanswered). Among equals the first
        // is taken, hence the oldest.
        return std::tuple{how == match::none, how > match::by_receipt_of_delivered && is_anothers, how};
    };
    const auto likeliest = std::ranges::min_element(orders, {}, rank);
    if (likeliest == orders.end() || fits(*likeliest) == match::none) return {};
    claim.order = *likeliest;
    if (!claim.order.buyer) claim.order.buyer = buyer;
    return claim;
}

bool purchases::awaits_payment() const {
    return std::ranges::any_of(book.all(), [](const purchase_order& each) {
        return each.is_open() || (each.waits_for_server() && is_mine(each));
    });
}

// The first receipt of an order stays, until the server has answered.
void purchases::keep(const purchase_claim& claim) const {
    const purchase_order& order = claim.order;
    if (order.so_far == purchase_order::delivered || !order.receipt.empty()) return;
    book.keep_receipt(order.number, claim.receipt);
    book.change(order.number, [&](purchase_order& kept) {
        kept.so_far = std::max(order.so_far, purchase_order::tried);
        kept.buyer = order.buyer;
        kept.receipt = to_md5(claim.receipt);
        kept.is_told = order.is_told;
    });
}

bool purchases::take_up(const purchase_claim& claim) {
    keep(claim);
    // Another player's claim is not marked as on its way. insert reports false for a receipt
    // already there, so a payment is not asked about twice at once.
    return is_mine(claim.order) && on_their_way.insert(claim.receipt).second;
}

purchase_answer purchases::answered(const purchase_claim& claim, std::optional<int> code) {
    // Has to come first, as next carries the same receipt and take_up would turn it down.
    on_their_way.erase(claim.receipt);
    const purchase_order& order = claim.order;
    const bool is_settled = code == settled_before;
    const auto taken_for_it = [&] {
        deliver(order.number, claim.receipt);
        return purchase_answer{.is_taken = true};
    };
    // The stage is the claim's, from before keep: -1 for an order that was still begun means that
    // another payment settled it, for a paid one it means this payment.
    if (code == taken || (is_settled && !order.is_open())) return taken_for_it();
    // An order of the right goods that was tried before may have been booked, with an answer that was lost.
    const bool may_be_booked = order.so_far == purchase_order::tried && !claim.product.empty();
    if (!code || order.so_far >= purchase_order::paid || may_be_booked) return {};

    // Say a receipt is refused for the begun order A while B, of the same product and buyer, is
    // open: A is denied, B becomes tried with the receipt, A goes back to refused, and B is asked
    // for next.
    purchase_claim other = claim;
    other.denied.insert(order.number);
    auto next = find_order(other, order.buyer);
    if (next && next->order.buyer != order.buyer) next.reset();
    // Earlier versions have forgotten the receipts of what was delivered.
    if (is_settled && !next && order.product.empty()) return taken_for_it();
    if (next) {
        next->order.is_told = order.is_told;
        // Done before release, so that the receipt is on record with one order or the other
        // throughout.
        keep(*next);
    }
    // After a refusal with no other order to try, nothing is released: the payment stays with this
    // one and waits.
    if (is_settled || next) release(claim, is_settled ? purchase_order::delivered : purchase_order::refused);
    return {.next = next};
}

// The order goes without this payment.
void purchases::release(const purchase_claim& claim, purchase_order::stage so_far) const {
    bool had_it = false;
    book.change(claim.order.number, [&](purchase_order& order) {
        if (order.receipt != to_md5(claim.receipt)) return;
        had_it = true;
        order.so_far = so_far;
        order.receipt.clear();
        order.is_told = false;
    });
    if (had_it) book.drop_receipt(claim.order.number);
}

void purchases::not_confirmed(const purchase_claim& claim, const std::string& reason) const {
    if (g_client.is_shut_out())
        return void(the_clock().after(0.5, [=, *this] { not_confirmed(claim, reason); }));
    const auto read = [book = book, number = claim.order.number] {
        book.change(number, [](purchase_order& order) { order.is_told = true; });
    };
    const char* text =
        claim.order.is_told ? "已付款，服务器尚未确认" : "已付款，服务器尚未确认，请勿重复支付！";
    show_box(text + (reason.empty() ? "" : "\n原因：" + reason), fairy_type::cry, read);
}

void purchases::deliver(const std::string& order, const std::string& receipt) const {
    const bool is_known = book.change(order, [&](purchase_order& one) {
        one.so_far = purchase_order::delivered;
        // The digest stays although the receipt goes, so that match_of knows the payment when the
        // store brings it up again.
        if (!receipt.empty()) one.receipt = to_md5(receipt);
    });
    if (is_known) book.drop_receipt(order);
}

bool purchases::has_delivered(const std::string& order) const {
    const auto orders = book.all();
    const auto found = std::ranges::find(orders, order, &purchase_order::number);
    return found != orders.end() && found->so_far == purchase_order::delivered;
}

// Where a receipt is gone from storage, the claim carries an empty one.
std::vector<purchase_claim> purchases::kept() const {
    std::vector<purchase_claim> claims;
    for (const purchase_order& each : book.all())
        if (each.waits_for_server() && is_mine(each)) claims.push_back({book.receipt(each.number), each});
    return claims;
}

// Has to be asked for afresh, since order numbers are among the keys and new purchases add to
// them.
std::set<std::string> stored_purchase_keys() {
    std::set<std::string> keys = order_book(apple_purchase_keys).stored_keys();
    keys.merge(order_book(huawei_purchase_keys).stored_keys());
    return keys;
}

}  // namespace lumora
