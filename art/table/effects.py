"""What a strong play sets off on the card tables, and the glow of ghost tiles."""
from kit.colours import CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, RED, RED_EDGE
from kit.draw import circle, ellipse, frame, group, line, path, rect
from table.features import GLINT
from table.figures import PANE, WATER
from table.parts import bold_word
from table.props import BOMB, IRON_DARK
from table.rig import Clip, Drawing, Part, between, clip, fade, move, rotate, scale, shown
from table.splashes import FIRE, SPARK
from table.throws import flash, flying_apart, smoke

DOU_DIZHU, CHU_DADI = "game_common/doudizhu/plist/landloard_ui", "game_common/common_ui/plist/game_cdd"
MAHJONG = "game_res/game_old/10000100/plist/game_mj"


def word(name, words, size, sheet=DOU_DIZHU):
    width, height = round(size * (len(words) + 0.3)), round(size * 1.25)
    drawn = group(bold_word(words, width, height, size), -width / 2, -height / 2)
    return Drawing(f"effect/{name}.png", width, height, drawn, sheet)


def piece(name, width, height, *shapes):
    return Drawing(f"effect/{name}.png", width, height, "".join(shapes), DOU_DIZHU)


def strikes(start, end):
    """A word that hits the table."""
    return scale((start, 0.3, "out"), (start + 0.16, 1.2), (start + 0.26, 1)) | shown(start, end)


# ---- words over which a light runs

def swept_word(drawing, seconds=1.4):
    """So small that it lies on the foot of the cards, below their ranks and suits."""
    reach = drawing.width * 0.42
    sweep = (move((0.35, -reach, 0, "in_out"), (0.95, reach, 0)) | rotate((0.35, 0), (0.95, 180)) |
             scale((0.35, 0.3), (0.65, 1), (0.95, 0.3)))
    return seconds, [Part(drawing, keys=strikes(0, seconds)), Part(GLINT, keys=sweep | shown(0.35, 1.0, 0.1)),
                     Part(SPARK, reach, 0, scale((0.9, 0, "out"), (1.05, 0.8), (1.25, 0)))]


STRAIGHT, PAIRS = word("shunzi", "顺子", 42), word("liandui", "连对", 42)
HAND_TYPES = {"fulao": word("hulu", "葫芦", 42, CHU_DADI), "sitiao": word("tiezhi", "铁支", 42, CHU_DADI), "she": STRAIGHT,
              "tonghua": word("tonghua", "同花", 42, CHU_DADI), "tonghuashun": word("tonghuashun", "同花顺", 42, CHU_DADI)}

# Plane, bomb and rocket pass behind cards, clock and buttons. Their words show at this height of the table, where
# nothing lies.
OVER_THE_MAT = 596

# ---- planes

PLANE = piece("plane", 250, 120,
              path("M-108 -4L-118 -46Q-119 -54 -110 -54H-100Q-93 -54 -89 -48L-62 -14Z", RED_EDGE),
              line("M44 28L50 44", IRON_DARK, 5), circle(52, 48, 9, IRON_DARK), circle(52, 48, 3.5, CREAM),
              path("M0 -30C4 -52 42 -52 52 -26Z", PANE), line("M27 -45V-30", RED_EDGE, 3),
              path("M-114 -6C-92 -16 -40 -34 24 -34C72 -34 104 -20 106 2C106 24 72 36 20 34C-40 32 -100 16 -114 -6Z", RED),
              path("M-100 2C-56 18 36 26 105 -2C108 24 72 36 20 34C-36 32 -84 18 -100 2Z", RED_EDGE),
              rect(-112, -12, 40, 9, 4.5, GOLD), rect(100, -12, 14, 26, 6, CREAM),
              path("M-22 10H46C54 10 55 17 49 21L6 50C-2 55 -18 55 -22 49C-27 41 -28 14 -22 10Z", GOLD_EDGE),
              path("M-22 4H46C54 4 55 11 49 15L6 44C-2 49 -18 49 -22 43C-27 35 -28 8 -22 4Z", GOLD))
ROPE = piece("rope", 64, 8, line("M-30 0H30", CREAM, 3))
PROPELLER = piece("propeller", 16, 110, ellipse(0, -27, 6, 27, IRON_DARK), ellipse(0, 27, 6, 27, IRON_DARK))
PLANE_WORD = word("feiji", "飞机", 78)


def plane(seconds=2.4):
    """Flies across, slower in the middle, and draws its word behind it."""
    flight = move((0, -960, -30, "out"), (0.8, -40, 10), (1.6, 130, 14, "in"), (seconds, 1050, 60))
    spin = scale(*((second, [1, height]) for second, height, _ in between(1, 0.25, seconds, 24)))
    word_in_tow = Part(PLANE_WORD, -250, 2, rotate(*between(-2, 3, seconds, 3)))
    return seconds, [Part(PLANE, 0, OVER_THE_MAT - 300, flight, scale=0.66,
                          parts=(Part(ROPE, -140, 4), word_in_tow, Part(PROPELLER, 120, -1, spin)))]


# ---- bombs

BOMB_WORD, ROCKET_WORD = word("zhadan", "炸弹", 64), word("wangzha", "王炸", 64)


def flying_bomb(seconds=0.6):
    return seconds, [Part(BOMB, keys=rotate((0, 0), (seconds, 360)))]


def explosion(seconds=1.8):
    clouds = [smoke(x, y, 0.12, seconds, 1.6) for x, y in ((-56, 10), (56, 6), (-34, 60), (40, 54), (0, 30))]
    return seconds, [*clouds, flash(0, 0.45, 2.7), *flying_apart(SPARK, 12, 0.08, 0.8, 270, 1.8),
                     Part(BOMB_WORD, 0, OVER_THE_MAT - 432, strikes(0.15, seconds))]


ROCKET = piece("rocket", 150, 270, path("M-34 50L-68 108L-34 96ZM34 50L68 108L34 96Z", RED_EDGE),
               path("M0 -130C36 -96 44 -40 40 20L34 100H-34L-40 20C-44 -40 -36 -96 0 -130Z", CREAM),
               path("M0 -130C36 -96 44 -40 40 20L34 100H8C20 20 22 -70 0 -130Z", "#E3D5B8"),
               path("M0 -130C17 -114 28 -94 34 -70H-34C-28 -94 -17 -114 0 -130Z", RED),
               circle(0, -28, 20, GOLD), circle(0, -28, 14, WATER), rect(-37, 60, 74, 16, 0, RED),
               rect(-22, 98, 44, 14, 4, IRON_DARK))
FLAME = piece("fire", 80, 150, path("M-30 -72H30C40 -30 22 20 0 72C-22 20 -40 -30 -30 -72Z", FIRE),
              path("M-18 -72H18C24 -40 14 -6 0 28C-14 -6 -24 -40 -18 -72Z", GOLD_LIGHT))


def rocket(seconds=2.4):
    """Trembles, lifts off and leaves at the top."""
    tremble = ((second, 3 * side, -120) for second, side, _ in between(-1, 1, 0.5, 6))
    burning = scale(*((second, [1, height]) for second, height, _ in between(0.8, 1.15, 1.6, 16)))
    clouds = [smoke(x, -290, 0.1 + 0.07 * number, 2.0, 1.8) for number,
              x in enumerate((-30, 40, -90, 96, 0, -140, 150))]
    return seconds, [Part(ROCKET, keys=move(*tremble, (0.6, 0, -120, "in"), (1.5, 0, 700)),
                          parts=(Part(FLAME, 0, -178, burning),)),
                     *clouds, Part(ROCKET_WORD, 0, OVER_THE_MAT - 360, strikes(0.9, seconds))]


# ---- spring, and spring the other way round

PETALS = "".join(group(ellipse(0, -15, 11, 14, "#F5A9B8"), turn=turn) for turn in range(0, 360, 72))
BLOSSOM = piece("blossom", 62, 62, PETALS, circle(0, 0, 7, GOLD_LIGHT), circle(0, 0, 3, GOLD_EDGE))
FALLEN_LEAF = piece("leaf", 54, 38, path("M-24 8C-18 -16 8 -20 24 -10C18 12 -6 18 -24 8Z", "#D98A35"),
                    line("M-22 8Q0 0 20 -9", "#A8602A", 2.6))
SPRING, OTHER_SPRING = word("chuntian", "春天", 120), word("fanchun", "反春", 120)

FALLS = ((-300, 0.0, 1), (-170, 0.1, 1.2), (-30, 0.2, 1.1), (110, 0.05, 1), (240, 0.15, 0.9),  # from where, when, size
         (-230, 0.35, 0.8), (-90, 0.5, 0.9), (50, 0.6, 0.8), (180, 0.4, 1.2), (300, 0.5, 1))


def season(drawing, what_falls, seconds=2.6):
    """Half of it falls behind the word, half in front."""
    falling = [Part(what_falls, x, 0, tumble(start), scale=size) for x, start, size in FALLS]
    return seconds, [*falling[:5], Part(drawing, keys=strikes(0, seconds)), *falling[5:]]


def tumble(start):
    fall = move((start, 0, 190, "in_out"), (start + 1.0, 26, 20, "in_out"), (start + 2.0, -12, -170))
    return fall | rotate((start, 0), (start + 2.0, 220)) | shown(start, start + 2.0, 0.4)


# ---- ghost tiles

GLOW = Drawing("effect/ghost_glow.png", 100, 142, group(
    frame(0, 0, 100, 142, 19, GOLD_LIGHT, 10, stroke_opacity=0.3) +
    frame(3, 3, 94, 136, 16, GOLD_LIGHT, 7, stroke_opacity=0.5) +
    frame(5.5, 5.5, 89, 131, 14, GOLD, 4), -50, -71), MAHJONG)


def ghost_glow(seconds=2.4):
    """So slow that one has to look for it."""
    return seconds, [Part(GLOW, keys=fade(*between(0.55, 1, seconds, 1)))]


def card_effect(name, width, height, movement):
    return clip(f"game_common/doudizhu/armature/{name}/{name}.json", width, height, *movement)


CLIPS = [
    card_effect("shunzi", 140, 60, swept_word(STRAIGHT)),
    card_effect("liandui", 140, 60, swept_word(PAIRS)),
    card_effect("feiji", 1100, 320, plane()),
    card_effect("zadanxz", 110, 110, flying_bomb()),
    card_effect("zadan", 600, 500, explosion()),
    card_effect("huojian", 500, 720, rocket()),
    card_effect("chuntian", 700, 360, season(SPRING, BLOSSOM)),
    card_effect("daochun", 700, 360, season(OTHER_SPRING, FALLEN_LEAF)),
    Clip("game_res/game_old/20000200/animation/CCD_paixing.json", 180, 60,
         {name: swept_word(drawing) for name, drawing in HAND_TYPES.items()}),
    Clip("game_res/game_old/10000100/animation/kutyrnguang/kutyrnguang.json", 100, 142, {"kutyrnguang": ghost_glow()}),
]
