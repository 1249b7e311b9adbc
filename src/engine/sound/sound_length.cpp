/*
 * Works out how many seconds a sound lasts from its headers, without decoding it. The first bytes
 * choose the way: the position on the last Ogg page over the rate, the size of a WAV's data over
 * its bytes a second, or the sum of the MP3 frames that follow each other. Numbers beyond the end
 * read as 0, which no MP3 frame starts with and which is refused as a rate.
 */
#include "engine/sound/sound_length.h"

namespace lumora {

namespace {

// A number of so many bytes, the least first; 0 beyond the end.
std::uint64_t little(std::string_view bytes, std::size_t at, int count) {
    // Compares with what is left, as at + count could overflow.
    if (at > bytes.size() || bytes.size() - at < std::size_t(count)) return 0;
    std::uint64_t value = 0;
    while (count--) value = value << 8 | std::uint8_t(bytes[at + count]);
    return value;
}

std::uint8_t byte(std::string_view bytes, std::size_t at) { return little(bytes, at, 1); }

// The last page tells how many samples there were up to its end.
std::optional<double> ogg_length(std::string_view bytes) {
    const std::size_t vorbis = bytes.substr(0, 256).find("\x01vorbis");
    const bool opus = bytes.substr(0, 256).find("OpusHead") != bytes.npos;
    // Opus counts at 48000 whatever the source had; Vorbis states its rate after 7 bytes of type
    // and name, 4 of version and 1 of channels.
    const double rate = opus ? 48000 : vorbis == bytes.npos ? 0 : little(bytes, vorbis + 12, 4);
    if (rate == 0) return std::nullopt;
    return little(bytes, bytes.rfind("OggS") + 6, 6) / rate;
}

std::optional<double> wav_length(std::string_view bytes) {
    std::uint64_t bytes_a_second = 0;
    for (std::uint64_t at = 12; at + 8 <= bytes.size();) {
        const std::string_view kind = bytes.substr(at, 4);
        const std::uint64_t size = little(bytes, at + 4, 4);
        at += 8;
        if (kind == "fmt ") bytes_a_second = little(bytes, at + 8, 4);
        if (kind == "data" && bytes_a_second)
            return double(std::min<std::uint64_t>(size, bytes.size() - at)) / bytes_a_second;
        // Chunks start at even places, so one of 5 bytes takes 6.
        at += size + size % 2;
    }
    return std::nullopt;
}

struct mp3_frame {
    std::size_t size;
    double seconds;
};

// Only layer III, which is what the name stands for.
std::optional<mp3_frame> mp3_frame_at(std::string_view bytes, std::size_t at) {
    constexpr int kilobits[2][15] = {{0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320},
                                     {0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160}};
    constexpr int rates[3] = {44100, 48000, 32000};

    const int version = byte(bytes, at + 1) >> 3 & 3;  // 3: 1, 2: 2, 0: 2.5
    const int bitrate = byte(bytes, at + 2) >> 4;
    const int rate = byte(bytes, at + 2) >> 2 & 3;
    // Of 0xfb the mask leaves 0xe2: the sync bits and the layer, without the version between them.
    const bool layer_three = (byte(bytes, at + 1) & 0xe6) == 0xe2;
    // Bitrate 0 states no size, the other refused values are reserved; what passes stays inside
    // both tables.
    if (byte(bytes, at) != 0xff || !layer_three || version == 1 || bitrate == 0 || bitrate == 15 || rate == 3)
        return std::nullopt;

    const bool first = version == 3;
    const int hertz = rates[rate] / (first ? 1 : version == 2 ? 2 : 4);
    const int samples = first ? 1152 : 576;
    const int padding = byte(bytes, at + 2) >> 1 & 1;
    // At 128 kilobits and 44100 hertz, 144 * 1000 * 128 / 44100 is 417 bytes, 418 with padding.
    return mp3_frame{std::size_t(samples / 8 * 1000 * kilobits[!first][bitrate] / hertz + padding),
                     double(samples) / hertz};
}

std::optional<double> mp3_length(std::string_view bytes) {
    std::size_t at = 0;
    if (bytes.starts_with("ID3"))  // its size has seven bits a byte
        at = 10 + (byte(bytes, 6) << 21 | byte(bytes, 7) << 14 | byte(bytes, 8) << 7 | byte(bytes, 9));
    double seconds = 0;
    // Ends at the first place without a frame, be it a trailing tag or the end.
    while (const auto frame = mp3_frame_at(bytes, at)) {
        seconds += frame->seconds;
        at += frame->size;
    }
    if (seconds == 0) return std::nullopt;
    return seconds;
}

}  // namespace

std::optional<double> sound_length(std::string_view bytes) {
    if (bytes.starts_with("OggS")) return ogg_length(bytes);
    if (bytes.starts_with("RIFF")) return wav_length(bytes);
    return mp3_length(bytes);
}

}  // namespace lumora
