"""Playing cards, drawn at 150 x 186. In a hand at least 60 pixels of each card stay visible: the index keeps to the
left 56, pictures start at 68."""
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

PIPS = 85, 32, 127, 154
PIP_HEIGHTS = {1: 78, 2: 36, 3: 36, 4: 33, 5: 33, 6: 33, 7: 30, 8: 30, 9: 27, 10: 27}


def framed(picture):
    return group(picture, 68, 16, 0.84)


def face(rank, suit):
    count = RANKS.index(rank) + 1
    shown = framed(COURT[rank](suit)) if rank in COURT else pips(suit, count, PIPS, PIP_HEIGHTS[count])
    return paper(figure(rank, 29, 29, 52, suit.colour) + pip(suit, 29, 78, 36) + shown)


def joker(large):
    return paper(joker_index(large, 40) + framed(lighthouse(large)))


def joker_index(large, size):
    colour = MARK_RED if large else MARK_INK
    return (text(29, 30, "大" if large else "小", size, colour, 900) +
            text(29, 30 + size * 1.05, "王", size, colour, 900))


def wild(rank):
    """A wild card has no suit: the lamp shines on its rank."""
    beams = "".join(group(path("M0 0L-14 -110H14Z", JADE_LIGHT), turn=turn) for turn in range(0, 360, 45))
    lamp = (clipped(rect(0, 0, 92, 184, 0, JADE) + group(beams, 46, 92), rect(0, 0, 92, 184, 10), f"wild_{rank}") +
            circle(46, 92, 35, CARD) + figure(rank, 46, 92, 50, JADE))
    return paper(figure(rank, 29, 29, 52, JADE) + wild_mark(29, 78, 20) + framed(lamp))


def wild_mark(x, y, radius):
    return circle(x, y, radius, JADE) + text(x, y, "癞", radius * 1.35, CREAM, 900)


# ---- the second style, for tired eyes: everything large, one sign instead of pips and people

def large_face(rank, suit):
    return paper(figure(rank, 31, 33, 60, suit.colour) + pip(suit, 30, 88, 40) + pip(suit, 106, 128, 76))


def large_joker(large):
    return paper(joker_index(large, 46) + group(lighthouse(large), 80, 60, 0.64))


def large_wild(rank):
    return paper(figure(rank, 31, 33, 60, JADE) + wild_mark(30, 92, 22) + wild_mark(106, 128, 36))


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
