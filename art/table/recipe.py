"""What tables show beside tiles and cards: stills by subject, and all that moves."""

from table import (appearances, card_games, dormant, effects, faces, felts, mahjong, player_card, props, results, rig,
                   seats, throws)


def things():
    for part in felts, seats, mahjong, card_games, results, faces, player_card, dormant:
        yield from part.things()
    yield from rig.things([*faces.CLIPS, *throws.CLIPS, *appearances.CLIPS, *effects.CLIPS], props.FLYING)
