// The faces of cards as one writes them down, in the order of their bytes.
#pragma once

namespace lumora {

inline constexpr std::array card_names{"?", "A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"};

inline int face_of(const std::string& name) {
    return std::ranges::find(card_names, name) - card_names.begin();
}

}  // namespace lumora
