"""Every way in which a table shows a tile: eleven strips of 35 cells. Cell 0 is the back, then come characters,
dots, bamboo and honours."""
from dataclasses import dataclass
from typing import Callable

from kit.draw import flipped, group
from tiles import bodies, marks

SIGNS = [(suit, rank) for suit, ranks in enumerate((9, 9, 9, 7)) for rank in range(1, ranks + 1)]
FACES = {1: marks.plain, 2: marks.classic}


@dataclass(frozen=True)
class Lying:
    """A tile with its face in view, turned towards the player who put it there."""
    width: int
    height: int
    edge: int  # thickness in view: what overlapping rows of discards cover
    turn: int = 0

    def back(self, cloth):
        return bodies.face_down(self.width, self.height, self.edge, cloth)

    def front(self, cloth, design, sign):
        return bodies.face_up(self.width, self.height, self.edge, cloth) + self.laid(design, sign)

    def laid(self, design, sign):
        """The sign fills the face. It may be pressed a little flat, as all that lies on a table, but no more than
        a tenth."""
        across = bool(self.turn) and marks.is_read(*sign)
        face, turn = (marks.FACE_ACROSS, 0) if across else (marks.FACE, self.turn)
        centred = group(group(design(*sign, across), -face[0] / 2, -face[1] / 2), turn=turn)
        width, height = reversed(face) if turn else face
        x_scale, y_scale = self.width / width, (self.height - self.edge) / height
        most = min(x_scale, y_scale) * 1.1
        return group(centred, self.width / 2, (self.height - self.edge) / 2,
                     f"{min(x_scale, most):.4f} {min(y_scale, most):.4f}")


@dataclass(frozen=True)
class Hidden:
    """A standing tile of another player: from behind all look alike."""
    width: int
    height: int
    draw: Callable

    def back(self, cloth):
        return self.draw(self.width, self.height, cloth)

    def front(self, cloth, *_):
        return self.back(cloth)


def left_hand(width, height, cloth):
    return bodies.standing_side(width, height, 31, cloth)


def right_hand(width, height, cloth):
    return flipped(left_hand(width, height, cloth), width)


VIEWS = {"card_me": Lying(87, 129, 14),
         "card_right": Hidden(29, 72, right_hand),
         "card_up": Hidden(42, 62, bodies.standing_back),
         "card_left": Hidden(29, 72, left_hand),
         "card_out_up": Lying(49, 71, 12),
         "card_out_right": Lying(65, 57, 13, -90),
         "card_out_left": Lying(65, 57, 13, 90),
         "card_operator_me": Lying(82, 119, 15),
         "card_operator_right": Lying(49, 44, 12, -90),
         "card_operator_up": Lying(40, 58, 9),
         "card_operator_left": Lying(49, 44, 12, 90)}


def strip(tile, cloth, design):
    cells = [tile.back(cloth)] + [tile.front(cloth, design, sign) for sign in SIGNS]
    return "".join(group(cell, tile.width * place) for place, cell in enumerate(cells))
