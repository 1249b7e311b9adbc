/*
 * Builds PNG and JPEG files byte by byte or through libjpeg, each to try one limit of a picture
 * reader: side length, unpacked size, number of scans, or headers that contradict each other. The
 * PNG half stacks chunks from number, chunk and packed; the JPEG half encodes a real picture and
 * then edits its markers. hard_pictures lists them with whether a reader should show them, and the
 * bytes are made when an entry's function is called.
 */
#include "stand_in/hard_pictures.h"

#include <jpeglib.h>
#include <zlib.h>

namespace lumora {

using namespace std::string_literals;

namespace {

constexpr color all_over = hard_picture::all_over;

std::string times(std::size_t count, std::string_view piece) {
    std::string all;
    while (count--) all += piece;
    return all;
}

// Highest byte first, as PNG and JPEG want it: number(64, 4) gives 00 00 00 40.
std::string number(std::size_t value, int bytes) {
    std::string made;
    while (bytes--) made += char(value >> (8 * bytes));
    return made;
}

// ---- PNG

const std::string signature = "\x89PNG\r\n\x1a\n";

std::string chunk(const std::string& kind, const std::string& data = "") {
    const std::string body = kind + data;
    // The checksum covers kind and data but not the length before them.
    const auto sum = crc32(0, reinterpret_cast<const Bytef*>(body.data()), uInt(body.size()));
    return number(data.size(), 4) + body + number(sum, 4);
}

// `piece`, so many times over, as one stream of zlib. It is packed once, so that gigabytes cost nothing.
std::string packed(std::string piece, std::size_t count = 1) {
    z_stream stream{};
    // Negative window bits give bare deflate data without header or checksum, which are added by
    // hand around the repeated blocks.
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, MAX_MEM_LEVEL, Z_DEFAULT_STRATEGY);
    std::string block(deflateBound(&stream, piece.size()) + 16, '\0');
    stream.next_in = reinterpret_cast<Bytef*>(piece.data());
    stream.avail_in = uInt(piece.size());
    stream.next_out = reinterpret_cast<Bytef*>(block.data());
    stream.avail_out = uInt(block.size());
    // A full flush ends on a whole byte and forgets what came before. So no copy of the block
    // refers back beyond its own start, and copies can be joined.
    deflate(&stream, Z_FULL_FLUSH);
    block.resize(stream.total_out);
    deflateEnd(&stream);

    const uLong one = adler32(1, reinterpret_cast<const Bytef*>(piece.data()), uInt(piece.size()));
    uLong sum = 1;
    // Combines the checksum of one piece count times over, without ever having the unpacked bytes
    // in memory.
    for (std::size_t i = 0; i < count; ++i) sum = adler32_combine(sum, one, z_off_t(piece.size()));
    // In order: the zlib header, the blocks, an empty final block that closes the deflate data,
    // and the checksum of everything unpacked.
    return "\x78\x9c" + times(count, block) + "\x03\0"s + number(sum, 4);
}

std::string header(int side, int bits = 8, bool interlaced = false) {
    // After the depth come colour type 6, which is RGBA, and zeros for the standard compression
    // and filter methods.
    return chunk("IHDR", number(side, 4) + number(side, 4) + char(bits) + "\6\0\0"s + char(interlaced));
}

std::string row(int pixels, int bits = 8) {
    std::string pixel;
    // At 16 bits each value is written twice: 200 becomes C8 C8, which is the same share of the
    // full range as C8 is of 8 bits.
    for (const auto value : {all_over.r, all_over.g, all_over.b, all_over.a})
        pixel.append(bits / 8, char(value));
    // Each row of a PNG starts with its filter type; 0 leaves the pixels as they are.
    return '\0' + times(pixels, pixel);
}

std::string pixels(int side, int bits = 8) {
    return chunk("IDAT", packed(row(side, bits), side)) + chunk("IEND");
}

std::string interlaced_png() {
    constexpr int side = 1000;
    std::string passes;
    // The seven passes of Adam7, as the steps across and down. A side of 1000 divides by 8 without
    // rest, so no pass needs rounding: the first has 125 rows of 125 pixels.
    for (auto [across, down] : {std::pair{8, 8}, {8, 8}, {4, 8}, {4, 4}, {2, 4}, {2, 2}, {1, 2}})
        passes += times(side / down, row(side / across));
    return signature + header(side, 8, true) + chunk("IDAT", packed(passes)) + chunk("IEND");
}

std::string png_with_texts() {
    // Each text unpacks to 7 MiB, so the sixty make 420 MiB for a reader that unpacks and keeps
    // them all, beside a picture of 64 by 64. The zeros after the keyword end it and name the
    // compression method.
    const std::string text = chunk("zTXt", "Comment\0\0"s + packed(std::string(1 << 20, 'a'), 7));
    return signature + header(64) + times(60, text) + pixels(64);
}

// Black, and then four gigabytes more than it has room for.
std::string png_that_goes_on() {
    return signature + header(64) + chunk("IDAT", packed(std::string(1 << 20, '\0'), 4096)) + chunk("IEND");
}

// ---- JPEG

enum class coding { plain, progressive, progressive_full_colour, arithmetic };

std::string jpeg(int side, coding how) {
    jpeg_compress_struct writer;
    jpeg_error_mgr errors;
    writer.err = jpeg_std_error(&errors);
    jpeg_create_compress(&writer);
    unsigned char* bytes = nullptr;
    unsigned long length = 0;
    jpeg_mem_dest(&writer, &bytes, &length);
    writer.image_width = writer.image_height = side;
    writer.input_components = 4;
    writer.in_color_space = JCS_EXT_RGBA;
    jpeg_set_defaults(&writer);
    writer.arith_code = how == coding::arithmetic;
    // Colour at full resolution instead of the default halved one, so the coefficients that a
    // progressive reader has to hold take twice the room.
    if (how == coding::progressive_full_colour)
        writer.comp_info->h_samp_factor = writer.comp_info->v_samp_factor = 1;
    if (how == coding::progressive || how == coding::progressive_full_colour)
        jpeg_simple_progression(&writer);

    jpeg_start_compress(&writer, TRUE);
    std::vector<color> line(side, all_over);
    // One line serves for all rows, as the picture has one colour.
    for (auto* first = &line.front().r; writer.next_scanline < writer.image_height;)
        jpeg_write_scanlines(&writer, &first, 1);
    jpeg_finish_compress(&writer);
    jpeg_destroy_compress(&writer);
    // Copied before the free, because jpeg_mem_dest allocates the buffer and leaves it to the
    // caller.
    const std::string made(reinterpret_cast<char*>(bytes), length);
    std::free(bytes);
    return made;
}

std::string jpeg_with_scans(int side, std::size_t scans) {
    // What jpeg_simple_progression writes for a colour picture. For 100 scans the last one is
    // therefore repeated 90 times; fewer than 10 would make the subtraction wrap round.
    constexpr std::size_t usual_scans = 10;
    const std::string whole = jpeg(side, coding::progressive);
    // FF DA starts a scan, and the final two bytes are the end marker, which is cut off here and
    // put back after the copies.
    const std::size_t last = whole.rfind("\xff\xda"), end = whole.size() - 2;
    return whole.substr(0, end) + times(scans - usual_scans, whole.substr(last, end - last)) + "\xff\xd9";
}

// Who takes the marker FF 01 to have a length lands in a comment, and reads 64 by 64 there.
std::string jpeg_with_two_sizes() {
    std::string whole = jpeg(16, coding::plain);
    // Five bytes on from the marker, past length and precision, lie height and width.
    whole.replace(whole.find("\xff\xc0") + 5, 4, number(8192, 2) + number(8192, 2));
    // Goes in right behind the start marker. A length of 6 would end just before the false FF C0.
    // For a reader that knows FF 01 to stand alone, the comment FF FE has length 11: its own two
    // bytes and the nine of the false header, so it goes on to the real 8192 by 8192.
    return whole.insert(2, "\xff\x01\0\x06\xff\xfe\0\x0b\xff\xc0\0\x11\x08\0\x40\0\x40"s);
}

}  // namespace

std::span<const hard_picture> hard_pictures() {
    static const hard_picture all[] = {
        {"png_of_4096", true, [] { return signature + header(4096, 16) + pixels(4096, 16); }},
        {"png_of_4097", false, [] { return signature + header(4097) + pixels(4097); }},
        {"png_interlaced", true, interlaced_png},
        {"png_with_a_byte_after_its_end", true, [] { return signature + header(64) + pixels(64) + '\n'; }},
        {"png_with_texts", true, png_with_texts},
        {"png_with_two_sizes", false,
         [] {
             // The first chunk has the place and the layout of a header but another name, so
             // whoever reads the size without checking the name sees 64 instead of 8192.
             return signature + chunk("siZe", number(64, 4) + number(64, 4)) + header(8192) + pixels(8192);
         }},
        {"png_with_an_endless_chunk", false,
         [] { return signature + header(64) + number(1 << 30, 4) + "loNg" + chunk("IEND"); }},
        {"png_that_goes_on", false, png_that_goes_on},
        {"jpeg_of_4096", true, [] { return jpeg(4096, coding::plain); }},
        {"jpeg_with_100_scans", true, [] { return jpeg_with_scans(256, 100); }},
        {"jpeg_with_101_scans", false, [] { return jpeg_with_scans(256, 101); }},
        {"jpeg_of_4096_with_3000_scans", false, [] { return jpeg_with_scans(4096, 3000); }},
        {"jpeg_of_4096_progressive", true, [] { return jpeg(4096, coding::progressive); }},
        {"jpeg_that_needs_96_MiB", false, [] { return jpeg(4096, coding::progressive_full_colour); }},
        {"jpeg_with_two_sizes", false, jpeg_with_two_sizes},
        {"jpeg_arithmetic", false, [] { return jpeg(64, coding::arithmetic); }},
        {"jpeg_cut_short", false, [] { return jpeg(1024, coding::plain).substr(0, 2000); }},
    };
    // Static, so the span stays valid after the return.
    return all;
}

}  // namespace lumora
