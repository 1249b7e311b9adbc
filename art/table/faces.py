"""Ten faces that players send each other: a still for the chat panel, and a clip that plays over a head."""
from dataclasses import replace

from kit.things import picture
from table.features import (ANGRY_EYES, BUBBLE, CHEEKS, DROP, GASP, GLINT, HAND, HAPPY_EYES, HEAD, HEART, LAUGH,
                            OPEN_EYES, PALE_HEAD, RED_HEAD, SAD_EYES, SMALL_MOUTH, SMILE, SMIRK, SNORE, STEAM, STREAM,
                            SUNGLASSES, TEETH, WAIL, WAVY_MOUTH, WIDE_EYES)
from table.rig import Part, beat, between, clip, drift, fade, move, rotate, scale, shake, shown, sway


def things():
    for number, face in enumerate(CLIPS):
        yield picture(f"game_common/game_chatting/expression/super_face_{number:02}.png", 100, 100, face.still(100))


def head(keys, *parts, on=HEAD):
    return Part(on, keys=keys, parts=parts)


def laughing(seconds=1.6):
    shaking = scale(*between(1, [1, 0.78], seconds, 8))
    return seconds, [
        head(sway(8, seconds, 2) | shake(0, 4, seconds, 8), Part(HAPPY_EYES, 0, 16), Part(LAUGH, 0, -16, shaking))
    ]


def crying(seconds=2.0):
    flow = scale((0, [1, 0.3], "out"), (0.3, 1))
    return seconds, [
        head(sway(4, seconds, 5), Part(SAD_EYES, 0, 14), Part(WAIL, 0, -18, beat(1.12, seconds, 5)),
             Part(STREAM, -24, -16, flow), Part(STREAM, 24, -16, flow)),
        *(falling_drop(side, start) for side, start in ((-1, 0.3), (1, 0.6), (-1, 1.0), (1, 1.4)))
    ]


def falling_drop(side, start):
    flight = (move((start, 0, 0, "in"), (start + 0.5, side * 24, -30)) |
              fade((0, 0), (start, 0), (start + 0.05, 1, "in"), (start + 0.5, 0)))
    return Part(DROP, side * 40, -16, flight, in_still=False)


def angry(seconds=1.8):
    steam = [
        Part(STEAM, side * 44, 28, drift(side * 12, 22, start, start + 0.9), in_still=start > 0)
        for side in (-1, 1) for start in (0, 0.9)
    ]
    return seconds, [
        *steam,
        head(sway(3, seconds, 9), Part(ANGRY_EYES, 0, 8), Part(TEETH, 0, -24, beat(1.1, seconds, 6)), on=RED_HEAD)
    ]


def cool(seconds=1.8):
    """The sunglasses slide down, then they flash."""
    slide = move((0, 0, 50, "in"), (0.5, 0, 0), (0.6, 0, 4), (0.7, 0, 0)) | fade((0, 0), (0.2, 1))
    nod = rotate((0, 0), (0.7, 0, "out"), (1.0, -8), (1.5, -8, "in_out"), (seconds, 0))
    flash = scale((0, 0), (0.8, 0, "out"), (1.0, 1.1, "in"), (1.3, 0)) | rotate((0.8, 0), (1.3, 90))
    return seconds, [
        head(nod, Part(OPEN_EYES, 0, 10, in_still=False), Part(SMIRK, 4, -24), Part(SUNGLASSES, 0, 10, slide)),
        Part(GLINT, 34, 26, flash)
    ]


def in_love(seconds=2.0):
    eyes = [Part(HEART, x, 13, beat(1.35, seconds, 4)) for x in (-22, 22)]
    hearts = [
        Part(HEART, x, y, drift(x / 3, 26, start, start + 1), scale=0.6, in_still=False)
        for x, y, start in ((-44, 26, 0.1), (40, 30, 0.5), (-30, 36, 0.9))
    ]
    return seconds, [head(sway(5, seconds), *eyes, Part(SMILE, 0, -22)), *hearts]


def shocked(seconds=1.6):
    start_up = move((0, 0, 0, "out"), (0.15, 0, 9, "in"), (0.3, 0, 0),
                    *((0.3 + second, 2 * side, 0) for second, side, _ in between(-1, 1, 1.1, 9)), (1.45, 0, 0))
    return seconds, [
        head(start_up, Part(WIDE_EYES, 0, 14, scale((0, 0.5, "out"), (0.2, 1.15), (0.3, 1))),
             Part(GASP, 0, -26, scale((0, 0.2, "out"), (0.25, 1.15), (0.35, 1))), on=PALE_HEAD)
    ]


def asleep(seconds=2.8):
    snores = [
        Part(SNORE, x, y, drift(14, 20, start, start + 1.4), scale=size)
        for x, y, size, start in ((30, 30, 0.8, 0.1), (40, 40, 1, 1.3))
    ]
    return seconds, [
        head(rotate(*between(6, 9, seconds, 1)), Part(SAD_EYES, 0, 8), Part(SMALL_MOUTH, 0, -20, beat(1.3, seconds, 2)),
             Part(BUBBLE, 20, -14, beat(1.5, seconds, 2), scale=0.7)), *snores
    ]


def shy(seconds=2.0):
    look_away = move((0, 5, 0, "in_out"), (0.4, 0, -3), (1.5, 0, -3, "in_out"), (1.8, 5, 0))
    return seconds, [
        head(sway(9, seconds), Part(CHEEKS, 0, -8, fade(*between(0.5, 1, seconds, 1))),
             Part(OPEN_EYES, -5, 8, look_away), Part(SMILE, -3, -26, scale=0.7))
    ]


def sweating(seconds=2.0):
    look_around = move((0, 0, 0, "in_out"), (0.5, -5, 0, "in_out"), (1.0, 5, 0, "in_out"), (1.5, -3, 0),
                       (seconds, 0, 0))
    run_down = move((0, 0, 6, "in"), (1.6, 3, -26)) | fade((0, 0), (0.2, 1), (1.3, 1), (1.6, 0))
    return seconds, [
        head({}, Part(OPEN_EYES, 0, 12, look_around), Part(WAVY_MOUTH, 0, -20, beat(0.85, seconds, 4)),
             Part(DROP, 36, 26, run_down, scale=1.2))
    ]


def clapping(seconds=1.6):
    hands = [Part(HAND, side * 18, -38, shake(side * 14, 0, seconds, 8), turn=side * -14) for side in (-1, 1)]
    return seconds, [head(shake(0, 3, seconds, 8), Part(HAPPY_EYES, 0, 16), Part(LAUGH, 0, -8, scale=0.8)), *hands]


def leaving(seconds, parts):
    """Fades at the end; what comes and goes by itself has its own way."""
    return seconds, [replace(part, keys=shown(0, seconds, 0.2) | part.keys) for part in parts]


FACES = laughing, crying, angry, cool, in_love, shocked, asleep, shy, sweating, clapping
CLIPS = [clip(f"game_res/game_old/superAni/face_0_{number:02}.json", 130, 130, *leaving(*face()))
         for number, face in enumerate(FACES)]
