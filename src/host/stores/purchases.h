// What must not get lost between a store that takes a player's money and the server that gives him his goods.
// A store may confirm a payment late, after others, and after a restart: here is decided for which order its
// goods are asked, and when both are through with it. One for each store that leaves the receipts with us.
#pragma once

#include "host/stores/order_book.h"

namespace lumora {

// A payment, and the order whose goods are asked for it.
struct purchase_claim {
    std::string receipt;
    purchase_order order;               // as it stood before
    std::string product = {};           // named by a store that has brought the payment up by itself
    std::set<std::string> denied = {};  // orders for which the server has not taken it
};

struct purchase_answer {
    bool is_taken = false;                    // this very payment
    std::optional<purchase_claim> next = {};  // it is for another order
};

class purchases {
public:
    explicit purchases(purchase_keys keys) : book(keys) {}

    // ---- what the store says

    void begin(const purchase_order& order);  // it is asked to sell this to the player who is logged in
    // Tells the buyer why. A payment that the store still works on has not failed.
    void not_sold(const std::string& order, const std::string& why);
    std::optional<purchase_claim> paid(const std::string& order, const std::string& receipt) const;
    // A payment that it brings up by itself is for the order that knows the receipt, else for the oldest open
    // one of its product: of the player who is logged in, if he has one. Empty when it is for another
    // player's, for whom the receipt is kept: it was paid before this one has begun anything.
    std::optional<purchase_claim> found(const std::string& receipt, const std::string& product = "") const;
    bool awaits_payment() const;  // for an open order, or for one of the player who is logged in

    // ---- what the server says

    // Keeps the receipt before anything can go wrong. False when the server is not to be asked: it is being
    // asked, or the buyer has left.
    bool take_up(const purchase_claim& claim);
    // No code: its answer was lost. "Settled before" is said of the order alone: it means the payment only
    // when that order knew the receipt.
    purchase_answer answered(const purchase_claim& claim, std::optional<int> code);
    // The store has the player's money, and the server has not said that it knows: its answer is lost, or
    // tells why not. That is no payment that failed, since he would pay again. He is warned of that until he
    // has read it, and only so long, for the server may never take it. While the box of a log-in elsewhere
    // stands, he hears nothing else; he is told as soon as he has read that.
    void not_confirmed(const purchase_claim& claim, const std::string& reason) const;
    void deliver(const std::string& order, const std::string& receipt = "") const;
    bool has_delivered(const std::string& order) const;
    void forget(const std::string& order) const { book.remove(order); }  // the store knows it too

    // Of the player who is logged in, with receipts that the server has not taken.
    std::vector<purchase_claim> kept() const;

private:
    std::optional<purchase_claim> find_order(purchase_claim claim, int buyer) const;
    void keep(const purchase_claim& claim) const;
    void release(const purchase_claim& claim, purchase_order::stage so_far) const;

    order_book book;
    std::set<std::string> on_their_way;  // receipts
};

// The keys of all that the stores have among the settings; whoever empties those must leave these.
std::set<std::string> stored_purchase_keys();

}  // namespace lumora
