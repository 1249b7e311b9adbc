// What the server has said of the running round, word for word, so that each of it counts once. A result that
// came again would cover the next round, maybe at another table; a deal that came again after it would show a
// round that nobody plays. Owned by the frame.
#pragma once

namespace lumora {

class heard_once {
public:
    // Takes it, unless it is the last deal or result, come again.
    void take(std::string_view said, const std::function<void()>& take_it);

    // No two moves in a row are alike.
    bool is_last_move(std::string_view said) { return std::exchange(move, said) == said; }
    void forget_move() { move.clear(); }

private:
    std::string deal, result, move;
};

}  // namespace lumora
