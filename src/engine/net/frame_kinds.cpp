/*
 * Follows the server's byte stream through greeting, frame headers and payloads, and turns text
 * frames into binary ones in place. Its position is kept between calls, so a piece may end
 * anywhere, even inside a header.
 */
#include "engine/net/frame_kinds.h"

namespace lumora {

void frame_kinds::pass(std::span<char> bytes) {
    while (!bytes.empty()) {
        const auto rest = std::size_t(std::min<std::uint64_t>(payload, bytes.size()));
        payload -= rest;
        bytes = bytes.subspan(rest);
        if (bytes.empty()) return;
        pass_one(bytes.front());
        bytes = bytes.subspan(1);
    }
}

void frame_kinds::pass_one(char& byte) {
    if (!is_greeted) {
        constexpr std::uint32_t empty_line = 0x0d0a0d0a;
        last_bytes = last_bytes << 8 | std::uint8_t(byte);
        is_greeted = last_bytes == empty_line;
        return;
    }
    constexpr int kind = 0x0f, text = 1, binary = 2;
    // Continuations and control frames have other opcodes and are not noted, which leaves one
    // entry for each message, however many frames it has. The upper bits stay: 0x81 becomes 0x82.
    if (const int opcode = byte & kind; header.empty() && (opcode == text || opcode == binary)) {
        are_texts.push_back(opcode == text);
        byte = char((byte & ~kind) | binary);
    }
    header += byte;
    if (header.size() < 2) return;

    // Lengths that don't fit into seven bits follow in two or eight bytes.
    const int length = header[1] & 0x7f;
    const std::size_t more = length == 127 ? 8 : length == 126 ? 2 : 0;
    if (header.size() < 2 + more) return;
    // For a header of 82 7e 01 00 the length is 126, so two bytes follow, and they make 1, then
    // 256.
    payload = more ? 0 : std::uint64_t(length);
    for (const char part : std::string_view(header).substr(2)) payload = payload << 8 | std::uint8_t(part);
    header.clear();
}

bool frame_kinds::next_is_text() {
    if (are_texts.empty()) return false;
    const bool is_text = are_texts.front();
    are_texts.pop_front();
    return is_text;
}

}  // namespace lumora
