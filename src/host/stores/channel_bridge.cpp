/*
 * Gives the store code its common way to the phone: call() directs a method to the store channel's
 * host, and heard() wraps a handler of text as the callback argument.
 */
#include "host/stores/channel_bridge.h"

#include <nlohmann/json.hpp>

#include "core/wire/read_json.h"

namespace lumora {

std::string shop_goods::price_in(int parts_of_a_yuan) const {
    // Rounds because 0.29 * 100 falls just below 29 and would be cut to 28.
    return std::to_string(std::llround(price * parts_of_a_yuan));
}

std::optional<int> channel_bridge::call(const char* method, std::vector<phone_argument> arguments,
                                        phone_call::gives result) {
    return the_phone().call({method, std::move(arguments), result, phone_call::host::store_channel});
}

// Stores answer with one text.
phone_argument channel_bridge::heard(std::function<void(const std::string&)> answered) const {
    return {"callback", life.hold([answered = std::move(answered)](const nlohmann::json& answer) {
                answered(read_text(answer));
            })};
}

}  // namespace lumora
