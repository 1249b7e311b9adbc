/*
 * Logs each error, and passes it to the phone's crash service except on desktop and one store
 * channel.
 */
#include "core/crash_report.h"

#include "core/profile.h"
#include "core/rooms.h"
#include "core/user_record.h"
#include "engine/log.h"

namespace lumora {

void report_error(const std::string& where, const std::string& what) {
    log_warning(where, ": ", what);
    if (the_profile().is_desktop() || rooms().channel.is_huawei()) return;

    // Comes first, so the report follows its user.
    if (const int user = get_my_id()) rooms().phone.crash_report_user(std::to_string(user));
    rooms().phone.crash_report(what, where);
}

}  // namespace lumora
