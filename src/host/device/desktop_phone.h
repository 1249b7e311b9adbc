// The phone of a build that runs on no phone: WeChat is missing, the microphone may be used, texts can be
// copied. Everything else does not get there.
#pragma once

#include "host/device/phone.h"

namespace lumora {

class desktop_phone final : public phone {
public:
    std::optional<int> call(const phone_call& what) override;
};

}  // namespace lumora
