// What the player has chosen and what must survive a restart, over the engine's settings store.
#pragma once

#include "core/player/storage_keys.h"

namespace lumora {

// The default also stands in for a stored zero, false or empty text: 0 is never a choice.
int user_get_data(const std::string& key, int otherwise);
bool user_get_data(const std::string& key, bool otherwise);
double user_get_data(const std::string& key, double otherwise);
std::string user_get_data(const std::string& key, const char* otherwise);

void user_storage_data(const std::string& key, int value);
void user_storage_data(const std::string& key, bool value);
void user_storage_data(const std::string& key, double value);
void user_storage_data(const std::string& key, const std::string& value);
void user_storage_data(const std::string& key, const char* value);

// ---- styles, of the current game unless said otherwise

std::string game_key(const std::string& key);  // the key of that game alone

void set_user_mj_style(int style);
int get_user_mj_style();
void set_user_hand_mj_style(int style);
int get_user_hand_mj_style();
void set_user_mj_game_background(int background);
int get_user_mj_game_background();
int get_user_zp_style();
void set_user_game_background(int background);  // of no game

// ---- voices

int Get_cur_game_lang_type();  // SOUND_SELECT
void Set_cur_game_lang_type(int choice);
int Get_cur_game_voice_sex();  // SOUND_SEX
void Set_cur_game_voice_sex(int choice);
// Whose voice a call has: the chosen one, else that of the speaker's own SOUND_SEX, and a woman's where he
// has not said. Nobody in particular speaks as a man.
bool speaks_as_woman(std::optional<int> sex = {});
int Get_cur_game_lang_url();  // SOUND_TYPE that the current game speaks with that choice

// ---- the phone that the player has bound; empty for anybody else who logs in here

void set_my_phone(const std::string& phone);
std::string get_my_phone();

}  // namespace lumora
