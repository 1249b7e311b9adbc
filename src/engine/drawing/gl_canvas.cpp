/*
 * Turns what nodes draw, in their own coordinates, into quads in frame units, cut against the
 * current clip. The quads lie one after another in a single store, and a batch is a range of them
 * with one effect, one stencil use and one table of textures. A change of stencil or effect, or a
 * full table, flushes: the range ends and slots are given anew. So a shape asks for its slot first
 * and adds its quads after. Drawing must lie between begin, which resets the state, and finish,
 * which closes the last batch.
 */
#include "engine/drawing/gl_canvas.h"

#include <numbers>

#include "engine/drawing/picture.h"

namespace lumora {

namespace {

// On the way from one to the other.
corner between(const corner& one, const corner& other, float share) {
    // Bytes are mixed as float and cut back to a byte; tints are premultiplied by now, so they can
    // be mixed channel by channel.
    const auto mean = [share](auto a, auto b) { return decltype(a)(a + (b - a) * share); };
    return {mean(one.x, other.x),
            mean(one.y, other.y),
            mean(one.u, other.u),
            mean(one.v, other.v),
            {mean(one.tint.r, other.tint.r), mean(one.tint.g, other.tint.g), mean(one.tint.b, other.tint.b),
             mean(one.tint.a, other.tint.a)},
            one.slot};
}

// Keeps what lies on the side where distance() is not negative.
void cut_off(std::vector<corner>& shape, auto distance) {
    std::vector<corner> kept;
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const corner &one = shape[i], &next = shape[(i + 1) % shape.size()];
        const float from = distance(one), to = distance(next);
        if (from >= 0) kept.push_back(one);
        // The edge crosses the line here, and the differing signs keep from - to away from zero:
        // with 3 and -1 the new corner lies at a share of 3 / 4.
        if ((from < 0) != (to < 0)) kept.push_back(between(one, next, from / (from - to)));
    }
    shape = std::move(kept);
}

}  // namespace

void gl_canvas::begin(extent units, extent pixels, color with) {
    // The smaller ratio lets all of the frame fit: 1000 by 500 units in 1600 by 1000 pixels give
    // min(1.6, 2) = 1.6, so 1600 by 800 pixels.
    scale = std::min(pixels.width / units.width, pixels.height / units.height);
    drawn = {.units = units,
             .pixels = {std::round(units.width * scale), std::round(units.height * scale)},
             .ground = with};
    now = {};
    later.clear();
    count = room = 0;
    running = {};
    used_slots = 0;
    ++batch_number;
    clips.assign(1, {{}, units});
}

const drawn_frame& gl_canvas::finish() {
    flush();
    // Taken only now, as the store may move whenever it grows.
    drawn.quads = {quads.data(), count};
    return drawn;
}

// --- what nodes draw

corner gl_canvas::map(vec2 at, vec2 uv, color tint, std::uint8_t slot) const {
    const vec2 there = now.place(at);
    return {there.x, there.y, uv.x, uv.y, tint, slot};
}

void gl_canvas::picture(texture& from, rect part, rect into) {
    gl_canvas::letter(from, part, into, now.tint);
}

void gl_canvas::letter(texture& from, rect part, rect into, color with) {
    const color tint = premultiplied(with);
    if (tint.a == 0) return;
    auto& source = static_cast<gl_texture&>(from);
    // May flush, so it comes before any quad is put; a batch that fills up later keeps the slot.
    const std::uint8_t slot = slot_of(source);
    const texels seen = source.texels_of(part);

    const transform& place = now.place;
    const vec2 start = place(into.origin);
    const vec2 along{place.a * into.size.width, place.b * into.size.width};
    const vec2 up{place.c * into.size.height, place.d * into.size.height};
    auto put = [&](quad& made) {
        made[0] = {start.x, start.y, seen.left, seen.bottom, tint, slot};
        made[1] = {start.x + along.x, start.y + along.y, seen.right, seen.bottom, tint, slot};
        made[2] = {start.x + up.x, start.y + up.y, seen.left, seen.top, tint, slot};
        made[3] = {start.x + along.x + up.x, start.y + along.y + up.y, seen.right, seen.top, tint, slot};
    };
    if (clips.size() == 1) return put(next_quad());  // the driver cuts at the window's edge

    quad made;
    put(made);
    // A quad runs lower left, lower right, upper left, upper right; cutting needs the corners in
    // order around the edge.
    const corner around[] = {made[0], made[1], made[3], made[2]};
    clipped(around);
}

void gl_canvas::fill(rect area, color with) {
    const color tint = premultiplied(with * now.tint);
    if (tint.a == 0) return;
    const std::uint8_t slot = slot_of(ground);
    auto at = [&](float across, float up) {
        return map(area.origin + vec2{across, up}, ground.per_pixel, tint, slot);
    };
    const auto [width, height] = area.size;
    clipped(std::array{at(0, 0), at(width, 0), at(width, height), at(0, height)});
}

void gl_canvas::triangles(texture* from, std::span<const vertex> corners, effect* with) {
    auto& source = from ? static_cast<gl_texture&>(*from) : ground;
    // Ends the batch so far, so that the effect does not take in what was drawn earlier.
    if (with) flush();
    const std::uint8_t slot = slot_of(source);
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        corner around[3];
        for (int j = 0; j < 3; ++j) {
            const vertex& one = corners[i + j];
            around[j] =
                map(one.at, from ? one.uv : ground.per_pixel, premultiplied(one.tint * now.tint), slot);
        }
        clipped(around);
    }
    if (with) flush_with(*with, source, {0, 0, 1, 1});
}

void gl_canvas::picture_with(effect& how, texture& from, rect part, rect into) {
    auto& source = static_cast<gl_texture&>(from);
    // The round shape is made of corners rather than by a shader, so it can share a batch with
    // what is drawn around it.
    if (&how == round_effect().get()) return put_round(source, part, into);
    flush();
    picture(from, part, into);
    flush_with(how, source, source.texels_of(part));
}

// A fan, and around it a seam of one pixel that fades out.
void gl_canvas::put_round(gl_texture& from, rect part, rect into) {
    constexpr int corners = 32;
    const color tint = premultiplied(now.tint);
    // Measured along the width, in pixels: 100 units, placed unscaled at 2 pixels per unit, give
    // 100 and so an inner reach of 0.99. Below 1 that reach would be negative.
    const float radius = std::abs(into.size.width) / 2 * std::hypot(now.place.a, now.place.b) * scale;
    if (tint.a == 0 || radius < 1) return;
    const std::uint8_t slot = slot_of(from);
    const texels seen = from.texels_of(part);
    auto at = [&](int which, float reach, color with) {
        const float angle = 2 * std::numbers::pi_v<float> * float(which) / corners;
        const vec2 share = vec2{0.5f, 0.5f} + vec2{std::cos(angle), std::sin(angle)} * (reach / 2);
        return map(into.origin + share * vec2{into.size.width, into.size.height},
                   {std::lerp(seen.left, seen.right, share.x), std::lerp(seen.bottom, seen.top, share.y)},
                   with, slot);
    };
    std::array<corner, corners> inner, outer;
    for (int i = 0; i < corners; ++i) {
        inner[i] = at(i, 1 - 1 / radius, tint);
        outer[i] = at(i, 1, {0, 0, 0, 0});
    }
    clipped(inner);
    for (int i = 0, before = corners - 1; i < corners; before = i++)
        clipped(std::array{inner[before], outer[before], outer[i], inner[i]});
}

// --- clips

void gl_canvas::push_clip(rect area) {
    const rect box = now.place.around(area), outer = clips.back();
    const vec2 least{std::max(box.origin.x, outer.origin.x), std::max(box.origin.y, outer.origin.y)};
    const vec2 most{std::min(box.origin.x + box.size.width, outer.origin.x + outer.size.width),
                    std::min(box.origin.y + box.size.height, outer.origin.y + outer.size.height)};
    // Clips that do not meet give a size of 0, not a negative one: 0 to 100 with 150 to 200 leaves
    // least at 150 and most at 100.
    clips.push_back({least, {std::max(0.f, most.x - least.x), std::max(0.f, most.y - least.y)}});
}

void gl_canvas::pop_clip() { clips.pop_back(); }

// Cuts a convex shape here rather than in the driver, which would need a draw call for each list on the
// screen.
void gl_canvas::clipped(std::span<const corner> around) {
    const rect& seen = clips.back();
    const float right = seen.origin.x + seen.size.width, top = seen.origin.y + seen.size.height;
    auto all = [around](auto holds) { return std::all_of(around.begin(), around.end(), holds); };
    if (all([&](auto& at) { return at.x <= seen.origin.x; }) ||
        all([&](auto& at) { return at.x >= right; }) ||
        all([&](auto& at) { return at.y <= seen.origin.y; }) || all([&](auto& at) { return at.y >= top; }))
        return;
    const bool inside = all([&](auto& at) {
        return at.x >= seen.origin.x && at.x <= right && at.y >= seen.origin.y && at.y <= top;
    });
    if (inside) return put_fan(around);

    std::vector<corner> shape(around.begin(), around.end());
    // Each edge cuts what the one before has left and can add a corner, so a quad ends with at
    // most eight.
    cut_off(shape, [&](const corner& at) { return at.x - seen.origin.x; });
    cut_off(shape, [&](const corner& at) { return right - at.x; });
    cut_off(shape, [&](const corner& at) { return at.y - seen.origin.y; });
    cut_off(shape, [&](const corner& at) { return top - at.y; });
    put_fan(shape);
}

// Four corners give the quad 1, 0, 2, 3, so triangles 1, 0, 2 and 2, 0, 3. Three give 1, 0, 2, 2,
// whose second triangle has no area. Fewer give nothing.
void gl_canvas::put_fan(std::span<const corner> shape) {
    // Quads of two triangles, all of which share the first corner.
    for (std::size_t i = 1; i + 1 < shape.size(); i += 2)
        next_quad() = {shape[i], shape[0], shape[i + 1], shape[std::min(i + 2, shape.size() - 1)]};
}

// --- masks

void gl_canvas::push_stencil(const std::function<void()>& draw_mask, float opaque, bool inverted) {
    // The stencil's level is the depth of masks. A plain mask raises pixels from level to level +
    // 1 where it draws; an inverted one first raises them everywhere and then lowers those it
    // draws. Only pixels at the outer mask's level are touched, so nested masks narrow each other.
    flush();
    const int level = running.stencil.level;
    if (inverted) cover({stencil_use::raises, level});
    running.stencil = inverted ? stencil_use{stencil_use::lowers, level + 1, opaque}
                               : stencil_use{stencil_use::raises, level, opaque};
    draw_mask();
    flush();
    running.stencil = {.level = level + 1};
}

void gl_canvas::pop_stencil() {
    flush();
    const int level = running.stencil.level;
    // Takes the pixels inside the mask back to the outer level, from which the next mask at this
    // depth starts.
    cover({stencil_use::lowers, level});
    running.stencil = {.level = level - 1};
}

void gl_canvas::cover(stencil_use how) {
    running.stencil = how;
    const vec2 most{drawn.units.width, drawn.units.height};
    const std::uint8_t slot = slot_of(ground);
    auto at = [&](float x, float y) {
        return corner{x, y, ground.per_pixel.x, ground.per_pixel.y, {}, slot};
    };
    next_quad() = {at(0, 0), at(most.x, 0), at(0, most.y), at(most.x, most.y)};
    flush();
}

// --- batches

quad& gl_canvas::next_quad() {
    // The quad returned is valid until the next call, which may move the store.
    if (count == room) make_room();
    return quads[count++];
}

void gl_canvas::make_room() {
    // Comes first, as it moves running.first, from which room is then counted.
    if (count - running.first == batch::most_quads) end_batch();
    if (count == quads.size()) quads.resize(std::max<std::size_t>(1024, count * 2));
    room = std::min(quads.size(), running.first + batch::most_quads);
}

std::uint8_t gl_canvas::slot_of(gl_texture& which) {
    return which.batch == batch_number ? which.slot : take_slot(which);
}

std::uint8_t gl_canvas::take_slot(gl_texture& which) {
    // Must come before the stamp: flushing raises batch_number and sets used_slots back to 0.
    if (used_slots == batch::most_textures) flush();
    which.batch = batch_number;
    which.slot = used_slots;
    running.textures[used_slots++] = &which;
    return which.slot;
}

void gl_canvas::end_batch() {
    running.end = count;
    if (running.end > running.first) drawn.batches.push_back(running);
    running.first = count;
}

void gl_canvas::flush() {
    end_batch();
    used_slots = 0;
    ++batch_number;
}

// What has been drawn since the last flush; an effect that does not compile shows nothing.
void gl_canvas::flush_with(effect& how, gl_texture& from, const texels& part) {
    running.effect = static_cast<gl_effect&>(how).use_on(from, part);
    if (!running.effect->program) count = running.first;
    flush();
    running.effect.reset();
}

}  // namespace lumora
