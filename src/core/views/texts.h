// Texts and numbers as screens show them: names cut to their room, coins in 万 and 亿, distances, award
// strings.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/scene/text.h"

namespace lumora {

// A name may hold anything, and has one line: line breaks and other control characters become spaces, and
// what is never seen but turns the words around it goes.
std::string one_line(std::string_view text);

// Cut to a width, with ".." for what is missing; the last letter that would fit makes room for the dots.
std::string api_set_StringWithEllipsis(const std::string& text, float width, float font_size = 20);
// The same on a label. With `cut_tail` the rest goes without dots.
void api_show_StringWithEllipsis(label& into, const std::string& text, float font_size, float width,
                                 bool cut_tail = false);
// Whoever names himself, his club or a remark writes into the hall's own sentences. There it is one line, and
// too short for a message.
std::string name_in_sentence(const std::string& name, int letters = 8);

// Breaks lines after the letter that no longer fits.
void api_show_string_newline(label& into, const std::string& text, float font_size, float width);

std::string format_coins(double count);  // 99999, 10.00万, 1.00亿
void api_format_label_number(label& into, double count);

// Takes the text up to the separator away from the front of the rest.
std::string_view next_part(std::string_view& rest, char separator);

// Non-empty pieces between any of the separators.
std::vector<std::string> api_split_string(std::string_view text, std::string_view separators);

std::string two_decimals(double value, const char* unit);  // 1.20元
std::string format_distance(double metres);                // 350.00m, 1.20km

// Tells screens how far away another player is, from the answer with his position.
void api_parser_location(nlohmann::json& record);

// The picture cut round, in its ring, fitted into the place of another node. Null without a picture.
node* api_create_circle_ImageView(const std::string& picture, node& place, node* parent);

}  // namespace lumora
