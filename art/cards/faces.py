"""Playing cards, drawn at 150 x 186. A fan shows between 54 and 90 pixels of each card, and a row that lies under
another its upper 87. So the index keeps to the corner of 54 x 87, and pips and people start right of 92. Jokers and
wild cards lie only in the closer fans of Dou Dizhu: their pictures start at 77."""
from cards.people import BEAM, COURT, lighthouse
from cards.suits import pip, pips
from kit.colours import CARD, CARD_EDGE, CREAM, GOLD_LIGHT, JADE, JADE_EDGE, JADE_LIGHT, MARK_INK, MARK_RED, SHADOW
from kit.draw import circle, clipped, group, path, rect, ring, text

WIDTH, HEIGHT = 150, 186
RANKS = ("A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K")


def paper(print_):
    """A card with what is printed on it. Its left edge throws a shadow on the card below it in a fan."""
    return (rect(0, 1, WIDTH - 2, HEIGHT - 1, 12, SHADOW, fill_opacity=0.22) +
            rect(2, 0, WIDTH - 2, HEIGHT, 12, CARD_EDGE) +
            rect(3.4, 1.4, WIDTH - 4.8, HEIGHT - 2.8, 10.6, CARD) + print_)


def figure(rank, x, middle, size, colour):
    """The digits of the ten stand narrower, so that it takes no more room than the others."""
    if rank != "10":
        return text(x, middle, rank, size, colour, 900)
    digits = text(-size * 0.27, 0, "1", size, colour, 900) + text(size * 0.275, 0, "0", size, colour, 900)
    return group(digits, x + 1, middle, "0.68 1")


# ---- the first style: an index, and beside it pips or people

PIPS = 104.5, 27, 131.5, 159
PIP_HEIGHTS = {1: 53, 2: 38, 3: 38, 4: 26, 5: 26, 6: 26, 7: 26, 8: 26, 9: 24, 10: 24}


def index(rank, suit, size=50):
    return figure(rank, 29, 26, size, suit.colour) + pip(suit, 29, 70, 33)


def framed(picture):
    return group(picture, 77, 27, 0.72)


def at_window(rank, suit):
    """A person of the court, seen through a tall window."""
    return clipped(group(COURT[rank](suit), 79.4, 16, 0.84), rect(93, 16, 50, 154.5, 9), f"window_{rank}{suit.coat[1:]}")


def face(rank, suit):
    count = RANKS.index(rank) + 1
    shown = at_window(rank, suit) if rank in COURT else pips(suit, count, PIPS, PIP_HEIGHTS[count])
    return paper(index(rank, suit) + shown)


def joker(large):
    return paper(joker_index(large) + framed(lighthouse(large)))


def joker_index(large):
    colour = MARK_RED if large else MARK_INK
    return text(29, 27, "大" if large else "小", 40, colour, 900) + text(29, 68, "王", 40, colour, 900)


def wild(rank):
    """A wild card has no suit: the lamp shines on its rank."""
    beams = "".join(group(path("M0 0L-14 -110H14Z", JADE_LIGHT), turn=turn) for turn in range(0, 360, 45))
    lamp = (clipped(rect(0, 0, 92, 184, 0, JADE) + group(beams, 46, 92), rect(0, 0, 92, 184, 10), f"wild_{rank}") +
            circle(46, 92, 35, CARD) + figure(rank, 46, 92, 50, JADE))
    return paper(wild_index(rank) + framed(lamp))


def wild_index(rank, size=50):
    return figure(rank, 29, 26, size, JADE) + wild_mark(29, 70, 17)


def wild_mark(x, y, radius):
    return circle(x, y, radius, JADE) + text(x, y, "癞", radius * 1.35, CREAM, 900)


# ---- the second style, for tired eyes: everything large, one sign instead of pips and people

def large_face(rank, suit):
    return paper(index(rank, suit, 54) + pip(suit, 118, 146, 53))


def large_joker(large):
    return paper(joker_index(large) + group(lighthouse(large), 82, 60, 0.64))


def large_wild(rank):
    return paper(wild_index(rank, 54) + wild_mark(110, 136, 33))


# ---- backs

WAVES = JADE, JADE_LIGHT, JADE_EDGE, "#6FC0A0"  # ground, crest, trough, foam
BLUE_WAVES = "#245A82", "#2F6F9E", "#1A4266", "#7FB0D6"


def back(colours):
    return paper(waves(colours, HEIGHT))


def waves(colours, height):
    """Waves of the harbour, the nearer over the farther, and the lamp in their midst."""
    ground, crest, trough, foam = colours
    wave = circle(0, 0, 13, crest, stroke=trough, stroke_width=2) + ring(0, 0, 6.5, foam, 2.4)
    sea = "".join(group(wave, x, y) for row, y in enumerate(range(10, height + 10, 13))
                  for x in range(12 + 13 * (row % 2), 160, 26))
    lamp = (circle(0, 0, 33, CARD) + circle(0, 0, 28, trough) + path("M0 0L27 -9V9ZM0 0L-27 -9V9Z", BEAM) +
            circle(0, 0, 10, GOLD_LIGHT))
    return (clipped(rect(10, 8, 132, height, 0, ground) + sea, rect(12, 10, 128, height - 20, 7), "waves") +
            group(lamp, 76, height / 2))
