"""What thrown props turn into when they arrive: sparks, smoke, splashes, blots."""
from math import cos, pi, sin

from kit.colours import CREAM, GOLD_EDGE, GOLD_LIGHT, MARK_INK
from kit.draw import circle, ellipse, group, line, path
from table.features import STEAM_GREY, STEAM_WHITE, both
from table.props import BLOOM, BLOOM_LIGHT, SHELL_COLOUR, SHELL_EDGE, SOLE, rose_head, spark
from table.rig import Drawing

FIRE, PULP, PULP_LIGHT, SEED = "#F08A3C", "#D93A26", "#F2664A", "#FFD98A"
YOLK_COLOUR, YOLK_EDGE, BLACK, GLASS = "#FFC53D", "#E59A1F", "#1C2226", "#D8E0E0"


def piece(name, width, height, *shapes):
    return Drawing(f"prop/{name}.png", width, height, "".join(shapes))


def edged(d, fill, edge):
    return path(d, fill, stroke=edge, stroke_width=2.4, stroke_linejoin="round")


# ---- hits and bangs

def burst(points, outer, inner, colour):
    """A star with many points, every other one shorter."""
    reaches = (outer, inner, outer * 0.8, inner) * (points // 2)
    corners = (f"{reach * sin(pi * number / points):.1f} {-reach * cos(pi * number / points):.1f}"
               for number, reach in enumerate(reaches))
    return path(f"M{'L'.join(corners)}Z", colour, stroke=colour, stroke_width=4, stroke_linejoin="round")


FIVE_POINTS = "M0 -19L5.6 -6.5L19 -5.5L9 3.5L12 17L0 10L-12 17L-9 3.5L-19 -5.5L-5.6 -6.5Z"
STAR = piece("star", 44, 44, edged(FIVE_POINTS, GOLD_LIGHT, GOLD_EDGE))
SPARK = piece("spark", 40, 40, spark())
FLASH = piece("flash", 190, 190, burst(14, 91, 56, FIRE), group(burst(14, 70, 42, GOLD_LIGHT), turn=13),
              circle(0, 0, 32, CREAM))
PUFF = piece("puff", 90, 80, both(17, circle(0, 9, 24, STEAM_GREY)), circle(0, -10, 26, STEAM_WHITE),
             both(20, circle(0, 4, 18, STEAM_WHITE)))
SOOT = piece("soot", 116, 104,
             path("M-46 -8C-52 -34 -24 -30 -16 -44C-4 -56 10 -38 24 -42C46 -46 40 -20 50 -8C60 8 40 18 38 32"
                  "C32 50 12 38 0 46C-14 54 -26 38 -38 34C-56 26 -42 8 -46 -8Z", BLACK, fill_opacity=0.82),
             both(17, ellipse(0, -4, 10, 7, CREAM), circle(2, -4, 4, MARK_INK)))
HOLE = piece("bullet_hole", 44, 44, line("M-18 -8L-8 -4M-10 17L-4 8M14 -15L6 -7M18 8L9 4M0 -20V-9", GLASS, 3),
             circle(0, 0, 11, GLASS), circle(0, 0, 8, BLACK))

# ---- what bursts and runs down


def splat(body, colour, arms):
    """A pool of that radius; its arms have a direction, a reach and a width, and some have thrown off a drop."""
    drawn = circle(0, 0, body, colour)
    for turn, reach, width, drop in arms:
        tip = width / 2
        arm = path(f"M-{width} 0L-{tip} -{reach}A{tip} {tip} 0 0 1 {tip} -{reach}L{width} 0Z", colour)
        drawn += group(arm + (circle(0, -reach - tip - drop - 4, drop, colour) if drop else ""), turn=turn)
    return drawn


SEEDS = "".join(group(ellipse(0, 0, 4, 6, SEED), x, y, turn=x * 3) for x, y in ((-18, -8), (4, -16), (18, 2), (-4, 10)))
SPLAT = piece("tomato_splat", 170, 150,
              splat(44, PULP, ((-10, 50, 20, 4), (28, 44, 18, 0), (62, 58, 22, 5), (98, 52, 16, 0), (132, 46, 20, 4),
                               (172, 48, 22, 0), (214, 52, 18, 5), (250, 54, 22, 0), (284, 60, 16, 4), (320, 48, 20, 0))),
              group(splat(22, PULP_LIGHT, ((10, 26, 14, 0), (70, 30, 12, 0), (130, 24, 14, 0), (200, 26, 12, 0),
                                           (262, 32, 14, 0), (320, 24, 12, 0)))), SEEDS)
RUN = piece("tomato_run", 22, 70, path("M-7 -34H7V18A8 8 0 0 1 -9 20Z", PULP), circle(-1, 24, 10, PULP))

WHITE = piece("egg_white", 170, 140,
              splat(46, CREAM, ((0, 36, 34, 0), (40, 40, 26, 4), (84, 56, 32, 0), (130, 40, 28, 5), (176, 38, 34, 0),
                                (226, 42, 24, 4), (270, 58, 30, 0), (312, 40, 28, 0))))
YOLK = piece("egg_yolk", 64, 64, circle(0, 2, 27, YOLK_EDGE), circle(0, 0, 26, YOLK_COLOUR),
             ellipse(-9, -9, 7, 5, CREAM))
YOLK_RUN = piece("egg_run", 24, 70, path("M-7 -34H7L8 20A9 9 0 0 1 -9 20Z", YOLK_COLOUR),
                 circle(0, 22, 11, YOLK_COLOUR))
SHELL = piece("egg_shell", 64, 46, edged("M-27 18A28 34 0 0 1 28 18L19 10L11 19L2 9L-7 19L-16 10Z", SHELL_COLOUR,
                                         SHELL_EDGE))

# ---- what stays on a face

MOUSTACHE = piece("moustache", 124, 50,
                  both(0, path("M0 -6C-14 -22 -34 -14 -42 2C-46 10 -56 8 -58 0C-60 22 -36 24 -22 18C-12 14 -4 8 1 2Z",
                               BLACK)))
BLOT = piece("ink_blot", 48, 48,
             path("M-4 -18C8 -24 20 -14 16 -2C24 8 12 20 2 15C-8 22 -22 14 -17 2C-22 -8 -14 -17 -4 -18Z", BLACK),
             circle(19, -17, 3, BLACK), ellipse(-5, -7, 4, 2.6, "#5B666C"))
PRINT = piece("slap_print", 70, 112, path(SOLE, "#E2382C", fill_opacity=0.72),
              line("M-15 -24H15M-17 -10H17M-14 8H14M-13 22H13M-11 36H11", "#FF9C8E", 3.4))

OPEN_ROSE = piece("rose_open", 100, 90, group(rose_head(1.25), 0, 4, 1.5))
PETAL = piece("petal", 30, 26, path("M-11 4C-12 -8 2 -12 12 -8C13 4 4 12 -11 4Z", BLOOM),
              line("M-6 2Q0 -4 7 -5", BLOOM_LIGHT, 2.4))
