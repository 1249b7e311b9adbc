// A name that stands for two addresses, of which the first leads nowhere: it takes no connection and refuses
// none.
#pragma once

#include "engine/net/made_up_name.h"

namespace lumora {

class two_addresses {
public:
    static constexpr auto name = "two-addresses.test";

    // The second one is 127.0.0.1, where somebody listens at that port.
    explicit two_addresses(const std::string& second);
    ~two_addresses();
    two_addresses(const two_addresses&) = delete;

    std::string place() const { return name + (":" + std::to_string(port)); }

private:
    made_up_name known{name, [] { return std::vector<std::string>{"127.0.0.2", "127.0.0.1"}; }};
    int port;
    int listener, filler;
};

}  // namespace lumora
