"""Backgrounds of the screens outside of the tables, and what moves or stands before them."""
import random
import tempfile

import numpy
from PIL import Image

from kit.colours import CREAM, NEAR_SEA
from kit.draw import circle, glow, gradient, group, line, path, rect
from kit.harbour import (DUSK, HEIGHT, HORIZON, LAMP, NIGHT, WIDTH, beam, boat, gull, harbour, headland, lamp_mark,
                         lighthouse, near_sea, wordmark)
from kit.things import made, picture


def pictures():
    dusk, dusk_defs = harbour(DUSK)
    night, night_defs = harbour(NIGHT)
    yield picture("common/resources/hall_bg.png", WIDTH, HEIGHT, dusk, dusk_defs)
    lamp = 160 + LAMP[0], LAMP[1]
    # The boat lies where no screen has buttons, however narrow it is.
    shore = group(headland(), 160) + group(lighthouse(), *lamp) + near_sea(DUSK) + group(boat(), 600, 570)
    yield made("common/load_img/launch_bg.png", lit, picture("behind", WIDTH, HEIGHT, dusk, dusk_defs),
               picture("beam", WIDTH, HEIGHT, group(beam(1312, -43, 250), *lamp)),
               picture("shore", WIDTH, HEIGHT, shore), lamp[0])
    yield picture("common/hall_view/coin_view/ch_bg.png", WIDTH, HEIGHT, night + moonlit(), night_defs)
    yield picture("ch_moon.png", 240, 240, group(moon(), 120, 120), HALO)
    yield picture("common/load_img/club_bg.png", WIDTH, HEIGHT, *tea_house())

    yield picture("hall_left_img.png", 352, 360, group(headland() + group(lighthouse(), 128, 300), 0, -246))
    yield picture("hall_hua.png", 300, 300, gull(258, 268, 0.9, -8) + gull(206, 288, 0.55, 6))
    yield picture("hall_wordmark.png", 384, 72, wordmark(6, 62, 0.74))
    yield picture("hall_boat.png", 84, 76, group(boat(), 42, 56))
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


MOON_X = 750
HALO = glow("halo", "#FFF3D650", "#FFF3D600")
FAR_WINDOWS = ((470, 9), (486, 13), (497, 8), (540, 10), (742, 9), (756, 14), (1388, 12), (1402, 8), (1440, 10))


def moonlit():
    """What the night adds to the harbour. The moon itself is a picture of its own, which keeps clear of buttons."""
    return stars() + group(moon_track(), MOON_X, HORIZON) + far_windows()


def stars():
    """They thin out towards the hills."""
    chance = random.Random(5)
    return "".join(circle(chance.randrange(WIDTH), round(290 * chance.random() ** 1.6) + 6,
                          chance.choice((1, 1, 1.5, 2)), CREAM, fill_opacity=chance.choice((0.3, 0.45, 0.7)))
                   for _ in range(90))


def moon():
    seas = ((-12, -9, 7), (10, 6, 9), (-7, 15, 4), (13, -15, 4))
    return (circle(0, 0, 120, "url(#halo)") + circle(0, 0, 34, "#F7EED8") +
            "".join(circle(x, y, radius, "#E6DAC0") for x, y, radius in seas))


def moon_track():
    """Its light on the water, wider and fainter towards the near shore."""
    chance, track = random.Random(7), ""
    for row in range(12):
        reach = 26 + 6 * row
        start, length = chance.uniform(-reach, 0), chance.uniform(reach / 2, reach)
        track += line(f"M{start:.0f} {8 + 11 * row}h{length:.0f}", "#FFF3D6", 3, stroke_opacity=0.5 - 0.03 * row)
    return track


def far_windows():
    """Somebody is still awake over there."""
    lamp = "#FFE0A0"
    return "".join(rect(x, HORIZON - up, 4, 5, 1, lamp) +
                   line(f"M{x + 2} {HORIZON + 6}v{up}", lamp, 3, stroke_opacity=0.28) for x, up in FAR_WINDOWS)


def emblem():
    """The lamp throws its light to both sides, the name stands below it."""
    beams = path("M300 100L20 34V166Z", "url(#left)") + path("M300 100L580 34V166Z", "url(#right)")
    return beams + lamp_mark(300, 100, 1.7) + wordmark(52, 286, 0.99)


def tea_house():
    """The floor of a tea house seen from above, as the tables on it are: long boards in the light of one lamp."""
    chance, height = random.Random(3), 72
    boards = ""
    for y in range(0, HEIGHT, height):
        x = -chance.randrange(400)
        while x < WIDTH:
            length = chance.randrange(420, 700, 20)
            boards += rect(x, y, length, height, 0, chance.choice(("#E9D5B0", "#E6D0A8", "#E3CCA2", "#EBD8B6")))
            boards += rect(x, y, 2, height, 0, "#D2B98C") + rect(x, y, length, 2, 0, "#D2B98C")
            x += length
    return boards + rect(0, 0, WIDTH, HEIGHT, 0, "url(#lamp)"), glow(
        "lamp", "#FFF8EA90", (0.4, "#FFF8EA50"), (0.75, "#FFF8EA14"), "#FFF8EA00")
