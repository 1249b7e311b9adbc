// A server that speaks no protocol: whatever it is told, it says the same, once or without end.
#pragma once

namespace lumora {

class blunt_server {
public:
    explicit blunt_server(std::string says, bool without_end = false);
    ~blunt_server();
    blunt_server(const blunt_server&) = delete;

    std::string address() const;  // "127.0.0.1:4711"

private:
    std::shared_ptr<struct blunt_state> self;
};

}  // namespace lumora
