/*
 * Blanks the stored log-in and its time, resets the client's flag and the notes, and tells the
 * channel last.
 */
#include "core/client.h"
#include "core/rooms.h"
#include "core/stored_settings.h"
#include "core/user_record.h"

namespace lumora {

void user_logout() {
    for (const char* key : {login_userType_key, login_openid_key, phone_key}) user_storage_data(key, "");
    user_storage_data(Login_time_key, "0");
    g_client.hasRenzheng = false;
    g_notes = {};
    rooms().channel.loginOut();
}

}  // namespace lumora
