/*
 * Reads and writes the player's choices in the settings store. The general getters take a stored
 * zero, false or empty text as missing and give the default; the language and voice choices ask
 * whether the key exists instead, since 0 counts there. Styles go through game_key, so they follow
 * g_client.game_id at the moment of the call, and the phone is tied to the user id that stored it.
 */
#include "core/player/stored_settings.h"

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/player/user_record.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

// Value{} is 0, false or an empty text, so a stored one cannot be told from a missing one.
template <class Value>
Value or_default(Value stored, Value otherwise) {
    return stored == Value{} ? otherwise : stored;
}

std::string own_id() { return std::to_string(get_my_id()); }

}  // namespace

int user_get_data(const std::string& key, int otherwise) {
    const auto stored = settings().integer(key);
    // A stored number too large for int gives the default rather than being cut to another value.
    return std::in_range<int>(stored) ? or_default(static_cast<int>(stored), otherwise) : otherwise;
}
bool user_get_data(const std::string& key, bool otherwise) {
    // With true as the default the result is true whatever is stored; only a default of false lets
    // the stored flag show.
    return or_default(settings().flag(key), otherwise);
}
double user_get_data(const std::string& key, double otherwise) {
    return or_default(settings().number(key), otherwise);
}
std::string user_get_data(const std::string& key, const char* otherwise) {
    return or_default(settings().text(key), std::string(otherwise));
}

void user_storage_data(const std::string& key, int value) { settings().set_integer(key, value); }
void user_storage_data(const std::string& key, bool value) { settings().set_flag(key, value); }
void user_storage_data(const std::string& key, double value) { settings().set_number(key, value); }
void user_storage_data(const std::string& key, const std::string& value) { settings().set_text(key, value); }
// Without this overload a text literal would go to the bool one, because a pointer converts to
// bool before it converts to std::string.
void user_storage_data(const std::string& key, const char* value) { settings().set_text(key, value); }

std::string game_key(const std::string& key) {
    // For game 12, "mj_bg_id" becomes "mj_bg_id12"; with no game the key stays bare.
    return g_client.game_id ? key + std::to_string(g_client.game_id) : key;
}

void set_user_mj_style(int style) { user_storage_data(game_key(custom_mj_card_index_key), style); }
int get_user_mj_style() { return user_get_data(game_key(custom_mj_card_index_key), 1); }
void set_user_hand_mj_style(int style) { user_storage_data(game_key(custom_hand_mj_index_key), style); }
int get_user_hand_mj_style() { return user_get_data(game_key(custom_hand_mj_index_key), 2); }
void set_user_mj_game_background(int background) {
    user_storage_data(game_key(custom_mj_bg_index_key), background);
}
int get_user_mj_game_background() { return user_get_data(game_key(custom_mj_bg_index_key), 1); }
int get_user_zp_style() { return user_get_data(game_key(custom_zp_card_index_key), 1); }
// Writes the bare key, which get_user_mj_game_background reads only while no game is set.
void set_user_game_background(int background) { user_storage_data(custom_mj_bg_index_key, background); }

int Get_cur_game_lang_type() {
    // A stored 0 is returned as it is; the default serves only a missing key.
    return settings().has(sound_select_cache) ? static_cast<int>(settings().integer(sound_select_cache))
                                              : SOUND_SELECT::fangyan;
}
void Set_cur_game_lang_type(int choice) { settings().set_integer(sound_select_cache, choice); }

int Get_cur_game_voice_sex() {
    // 0 is a choice here, so only a missing key has the default.
    return settings().has(sound_new_sex_cache) ? static_cast<int>(settings().integer(sound_new_sex_cache))
                                               : SOUND_SEX::c;
}
void Set_cur_game_voice_sex(int choice) { settings().set_integer(sound_new_sex_cache, choice); }

bool speaks_as_woman(std::optional<int> sex) {
    const int choice = Get_cur_game_voice_sex();
    // The player's own choice of a man or a woman overrides the speaker's sex.
    if (choice != SOUND_SEX::c) return choice == SOUND_SEX::women;
    // An empty `sex` equals neither value, so the result is false.
    return sex == SOUND_SEX::women || sex == SOUND_SEX::unkonw;
}

int Get_cur_game_lang_url() {
    const int game = g_client.game_id;
    // The dialect needs both a game that has one and the player's choice of it; otherwise the
    // common voice is used.
    const bool has_dialect = gt::isZhanjiang(game) || gt::isWuchuan(game) || gt::isP2MJ(game);
    return has_dialect && Get_cur_game_lang_type() == SOUND_SELECT::fangyan ? SOUND_TYPE::zhanjiang
                                                                            : SOUND_TYPE::common;
}

void set_my_phone(const std::string& phone) {
    // Notes the owner beside the number, so that get_my_phone can tell whose it is.
    user_storage_data(bind_userId_key, own_id());
    user_storage_data(phone_key, phone);
}

std::string get_my_phone() {
    // After another user logs in the ids differ and he gets an empty text, though the number stays
    // in the store.
    return user_get_data(bind_userId_key, "") == own_id() ? user_get_data(phone_key, "") : "";
}

}  // namespace lumora
