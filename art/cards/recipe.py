"""Playing cards in two styles and two sizes: atlases from which tables cut single cards, and wild cards."""
from dataclasses import dataclass
from typing import Callable

from cards import faces, rubbing
from cards.suits import SUITS
from kit.draw import group
from kit.things import picture


@dataclass(frozen=True)
class Style:
    face: Callable
    joker: Callable
    wild: Callable
    waves: tuple


STYLES = {1: Style(faces.face, faces.joker, faces.wild, faces.WAVES),
          2: Style(faces.large_face, faces.large_joker, faces.large_wild, faces.BLUE_WAVES)}
CUT = 6  # the client leaves out as many pixels at each side of a cell, and stretches the rest to its whole width
WILD_RANKS = dict(zip((*range(3, 16),), faces.RANKS[2:] + faces.RANKS[:2]))  # by strength: 14 is the ace, 15 the two


@dataclass(frozen=True)
class Size:
    width: int
    height: int
    atlas: str
    wild: str

    def cell(self, card, column=0, row=0):
        scale = f"{(self.width - 2 * CUT) / faces.WIDTH:.5f} {self.height / faces.HEIGHT:.5f}"
        return group(card, self.width * column + CUT, self.height * row, scale)


SIZES = (Size(150, 186, "im_all_card.png", "{}.png"), Size(100, 124, "im_ming_card.png", "open_{}.png"))


def deck(style):
    """Rows of suits from ace to king, then large joker, small joker and back."""
    return ([[style.face(rank, suit) for rank in faces.RANKS] for suit in SUITS] +
            [[style.joker(True), style.joker(False), faces.back(style.waves)]])


def things():
    yield from rubbing.things()
    for number, style in STYLES.items():
        folder = f"game_res/game_old/poker/card/{number}"
        for size in SIZES:
            cells = "".join(size.cell(card, column, row)
                            for row, cards in enumerate(deck(style)) for column, card in enumerate(cards))
            yield picture(f"{folder}/card_cloth/{size.atlas}", size.width * 13, size.height * 5, cells)
            for strength, rank in WILD_RANKS.items():
                yield picture(f"{folder}/laizi_cloth/{size.wild.format(strength)}", size.width, size.height,
                              size.cell(style.wild(rank)))
