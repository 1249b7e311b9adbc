/*
 * Decodes PNG from memory row by row into a shrinker, and encodes bitmaps as PNG. png_size stops
 * after read_header; decode_png goes on to read_pixels, which needs the width from the header for
 * its row. libpng draws its input through hand_over, which a budget limits anew for each row. The
 * reader keeps a view, so the bytes must outlive it.
 */
#include <png.h>

#include "engine/drawing/picture_formats.h"

namespace lumora {

namespace {

constexpr std::size_t read_at_once = 4096;

// libpng leaves a failure by a long jump, so the functions that it jumps to hold nothing that has an end.
class png_reader {
public:
    // Until the first row the budget is the whole file, for the header's sake.
    explicit png_reader(std::string_view bytes) : rest(bytes), allowance(bytes.size()) {}
    ~png_reader() { png_destroy_read_struct(&png, &info, nullptr); }
    png_reader(const png_reader&) = delete;

    bool read_header() {
        // Without a png struct there is no info struct either, so one test covers both.
        if (!info) return false;
        if (setjmp(png_jmpbuf(png))) return false;
        png_set_read_fn(png, this, hand_over);
        png_set_user_limits(png, largest_picture_side, largest_picture_side);
        png_set_compression_buffer_size(png, read_at_once);
        // Texts, profiles and all else that is no pixel are passed over, not unpacked.
        png_set_keep_unknown_chunks(png, PNG_HANDLE_CHUNK_NEVER, nullptr, -1);
        png_read_info(png, info);
        width = int(png_get_image_width(png, info));
        height = int(png_get_image_height(png, info));
        return true;
    }

    bool read_pixels(shrinker& into, std::span<color> row) {
        // Set again, since the jump point of read_header died when that function returned.
        if (setjmp(png_jmpbuf(png))) return false;
        // Palettes, grey, low depths and 16 bits all become four bytes a pixel, with alpha 255
        // where the file has none.
        png_set_expand(png);
        png_set_strip_16(png);
        png_set_gray_to_rgb(png);
        png_set_filler(png, 0xff, PNG_FILLER_AFTER);
        png_read_update_info(png, info);
        // libpng writes this many bytes into the row without knowing its length. A width of 100
        // must give 400.
        if (png_get_rowbytes(png, info) != row.size_bytes()) return false;
        if (png_get_interlace_type(png, info) == PNG_INTERLACE_NONE)
            for (int y = 0; y < height; ++y) into.take(read_row(row), y);
        else
            for (int pass = 0; pass < PNG_INTERLACE_ADAM7_PASSES; ++pass) read_pass(pass, into, row);
        return true;
    }

    int width = 0, height = 0;

private:
    void read_pass(int pass, shrinker& into, std::span<color> row) {
        // Interlace handling is not switched on, so libpng delivers a pass's pixels side by side,
        // and take spreads them out. A width of 4 has no column in pass 1; the file holds no rows
        // for it, and reading one would eat into the next pass.
        const int columns = PNG_PASS_COLS(width, pass);
        for (int y = PNG_PASS_START_ROW(pass); columns && y < height; y += PNG_PASS_ROW_OFFSET(pass))
            into.take(read_row(row).first(columns), y, PNG_PASS_START_COL(pass), PNG_PASS_COL_OFFSET(pass));
    }

    // With the last row libpng unpacks all that follows, which may be gigabytes. So a row gets no more of the
    // file than the worst packer needs for it.
    std::span<color> read_row(std::span<color> row) {
        constexpr std::size_t most_for_a_pixel = 16, for_tables = 1024;
        // Set anew, not added to, so unused budget does not pile up. A row of 100 pixels gets 1600
        // + 1024 + 4096 = 6720 bytes; the last term is there because libpng fetches ahead by a
        // whole buffer.
        allowance = row.size() * most_for_a_pixel + for_tables + read_at_once;
        png_read_row(png, &row.front().r, nullptr);
        return row;
    }

    static void hand_over(png_structp png, png_bytep into, std::size_t count) {
        auto& self = *static_cast<png_reader*>(png_get_io_ptr(png));
        // A file that is cut short ends here too. png_error does not return, so the copy below
        // stays within the bytes.
        if (count > std::min(self.rest.size(), self.allowance)) png_error(png, "no more");
        std::memcpy(into, self.rest.data(), count);
        self.rest.remove_prefix(count);
        self.allowance -= count;
    }

    // libpng requires that its error handler does not return.
    static void give_up(png_structp png, png_const_charp) { png_longjmp(png, 1); }
    static void pass_over(png_structp, png_const_charp) {}

    std::string_view rest;
    std::size_t allowance;
    // Must be declared before info, which is made from it.
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, give_up, pass_over);
    png_infop info = png_create_info_struct(png);
};

color not_multiplied(color one) {
    if (one.a == 0 || one.a == 255) return one;
    // With alpha 128, a value of 64 gives (16320 + 64) / 128 = 128. The limit catches values above
    // their alpha, which would exceed 255.
    auto share = [a = one.a](int value) { return std::uint8_t(std::min(255, (value * 255 + a / 2) / a)); };
    return {share(one.r), share(one.g), share(one.b), one.a};
}

}  // namespace

extent png_size(std::string_view bytes) {
    png_reader file(bytes);
    return file.read_header() ? extent{float(file.width), float(file.height)} : extent{};
}

bitmap decode_png(std::string_view bytes, int longest) {
    png_reader file(bytes);
    if (!file.read_header()) return {};
    shrinker picture(file.width, file.height, factor_for(file.width, file.height, longest));
    std::vector<color> row(file.width);
    return file.read_pixels(picture, row) ? picture.result() : bitmap{};
}

std::string encode_png(bitmap what) {
    std::ranges::transform(what.pixels, what.pixels.begin(), not_multiplied);
    png_image picture{.version = PNG_IMAGE_VERSION,
                      .width = png_uint_32(what.width),
                      .height = png_uint_32(what.height),
                      .format = PNG_FORMAT_RGBA};
    // An upper bound, so one pass is enough; the writer then sets length to what it used, and the
    // rest is cut off.
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(picture);
    std::string bytes(length, '\0');
    if (!png_image_write_to_memory(&picture, bytes.data(), &length, 0, what.pixels.data(), 0, nullptr))
        return "";
    bytes.resize(length);
    return bytes;
}

}  // namespace lumora
