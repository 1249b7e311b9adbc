// Hears what the phone does with the app: away, back, over. Made last by the launcher, as `g_app`.
#pragma once

#include "core/app/data.h"
#include "core/app/timer.h"

namespace lumora {

class appdelegate final : public data {
public:
    appdelegate();
    ~appdelegate() override;

    void run();  // starts the app frame

    // Wall-clock second at which the app last left; 0 for none.
    std::int64_t in_background_time_stamp = 0;

private:
    void resume();
    void background();
    void quit();
    void renew_link();

    timer reading{[this](double) { renew_link(); }, 0.1};  // what has come during a long absence
};

inline appdelegate* g_app = nullptr;

}  // namespace lumora
