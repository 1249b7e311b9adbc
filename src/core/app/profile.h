// What this installation is: phone or desktop, which app, from which store. Fixed while the client runs; boot
// sets it, so that a desktop build can be any phone in a test.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

enum class platform { windows, android, ios };

// Store channels; the last three are never told apart from `common` by this client.
namespace C_ID {
enum : int { common = 1, vivo = 2, yyb = 3, huawei = 4, xiaomi = 5, oppo = 6, apple = 7 };
}

struct profile {
    platform device = platform::windows;
    std::string app_version = "1.0.1";
    std::string package_name = {};
    int ChannleAppID = C_ID::common;
    bool isReviewVersion = false;  // under review by a store: some buttons stay away
    extent window{1280, 720};

    bool is_desktop() const { return device == platform::windows; }
    bool is_android() const { return device == platform::android; }
    bool is_ios() const { return device == platform::ios; }
};

inline profile& the_profile() {
    static profile installed;
    return installed;
}

}  // namespace lumora
