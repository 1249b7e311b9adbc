/*
 * Turns recordings into small mu-law WAV files, recognizes such files, and converts bytes to
 * base64 and back. code_voice() lets SDL decode the recording, one_channel() resample it, mu_law()
 * press each sample into a byte and wav_file() add the header. is_voice() builds the file again
 * and compares, so a change to wav_file() also changes which clips are accepted.
 */
#include "host/device/voice_clip.h"

#include <SDL.h>
#include <openssl/evp.h>

#include <bit>

#include "engine/system/ended_by.h"

namespace lumora {

namespace {

constexpr int samples_a_second = 8000;
constexpr std::size_t longest_clip = 60 * samples_a_second;

using sound_stream = std::unique_ptr<SDL_AudioStream, ended_by<SDL_FreeAudioStream>>;

std::vector<std::int16_t> one_channel(const SDL_AudioSpec& from, const std::uint8_t* bytes,
                                      std::uint32_t size) {
    const sound_stream stream(
        SDL_NewAudioStream(from.format, from.channels, from.freq, AUDIO_S16SYS, 1, samples_a_second));
    if (!stream || SDL_AudioStreamPut(stream.get(), bytes, int(size)) != 0) return {};
    // The stream holds back its last samples until it is flushed, and the end of the clip would be
    // missing.
    SDL_AudioStreamFlush(stream.get());
    std::vector<std::int16_t> samples(SDL_AudioStreamAvailable(stream.get()) / 2);
    const int got = SDL_AudioStreamGet(stream.get(), samples.data(), int(samples.size() * 2));
    // SDL counts in bytes, two to a sample, and gives -1 on failure, which ends as an empty
    // result.
    samples.resize(std::max(got, 0) / 2);
    return samples;
}

// G.711: a sign, three bits of exponent and four of mantissa, all inverted.
char mu_law(int sample) {
    // The cap and the added 132 keep the magnitude between 132 and 32767, so its width is 8 to 15
    // bits and the exponent 0 to 7.
    const int magnitude = std::min(std::abs(sample), 32635) + 132;
    const int exponent = std::bit_width(unsigned(magnitude)) - 8;
    // The four bits below the leading one. Sample 1000 has magnitude 1132, exponent 3 and mantissa
    // 1, which makes 49, and 206 once inverted.
    const int mantissa = magnitude >> (exponent + 3) & 15;
    return char(~((sample < 0 ? 128 : 0) | exponent << 4 | mantissa));
}

// Lowest byte first, as RIFF files want it: 8000 in four bytes is 40 1F 00 00 in hex.
std::string little(std::uint32_t value, int bytes) {
    std::string text;
    for (; bytes--; value >>= 8) text += char(value);
    return text;
}

std::string wav_file(const std::string& data) {
    const std::string format = little(7, 2) + little(1, 2) + little(samples_a_second, 4) +
                               little(samples_a_second, 4) + little(1, 2) + little(8, 2) + little(0, 2);
    // The byte that pads an odd length counts in the RIFF size, but not in the size of the data
    // chunk.
    const std::string chunks = "WAVEfmt " + little(format.size(), 4) + format + "fact" + little(4, 4) +
                               little(data.size(), 4) + "data" + little(data.size(), 4) + data +
                               (data.size() % 2 ? std::string(1, '\0') : "");
    return "RIFF" + little(chunks.size(), 4) + chunks;
}

// Measured on an empty clip, so that it follows any change of wav_file(); now 58 bytes.
const std::size_t header = wav_file("").size();

}  // namespace

std::string code_voice(const std::string& recording) {
    SDL_AudioSpec spec;
    std::uint8_t* bytes = nullptr;
    std::uint32_t size = 0;
    SDL_RWops* source = SDL_RWFromConstMem(recording.data(), int(recording.size()));
    // The 1 has SDL close the source, also when loading fails.
    if (!source || !SDL_LoadWAV_RW(source, 1, &spec, &bytes, &size)) return "";

    std::string data;
    for (const int sample : one_channel(spec, bytes, size)) data += mu_law(sample);
    SDL_FreeWAV(bytes);
    // What goes beyond 60 seconds is cut off: of 75 seconds, 480000 of 600000 samples stay.
    return data.empty() ? "" : wav_file(data.substr(0, longest_clip));
}

// Any other header could claim a sample a second, and make an hour of sound out of a few bytes.
bool is_voice(std::string_view clip) {
    // Leaves at least one byte of data, which the `size() - 1` below needs, and bounds the copies
    // made for comparing.
    if (clip.size() <= header || clip.size() > header + longest_clip) return false;
    const std::string data(clip.substr(header));
    return clip == wav_file(data) ||
           clip == wav_file(data.substr(0, data.size() - 1));  // or a byte that pads
}

double seconds_of_voice(std::string_view clip) {
    // A clip shorter than the header gives 0 rather than wrapping around; 80058 bytes are 10
    // seconds.
    return double(clip.size() - std::min(header, clip.size())) / samples_a_second;
}

std::string to_base64(std::string_view bytes) {
    // One byte more than the text, for the zero that OpenSSL writes behind it; resize() drops it
    // again.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size())));
    return text;
}

std::string from_base64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3, '\0');
    const int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                     reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    const int padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    // OpenSSL counts the padding as decoded bytes: "QQ==" gives 3, of which 1 is real. For a text
    // that is no base64 it gives -1, which ends as empty.
    bytes.resize(std::max(size - padding, 0));
    return bytes;
}

}  // namespace lumora
