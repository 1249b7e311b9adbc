// The name of a server that only this test knows, for the client and for libcurl.
#pragma once

namespace lumora {

class made_up_name {
public:
    // Runs beside the loop for each look-up, and may take its time there.
    using look_up = std::function<std::vector<std::string>()>;

    made_up_name(const std::string& name, look_up addresses);
    ~made_up_name();  // once no look-up runs
    made_up_name(const made_up_name&) = delete;

private:
    std::string name;
};

}  // namespace lumora
