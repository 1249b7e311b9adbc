"""The things that players throw at each other, as they fly."""
from kit.colours import CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, JADE, JADE_LIGHT, RED, RED_EDGE
from kit.draw import circle, ellipse, group, line, path, rect
from table.rig import Drawing

WOOD, WOOD_DARK, WOOD_LIGHT = "#C08A52", "#8A5A2F", "#DDAF7C"
IRON, IRON_DARK, IRON_LIGHT = "#4A5A62", "#27343B", "#8CA0A9"
LEAF, LEAF_DARK = "#3E9A5C", "#27713F"
BLOOM, BLOOM_DARK, BLOOM_LIGHT = "#D8394A", "#A5232F", "#F0707B"
FLESH, FLESH_DARK = "#F4C79C", "#DB9F6E"
SHELL_COLOUR, SHELL_EDGE = "#F8E1C2", "#E0B98C"


def flying(name, width, height, *shapes):
    return Drawing(f"game_common/game_chatting/face_ani/im_{name}.png", width, height, "".join(shapes), sheet="")


HAMMER = flying("chuizi", 160, 160,
                rect(-11, -24, 22, 100, 9, WOOD_DARK), rect(-11, -24, 13, 100, 6, WOOD),
                rect(-62, -72, 124, 66, 14, WOOD_DARK), rect(-62, -76, 124, 64, 14, WOOD),
                rect(-62, -76, 22, 64, 10, WOOD_LIGHT), rect(40, -76, 22, 64, 10, WOOD_LIGHT),
                line("M-28 -62H28", WOOD_LIGHT, 5))

FOLDED_FINGERS = "".join(rect(2, y, 58, 24, 12, FLESH_DARK) + rect(2, y, 58, 21, 10.5, FLESH) for y in (-18, 2, 22, 42))
THUMB = flying("dianzan", 160, 160,
               rect(-66, -20, 34, 88, 10, JADE), rect(-66, -20, 12, 88, 6, JADE_LIGHT),
               rect(-36, -14, 12, 76, 4, CREAM),
               path("M-26 -10C-10 -22 -4 -40 -4 -58C-4 -76 24 -76 24 -52C24 -38 20 -26 16 -14H44V66H-10"
                    "C-20 66 -26 62 -26 56Z", FLESH), FOLDED_FINGERS)

TOMATO = flying("fanqie", 80, 80, circle(0, 5, 33, "#B8301F"), circle(0, 2, 33, "#E5482F"),
                group(ellipse(0, 0, 8, 5, "#FF9A80"), -13, -9, turn=-35),
                path("M0 -24L-20 -28L-9 -19L-17 -8L-2 -16L6 -4L9 -17L24 -18L10 -25L12 -37L2 -28Z", LEAF))

EGG = flying("jidan", 64, 80, path("M0 -36C18 -36 29 -6 29 9A29 28 0 0 1 -29 9C-29 -6 -18 -36 0 -36Z", SHELL_EDGE),
             path("M0 -36C17 -36 28 -7 28 7A28 26 0 0 1 -28 7C-28 -7 -17 -36 0 -36Z", SHELL_COLOUR),
             group(ellipse(0, 0, 5, 10, CREAM), -10, -9, turn=18))

BULLET = flying("zidan", 14, 40, path("M-5 -4C-5 -13 -2 -19 0 -19C2 -19 5 -13 5 -4Z", "#C8703A"),
                rect(-5, -4, 10, 21, 1.5, GOLD), rect(-5, -4, 4, 21, 1.5, GOLD_LIGHT),
                rect(-6, 15, 12, 4, 1.5, GOLD_EDGE))

BRUSH = flying("maobi", 50, 120, line("M0 -57V-50", RED, 4), rect(-5, -50, 10, 70, 4, WOOD_DARK),
               rect(-5, -50, 5, 70, 2.5, WOOD_LIGHT), rect(-8, 12, 16, 12, 3, GOLD),
               path("M-8 24H8C13 36 8 46 0 58C-8 46 -13 36 -8 24Z", "#22282C"),
               line("M-4 30Q-6 37 -3 43", "#6C7A82", 2.6))


def rose_head(spread=1.0):
    """Seen from the side; the wider it has opened, the further its outer petals stand apart."""
    edge, belly = 25 * spread, 25 * spread + 6
    outer = path(f"M0 22C-{edge:g} 20 -{belly:g} -2 -{edge:g} -16C-10 -12 -6 -6 0 4C6 -6 10 -12 {edge:g} -16"
                 f"C{belly:g} -2 {edge:g} 20 0 22Z", BLOOM_DARK)
    inner = path("M0 20C-20 16 -24 -4 -18 -20C-8 -26 8 -26 18 -20C24 -4 20 16 0 20Z", BLOOM)
    folds = line("M-9 -10C-6 -18 8 -18 8 -9C8 -1 -5 -2 -4 -8C-3 -12 3 -12 3 -8"
                 "M-16 -12C-14 4 -4 10 4 10C11 10 15 2 16 -8", BLOOM_DARK, 3.4)
    return outer + inner + folds + line("M-13 -18C-8 -22 2 -23 8 -21", BLOOM_LIGHT, 3)


STEM = (line("M0 -12C2 10 -2 30 0 52", LEAF_DARK, 5) + path("M0 20C8 4 22 2 30 6C26 18 14 26 0 24Z", LEAF) +
        path("M-1 34C-8 20 -20 18 -28 21C-24 32 -14 39 -1 37Z", LEAF) +
        path("M-12 -14Q0 -2 12 -14L6 -4H-6Z", LEAF_DARK))
ROSE = flying("meigui", 70, 110, STEM, group(rose_head(), 0, -31))

GIFT = flying("lihe", 130, 130, rect(-48, -14, 96, 74, 8, RED_EDGE), rect(-48, -14, 96, 70, 8, RED),
              rect(-56, -26, 112, 26, 8, RED_EDGE), rect(-56, -30, 112, 26, 8, "#DB5A42"),
              rect(-10, -30, 20, 86, 0, GOLD),
              line("M0 -32C-12 -62 -42 -62 -38 -44C-35 -32 -14 -32 0 -32C14 -32 35 -32 38 -44C42 -62 12 -62 0 -32",
                   GOLD, 9),
              circle(0, -33, 9, GOLD_LIGHT))

SOLE = ("M0 -52C20 -52 28 -36 27 -18C26 0 20 8 21 26C22 44 14 54 0 54S-22 44 -21 26C-20 8 -26 0 -27 -18"
        "C-28 -36 -20 -52 0 -52Z")
FLIP_FLOP = flying("tuoxie", 64, 110, path(SOLE, "#1E5C86"), group(path(SOLE, "#5BA6D0"), 0, -1, "0.86 0.92"),
                   line("M0 -28C-9 -20 -19 -12 -21 2M0 -28C9 -20 19 -12 21 2", "#F2C14E", 8),
                   circle(0, -28, 5, "#D99A2B"))


def spark():
    rays = "".join(group(path("M-3 0L0 -16L3 0Z", GOLD_LIGHT), turn=turn) for turn in range(0, 360, 45))
    return rays + circle(0, 0, 5.5, CREAM)


BOMB = flying("zhadan", 90, 100, circle(0, 10, 36, IRON_DARK), circle(0, 8, 35, "#37474F"),
              group(ellipse(0, 0, 9, 6, IRON_LIGHT), -13, -4, turn=-35),
              group(rect(-10, -12, 20, 14, 4, IRON), 18, -20, turn=38),
              line("M23 -26C28 -36 34 -34 34 -38", WOOD_LIGHT, 4.5), group(spark(), 34, -38, 0.72))

FLYING = HAMMER, THUMB, TOMATO, EGG, BULLET, BRUSH, ROSE, GIFT, FLIP_FLOP, BOMB
