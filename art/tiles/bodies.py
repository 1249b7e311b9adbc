"""The tile as a thing, without its sign: seen from every side, in three colours of cloth."""
from dataclasses import dataclass

from kit.colours import TILE, TILE_BACK, TILE_BACK_LIGHT, TILE_EDGE, TILE_LOW, WELL
from kit.draw import frame, gradient, line, path, rect


@dataclass(frozen=True)
class Cloth:
    """The coloured half of a tile: its back, the lit upper edge, the foot in shadow, the line inlaid in it."""
    back: str
    light: str
    foot: str
    inlay: str


CLOTHS = {1: Cloth(TILE_BACK, TILE_BACK_LIGHT, "#155A43", "#6FC0A0"),
          2: Cloth("#2F6A9C", "#5E95C2", "#1A4266", "#7FB0D6"),
          3: Cloth("#A8693B", "#CB9263", "#6B3D1F", "#DDAE84")}

IVORY = "url(#ivory)"
DEFS = gradient("ivory", TILE, TILE_LOW)
GAP = 0.6  # at each side, so that neighbours in a row stay apart
RIM = 0.8  # of darker ivory above the face, so that rows that overlap stay apart


def corner(width, height):
    return min(width, height) * 0.145


def face_up(width, height, edge, cloth):
    """Ivory above, the coloured half below it; `edge` is what one sees of the tile's thickness."""
    w, r, face = width - 2 * GAP, corner(width, height), height - edge
    hidden = face - 2.5 * r  # the colour begins well below the ivory's sides, where it would shine through as a hem
    return (rect(GAP, hidden, w, height - hidden, r, cloth.foot) +
            rect(GAP, hidden, w, face + edge * 0.72 - hidden, r, cloth.back) +
            rect(GAP, 0, w, face + edge * 0.28, r, TILE_EDGE) +
            rect(GAP, RIM, w, face - RIM, r, IVORY))


def face_down(width, height, edge, cloth):
    w, r, face = width - 2 * GAP, corner(width, height), height - edge
    inset = min(w, face) * 0.14
    return (rect(GAP, r, w, height - r, r, TILE_EDGE) +
            rect(GAP, r, w, face + edge * 0.4 - r, r, cloth.foot) +
            rect(GAP, 0, w, face, r, cloth.back) +
            frame(GAP + inset, inset, w - 2 * inset, face - 2 * inset, r * 0.7, cloth.inlay, max(1.4, w * 0.04)))


def standing_back(width, height, cloth):
    """The tile of the player opposite: a strip of ivory on top, then its back."""
    w, r = width - 2 * GAP, width * 0.12
    return (rect(GAP, height * 0.08, w, height * 0.92, r, cloth.foot) +
            rect(GAP, 0, w, height * 0.36, r, IVORY) +
            rect(GAP, height * 0.14, w, height * 0.36, r * 0.8, cloth.light) +
            rect(GAP, height * 0.22, w, height * 0.72, r * 0.8, cloth.back))


def facet(points, fill):
    """A hair of stroke closes the seam to the next facet."""
    outline = "L".join(f"{x:g} {y:g}" for x, y in points)
    return path(f"M{outline}Z", fill, stroke=fill, stroke_width=0.8, stroke_linejoin="round")


def standing_side(width, height, pitch, cloth):
    """The tile of the player at the left, seen from above: it turns its back to the table. It stands at the foot
    of its cell, since melds end where the cell begins; the next tile covers all but `pitch` pixels of it."""
    ivory, thick, lean, drop = width * 0.34, width * 0.54, width * 0.44, 19
    foot = height - 0.8
    near, far = foot - drop, foot - drop - pitch
    return (facet([(0.4, near), (ivory, near), (ivory + lean, foot), (lean, foot)], TILE_EDGE) +
            facet([(ivory, near), (thick, near), (thick + lean, foot), (ivory + lean, foot)], cloth.foot) +
            facet([(thick, far), (thick, near), (thick + lean, foot), (thick + lean, far + drop)], cloth.back) +
            facet([(ivory, far), (thick, far), (thick, near), (ivory, near)], cloth.light) +
            facet([(0.4, far), (ivory, far), (ivory, near), (0.4, near)], TILE) +
            line(f"M.4 {far:g}H{thick:g}L{thick + lean:g} {far + drop:g}", WELL, 1.4))
