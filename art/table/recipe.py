"""What tables show beside tiles and cards."""
from itertools import chain

from table import card_games, felts, mahjong, results, seats


def things():
    return chain.from_iterable(part.things() for part in (felts, seats, mahjong, card_games, results))
