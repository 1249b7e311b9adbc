/*
 * Turns names, paths and bytes into frames whose textures are decoded later. Opening a file reads
 * its size and leaves the texture a function that decodes it on demand. find tries the frames of
 * the sheets and then goes through file to open, which keeps what it has opened by full path.
 * load_sheet opens its picture the same way and then rebuilds the common list of frames.
 * pictures() needs a living store, as it follows the pointer that the constructor sets.
 */
#include "engine/drawing/picture.h"

#include "engine/drawing/gl_texture.h"
#include "engine/drawing/wide_strip.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

picture_store* current = nullptr;

// Empty for what is no picture.
frame texture_of(extent size, picture_texture::decoder decode) {
    if (size.width < 1 || size.height < 1) return {};
    return {std::make_shared<picture_texture>(size, std::move(decode)), {{}, size}};
}

frame open_picture(const std::string& place) {
    // Keeps the path instead of the bytes, and so reads the file again for each decode. The
    // frame's size stays that of the first reading, even if the decoded picture is smaller.
    const auto decode = [place] { return decode_picture(read_whole(place).value_or(""), widest_texture); };
    const frame made = texture_of(picture_size(read_whole(place).value_or("")), decode);
    if (!made) log_warning_once("this is no picture that can be shown: " + place);
    return made;
}

}  // namespace

struct picture_store::state {
    struct sheet {
        std::shared_ptr<texture> from;
        std::map<std::string, rect> frames;
    };
    std::map<std::string, sheet> sheets;  // by the path asked for
    std::unordered_map<std::string, frame> frames;
    std::unordered_map<std::string, frame> opened;  // by full path
    float pixels_opened = 0;                        // since the unused ones were dropped

    frame open(const std::string& place) {
        if (place.empty()) return {};
        if (const auto found = opened.find(place); found != opened.end()) return found->second;
        // A list flies past thousands of heads while the scene stays the same.
        constexpr float most = 8 << 20;  // of four bytes each
        // This counts what was opened since the last clearing, not what is still held. Three
        // pictures of 2048 by 2048 make 12,582,912 pixels, above the limit of 8,388,608, so the
        // next new one clears first.
        if (pixels_opened > most) drop_unused();
        const frame fresh = open_picture(place);
        pixels_opened += fresh.part.size.width * fresh.part.size.height;
        // A file that is no picture is kept too, as an empty frame, and is not read again until it
        // is dropped.
        return opened.emplace(place, fresh).first->second;
    }

    void drop_unused() {
        // A count of 1 means that this map is the last owner. Sheets hold their textures
        // themselves, so theirs stay.
        std::erase_if(opened, [](auto& one) { return !one.second || one.second.from.use_count() == 1; });
        pixels_opened = 0;
    }

    void gather_frames() {
        // Starting anew removes names that a reloaded sheet no longer has. When two sheets share a
        // name, emplace keeps the one whose path sorts first.
        frames.clear();
        for (auto& [path, one] : sheets)
            for (auto& [name, part] : one.frames) frames.emplace(name, frame{one.from, part});
    }
};

picture_store::picture_store() : self(std::make_unique<state>()) { current = this; }
picture_store::~picture_store() { current = nullptr; }

bool picture_store::load_sheet(const std::string& path) {
    const std::string place = files().full_path(path);
    const auto text = place.empty() ? std::nullopt : read_whole(place);
    // Parsing without exceptions gives a discarded value for bad text. The first at() below throws
    // on that as on the null of an unread file, so both end in the catch.
    const auto list = text ? nlohmann::json::parse(*text, nullptr, false) : nlohmann::json();
    state::sheet made;
    try {
        const std::filesystem::path name = list.at("picture").get<std::string>();
        const std::string beside = std::filesystem::path(path).parent_path() / name;
        drop(beside);  // an update may bring just one of the two
        const frame whole = file(beside);
        if (!whole) return false;
        made.from = whole.from;
        for (auto& [name, part] : list.at("frames").items())
            made.frames[name] = {{part.at(0), part.at(1)}, {part.at(2), part.at(3)}};
    } catch (const nlohmann::json::exception&) {
        log_warning_once("this sheet can't be read: " + path);
        return false;
    }
    // Stored only once it is complete, so a failed reload leaves the earlier sheet and its frames
    // in place.
    self->sheets[path] = std::move(made);
    self->gather_frames();
    return true;
}

frame picture_store::find(const std::string& name) {
    if (auto found = self->frames.find(name); found != self->frames.end()) return found->second;
    return file(name);
}

bool picture_store::has(const std::string& name) const {
    return self->frames.contains(name) || files().exists(name);
}

frame picture_store::file(const std::string& path) {
    frame found = self->open(files().full_path(path));
    if (!found) log_warning_once("there is no picture " + path);
    return found;
}

frame picture_store::file(const std::string& path, rect part) {
    frame found = file(path);
    // Too wide for one texture, so the part is taken from a strip. Otherwise an empty frame may
    // get a part, but still counts as empty.
    if (found.part.size.width > widest_texture) return part_of_strip(found, path, part);
    found.part = part;
    return found;
}

frame picture_store::decode(std::string_view bytes) {
    return texture_of(picture_size(bytes),
                      [kept = std::string(bytes)] { return decode_picture(kept, widest_texture); });
}

frame picture_store::from_pixels(int width, int height, std::span<const color> pixels) {
    // Widened before multiplying, so that large sides can't overflow an int.
    if (width < 1 || height < 1 || pixels.size() != std::size_t(width) * std::size_t(height)) return {};
    bitmap made{width, height, {}};
    std::ranges::transform(pixels, std::back_inserter(made.pixels), premultiplied);
    // The pixels stay with the decoder, so they can be uploaded again for another context.
    return texture_of({float(width), float(height)}, [made = std::move(made)] { return made; });
}

void picture_store::decode_ahead() {
    for (auto& [place, one] : self->opened)
        if (one) static_cast<picture_texture&>(*one.from).decode_ahead();
}

void picture_store::drop(const std::string& path) {
    // Frames already handed out keep the old texture alive; the next open makes a new one.
    self->opened.erase(path);
    self->opened.erase(files().full_path(path));
}

void picture_store::drop_unused() { self->drop_unused(); }

picture_store& pictures() { return *current; }

}  // namespace lumora
