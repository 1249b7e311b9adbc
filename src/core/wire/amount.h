// Coins, cards, tickets and scores as a server names them. They are held to what no account reaches, so that
// they can be added and subtracted without a second thought.
#pragma once

namespace lumora {

inline constexpr std::int64_t largest_amount = 999'999'999'999'999;

constexpr std::int64_t bounded_amount(std::int64_t told) {
    return std::clamp(told, -largest_amount, largest_amount);
}

}  // namespace lumora
