// Voice clips as they travel: eight thousand bytes a second, which is clear enough for a few words and soon
// sent on a bad line. Each is a sound file of its own, so that whoever hears it only has to play it.
#pragma once

namespace lumora {

// Of a recording in any WAV format; empty when it is none.
std::string code_voice(const std::string& recording);
bool is_voice(std::string_view clip);
double seconds_of_voice(std::string_view clip);  // how long its samples sound

std::string to_base64(std::string_view bytes);
std::string from_base64(std::string_view text);  // empty when it is none

}  // namespace lumora
