// Named events that carry one typed payload to all who listen, at once and in a fixed order:
// first the listeners of nodes, front to back and only while the node is in the running scene, then the
// others in order of subscription. All share the one payload and may change it. A name has one payload type:
// who listens for another is never called, and the log says so.
#pragma once

#include <typeindex>

namespace lumora {

class node;

// A payload for events that carry nothing.
struct nothing {};

// The constant by which an event is raised and heard:
//     inline constexpr event<lock_request> ui_notify_lock_screen{"ui_notify_lock_screen"};
template <class Payload = nothing>
struct event {
    const char* name;
};

class dispatcher;

// Ends its subscription when it ends.
class subscription {
public:
    subscription() = default;
    subscription(subscription&& other) noexcept : from(std::exchange(other.from, {})), id(other.id) {}
    subscription& operator=(subscription&& other) noexcept;
    ~subscription() { reset(); }

    void reset();

private:
    friend class dispatcher;
    subscription(std::weak_ptr<dispatcher*> from, std::uint64_t id) : from(std::move(from)), id(id) {}

    std::weak_ptr<dispatcher*> from;  // the dispatcher may end first
    std::uint64_t id = 0;
};

class dispatcher {
public:
    dispatcher();
    ~dispatcher();

    // The handler takes the payload by reference, or nothing at all.
    template <class Payload, class Handler>
    [[nodiscard]] subscription listen(event<Payload> what, Handler handler) {
        return add(channel(what), nullptr, erased<Payload>(std::move(handler)));
    }

    // Bound to a node: ends with it, or by forget().
    template <class Payload, class Handler>
    void listen(node& owner, event<Payload> what, Handler handler) {
        add_bound(channel(what), owner, erased<Payload>(std::move(handler)));
    }

    // Ends all that listens on behalf of a node.
    void forget(node& owner);
    static void owner_ended(node& owner);

    // Returns when all have heard it. Who is removed meanwhile is not called any more; who is added hears the
    // next.
    template <class Payload>
    void raise(event<Payload> what, Payload& payload) {
        deliver(channel(what), &payload);
    }
    template <class Payload>
    void raise(event<Payload> what, std::type_identity_t<Payload>&& payload = {}) {
        deliver(channel(what), &payload);
    }

private:
    using handler = std::function<void(void*)>;

    struct channel {
        template <class Payload>
        explicit channel(event<Payload> what) : name(what.name), payload(typeid(Payload)) {}

        const char* name;
        std::type_index payload;
    };

    template <class Payload, class Handler>
    static handler erased(Handler call) {
        if constexpr (std::is_invocable_v<Handler&, Payload&>)
            return [call = std::move(call)](void* payload) mutable { call(*static_cast<Payload*>(payload)); };
        else
            return [call = std::move(call)](void*) mutable { call(); };
    }

    friend class subscription;
    subscription add(const channel& to, node* owner, handler call);
    void add_bound(const channel& to, node& owner, handler call);
    void end(std::uint64_t id);
    void deliver(const channel& on, void* payload);

    struct state;
    std::unique_ptr<state> self;
};

dispatcher& events();

// What the window tells the application.
inline constexpr event<> notify_app_background{"notify_app_background"};
inline constexpr event<> notify_app_resume{"notify_app_resume"};
inline constexpr event<> notify_app_quit{"notify_app_quit"};
inline constexpr event<> notify_app_back_key{"notify_app_back_key"};  // Escape on a desktop

}  // namespace lumora
