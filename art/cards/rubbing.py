"""Large cards for rubbing one open with the finger. The corners lie in pictures of their own, since they show last."""
from cards.faces import RANKS, WAVES, figure, waves
from cards.people import COURT, lighthouse
from cards.suits import SUITS, pip, pips
from kit.colours import CARD, CARD_EDGE, MARK_INK, MARK_RED
from kit.draw import group, rect, text
from kit.things import picture

FOLDER = "game_common/cuo_pai"
WIDTH, HEIGHT = 425, 595
PIPS = 135, 110, 290, 485


def things():
    yield picture(f"{FOLDER}/cardback.png", 500, 700, rect(0, 0, 500, 700, 40, CARD_EDGE) +
                  rect(4, 4, 492, 692, 36, CARD) + group(waves(WAVES, 210), scale=500 / 152))
    yield large("cardface", paper())
    for code, suit in enumerate(SUITS):
        yield large(f"suit{16 * code}", in_corners(pip(suit, 50, 128, 46)))
        for value, rank in enumerate(RANKS, 1):
            yield large(f"suit{16 * code}_{value}", paper() + stands(value, rank, suit))
    for name, colour, joker, lit in (("dark", MARK_INK, 14, False), ("red", MARK_RED, 15, True)):
        for value, rank in enumerate(RANKS, 1):
            yield large(f"{name}{value}", in_corners(figure(rank, 50, 62, 80, colour)))
        yield large(f"suit64_{joker}", paper() + person(lighthouse(lit)))
        letters = (text(44, 46 + 46 * place, letter, 48, colour, 900) for place, letter in enumerate("JOKER"))
        yield large(f"jack{joker}", in_corners("".join(letters)))


def large(name, body):
    return picture(f"{FOLDER}/{name}.png", WIDTH, HEIGHT, body)


def paper():
    return rect(0, 0, WIDTH, HEIGHT, 32, CARD_EDGE) + rect(3, 3, WIDTH - 6, HEIGHT - 6, 29, CARD)


def in_corners(drawn):
    """Upper left, and turned round lower right."""
    return drawn + group(drawn, WIDTH, HEIGHT, turn=180)


def person(drawn):
    return group(drawn, WIDTH / 2 - 46 * 2.3, HEIGHT / 2 - 92 * 2.3, 2.3)


def stands(value, rank, suit):
    return person(COURT[rank](suit)) if rank in COURT else pips(suit, value, PIPS, 200 if value == 1 else 76)
