"""The four suits: their signs and colours."""
from dataclasses import dataclass

from kit.colours import MARK_INK as INK, MARK_RED as RED
from kit.draw import group, path


@dataclass(frozen=True)
class Suit:
    sign: str  # outline in a box of 24 x 28
    colour: str
    coat: str  # what the people of this suit wear, its folds, and the wall behind them
    fold: str
    wall: str


DIAMONDS = Suit("M12 0C14 5 17.5 10.3 21.5 14C17.5 17.7 14 23 12 28C10 23 6.5 17.7 2.5 14C6.5 10.3 10 5 12 0Z",
                RED, "#D9902F", "#B87420", "#FBE8C4")
CLUBS = Suit("M12 .5A6.1 6.1 0 0 1 16.4 10.9L14.2 13.4L17 11.4A6.1 6.1 0 1 1 13.4 20L15.6 27.5H8.4L10.6 20"
             "A6.1 6.1 0 1 1 7 11.4L9.8 13.4L7.6 10.9A6.1 6.1 0 0 1 12 .5Z",
             INK, "#2B8C74", "#1E7561", "#D5E6CF")
HEARTS = Suit("M12 26.5C5 19.5 .5 15.2 .5 9C.5 4.8 3.6 2 7 2C9.6 2 11.3 3.6 12 5.8C12.7 3.6 14.4 2 17 2"
              "C20.4 2 23.5 4.8 23.5 9C23.5 15.2 19 19.5 12 26.5Z",
              RED, "#C8452F", "#A03523", "#F8DDCB")
SPADES = Suit("M12 .5C9 7 1 11 1 17.2C1 21 4 23.2 7 23.2C9 23.2 10 22.4 11 20.8L8.6 27.5H15.4L13 20.8"
              "C14 22.4 15 23.2 17 23.2C20 23.2 23 21 23 17.2C23 11 15 7 12 .5Z",
              INK, "#2D5673", "#1F4059", "#CFDFE4")
SUITS = (DIAMONDS, CLUBS, HEARTS, SPADES)  # in the order of their codes


def pip(suit, x, y, height, colour=None, upside_down=False):
    """One sign of the suit around its middle."""
    sign = path(suit.sign, colour or suit.colour, transform="translate(-12 -14)")
    return group(sign, x, y, height / 28, 180 if upside_down else 0)


def pips(suit, count, box, height):
    """As many signs as the card counts, in two columns and between them; the lower ones stand on their heads. The box
    is left, top, right and bottom of the outermost middles."""
    left, top, right, bottom = box
    centre = (top + bottom) / 2
    high, low = (top + centre) / 2, (centre + bottom) / 2
    two, three, four = [top, bottom], [top, centre, bottom], [top + row * (bottom - top) / 3 for row in range(4)]
    columns, between = {1: ([], [centre]), 2: ([], two), 3: ([], three), 4: (two, []), 5: (two, [centre]),
                        6: (three, []),
                        7: (three, [high]), 8: (three, [high, low]), 9: (four, [centre]),
                        10: (four, [sum(four[:2]) / 2, sum(four[2:]) / 2])}[count]
    places = [(x, y) for x in (left, right) for y in columns] + [((left + right) / 2, y) for y in between]
    return "".join(pip(suit, x, y, height, upside_down=y > centre) for x, y in places)
