/*
 * Keeps listeners by event name and calls those that fit when an event is raised. A delivery works
 * on its own copy of the list, so handlers may add or end listeners while it runs, and the flag
 * `ended` tells it who has gone since. Subscriptions and nodes may outlive the dispatcher: the
 * former hold a weak pointer to it, the latter ask whether one is current. events() follows a
 * plain pointer and needs a dispatcher that exists.
 */
#include "engine/scene/events.h"

#include "engine/scene/tree.h"
#include "engine/system/census.h"
#include "engine/system/guard.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

dispatcher* current = nullptr;

}  // namespace

struct dispatcher::state {
    struct listener {
        std::uint64_t id;
        std::type_index payload;
        node* owner;  // ends its listeners before it ends
        handler call;
        bool ended = false;
        counted<&census::listeners> one_more{};
    };
    using listeners = std::vector<std::shared_ptr<listener>>;

    // Kept strongly by the state alone, so the weak pointers of subscriptions expire with the
    // dispatcher.
    std::shared_ptr<dispatcher*> alive;
    std::uint64_t last = 0;
    std::unordered_map<std::string, listeners> by_name;

    // Sets `ended` as it removes, because a delivery under way may still hold the listener in its
    // copy.
    template <class Which>
    void end(Which which) {
        for (auto& [name, all] : by_name)
            std::erase_if(all, [&](auto& one) { return which(*one) && (one->ended = true); });
    }
};

dispatcher::dispatcher() : self(std::make_unique<state>()) {
    self->alive = std::make_shared<dispatcher*>(this);
    current = this;
}

dispatcher::~dispatcher() { current = nullptr; }

subscription& subscription::operator=(subscription&& other) noexcept {
    if (this != &other) {
        reset();
        from = std::exchange(other.from, {});
        id = other.id;
    }
    return *this;
}

void subscription::reset() {
    if (auto alive = std::exchange(from, {}).lock()) (*alive)->end(id);
}

subscription dispatcher::add(const channel& to, node* owner, handler call) {
    self->by_name[to.name].push_back(
        std::make_shared<state::listener>(state::listener{++self->last, to.payload, owner, std::move(call)}));
    return {self->alive, self->last};
}

void dispatcher::add_bound(const channel& to, node& owner, handler call) {
    tree::set_listens(owner);
    add(to, &owner, std::move(call)).from.reset();  // the node ends it instead
}

void dispatcher::end(std::uint64_t id) {
    self->end([id](auto& one) { return one.id == id; });
}

void dispatcher::forget(node& owner) {
    self->end([&owner](auto& one) { return one.owner == &owner; });
}

void dispatcher::deliver(const channel& on, void* payload) {
    auto found = self->by_name.find(on.name);
    if (found == self->by_name.end()) return;

    state::listeners hearing = found->second;
    std::erase_if(hearing, [](auto& one) { return one->owner && !one->owner->running(); });
    // Counted after nodes out of the scene are dropped, so these raise no warning.
    const auto strangers = std::erase_if(hearing, [&](auto& one) { return one->payload != on.payload; });
    if (strangers > 0) log_warning(on.name, " is heard with another payload than it is raised with");
    std::stable_sort(hearing.begin(), hearing.end(), [](auto& one, auto& other) {
        // Listeners without a node go last; two of them, or two of the same node, compare equal
        // and keep their order of subscription.
        if (!one->owner || !other->owner) return one->owner && !other->owner;
        return one->owner != other->owner && tree::in_front(*one->owner, *other->owner);
    });
    for (auto& one : hearing) {
        // Asked again for each one, as a handler called before may have ended it or taken its node
        // out of the scene.
        if (one->ended || (one->owner && !one->owner->running())) continue;
        guarded(on.name, [&] { one->call(payload); });
    }
}

dispatcher& events() { return *current; }

void dispatcher::owner_ended(node& owner) {
    if (current) current->forget(owner);
}

}  // namespace lumora
