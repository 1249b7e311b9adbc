// Holds the welfare mall's document, which nobody asks for at present. Made by the launcher, as
// `g_wealmall_data`.
#pragma once

#include "core/app/data.h"

namespace lumora {

class wealmall_data final : public data {
public:
    wealmall_data();
    ~wealmall_data() override;

    const std::optional<nlohmann::json>& get_mall_data() const { return held; }
    bool is_open_pay() const;

private:
    std::optional<nlohmann::json> held;
};
inline wealmall_data* g_wealmall_data = nullptr;

}  // namespace lumora
