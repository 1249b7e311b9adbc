"""Props that are not thrown: a car that races in, washed hands, a lion, the god of wealth, incense."""
from table.features import BUBBLE
from table.figures import (BASIN, BURNER, CAR, COIN, INGOT, LION, PAPER, ROBE, ROD, STICK, TAIL, WASHED_HAND, WEALTH,
                           WHEEL, WISP)
from table.rig import Clip, Part, beat, between, clip, drift, move, rotate, scale, shake, shown
from table.splashes import PUFF, SPARK
from table.throws import FOLDER, flying_apart


def racing_car(way, seconds=2.0):
    """Comes from the left (1) or the right (-1), brakes, bows over its front wheels and blinks."""
    drive = move((0, -way * 420, 0, "out"), (0.6, way * 18, 0, "in_out"), (0.8, 0, 0))
    bow = rotate((0.4, 0, "out"), (0.6, way * 6, "in_out"), (0.85, -way * 2, "in_out"), (1.0, 0))
    wheels = tuple(Part(WHEEL, x, -28, rotate((0, 0, "out"), (0.7, 900))) for x in (-66, 66))
    dust = [Part(PUFF, way * x, -34, drift(-way * 26, 22, start, start + 0.9), scale=0.62)
            for x, start in ((-96, 0.45), (-50, 0.55), (-116, 0.7), (20, 0.6))]
    blink = scale((1.0, 0, "out"), (1.15, 1.5), (1.3, 0, "out"), (1.45, 1.5), (1.6, 0))
    return seconds, [Part(CAR, 0, 0, drive | bow | scale((0, [way, 1])) | shown(0, seconds), wheels), *dust,
                     Part(SPARK, way * 100, -4, blink)]


def washing(way, seconds=2.6):
    """Two hands rub each other over the basin; mirrored for the other side of the table."""
    def hand(x, y, rubbing, facing):
        return Part(WASHED_HAND, x, y, shake(rubbing, 5, seconds, 6) | scale((0, [facing, 1])) | shown(0, seconds),
                    turn=-facing * 16)
    foam = [Part(BUBBLE, way * x, y, drift(way * x / 3, 54, start, start + 1.0), scale=size) for x, y, start, size in
            ((-44, 0, 0.2, 0.8), (20, 6, 0.5, 1), (50, -4, 0.9, 0.7), (-12, 8, 1.2, 1.1), (36, 4, 1.5, 0.9))]
    return seconds, [hand(-way * 30, 14, way * 16, way), hand(way * 30, 5, -way * 16, -way),
                     Part(BASIN, 0, -52, scale((0, 0.8, "out"), (0.15, 1)) | shown(0, seconds)), *foam]


def lion(seconds=3.4, opened=0.5):
    """The scroll opens, the lion looks out, dances and comes forward."""
    rods = [Part(ROD, keys=move((0, side * 8, 0, "in_out"), (opened, side * 118, 0)) | shown(0, seconds))
            for side in (-1, 1)]
    unrolled = scale((0, [0.06, 1], "in_out"), (opened, 1))
    grow = scale((opened, 0.2, "out"), (0.8, 0.9), (2.6, 1, "out"), (2.9, 1.35))
    dance = rotate((0.8, 0, "in_out"), (1.1, -14, "in_out"), (1.4, 14, "in_out"), (1.7, -14, "in_out"),
                   (2.0, 14, "in_out"),
                   (2.3, 0))
    hop = move(*((0.8 + second, 0, 22 * up, "in_out") for second, up, _ in between(0, 1, 1.5, 5)))
    wag = rotate(*((0.8 + second, 24 * side, "in_out") for second, side, _ in between(-1, 1, 2.4, 6)))
    return seconds, [Part(PAPER, keys=unrolled | shown(0, seconds)), *rods,
                     Part(TAIL, 62, 20, wag | shown(0.8, seconds), pivot=(-12, -34)),
                     Part(LION, 0, -4, grow | dance | hop | shown(opened, seconds)),
                     *flying_apart(SPARK, 10, 2.6, 3.3, 130)]


# What he scatters: how far it flies, how high, and its size.
GOLD = ((COIN, -120, 90, 1), (INGOT, 90, 120, 0.8), (COIN, 40, 140, 0.9), (INGOT, -70, 130, 0.9), (COIN, 124, 70, 1),
        (COIN, -30, 150, 0.8), (INGOT, 110, 60, 0.7), (COIN, -110, 120, 0.9), (COIN, 70, 100, 1))


def god_of_wealth(seconds=3.2):
    """Bows twice and scatters gold."""
    arrive = scale((0, 0.4, "out"), (0.25, 1.08), (0.4, 1))
    bows = (0.5, 0), (0.8, 1), (1.1, 0), (1.3, 1), (1.6, 0)
    bow = rotate(*((second, 13 * down, "in_out") for second, down in bows)) | move(
        *((second, 8 * down, -12 * down, "in_out") for second, down in bows))
    head, ingot = Part(WEALTH, 0, 100, bow), Part(INGOT, 0, 12, beat(1.1, seconds, 4), scale=1.1)
    scattered = [Part(drawing, 0, -20, fountain(x, height, 1.3 + 0.1 * number), scale=size)
                 for number, (drawing, x, height, size) in enumerate(GOLD)]
    return seconds, [Part(ROBE, 0, -66, arrive | shown(0, seconds), (head, ingot)), *scattered]


def fountain(x, height, start):
    """Thrown up, and down again."""
    flight = move((start, 0, 0, "out"), (start + 0.4, x * 0.6, height, "in"), (start + 1.0, x, -80))
    return flight | rotate((start, 0), (start + 1.0, 360)) | shown(start, start + 1.0)


def incense(seconds=3.2):
    sticks = [Part(STICK, x, 22, move((start, 0, 40, "in"), (start + 0.2, 0, 0)) | shown(start, seconds), turn=turn)
              for x, start, turn in ((-24, 0, -9), (0, 0.15, 0), (24, 0.3, 9))]
    smoke = [Part(WISP, x, 94, drift(8 - x / 4, 44, start, start + 1.3))
             for start, x in ((0.5, -30), (0.7, 0), (0.9, 30), (1.4, -30), (1.6, 0), (1.8, 30))]
    put_down = scale((0, 0.7, "out"), (0.2, 1.06), (0.3, 1))
    return seconds, [*smoke, *sticks, Part(BURNER, 0, -72, put_down | shown(0, seconds))]


CLIPS = [
    Clip(f"{FOLDER}paoche/mjpaoche.json", 420, 240, {"mjpaoche1": racing_car(1), "mjpaoche2": racing_car(-1)}),
    Clip(f"{FOLDER}xishou/mjxishou.json", 260, 220, {"mjxishou1": washing(1), "mjxishou2": washing(-1)}),
    clip(f"{FOLDER}shizi/juanzhoushizi.json", 280, 280, *lion()),
    clip(f"{FOLDER}caishen/mjcaishenjiaose.json", 280, 300, *god_of_wealth()),
    clip(f"{FOLDER}shaoxiang/mjshaoxiang.json", 220, 260, *incense()),
]
