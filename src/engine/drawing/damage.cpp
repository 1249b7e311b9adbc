#include "engine/drawing/damage.h"

namespace lumora {

namespace {

constexpr std::size_t busiest = 9000;  // quads
constexpr std::size_t most_patches = 6;
constexpr int patch_cost = 6;  // painting so many tiles in vain is as dear as one patch more
constexpr float side = damage::tile_side;

std::uint64_t mixed(std::uint64_t digest, std::uint64_t value) {
    digest = (digest ^ value) * 0x9e3779b97f4a7c15;
    return digest ^ digest >> 32;
}

template <class Plain>
std::uint64_t hash_of(const Plain& value) {
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(&value), sizeof value});
}

std::uint64_t digest_of(const batch& in) {
    const std::uint64_t digest = mixed(hash_of(in.stencil), in.effect ? in.effect->program : 0);
    if (!in.effect) return digest;
    std::uint64_t with =
        mixed(mixed(hash_of(in.effect->part), hash_of(in.effect->second_part)), in.effect->second->serial());
    for (const auto& [name, value] : in.effect->values) with = mixed(with, hash_of(value));
    return mixed(digest, with);
}

// A slot depends on what else is drawn; the texture in it does not.
std::uint64_t digest_of(quad shape, const gl_texture& from) {
    for (corner& each : shape) each.slot = 0;
    return mixed(hash_of(shape), from.serial());
}

// A quad in pixels.
class outline {
public:
    outline(const quad& shape, vec2 scale) {
        for (int i = 0; const int which : {0, 1, 3, 2})
            around[i++] = vec2{shape[which].x, shape[which].y} * scale;
        least = most = around[0];
        for (const vec2 at : around) {
            least = {std::min(least.x, at.x), std::min(least.y, at.y)};
            most = {std::max(most.x, at.x), std::max(most.y, at.y)};
        }
        upright = std::ranges::all_of(around,
                                      [&](vec2 at) {
                                          return (at.x == least.x || at.x == most.x) &&
                                                 (at.y == least.y || at.y == most.y);
                                      }) &&
                  around[0].x != around[2].x && around[0].y != around[2].y && around[1].x != around[3].x &&
                  around[1].y != around[3].y;
    }

    tile_box reach(int columns, int rows) const {
        auto tile = [](float at, int last) {
            return at >= 0 ? int(std::min(at, float(last))) : 0;
        };  // NaN too
        return {tile(least.x / side, columns), tile(least.y / side, rows),
                tile(std::ceil(most.x / side), columns), tile(std::ceil(most.y / side), rows)};
    }

    // A turned one leaves most of its upright box alone: an edge with all of the quad on one side and all of
    // the tile on the other shows that.
    bool touches(rect tile) const {
        if (upright) return true;
        for (int i = 0; i < 4; ++i) {
            const vec2 from = around[i], along = around[(i + 1) % 4] - from;
            auto across = [&](vec2 at) { return along.x * (at.y - from.y) - along.y * (at.x - from.x); };
            const auto [low, high] =
                std::minmax({0.f, across(around[(i + 2) % 4]), across(around[(i + 3) % 4])});
            const vec2 at = tile.origin;
            const auto [near, far] = std::minmax({across(at), across(at + vec2{tile.size.width, 0}),
                                                  across(at + vec2{0, tile.size.height}),
                                                  across(at + vec2{tile.size.width, tile.size.height})});
            if (near > high || far < low) return false;
        }
        return true;
    }

    // Pixels count by their centres.
    bool fills(rect tile) const {
        constexpr float slack = 0.25f;
        return upright && least.x <= tile.origin.x + slack && least.y <= tile.origin.y + slack &&
               most.x >= tile.origin.x + tile.size.width - slack &&
               most.y >= tile.origin.y + tile.size.height - slack;
    }

    bool could_fill_a_tile() const { return upright && most.x - least.x >= side && most.y - least.y >= side; }

private:
    std::array<vec2, 4> around;
    vec2 least, most;
    bool upright;
};

bool is_opaque(const quad& shape, const batch& in) {
    if (in.effect || in.stencil.any()) return false;
    if (std::ranges::any_of(shape, [](const corner& at) { return at.tint.a != 255; })) return false;
    const auto [left, right] = std::minmax({shape[0].u, shape[1].u, shape[2].u, shape[3].u});
    const auto [top, bottom] = std::minmax({shape[0].v, shape[1].v, shape[2].v, shape[3].v});
    return in.textures[shape[0].slot]->is_opaque({left, top, right, bottom});
}

tile_box both(const tile_box& a, const tile_box& b) {
    return {std::min(a.left, b.left), std::min(a.bottom, b.bottom), std::max(a.right, b.right),
            std::max(a.top, b.top)};
}

// Joins the two that waste the least, for as long as that pays or there are too many. What overlaps then is
// painted twice, and looks the same.
void join(std::vector<tile_box>& boxes) {
    while (boxes.size() > 1) {
        std::size_t one = 0, other = 0;
        int least = std::numeric_limits<int>::max();
        for (std::size_t a = 0; a < boxes.size(); ++a)
            for (std::size_t b = a + 1; b < boxes.size(); ++b)
                if (const int waste = both(boxes[a], boxes[b]).area() - boxes[a].area() - boxes[b].area();
                    waste < least)
                    least = waste, one = a, other = b;
        if (least > patch_cost && boxes.size() <= most_patches) return;
        boxes[one] = both(boxes[one], boxes[other]);
        boxes.erase(boxes.begin() + std::ptrdiff_t(other));
    }
}

}  // namespace

std::optional<std::vector<patch>> damage::find(const drawn_frame& frame, int target_age) {
    if (frame.quads.size() > busiest) {
        pixels = {};
        return {};
    }
    if (std::exchange(pixels, frame.pixels) != pixels) {
        columns = int(std::ceil(pixels.width / side));
        rows = int(std::ceil(pixels.height / side));
        tiles.assign(std::size_t(columns * rows), {});
    }
    auto before = tiles;
    digest(frame);
    std::vector<patch> patches;
    for (const tile_box& box : stale_boxes(target_age)) patches.push_back(fill(frame, box));
    if (patches.empty()) tiles = std::move(before);  // it is never shown, and no picture ages by it
    return patches;
}

void damage::digest(const drawn_frame& frame) {
    const vec2 scale{pixels.width / frame.units.width, pixels.height / frame.units.height};
    const std::uint64_t empty = mixed(hash_of(frame.ground), hash_of(frame.units));
    std::vector<tile> now(tiles.size(), {.digest = empty});
    reach.resize(frame.quads.size());
    for (const batch& in : frame.batches) {
        const std::uint64_t shared = digest_of(in);
        for (auto number = std::uint32_t(in.first); number < in.end; ++number) {
            const quad& shape = frame.quads[number];
            const outline seen(shape, scale);
            const tile_box box = reach[number] = seen.reach(columns, rows);
            const std::uint64_t own = mixed(shared, digest_of(shape, *in.textures[shape[0].slot]));
            const bool hides = seen.could_fill_a_tile() && is_opaque(shape, in);
            for (int y = box.bottom; y < box.top; ++y)
                for (int x = box.left; x < box.right; ++x) {
                    const vec2 at{float(x) * side, float(y) * side};
                    const rect area{
                        at, {std::min(side, pixels.width - at.x), std::min(side, pixels.height - at.y)}};
                    tile& onto = now[std::size_t(y * columns + x)];
                    if (hides && seen.fills(area))
                        onto = {.digest = empty, .first_shown = number, .covered = true};
                    if (seen.touches(area)) onto.digest = mixed(onto.digest, own);
                }
        }
    }
    constexpr int long_enough = 100;
    for (std::size_t i = 0; i < tiles.size(); ++i)
        if (now[i].digest == tiles[i].digest)
            now[i].unchanged_for = std::min(tiles[i].unchanged_for + 1, long_enough);
    tiles = std::move(now);
}

// Each run of stale tiles in a row is a box, or adds to an equal one right below it.
std::vector<tile_box> damage::stale_boxes(int target_age) const {
    if (target_age <= 0) return {{0, 0, columns, rows}};
    auto is_stale = [&](int x, int y) {
        return x < columns && tiles[std::size_t(y * columns + x)].unchanged_for < target_age;
    };
    std::vector<tile_box> boxes;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) {
            if (!is_stale(x, y)) continue;
            tile_box run{x, y, x, y + 1};
            while (is_stale(x, y)) run.right = ++x;
            const auto below = std::ranges::find_if(boxes, [&](const tile_box& box) {
                return box.top == y && box.left == run.left && box.right == run.right;
            });
            if (below == boxes.end())
                boxes.push_back(run);
            else
                ++below->top;
        }
    constexpr std::size_t scattered = 64;
    if (boxes.size() > scattered) return {std::accumulate(boxes.begin(), boxes.end(), boxes[0], both)};
    join(boxes);
    return boxes;
}

// A mask is kept wherever it reaches: its end may not be painted without its beginning.
patch damage::fill(const drawn_frame& frame, tile_box box) const {
    auto any_tile = [&](const tile_box& of, auto holds) {
        for (int y = std::max(of.bottom, box.bottom); y < std::min(of.top, box.top); ++y)
            for (int x = std::max(of.left, box.left); x < std::min(of.right, box.right); ++x)
                if (holds(tiles[std::size_t(y * columns + x)])) return true;
        return false;
    };
    patch made{.tiles = box, .covered = !any_tile(box, [](const tile& one) { return !one.covered; })};
    for (const batch& in : frame.batches)
        for (auto number = std::uint32_t(in.first); number < in.end; ++number)
            if (any_tile(reach[number],
                         [&](const tile& one) { return number >= one.first_shown || in.stencil.any(); }))
                made.quads.push_back(number);
    return made;
}

}  // namespace lumora
