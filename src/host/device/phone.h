// The one door to what only a phone can do: WeChat, Apple, store channels, payments, recording, its keychain.
// An Android or iOS build brings a phone that passes calls on to the host application; the desktop has one
// that knows its few answers; tests script one. The one made last is in force until it ends.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/drawing/geometry.h"

namespace lumora {

// What the host answers later: a text, or on iOS also an object.
using phone_callback = std::function<void(const nlohmann::json& answer)>;

struct phone_argument {
    const char* name;  // iOS takes arguments by name, Android in their order
    std::variant<std::string, int, bool, phone_callback> value;  // an empty callback wants no answer
};

struct phone_call {
    enum class host { device, store_channel };
    enum class gives { nothing, number };

    std::string method;
    std::vector<phone_argument> arguments = {};
    gives result = gives::nothing;
    host whose = host::device;
};

class phone {
public:
    phone();
    virtual ~phone();
    phone(const phone&) = delete;

    // The number that the method gives, 0 for one that gives nothing. Empty when the call did not get there.
    // Callbacks come later, from the frame loop, through answer().
    virtual std::optional<int> call(const phone_call& what) = 0;

    virtual void vibrate(int /*seconds*/) {}
    // A page of the web over the client's own picture, one at a time; `place` in pixels from the upper left.
    virtual void show_web_page(const std::string& /*url*/, rect /*place*/) {}
    virtual void close_web_page() {}
    virtual void report_crash_of(const std::string& /*user*/) {}
    virtual void report_crash(const std::string& /*error*/, const std::string& /*trace*/) {}

    // What nobody but this app may read, by names that may come from outside. A phone overrides them with its
    // keychain; this is for systems that have none: a file each, for its owner alone.
    virtual bool keep_secret(const std::string& name, const std::string& secret);
    virtual std::string secret(const std::string& name) const;
    virtual void forget_secret(const std::string& name);

protected:
    static void answer(const phone_callback& waiting, const nlohmann::json& what);

private:
    phone* before;
};

phone& the_phone();

// The object that an answer is, or that its text says. Empty when it is neither.
std::optional<nlohmann::json> answered_object(const nlohmann::json& answer);

// How Android is called: the class, and the method's signature, "(Ljava/lang/String;ZI)V".
std::string java_class(const phone_call& what);
std::string java_signature(const phone_call& what);

}  // namespace lumora
