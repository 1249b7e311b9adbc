"""The pictures from which tables cut their cards: two sizes, two styles."""
from dataclasses import dataclass
from typing import Callable

import faces
from suits import SUITS
from svg import group


@dataclass(frozen=True)
class Style:
    face: Callable
    joker: Callable
    wild: Callable
    back: str


STYLES = {1: Style(faces.face, faces.joker, faces.wild, faces.back()),
          2: Style(faces.large_face, faces.large_joker, faces.large_wild, faces.back(faces.BLUE_BACK))}
SIZES = {"im_all_card": (150, 186), "im_ming_card": (100, 124)}
CUT = 6  # pixels that the client leaves out at each side of a cell, to stretch the rest to the whole width


def cell(card, size, column=0, row=0):
    width, height = size
    return group(card, f"translate({width * column + CUT} {height * row}) "
                       f"scale({(width - 2 * CUT) / faces.WIDTH:.5f} {height / faces.HEIGHT:.5f})")


def deck(style, size):
    """13 x 5 cells: four suits from ace to king; then large joker, small joker and back."""
    cards = [[style.face(rank, suit) for rank in faces.RANKS] for suit in SUITS]
    cards.append([style.joker(True), style.joker(False), style.back])
    return "".join(cell(card, size, column, row) for row, line in enumerate(cards) for column, card in enumerate(line))
