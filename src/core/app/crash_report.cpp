/*
 * Logs first; desktops and one store channel stop there, and elsewhere the phone gets the player's
 * id, unless it is 0, before the error.
 */
#include "core/app/crash_report.h"

#include "core/app/hooks.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "engine/system/log.h"

namespace lumora {

void report_error(const std::string& where, const std::string& what) {
    log_warning(where, ": ", what);
    if (the_profile().is_desktop() || hooks().channel.is_huawei()) return;

    if (const int user = get_my_id()) hooks().phone.crash_report_user(std::to_string(user));
    hooks().phone.crash_report(what, where);
}

}  // namespace lumora
