// The text of a visit: a step a line, words apart by spaces, texts in quotes, # before a remark. Either quote
// serves, so that JSON can be written as '{"a": 1}'.
#pragma once

namespace lumora {

struct script_word {
    std::string text;
    bool quoted = false;  // "a text" is looked for on the screen, a bare word names a node
};

struct script_line {
    int number = 0;
    std::string text;                // as written, for messages
    std::vector<script_word> words;  // at least one
    std::string file;                // empty where it came from none
};

// Throws with the line's number where a quote is left open.
std::vector<script_line> read_script(std::string_view text);
// The same from a file, or from the terminal for "-". A line "include NAME" stands for those of NAME.part,
// which lies beside the file.
std::vector<script_line> read_script_file(const std::filesystem::path& file);

}  // namespace lumora
