#include <jpeglib.h>
// Its numbers depend on the header above.
#include <jerror.h>

#include <csetjmp>

#include "engine/drawing/driver_time.h"
#include "engine/drawing/picture_formats.h"

namespace lumora {

namespace {

// A progressive picture lies in memory whole, as coefficients, and each of its scans goes over all of them.
constexpr long most_memory = 56 << 20;
constexpr int most_scans = 100;
constexpr double most_seconds_for_scans = 1.2;

// libjpeg leaves a failure by a long jump, so the functions that it jumps to hold nothing that has an end.
class jpeg_reader {
public:
    explicit jpeg_reader(std::string_view bytes) : bytes(bytes) {
        file.client_data = this;
        file.err = jpeg_std_error(&errors);
        errors.error_exit = give_up;
        errors.emit_message = hear_warning;
        progress.progress_monitor = watch_scans;
    }
    ~jpeg_reader() { jpeg_destroy_decompress(&file); }
    jpeg_reader(const jpeg_reader&) = delete;

    // Arithmetic coding, which no camera writes, can make a few bytes last for seconds.
    bool read_header() {
        if (setjmp(way_out)) return false;
        jpeg_create_decompress(&file);
        file.mem->max_memory_to_use = most_memory;
        jpeg_mem_src(&file, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
        jpeg_read_header(&file, TRUE);
        return std::max(file.image_width, file.image_height) <= largest_picture_side && !file.arith_code;
    }

    // Halving is next to free here, so the library does as much of the shrinking as it can.
    bool read_scans(int longest) {
        if (setjmp(way_out)) return false;
        const int factor = factor_for(int(file.image_width), int(file.image_height), longest);
        file.scale_denom = std::gcd(factor, DCTSIZE);
        file.out_color_space = JCS_EXT_RGBA;
        deadline = processor_seconds() + most_seconds_for_scans;
        file.progress = &progress;
        jpeg_start_decompress(&file);
        file.progress = nullptr;
        return true;
    }

    bool read_pixels(shrinker& into, std::span<color> row) {
        if (setjmp(way_out)) return false;
        for (int y = 0; y < int(file.output_height); ++y) {
            JSAMPROW first = &row.front().r;
            jpeg_read_scanlines(&file, &first, 1);
            into.take(row, y);
        }
        return true;
    }

    jpeg_decompress_struct file{};

private:
    static jpeg_reader& of(j_common_ptr file) { return *static_cast<jpeg_reader*>(file->client_data); }
    static void give_up(j_common_ptr file) { std::longjmp(of(file).way_out, 1); }

    // The library would fill what is missing of a file with grey.
    static void hear_warning(j_common_ptr file, int) {
        if (file->err->msg_code == JWRN_JPEG_EOF) give_up(file);
    }

    static void watch_scans(j_common_ptr file) {
        const jpeg_reader& self = of(file);
        if (self.file.input_scan_number > most_scans || processor_seconds() > self.deadline) give_up(file);
    }

    std::string_view bytes;
    jpeg_error_mgr errors{};
    jpeg_progress_mgr progress{};
    std::jmp_buf way_out;
    double deadline = 0;
};

}  // namespace

extent jpeg_size(std::string_view bytes) {
    jpeg_reader reader(bytes);
    if (!reader.read_header()) return {};
    return {float(reader.file.image_width), float(reader.file.image_height)};
}

bitmap decode_jpeg(std::string_view bytes, int longest) {
    jpeg_reader reader(bytes);
    if (!reader.read_header() || !reader.read_scans(longest)) return {};
    const int width = int(reader.file.output_width), height = int(reader.file.output_height);
    shrinker picture(width, height, factor_for(width, height, longest));
    std::vector<color> row(width);
    return reader.read_pixels(picture, row) ? picture.result() : bitmap{};
}

}  // namespace lumora
