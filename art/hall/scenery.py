"""Backgrounds of the screens outside of the tables, and what moves or stands before them."""
import tempfile

import numpy
from PIL import Image

from kit.colours import NEAR_SEA
from kit.draw import glow, gradient, group, line, path, rect
from kit.harbour import (DUSK, HEIGHT, LAMP, NIGHT, WIDTH, beam, boat, gull, harbour, headland, lamp_mark, lighthouse,
                         wordmark)
from kit.things import made, picture


def pictures():
    dusk, dusk_defs = harbour(DUSK)
    night, night_defs = harbour(NIGHT)
    yield picture("common/resources/hall_bg.png", WIDTH, HEIGHT, dusk, dusk_defs)
    lamp = 160 + LAMP[0], LAMP[1]
    shore = group(boat(), 478, 500) + group(headland(), 160) + group(lighthouse(), *lamp)
    yield made("common/load_img/launch_bg.png", lit, picture("behind", WIDTH, HEIGHT, dusk, dusk_defs),
               picture("beam", WIDTH, HEIGHT, group(beam(1312, -43, 250), *lamp)),
               picture("shore", WIDTH, HEIGHT, shore), lamp[0])
    yield picture("common/hall_view/coin_view/ch_bg.png", WIDTH, HEIGHT, night, night_defs)
    yield picture("common/load_img/club_bg.png", WIDTH, HEIGHT, *tea_house())

    yield picture("hall_left_img.png", 352, 360, group(headland() + group(lighthouse(), 128, 300), 0, -246))
    yield picture("hall_hua.png", 300, 220, gull(258, 186, 0.9, -8) + gull(206, 206, 0.55, 6))
    yield picture("hall_top_bg.png", 240, 80, rect(0, 0, 240, 80, 0, "url(#haze)"),
                  gradient("haze", "#FFF8EA55", "#FFF8EA00"))
    yield picture("hall_bottom_bg.png", 240, 112, rect(0, 0, 240, 112, 0, NEAR_SEA))
    yield picture("common/load_img/launch_logo.png", 600, 320, emblem(),
                  gradient("left", "#FBD06B00", "#FBD06BB0", across=True) +
                  gradient("right", "#FBD06BB0", "#FBD06B00", across=True))
    yield picture("common/load_img/login_man.png", 712, 130, wordmark(12, 113, 1.4))


def lit(path_, behind, light, before, start):
    """Lays the light between two pictures. It fades over a thousand pixels, which in whole steps would show as stripes:
    so it is mixed in fractions, and the rounding scattered."""
    def pixels(drawing):
        with tempfile.NamedTemporaryFile(suffix=".png") as file:
            drawing.make(file.name)
            return numpy.asarray(Image.open(file.name).convert("RGBA"), dtype=float)

    def laid_over(ground, pixels_, strength=1):
        share = pixels_[..., 3:] / 255 * strength
        return ground * (1 - share) + pixels_[..., :3] * share

    fading = numpy.interp(numpy.arange(WIDTH), (start, WIDTH), (0.9, 0.1))[None, :, None]
    mixed = laid_over(laid_over(pixels(behind)[..., :3], pixels(light), fading), pixels(before))
    scattered = mixed + numpy.random.default_rng(1).uniform(-0.5, 0.5, mixed.shape[:2])[..., None]
    Image.fromarray(scattered.round().clip(0, 255).astype("uint8")).save(path_, "PNG")


def emblem():
    """The lamp throws its light to both sides, the name stands below it."""
    beams = path("M300 100L20 34V166Z", "url(#left)") + path("M300 100L580 34V166Z", "url(#right)")
    return beams + lamp_mark(300, 100, 1.7) + wordmark(52, 286, 0.99)


def tea_house():
    """The floor of a tea house seen from above, as the tables on it are."""
    rows = range(0, HEIGHT, 60)
    planks = "".join(rect(0, y, WIDTH, 60, 0, "#E9D3AC" if y % 120 else "#E4CCA1") for y in rows)
    joints = line("".join(f"M0 {y}H{WIDTH}" for y in rows), "#CBAF80", 2, stroke_opacity=0.6)
    ends = line("".join(f"M{x} {y}V{y + 60}" for y in rows for x in range(130 + y * 7 % 390, WIDTH, 420)), "#CBAF80", 2,
                stroke_opacity=0.6)
    light = rect(0, 0, WIDTH, HEIGHT, 0, "url(#lamp)")
    return planks + joints + ends + light, glow("lamp", "#FFF8EA70", (0.5, "#FFF8EA20"), "#4A342338")
