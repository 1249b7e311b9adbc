// Text from outside that is no proper UTF-8 or JSON: servers cut names in the middle of a letter, and write
// down what people type as it is.
#pragma once

namespace lumora {

// As it came, or with marks where a letter was cut in two: what is drawn and sent on must be UTF-8.
std::string clean_text(std::string_view text);

// JSON whose texts can be read whatever people have typed, and wherever they were cut.
std::string mended_json(std::string_view text);

// Follows JSON character by character, and knows which of them stand in a text.
class text_bounds {
public:
    bool contain(char next) {
        if (std::exchange(is_escaped, false)) return true;
        is_escaped = inside && next == '\\';
        if (next == '"') inside = !inside;
        return inside;
    }

private:
    bool inside = false, is_escaped = false;
};

}  // namespace lumora
