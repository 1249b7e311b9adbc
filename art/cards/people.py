"""Who lives on the court cards: harbour people, and the lighthouse as joker. Frames of 92 x 184."""
from cards.suits import pip
from kit.colours import CREAM, GOLD_LIGHT, MARK_INK, NEAR_SEA, RED
from kit.draw import circle, line, path, rect

SKIN, SKIN_SHADE, EYES, LIPS = "#F3C9A2", "#E3AE84", "#3B2A20", "#9B4B3A"
DARK_HAIR, BROWN_HAIR, BEARD, MOUSTACHE = "#25262B", "#3A2A27", "#EFEAE0", "#D9D2C4"
BEAM, CREAM_SHADE = "#FBE39B", "#EBDCBE"
BUST = "M10 184A8 8 0 0 1 2 176V134C2 114 20 106 46 106C72 106 90 114 90 134V176A8 8 0 0 1 82 184Z"
SMILE = "M40 78Q46 83 52 78"


def wall(colour):
    return rect(0, 0, 92, 184, 10, colour)


def head():
    return rect(25, 40, 42, 52, 21, SKIN)


def neck():
    return rect(37, 82, 18, 26, 8, SKIN_SHADE)


def eyes():
    return circle(38, 67, 2.5, EYES) + circle(54, 67, 2.5, EYES)


def sailor(suit):
    """The jack, in a striped shirt with a knotted collar."""
    stripes = "".join(rect(x, y, 92 - 2 * x, 6, 0, suit.coat)
                      for x, y in ((6, 120), (2, 133), (2, 146), (2, 159), (2, 172)))
    collar = path("M22 107L46 130L70 107L76 113L51 139L57 158L46 150L35 158L41 139L16 113Z", suit.fold)
    hair = path("M24 62C24 44 30 38 46 38C62 38 68 44 68 62C64 58 62 54 60 50C50 54 38 53 32 50C30 54 28 58 24 62Z",
                DARK_HAIR)
    cap = (path("M12 36C10 20 28 12 48 12C70 12 84 21 80 36Z", CREAM) + rect(13, 33, 64, 12, 6, suit.coat) +
           line("M73 42L83 55M73 42L78 62", suit.coat, 4) + circle(46, 12, 4.5, suit.coat))
    return (wall(suit.wall) + path(BUST, CREAM) + stripes + neck() + collar + head() + hair + eyes() +
            line(SMILE, LIPS, 2.5) + cap)


def lady(suit):
    """The queen, with a round fan."""
    hair_behind = circle(46, 20, 14, BROWN_HAIR) + rect(17, 30, 58, 72, 27, BROWN_HAIR)
    collar = path("M37 100H55V110C55 116 50 119 46 119C42 119 37 116 37 110Z", CREAM)
    fringe = path("M23 66C22 42 34 35 47 36C60 36 70 44 69 66C61 60 54 52 50 45C44 56 34 62 23 66Z", BROWN_HAIR)
    jewels = (line("M60 13L74 7", suit.fold, 4) + circle(75, 7, 4.5, CREAM) +
              circle(25.5, 78, 3, CREAM) + circle(66.5, 78, 3, CREAM))
    fan = (line("M46 150V184", "#8A5A2B", 5) + circle(46, 146, 25, CREAM, stroke=suit.fold, stroke_width=3) +
           pip(suit, 46, 147, 30, suit.fold))
    return (wall(suit.wall) + hair_behind + path(BUST, suit.coat) + collar + neck() + head() + fringe + eyes() +
            line(SMILE, LIPS, 2.5) + jewels + fan)


def captain(suit):
    """The king, with a white beard and the suit on his cap."""
    coat = (path(BUST, suit.coat) + path("M30 107L46 132L62 107Z", CREAM) + neck() + line("M46 134V184", suit.fold, 3) +
            rect(2, 116, 18, 9, 4, CREAM) + rect(72, 116, 18, 9, 4, CREAM) +
            "".join(circle(x, y, 3.6, CREAM) for x in (33, 59) for y in (150, 168)))
    beard = (path("M24 64C24 92 28 108 46 116C64 108 68 92 68 64"
                  "C64 74 58 74 54 74C50 71 42 71 38 74C34 74 28 74 24 64Z", BEARD) +
             line("M42 82Q46 85 50 82", LIPS, 2.5) +
             path("M31 77Q38 70 46 75Q54 70 61 77Q54 80 46 78Q38 80 31 77Z", MOUSTACHE))
    cap = (path("M12 34C8 20 28 10 46 10C64 10 84 20 80 34L70 42H22Z", CREAM) + rect(20, 36, 52, 11, 3, suit.fold) +
           path("M18 47Q46 39 74 47Q72 55 66 54Q46 47 26 54Q20 55 18 47Z", MARK_INK) + pip(suit, 46, 25, 17, suit.coat))
    return wall(suit.wall) + coat + head() + beard + eyes() + cap


def lighthouse(lit):
    """The jokers: the large one with its lamp lit at night, the small one asleep under the moon."""
    sky, sea, band = (NEAR_SEA, "#0F3A45", RED) if lit else ("#C9D3D0", "#9FB0AE", "#7F8F91")
    tower, shade, iron = (CREAM, CREAM_SHADE, "#0B2C35") if lit else ("#F7F5EE", "#E3E1D6", "#4A5C62")
    light = (path("M46 58L92 26V92ZM46 58L0 26V92Z", BEAM) if lit else
             circle(70, 26, 11, "#F7F5EE") + circle(65, 23, 10, sky))
    water = path("M0 150C20 142 70 142 92 152V174A10 10 0 0 1 82 184H10A10 10 0 0 1 0 174Z", sea)
    walls = (path("M31 74H61L68 160H24Z", tower) + path("M46 74H61L68 160H46Z", shade) +
             path("M29 100H63L65 124H27Z", band) + rect(40.5, 140, 11, 20, 5, iron))
    lamp = (rect(25, 69, 42, 7, 3, iron) + rect(33, 46, 26, 24, 2, GOLD_LIGHT if lit else "#B5C2C1") +
            line("M33 48V69M46 48V69M59 48V69", iron, 2.4) +
            path("M28 47C31 33 40 29 46 27C52 29 61 33 64 47Z", iron) + circle(46, 25, 3.4, iron))
    return wall(sky) + light + water + walls + lamp + line("M12 170H34M50 176H78", tower, 3, stroke_opacity=.5)


COURT = {"J": sailor, "Q": lady, "K": captain}
