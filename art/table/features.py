"""Heads, eyes, mouths and what else the faces are made of."""
from kit.colours import CREAM, GOLD_EDGE, RED, WELL
from kit.draw import circle, ellipse, gradient, group, line, path, rect
from table.rig import Drawing

INK, TONGUE, BLUSH = "#4A2E1A", "#E8735F", "#F08A5A"
TEAR, TEAR_LIGHT = "#5FB0DA", "#A9DAF0"
SKIN, STEAM_WHITE, STEAM_GREY = "#FFE08A", "#F1F4F1", "#DDE5E2"


def feature(name, width, height, *shapes):
    return Drawing(f"face/{name}.png", width, height, "".join(shapes))


def disc(name, light, dark, edge):
    return feature(name, 112, 116, f"<defs>{gradient(name, light, dark)}</defs>", circle(0, 3, 55, edge),
                   circle(0, 0, 55, f"url(#{name})"))


def both(apart, *shapes):
    """The same at the left and, mirrored, at the right."""
    shape = "".join(shapes)
    return group(shape, -apart) + group(shape, apart, scale="-1 1")


HEAD = disc("head", SKIN, "#F7BE45", GOLD_EDGE)
RED_HEAD = disc("head_angry", "#F79A6B", "#E2603F", "#A33B22")
PALE_HEAD = disc("head_shocked", "#CFE3F0", "#F7CC62", GOLD_EDGE)

HAPPY_EYES = feature("eyes_happy", 72, 24, both(22, line("M-11 6Q0 -12 11 6", INK, 6)))
SAD_EYES = feature("eyes_sad", 72, 24, both(22, line("M-11 -3Q0 8 11 -2", INK, 6)))
OPEN_EYES = feature("eyes_open", 72, 28, both(21, ellipse(0, 0, 6.5, 9, INK), circle(-2, -3, 2.4, CREAM)))
WIDE_EYES = feature("eyes_wide", 84, 42,
                    both(21, circle(0, 0, 17, CREAM, stroke=INK, stroke_width=3.4), circle(0, 0, 4.6, INK)))
ANGRY_EYES = feature("eyes_angry", 84, 42, both(21, ellipse(2, 8, 7, 8.5, INK), line("M-14 -11L12 0", INK, 7)))
SUNGLASSES = feature(
    "sunglasses", 106, 40,
    path("M-48 -14H48V-6C46 12 36 16 24 16C12 16 5 8 3 -4H-3C-5 8 -12 16 -24 16C-36 16 -46 12 -48 -6Z", "#22303A"),
    line("M-37 -6L-29 6M-29 -7L-24 1M16 -6L24 6", "#7FA6B5", 4))

LAUGH = feature("mouth_laugh", 64, 44, path("M-28 -17H28C28 6 16 18 0 18C-16 18 -28 6 -28 -17Z", INK),
                path("M-24 -17H24V-12Q24 -8 20 -8H-20Q-24 -8 -24 -12Z", CREAM), ellipse(0, 11, 14, 7, TONGUE))
WAIL = feature("mouth_wail", 50, 36, path("M-21 14C-21 -6 -12 -14 0 -14C12 -14 21 -6 21 14Z", INK),
               ellipse(0, 11, 12, 5, TONGUE))
TEETH = feature("mouth_angry", 56, 26, rect(-24, -10, 48, 20, 8, INK), rect(-20, -6, 40, 12, 4, CREAM),
                line("M-10 -6V6M0 -6V6M10 -6V6", INK, 2.4))
SMIRK = feature("mouth_smirk", 48, 22, line("M-18 0Q4 12 19 -7", INK, 6))
SMILE = feature("mouth_smile", 48, 22, line("M-18 -5Q0 13 18 -5", INK, 6))
GASP = feature("mouth_gasp", 36, 44, ellipse(0, 0, 15, 19, INK), ellipse(0, 10, 9, 7, TONGUE))
SMALL_MOUTH = feature("mouth_small", 24, 20, ellipse(0, 0, 7, 6, INK))
WAVY_MOUTH = feature("mouth_wavy", 54, 16, line("M-22 2Q-15 -7 -8 1T6 1T21 -1", INK, 5.5))

CHEEKS = feature("cheeks", 100, 26,
                 both(35, ellipse(0, 0, 13, 9, BLUSH, fill_opacity=0.8), line("M-5 3L-2 -4M2 3L5 -4", RED, 2.2)))
STREAM = feature("tears", 22, 58, path("M-9 -26H9V20A9 9 0 0 1 -9 20Z", TEAR), line("M-3 -22V14", TEAR_LIGHT, 4))
DROP = feature("drop", 22, 30, path("M0 -14C6 -5 10 0 10 5A10 10 0 0 1 -10 5C-10 0 -6 -5 0 -14Z", TEAR),
               line("M-5 4A5 5 0 0 0 -1 9", CREAM, 2.6))
STEAM = feature("steam", 36, 30, circle(-8, 3, 9, STEAM_WHITE), circle(4, -3, 11, STEAM_WHITE),
                circle(10, 5, 7, STEAM_GREY))
HEART = feature("heart", 36, 34,
                path("M0 15C-11 6 -16 0 -16 -7A8.5 8.5 0 0 1 0 -10A8.5 8.5 0 0 1 16 -7C16 0 11 6 0 15Z", "#E5484D"),
                line("M-10 -8A5 5 0 0 1 -6 -11", "#FFB9B0", 3))
BUBBLE = feature("bubble", 34, 34, circle(0, 0, 15, TEAR_LIGHT, fill_opacity=0.75, stroke=TEAR, stroke_width=2),
                 line("M-8 -3A9 9 0 0 1 -2 -9", CREAM, 3))
SNORE = feature("z", 26, 28, line("M-8 -9H8L-8 9H8", WELL, 9), line("M-8 -9H8L-8 9H8", CREAM, 5))
GLINT = feature("glint", 30, 30, path("M0 -14Q2 -2 14 0Q2 2 0 14Q-2 2 -14 0Q-2 -2 0 -14Z", CREAM))

FINGERS = "M-9 -2V-15M-2 -4V-20M5 -3V-18M12 0V-12"
HAND = feature("hand", 44, 50, line(FINGERS, GOLD_EDGE, 11), rect(-16.5, -8, 34, 30, 13, GOLD_EDGE),
               line(FINGERS, SKIN, 7.5), rect(-14.5, -6, 30, 26, 11.5, SKIN))
