/*
 * Collects the slices of each sender under his id until the announced length is reached, then
 * hands the text out and forgets him; a slice with another length or duration, or one too many,
 * begins a new clip.
 */
#include "table/voice/clip_joiner.h"

namespace lumora {

std::optional<std::string> clip_joiner::add(const table_chat& chunk) {
    const auto whole = std::size_t(chunk.len);
    if (chunk.len > longest || chunk.buff.size() > whole) return {};
    if (whole <= slice) return chunk.buff;

    partial& clip = voice_buff[chunk.userId];
    const bool goes_on = clip.len == chunk.len && clip.duration == chunk.duration &&
                         clip.text.size() + chunk.buff.size() <= whole;
    if (!goes_on) clip = {chunk.len, chunk.duration, ""};
    clip.text += chunk.buff;
    if (clip.text.size() < whole) return {};
    return std::move(voice_buff.extract(chunk.userId).mapped().text);
}

}  // namespace lumora
