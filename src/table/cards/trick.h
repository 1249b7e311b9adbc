// What lies on a card table that somebody comes back to. A snapshot keeps the last play of each seat, which
// may be of an earlier trick, and then is no play that anybody has to answer.
#pragma once

namespace lumora {

// Seats play in their order, so who comes after the play that stands, and before the next one, has passed it.
inline bool has_passed(int seat, int standing, int next, int seats) {
    const auto turns_after = [=](int each) { return (each - standing + seats) % seats; };
    return turns_after(seat) > 0 && (next == standing || turns_after(seat) < turns_after(next));
}

}  // namespace lumora
