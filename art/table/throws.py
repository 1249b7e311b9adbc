"""What happens where a thrown thing arrives: over a head of 84 pixels in the middle of each clip."""
from math import cos, radians, sin

from table.features import HEART
from table.figures import GUN, MUZZLE
from table.props import BOMB, BRUSH, FLIP_FLOP, HAMMER, ROSE, THUMB
from table.rig import Part, between, clip, drift, fade, move, pop, rotate, scale, shake, shown, sway
from table.splashes import (BLOT, FLASH, HOLE, MOUSTACHE, OPEN_ROSE, PETAL, PRINT, PUFF, RUN, SHELL, SOOT, SPARK, SPLAT,
                            STAR, WHITE, YOLK, YOLK_RUN)

FOLDER = "game_common/game_chatting/face_ani/"


def flying_apart(drawing, count, start, end, reach, size=1.0, first=0):
    """Copies that leave the middle in all directions, turning."""
    for number in range(count):
        direction = radians(first + 360 * number / count)
        x, y = round(reach * cos(direction)), round(reach * sin(direction))
        path = move((start, x * 0.3, y * 0.3, "out"), (end, x, y)) | rotate((start, 0), (end, 160))
        yield Part(drawing, keys=path | shown(start, end), scale=size)


def flash(start, end, size, x=0, y=0):
    return Part(FLASH, x, y, shown(start, end, 0.1) | scale((start, size * 0.4, "out"), (end, size)))


def hammer():
    swing = rotate((0, 30, "out"), (0.22, 62, "in"), (0.36, -4, "out"), (0.5, 8), (0.75, 8, "in_out"), (1.0, 50))
    return 1.3, [
        Part(HAMMER, 92, -14, swing | shown(0, 1.0), turn=-58, scale=0.84, pivot=(0, -66)),
        flash(0.35, 0.55, 0.6, -6, 22),
        *flying_apart(STAR, 6, 0.38, 1.2, 92, 0.9, 30),
    ]


def thumb():
    spring = move((0, 0, -60, "out"), (0.25, 0, 14, "in_out"), (0.4, 0, 0))
    grow = scale((0, 0.3, "out"), (0.25, 1.15), (0.4, 1))
    nod = rotate((0.4, 0, "in_out"), (0.6, -10, "in_out"), (0.8, 0))
    return 1.5, [
        *flying_apart(SPARK, 8, 0.25, 0.85, 98, 1.1),
        Part(THUMB, keys=spring | grow | nod | shown(0, 1.5), scale=0.9),
        *flying_apart(STAR, 5, 0.45, 1.2, 100, 0.7, 18),
    ]


def splash(pool, run, *more, seconds=1.8):
    """Bursts, and runs down in three places."""
    runs = [Part(run, x, y, shown(0.15, seconds) | scale((0.15, [1, 0.1], "out"), (1.3, [1, length])), pivot=(0, 34))
            for x, y, length in ((-34, -26, 0.7), (2, -34, 1), (36, -24, 0.55))]
    burst = scale((0, 0.2, "out"), (0.12, 1.15), (0.2, 1))
    return seconds, [*runs, Part(pool, keys=burst | shown(0, seconds)), *more]


def tomato():
    return splash(SPLAT, RUN)


def egg():
    slide = move((0, 0, 8), (0.2, 0, 4, "in_out"), (1.4, 0, -16)) | scale((0, 0.3, "out"), (0.16, 1.15), (0.24, 1))
    return splash(WHITE, YOLK_RUN, Part(YOLK, keys=slide | shown(0, 1.8)), half_shell(-1), half_shell(1))


def half_shell(side):
    fall = move((0, 0, 0, "in"), (0.5, side * 62, -34)) | rotate((0, 0), (0.5, side * 150))
    return Part(SHELL, side * 14, 14, fall | shown(0, 0.6, 0.15), turn=side * 70)


def machine_gun(firing=2.0):
    """Stands at the sender and points up; its muzzle is 240 pixels above the middle."""
    flicker = fade((0, 0), *((second, on, "hold") for second, on, _ in between(0, 1, firing, 20)))
    return firing + 0.4, [
        Part(MUZZLE, 0, 262, flicker | scale(*between(0.7, 1.1, firing, 13))),
        Part(GUN, 0, 136, shake(0, -7, firing, 20) | shown(0, firing + 0.4)),
    ]


def bullet_holes(seconds=2.4):
    places = (-20, 22), (26, 8), (-4, -18), (-36, -8), (14, 36), (36, -24), (-18, -38), (6, 8)
    return seconds, [Part(HOLE, x, y, pop(0.22 * number) | shown(0.22 * number, seconds), turn=37 * number)
                     for number, (x, y) in enumerate(places)]


def brush(seconds=2.2):
    """Left half, right half, and what drips from it on the way out."""
    strokes = move((0, 60, 50, "in_out"), (0.2, -44, 30, "in_out"), (0.45, 0, 26, "in_out"), (0.7, 46, 30, "in_out"),
                   (0.9, 30, 70), (1.05, 44, 86))
    painted = scale((0.2, [0, 0.6], "in_out"), (0.7, 1))
    blots = [Part(BLOT, x, y, pop(start) | shown(start, seconds), scale=size)
             for x, y, start, size in ((-30, 26, 0.75, 0.7), (32, 18, 0.85, 0.9), (10, -44, 0.95, 0.6))]
    return seconds, [Part(MOUSTACHE, 0, -12, painted | shown(0.2, seconds), scale=0.84), *blots,
                     Part(BRUSH, keys=strokes | shown(0, 1.1), turn=28)]


def rose_arrives(seconds=1.2):
    """Ends with the open rose, with which the next clip begins."""
    greet = sway(9, 0.8) | scale((0, 0.7, "out"), (0.25, 1.12), (0.4, 1))
    return seconds, [Part(ROSE, keys=greet | shown(0, seconds, 0.1), scale=1.15),
                     Part(OPEN_ROSE, 0, 37, scale((0.35, 0.3, "out"), (0.8, 0.85)) | shown(0.35, seconds, 0.1))]


def rose_scatters():
    petals = [petal for ring, reach in enumerate((70, 110, 140))
              for petal in flying_apart(PETAL, 7, 0.1 * ring, 1.3 + 0.25 * ring, reach, 1.1, 24 * ring)]
    hearts = [Part(HEART, x, y, drift(x / 4, 70, start, start + 1.1), scale=size) for x, y, start, size in
              ((-50, -10, 0.1, 1), (44, 0, 0.3, 1.2), (-10, 24, 0.5, 1.4), (70, -30, 0.7, 0.9), (-80, 16, 0.8, 0.8))]
    burst = scale((0, 0.85, "out"), (0.2, 1.3, "in"), (0.6, 0.2))
    return 2.0, [*petals, Part(OPEN_ROSE, keys=burst | shown(0, 0.6)), *hearts]


def flip_flop():
    """Two slaps."""
    slaps = rotate((0, 40, "out"), (0.2, 75, "in"), (0.32, -6), (0.45, 0, "in_out"), (0.6, 70, "in"), (0.72, -6),
                   (0.85, 0), (1.1, 50))
    return 2.0, [
        Part(PRINT, -2, 0, shown(0.34, 2.0), turn=-18, scale=0.86),
        flash(0.3, 0.44, 0.6), flash(0.7, 0.84, 0.6),
        Part(FLIP_FLOP, 34, -64, slaps | shown(0, 1.1), turn=-18, scale=1.2, pivot=(0, -50)),
        *flying_apart(STAR, 5, 0.74, 1.4, 86, 0.7, 54),
    ]


def smoke(x, y, start, end, grown, fading=0.9):
    """A cloud that swells and rises."""
    swell = scale((start, grown * 0.3, "out"), (start + 0.4, grown * 0.8), (end, grown))
    return Part(PUFF, x, y, swell | move((start, 0, 0, "out"), (end, x * 0.8, 34 + y * 0.4)) |
                shown(start, end, fading))


def bomb():
    clouds = [smoke(x, y, 0.42, 2.2, 1.7, 1.0) for x, y in ((-46, -14), (44, -20), (-20, 34), (34, 30), (0, -2))]
    return 2.4, [
        Part(SOOT, keys=shown(0.45, 2.4)),
        Part(BOMB, keys=scale(*between(1, 1.2, 0.34, 2)) | shown(0, 0.34, 0.02)),
        flash(0.3, 0.6, 1.4), *clouds, *flying_apart(SPARK, 9, 0.32, 0.9, 130, 1.2),
    ]


def thrown(name, width, height, movement):
    return clip(f"{FOLDER}{name}.json", width, height, *movement)


CLIPS = [
    thrown("chuizi/mjchuizi", 220, 220, hammer()),
    thrown("dianzan/dianzan", 220, 220, thumb()),
    thrown("fanqie/mjfanqie", 220, 220, tomato()),
    thrown("jidan/jidan2", 220, 220, egg()),
    thrown("jiqiang/jiqiang4", 160, 480, machine_gun()),
    thrown("dankong/mjjiqiangzidan", 220, 220, bullet_holes()),
    thrown("maobi/mjshuaizi", 220, 220, brush()),
    thrown("meiguiqian/meiguiqiand", 220, 220, rose_arrives()),
    thrown("meigui/meigui", 300, 300, rose_scatters()),
    thrown("tuoxie/mjtxi2", 220, 220, flip_flop()),
    thrown("zhadan/mjzadan", 280, 280, bomb()),
]
