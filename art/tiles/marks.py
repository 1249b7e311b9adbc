"""The signs on mahjong tiles, drawn on a face of 76 x 100. `classic` is the coloured set that everybody
knows, `plain` a larger one with a single colour for each suit, for tired eyes and small phones.

What is read stands upright even on a tile that lies across. There it has a face of 100 x 60, with the numeral beside
its 萬."""
import math

from kit.colours import MARK_BLUE as BLUE, MARK_GREEN as GREEN, MARK_INK as INK, MARK_RED as RED, SANS, SERIF
from kit.draw import circle, frame, group, line, path, rect, ring, text

FACE, FACE_ACROSS = (76, 100), (100, 60)
IVORY, BEAK, DOWN = "#FFFCF2", "#C98A17", "#9AD0AC"

NUMERALS = "一二三四五六七八九"
HONOURS = "東南西北中發白"


def is_read(suit, rank):
    """All but dots, bamboo and the white dragon, which is a mere frame."""
    return suit == 0 or suit == 3 and rank < 7


def carved(sign, x, middle, size, colour, outline):
    """A character cut into the tile. The outline keeps flat strokes alive at 40 pixels."""
    return text(x, middle, sign, size, colour, 900, family=SERIF, stroke=colour, stroke_width=outline,
                stroke_linejoin="round")


def dot(x, y, radius, colour):
    return circle(x, y, radius, colour) + ring(x, y, radius * 0.6, IVORY, radius * 0.2)


def cane(x, y, height, colour, width=11, turn=0):
    """One stick of bamboo with its knot and a light along it."""
    half = height / 2
    stick = (rect(-width / 2, -half, width, height, width / 2, colour) +
             rect(-width / 2 - 1.2, -2.6, width + 2.4, 5.2, 2.6, colour) +
             line(f"M0 {6 - half:g}V-5M0 5V{half - 6:g}", "#FFFFFF", 2, stroke_opacity=0.55))
    return group(stick, x, y, turn=turn)


def canes(xs, ys, height, colour, width=11):
    return "".join(cane(x, y, height, colour, width) for y in ys for x in xs)


def wheel():
    """One dot: the large wheel with eight petals."""
    petals = "".join(circle(38 + 17.5 * math.cos(turn), 50 + 17.5 * math.sin(turn), 4.6, IVORY)
                     for turn in (eighth * math.pi / 4 for eighth in range(8)))
    return (circle(38, 50, 30, GREEN) + ring(38, 50, 25.5, IVORY, 2) + petals +
            circle(38, 50, 10, RED) + ring(38, 50, 10, IVORY, 2.4))


def sparrow():
    """One bamboo: the bird that has sat there for a hundred years."""
    feathers = (((58, 50), (64, 66), BLUE), ((50, 62), (53, 80), GREEN), ((40, 66), (38, 88), BLUE))
    tail = "".join(line(f"M44 50Q{bend[0]} {bend[1]} {end[0]} {end[1]}", colour, 5) +
                   circle(*end, 5.6, colour) + circle(*end, 2.2, IVORY) for bend, end, colour in feathers)
    legs = line("M24 66L21 82M32 67L29 84", BEAK, 3.4)
    body = path("M17 27C10 46 18 66 36 66C52 66 58 52 50 40C42 42 34 36 33 24Z", GREEN)
    wing = path("M30 40C40 42 47 48 46 59C35 59 28 50 30 40Z", DOWN)
    crest = path("M24 12C26 6 31 5 35 6C33 9 33 11 33 14Z", RED)
    head = circle(25, 22, 11.5, RED) + path("M15.5 18L5 24L16 28Z", BEAK) + circle(22.5, 20, 2.7, IVORY)
    return tail + legs + body + wing + crest + head


def white_frame():
    return frame(11, 14, 54, 72, 10, BLUE, 6) + frame(21, 24, 34, 52, 4, BLUE, 2.4)


def dots(radius, places):
    return "".join(dot(x, y, radius, colour) for x, y, colour in places)


CLASSIC_DOTS = {
    2: (19.5, [(38, 27, GREEN), (38, 73, BLUE)]),
    3: (15, [(20, 21, BLUE), (38, 50, RED), (56, 79, GREEN)]),
    4: (15.8, [(21, 27, BLUE), (55, 27, GREEN), (21, 73, GREEN), (55, 73, BLUE)]),
    5: (13, [(18.5, 20, BLUE), (57.5, 20, GREEN), (38, 50, RED), (18.5, 80, GREEN), (57.5, 80, BLUE)]),
    6: (13, [(x, y, GREEN if y < 30 else RED) for y in (18.5, 52, 81) for x in (22, 54)]),
    8: (11.2, [(x, y, BLUE) for y in (14.5, 38.2, 61.8, 85.5) for x in (24, 52)]),
    9: (10.8, [(x, y, colour) for y, colour in ((18, BLUE), (50, RED), (82, GREEN)) for x in (14, 38, 62)]),
}


def classic_dot(rank):
    if rank == 1:
        return wheel()
    if rank == 7:  # three small ones falling to the right over four larger ones
        return (dots(9.6, [(15.5, 14, GREEN), (38, 23, GREEN), (60.5, 32, GREEN)]) +
                dots(12, [(x, y, RED) for y in (56, 83.5) for x in (23, 53)]))
    return dots(*CLASSIC_DOTS[rank])


def classic_bamboo(rank):
    return {
        1: sparrow,
        2: lambda: cane(38, 27, 43, GREEN, 16) + cane(38, 73, 43, BLUE, 16),
        3: lambda: cane(38, 27, 43, BLUE, 15) + canes([20, 56], [73], 43, GREEN, 15),
        4: lambda: (cane(20, 27, 43, BLUE, 15) + cane(56, 27, 43, GREEN, 15) +
                    cane(20, 73, 43, GREEN, 15) + cane(56, 73, 43, BLUE, 15)),
        5: lambda: canes([16, 60], [27, 73], 41, GREEN, 11.5) + cane(38, 50, 44, RED, 12),
        6: lambda: canes([16, 38, 60], [27], 41, GREEN, 11.5) + canes([16, 38, 60], [73], 41, BLUE, 11.5),
        7: lambda: (cane(38, 16, 26, RED) + canes([16, 38, 60], [49.5], 28, GREEN) +
                    canes([16, 38, 60], [82.5], 28, BLUE)),
        8: lambda: (canes([11.5, 64.5], [27, 73], 41, GREEN, 10) +
                    cane(29, 28, 36, BLUE, 9.5, 24) + cane(47, 28, 36, BLUE, 9.5, -24) +
                    cane(29, 72, 36, BLUE, 9.5, -24) + cane(47, 72, 36, BLUE, 9.5, 24)),
        9: lambda: "".join(canes([x], [16.5, 50, 83.5], 28, colour)
                           for x, colour in ((16, GREEN), (38, RED), (60, BLUE))),
    }[rank]()


def classic_honour(rank, across):
    sign = HONOURS[rank - 1]
    if sign == "白":
        return white_frame()
    place = (50, 30, 53) if across else (38, 50, 64)
    return carved(sign, *place, {"中": RED, "發": GREEN}.get(sign, INK), 1.2)


def classic(suit, rank, across=False):
    if suit == 0:
        numeral, unit = ((31, 30, 50), (78, 30, 38)) if across else ((38, 26.5, 46), (38, 74, 43))
        outline = 3.2 if rank <= 3 else 1.8  # one to three are nothing but flat strokes
        return carved(NUMERALS[rank - 1], *numeral, INK, outline) + carved("萬", *unit, RED, 0.8)
    if suit == 3:
        return classic_honour(rank, across)
    return (classic_dot, classic_bamboo)[suit - 1](rank)


def bold(sign, x, middle, size, colour):
    return text(x, middle, sign, size, colour, 900, family=SANS)


PLAIN_DOTS = {
    1: (30, [(38, 50)]),
    2: (21, [(38, 26), (38, 74)]),
    3: (16.5, [(19, 19), (38, 50), (57, 81)]),
    4: (16.5, [(x, y) for y in (26, 74) for x in (20, 56)]),
    5: (14.5, [(17, 18), (59, 18), (38, 50), (17, 82), (59, 82)]),
    6: (14.5, [(x, y) for y in (18, 50, 82) for x in (21, 55)]),
    7: (11.5, [(14, 14), (38, 23), (62, 32)] + [(x, y) for y in (57, 85) for x in (22, 54)]),
    8: (11.3, [(x, y) for y in (14.5, 38.2, 61.8, 85.5) for x in (23, 53)]),
    9: (11.3, [(x, y) for y in (17, 50, 83) for x in (13, 38, 63)]),
}
PLAIN_CANES = {
    1: (22, 78, [(38, 50)]),
    2: (19, 42, [(38, 26), (38, 74)]),
    3: (17, 42, [(38, 26), (19, 74), (57, 74)]),
    4: (17, 42, [(x, y) for y in (26, 74) for x in (20, 56)]),
    5: (14, 42, [(14, 26), (62, 26), (38, 50), (14, 74), (62, 74)]),
    6: (14, 42, [(x, y) for y in (26, 74) for x in (14, 38, 62)]),
    7: (13, 27, [(38, 16)] + [(x, y) for y in (50, 84) for x in (14, 38, 62)]),
    8: (12, 42, [(x, y) for y in (26, 74) for x in (10.5, 28.8, 47.2, 65.5)]),
    9: (13, 27, [(x, y) for y in (16, 50, 84) for x in (14, 38, 62)]),
}


def plain_dot(rank):
    radius, places = PLAIN_DOTS[rank]
    return "".join(circle(x, y, radius, BLUE) + circle(x, y, radius * 0.34, IVORY) for x, y in places)


def plain_bamboo(rank):
    width, height, places = PLAIN_CANES[rank]
    return "".join(rect(x - width / 2, y - height / 2, width, height, 4, GREEN) +
                   rect(x - width / 2 - 1, y - 1.6, width + 2, 3.2, 0, IVORY) for x, y in places)


def plain_honour(rank, across):
    sign = "东南西北中发白"[rank - 1]
    if sign == "白":
        return frame(10, 12, 56, 76, 11, BLUE, 10)
    place = (50, 30, 54) if across else (38, 50, 68)
    return bold(sign, *place, {"中": RED, "发": GREEN}.get(sign, INK))


def plain(suit, rank, across=False):
    if suit == 0:
        numeral, unit = ((31, 30, 53), (80, 33, 35)) if across else ((38, 30, 62), (38, 80, 34))
        return bold(NUMERALS[rank - 1], *numeral, RED) + bold("万", *unit, INK)
    if suit == 3:
        return plain_honour(rank, across)
    return (plain_dot, plain_bamboo)[suit - 1](rank)
