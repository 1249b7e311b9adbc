// What the phone's back key does on a screen that has none behind it.
#pragma once

namespace lumora {

void offer_to_leave_app();  // vivo asks by itself

}  // namespace lumora
