"""Larger things that appear at a seat: machine gun, sports car, basin, incense burner, lion, god of wealth."""
from kit.colours import CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, JADE, MARK_INK, RED, RED_EDGE
from kit.draw import circle, ellipse, group, line, path, rect, ring, text
from kit.treasures import coin
from table.features import STEAM_WHITE, both
from table.props import FLESH, FLESH_DARK, IRON, IRON_DARK, IRON_LIGHT, WOOD, WOOD_DARK, WOOD_LIGHT
from table.splashes import FIRE, edged, piece

PANE, WATER, WATER_LIGHT, OLIVE, OLIVE_LIGHT = "#CFE6EC", "#7FC3DD", "#D6F0F7", "#6E7B3A", "#8D9B50"
RED_LIGHT, RED_DARK, BLACK_HAIR, PAPER_COLOUR, PAPER_SPOT = "#F0836C", "#7A2517", "#2B3136", "#F7E6BE", "#EFD6A0"

# ---- the machine gun points up

GUN = piece("gun", 92, 210,
            rect(-7, -104, 14, 120, 4, IRON_DARK), rect(-7, -104, 6, 120, 3, IRON), rect(-11, -104, 22, 16, 4, IRON),
            line("M-7 -80H7M-7 -70H7M-7 -60H7", IRON_LIGHT, 3),
            rect(-15, -40, 30, 74, 8, IRON_DARK), rect(-15, -40, 14, 74, 7, IRON),
            rect(14, -14, 28, 36, 6, OLIVE), rect(14, -14, 28, 9, 4, OLIVE_LIGHT),
            line("M0 38V68", WOOD_DARK, 16), path("M-14 60H14L18 102H-18Z", WOOD), line("M-16 22H-30", WOOD_DARK, 11))
MUZZLE = piece("muzzle", 70, 84, path("M0 -40L10 -14L26 -18L14 4L18 26L0 36L-18 26L-14 4L-26 -18L-10 -14Z", FIRE),
               path("M0 -22L8 -2L11 18L0 26L-11 18L-8 -2Z", CREAM))

# ---- the sports car drives to the right

CAR = piece("car", 230, 90,
            path("M-108 24C-114 4 -104 -6 -84 -8C-62 -12 -52 -38 -22 -40C16 -42 34 -26 52 -10C80 -8 104 -2 108 14"
                 "C110 26 106 30 96 30H-98Q-106 30 -108 24Z", RED),
            path("M-106 14H108C110 26 106 30 96 30H-98Q-106 30 -106 14Z", RED_EDGE),
            path("M-50 -10C-42 -28 -32 -32 -20 -32H-14V-10ZM-6 -32C14 -32 26 -22 38 -10H-6Z", PANE),
            path("M88 -4C100 0 105 4 107 10H92Z", GOLD_LIGHT), line("M-78 4H66", RED_LIGHT, 4),
            rect(-112, -20, 28, 7, 3, RED_EDGE), line("M-100 -14V-6", RED_EDGE, 5),
            both(66, circle(0, 28, 23, RED_DARK)))
SPOKES = "".join(group(rect(-2.2, -10, 4.4, 20, 0, IRON_DARK), turn=turn) for turn in (0, 60, 120))
WHEEL = piece("wheel", 46, 46, circle(0, 0, 20, IRON_DARK), circle(0, 0, 11, IRON_LIGHT), SPOKES,
              circle(0, 0, 3.6, CREAM))

# ---- washing hands, burning incense

BASIN = piece("basin", 220, 100,
              ellipse(0, -22, 102, 24, WOOD_LIGHT), path("M-102 -22C-96 22 -70 44 0 44C70 44 96 22 102 -22Z", WOOD),
              ellipse(0, -22, 90, 17, WATER), line("M-60 -26Q-40 -32 -16 -27M20 -18Q42 -13 62 -20", WATER_LIGHT, 3.4),
              line("M-78 14Q-40 32 0 32", WOOD_LIGHT, 5))
FINGER_ROWS = -16, -6, 4, 13
WASHED_HAND = piece("washed_hand", 84, 56,
                    rect(-40, -14, 34, 28, 9, JADE), rect(-14, -15, 10, 30, 4, CREAM),
                    *(rect(6, y, 32, 11, 5.5, FLESH_DARK) for y in FINGER_ROWS), rect(-8, -18, 30, 38, 12, FLESH),
                    *(rect(6, y, 30, 9, 4.5, FLESH) for y in FINGER_ROWS))

BURNER = piece("burner", 180, 110,
               rect(-76, -34, 152, 18, 8, GOLD_EDGE), path("M-66 -18H66C66 14 44 30 0 30S-66 14 -66 -18Z", GOLD),
               path("M-66 -18H66L64 -6H-64Z", GOLD_EDGE), rect(-68, -40, 136, 12, 6, "#8C7B62"),
               both(0, line("M-40 26L-48 46", GOLD_EDGE, 14), line("M-80 -14C-92 -10 -88 8 -68 4", GOLD_EDGE, 7)),
               text(0, 6, "福", 32, RED, 900))
STICK = piece("incense", 20, 140, rect(-3, -44, 6, 112, 2, "#A9502F"), rect(-3, 20, 6, 48, 2, RED),
              circle(0, -48, 6, FIRE), circle(0, -49, 3, GOLD_LIGHT))
WISP = piece("wisp", 44, 70, line("M2 30C-16 16 14 6 0 -8C-12 -20 6 -24 4 -30", STEAM_WHITE, 8, stroke_opacity=0.8))

# ---- the lion and its scroll

ROD = piece("scroll_rod", 28, 190, rect(-8, -80, 16, 160, 4, WOOD), rect(-8, -80, 6, 160, 3, WOOD_LIGHT),
            rect(-11, -92, 22, 16, 5, RED), rect(-11, 76, 22, 16, 5, RED))
CLOUDS = "".join(circle(x, y, radius, PAPER_SPOT)
                 for x, y, radius in ((-78, 30, 22), (-50, 40, 17), (70, -30, 20), (94, -18, 14)))
PAPER = piece("scroll_paper", 230, 160, rect(-114, -76, 228, 152, 0, RED), rect(-114, -66, 228, 132, 0, PAPER_COLOUR),
              CLOUDS)


def lion_head():
    mane = "".join(group(ellipse(0, -58, 17, 19, colour), turn=turn)
                   for turn, colour in zip(range(-150, 180, 30), (GOLD_LIGHT, CREAM) * 6))
    ears = both(46, group(ellipse(0, 0, 14, 20, RED_EDGE) + ellipse(0, 2, 8, 12, RED_LIGHT), 0, -46, turn=-40))
    eyes = both(24, circle(0, -12, 18, CREAM), ring(0, -12, 18, GOLD, 4), circle(2, -9, 8.5, MARK_INK),
                circle(-1, -13, 3, CREAM), line("M-20 -34Q-2 -46 16 -32", CREAM, 9))
    snout = ellipse(0, 16, 17, 11, GOLD_LIGHT) + both(6, circle(0, 15, 3, RED_EDGE))
    pearl = circle(0, -44, 10, WATER, stroke=GOLD_LIGHT, stroke_width=4)
    mouth = (path("M-40 28Q0 42 40 28C38 56 18 62 0 62S-38 56 -40 28Z", RED_DARK) + ellipse(0, 54, 16, 7, RED_LIGHT) +
             both(0, path("M-30 34L-24 33L-22 42L-28 42Z", CREAM)))
    return mane + ears + circle(0, 4, 56, RED) + mouth + eyes + snout + pearl


LION = piece("lion", 170, 160, lion_head())
TAIL = piece("lion_tail", 60, 80, line("M-12 34C-16 4 6 8 4 -12", RED, 11), circle(6, -20, 15, GOLD_LIGHT),
             circle(2, -26, 9, CREAM))

# ---- the god of wealth and his gold

ROBE = piece("wealth_robe", 210, 170,
             path("M-42 -72C-76 -58 -90 -28 -90 8L-72 80H72L90 8C90 -28 76 -58 42 -72Z", RED),
             path("M-72 80L-69 66H69L72 80Z", GOLD), path("M-16 -72L0 -46L16 -72Z", CREAM),
             line("M-20 -72L0 -42L20 -72M0 -42V66", GOLD_LIGHT, 5), both(50, ring(0, 50, 9, GOLD_LIGHT, 3)),
             both(0, path("M-91 0C-100 30 -86 50 -62 48L-20 38V8L-56 -6Z", RED_EDGE), rect(-28, 6, 13, 34, 4, GOLD),
                  circle(-8, 23, 12, FLESH)))


def wealth_face():
    wings = both(0, rect(-82, -34, 60, 13, 6, MARK_INK), circle(-80, -28, 9, GOLD))
    hat = (path("M-36 -24V-44C-36 -54 -28 -58 -22 -58C-20 -72 20 -72 22 -58C28 -58 36 -54 36 -44V-24Z", MARK_INK) +
           rect(-38, -34, 76, 13, 5, GOLD) + circle(0, -46, 9, RED, stroke=GOLD_LIGHT, stroke_width=3.4))
    face = ellipse(0, 0, 36, 34, FLESH) + both(21, ellipse(0, 10, 8, 5.5, "#F0A088"),
                                               line("M1 -3Q7 -10 13 -3", MARK_INK, 4))
    beard = path("M-36 6C-34 16 -28 20 -20 20H20C28 20 34 16 36 6C38 36 20 50 10 54L0 68L-10 54C-20 50 -38 36 -36 6Z",
                 BLACK_HAIR)
    moustache = both(0, path("M1 13C-8 6 -22 12 -26 22C-14 22 -6 20 1 17Z", BLACK_HAIR))
    return face + beard + line("M-8 22Q0 28 8 22", RED, 4) + moustache + wings + hat


WEALTH = piece("wealth_face", 184, 146, wealth_face())
INGOT = piece("ingot", 64, 44, edged("M-28 -8C-22 2 -16 4 -14 2C-12 -14 12 -14 14 2C16 4 22 2 28 -8C30 12 20 18 0 18"
                                     "S-30 12 -28 -8Z", GOLD, GOLD_EDGE), ellipse(0, -3, 12, 6, GOLD_LIGHT))
COIN = piece("coin", 36, 38, coin(0, -1, 16))
