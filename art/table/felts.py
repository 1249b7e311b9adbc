"""The cloth on the tables. A little grain keeps the slow gradient free of bands, and makes it cloth."""
import numpy
from PIL import Image, ImageDraw

from kit.colours import FELT, FELT_LOW
from kit.things import made

WIDTH, HEIGHT = 1600, 720
CLOTHS = {1: (FELT, FELT_LOW), 2: ("#1D5578", "#123A56"), 3: ("#7A5034", "#523220")}  # in the light, in the corners
TILE_MAT = 330, 66, 1270, 578  # where what was played lies: left, top, right, bottom
MAT_RADIUS = 60


def things():
    for number, colours in CLOTHS.items():
        yield made(f"game_res/game_old/10000100/load_img/table_bg_{number}.png", draw_felt, *colours)
        yield made(f"game_mj_table{number}.png", draw_view, *colours)
    yield made("game_common/doudizhu/landloard/table_bg.png", draw_card_table)


def rgb(colour):
    return numpy.array([int(colour[place:place + 2], 16) for place in (1, 3, 5)], float)


def felt(light, dark):
    """Lit from the middle, a little above the centre."""
    y, x = numpy.mgrid[0:HEIGHT, 0:WIDTH]
    distance = numpy.hypot((x / WIDTH - 0.5) * 1.25, (y / HEIGHT - 0.42) * 0.95) / 0.75
    shade = numpy.clip(distance, 0, 1)[..., None]
    return rgb(light) * (1 - shade) + rgb(dark) * shade


def grained(cloth):
    grain = numpy.random.default_rng(7).uniform(-0.7, 0.7, cloth.shape[:2])[..., None]
    return Image.fromarray(numpy.clip(numpy.rint(cloth + grain), 0, 255).astype("uint8"))


def mahjong_table(light, dark):
    """The mat is lighter cloth."""
    cloth = felt(light, dark)
    return grained(cloth * (1 + 0.11 * covered(cloth, TILE_MAT, MAT_RADIUS)))


def draw_felt(path, light, dark):
    mahjong_table(light, dark).save(path, "PNG")


def draw_view(path, light, dark):
    """A small view of the same table, for the settings."""
    middle = mahjong_table(light, dark).crop((165, 0, 1435, HEIGHT))
    view = middle.resize((180, 102), Image.LANCZOS).convert("RGBA")
    view.putalpha(rounded((180, 102), (0, 0, 180, 102), 14))
    view.save(path, "PNG")


def draw_card_table(path):
    """Without a mat: that is a picture of its own, since it keeps its distance from the seats in any window."""
    grained(felt(FELT, FELT_LOW)).save(path, "PNG")


def covered(cloth, box, radius):
    """How much of each pixel lies within the rounded rectangle."""
    height, width, _ = cloth.shape
    return numpy.asarray(rounded((width, height), box, radius), float)[..., None] / 255


def rounded(size, box, radius):
    """A smooth mask, drawn four times as large."""
    mask = Image.new("L", (4 * size[0], 4 * size[1]))
    left, top, right, bottom = (4 * edge for edge in box)
    ImageDraw.Draw(mask).rounded_rectangle((left, top, right - 1, bottom - 1), 4 * radius, 255)
    return mask.resize(size, Image.LANCZOS)
