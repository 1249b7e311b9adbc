/*
 * Lets a script play the phone under the client. The steps share one scripted_phone, kept by the
 * visitor as a companion: "phone" sets what its methods give, "asks" and "calls" look at what the
 * client wanted, and "answer" sends something back.
 */
#include <nlohmann/json.hpp>

#include "stand_in/scripted_phone.h"
#include "visit/steps.h"

namespace lumora {

namespace {

using words = std::span<const script_word>;

void use_phone(visitor& who, words said) {
    auto& phone = who.companion<scripted_phone>();
    // Words go in pairs of method and number. With no words the phone is merely fetched.
    for (std::size_t i = 0; i + 1 < said.size(); i += 2) phone.gives[said[i].text] = int(number(said[i + 1]));
}

// Objects are what iOS answers; Android's come as text.
void answer(visitor& who, words said) {
    const std::string text = said.size() > 1 ? said[1].text : "";
    const bool logs_in = said[0].text.ends_with("_login") || said[0].text.ends_with("Login");
    // Refused before anything is sent. The token may stand anywhere in the text, since an object
    // can be wrapped around it; an answer without text is let through.
    if (logs_in && !text.empty() && text.find(a_token) == text.npos)
        throw step_failed(std::string("a token begins with ") + a_token + ", so that it is found in the log");
    // The same text "{...}" is parsed for iOS and stays a string for Android. Text that is no
    // valid JSON makes parse() throw, and the step fails.
    const bool as_object = the_profile().is_ios() && text.starts_with('{');
    const nlohmann::json what = as_object ? nlohmann::json::parse(text) : nlohmann::json(text);
    who.companion<scripted_phone>().answer(said[0].text, what);
    who.pass(0.1);
}

void expect_call(visitor& who, words said) {
    const auto& phone = who.companion<scripted_phone>();
    const std::string& method = said[0].text;
    // Reads said[1], so it may be called only when a text was given; the condition below tests the
    // size first.
    const auto has_argument = [&] {
        for (std::size_t place = 0; place < 8; ++place)
            if (phone.argument(method, place) == said[1].text) return true;
        return false;
    };
    // A call made before this step counts too, as the phone keeps its tally.
    who.until("the phone was not asked for " + method + (said.size() > 1 ? " with " + said[1].text : ""),
              [&] { return phone.asked(method) > 0 && (said.size() == 1 || has_argument()); });
}

void expect_calls(visitor& who, words said) {
    // Looked up once, without waiting: a call that is still to come is missed, so the script has
    // to wait for it beforehand.
    const int calls = who.companion<scripted_phone>().asked(said[0].text);
    if (calls != int(number(said[1])))
        throw step_failed("the phone was asked for " + said[0].text + " " + std::to_string(calls) + " times");
}

}  // namespace

const std::vector<visit_step>& phone_steps() {
    static const std::vector<visit_step> all = {
        {"phone", "[METHOD NUMBER]...  runs the client on a phone that the script plays", 0, use_phone, true},
        {"asks", "METHOD [TEXT]       waits until the client has asked the phone for it, with that argument",
         1, expect_call},
        {"calls", "METHOD NUMBER       the client has asked the phone for it so often", 2, expect_calls},
        {"answer", "METHOD [TEXT]       answers what the client has asked the phone for", 1, answer},
    };
    return all;
}

}  // namespace lumora
