"""The lobby's game icons and the signs of its edges."""
from cards.suits import DIAMONDS, HEARTS, SPADES
from hall.ways import card, tile
from kit.colours import CREAM, GOLD, GOLD_EDGE, INK, JADE, NEAR_SEA, RED, RED_EDGE, SEA, SEA_LOW
from kit.draw import circle, clipped, ellipse, gradient, group, line, path, rect, shadow, text
from kit.signs import sign
from kit.things import picture
from kit.treasures import red_packet
from table.card_games import hat
from tiles.bodies import CLOTHS, DEFS as TILE_DEFS, standing_back

DUSK_SKY = gradient("icon_sky", "#CFDCCB", "#F7DDB4")


def pictures():
    for name, (ground, shown) in GAMES.items():
        yield picture(f"hall_{name}_btn.png", 138, 138, game_icon(ground, shown()), TILE_DEFS + DUSK_SKY)
    for name, which in ROW_SIGNS.items():       # room for a word below the sign
        yield picture(f"hall_{name}_btn.png", 80, 80, sign(which, 40, 28))
    for name, which in PANEL_SIGNS.items():
        yield picture(f"hall_{name}_btn.png", 56, 56, sign(which, 28, 28, 0.9))
    for name, which in EDGE_SIGNS.items():
        yield edge_sign(name, sign(which, 38, 29, 0.78))
    yield edge_sign("ldsjj", tile(3, 5, 38, 28, 27, -6), TILE_DEFS)
    yield picture("hall_icon_tips_hb.png", 120, 36, rect(14, 4, 104, 29, 14.5, "#6E2215") +
                  rect(14, 2, 104, 28, 14, RED_EDGE) +
                  red_packet(22, 17, 34, -8) + text(74, 16, "送红包", 20, CREAM, 900))


ROW_SIGNS = {"shop": "shop", "battle": "records", "mail": "mail", "task": "tasks", "sign": "sign_in",
             "active": "activity", "match": "cup", "share": "share", "more": "more"}
PANEL_SIGNS = {"setting": "settings", "rule": "rules", "service": "service", "notice": "notice", "renzheng": "identity",
               "lean": "lessons", "quit": "quit"}
EDGE_SIGNS = {"f_invite": "invite", "vip": "crown", "not_cheat": "shield", "report": "report", "invite": "gift",
              "spread": "friends"}


def edge_sign(name, shown, defs=""):
    """These stand on sky and water: the ground reaches down behind their word."""
    return picture(f"hall_{name}_btn.png", 76, 82, rect(0, 0, 76, 82, 22, NEAR_SEA) + shown, defs)


def game_icon(ground, shown):
    """A card 116 wide: the picture above, room for the game's name in its lower 30."""
    picture_ = clipped(rect(0, 0, 116, 84, 0, ground) + shown,
                       path("M0 84V24A24 24 0 0 1 24 0H92A24 24 0 0 1 116 24V84Z", "#000"), "top")
    return group(shadow(0, 0, 116, 116, 24) + rect(0, 0, 116, 116, 24) + picture_, 11, 7)


def dragon_and_ghost():
    """罗定红中鬼: the red dragon is wild, and wild tiles are ghosts."""
    ghost = (path("M-16 18V-4A16 16 0 0 1 16 -4V18L10.700 13L5.300 18L0 13L-5.300 18L-10.700 13Z", CREAM) +
             circle(-5.5, -5, 2.6, INK) + circle(5.5, -5, 2.6, INK) + ellipse(0, 3.5, 2.6, 3.4, INK))
    return tile(3, 5, 44, 47, 46, -5) + group(ghost, 85, 42, 1.05, 8)


def tipping_row():
    """推倒胡: a row is pushed over."""
    return tile(1, 2, 21, 46, 29) + tile(0, 5, 45, 47, 29, 11) + tile(2, 4, 69, 50, 29, 26) + tile(3, 5, 93, 60, 29, 52)


def harbour_tiles():
    """湛江麻将: tiles before a harbour."""
    sea = (path("M0 40C20 30 40 34 60 38S100 30 116 36V60H0Z", "#A9C6BC") + rect(0, 52, 116, 32, 0, SEA) +
           path("M0 64Q14 58 29 64T58 64T87 64T116 64V84H0Z", SEA_LOW))
    return sea + tile(3, 1, 30, 46, 33, -5) + tile(3, 2, 86, 46, 33, 5) + tile(1, 1, 58, 43, 36)


def big_two():
    """锄大地: the two leads."""
    return card("K", HEARTS, 82, 58, 46, 22) + card("A", DIAMONDS, 62, 50, 46, 6) + card("2", SPADES, 38, 50, 50, -10)


def rooster():
    """吴川三脚鸡: played by three."""
    tail = "".join(path("M0 0C14 -4 22 -18 20 -34C8 -30 -2 -16 -4 -4Z", colour,
                        transform=f"translate(60 46) rotate({turn})")
                   for colour, turn in ((JADE, 52), ("#2D5673", 28), (RED, 6)))
    bird = (path("M20 26C22 46 30 60 46 60C62 60 68 50 66 38C54 44 44 38 40 24Z", GOLD) +
            path("M34 42C42 40 52 44 54 52C44 56 36 52 34 42Z", GOLD_EDGE) + circle(29, 21, 11, GOLD) +
            path("M20 13C18 6 24 4 26 8C27 2 33 3 33 8C37 4 41 8 37 14Z", RED) +
            path("M19 20L10 24L19 27Z", GOLD_EDGE) +
            path("M20 28C16 32 19 38 23 35Z", RED) + circle(26, 19, 2.2, INK) +
            line("M42 60L40 72M50 60L50 72", GOLD_EDGE, 3.4))
    return group(tail + bird, -4, 2, 0.94) + "".join(tile(1, rank, 37 + 21 * rank, 64, 20) for rank in (1, 2, 3))


def landlord():
    """斗地主: the landlord's hat over a fan of cards."""
    cards = card("K", SPADES, 31, 73, 54, -15) + card("A", HEARTS, 57, 69, 54) + card("2", SPADES, 84, 73, 54, 15)
    return cards + hat(58, 25, 1)


def two_players():
    """Two tiles that face each other."""
    return tile(3, 5, 34, 46, 40, -6) + group(group(standing_back(76, 112, CLOTHS[1]), -38, -56), 84, 46, 40 / 76, 6)


GAMES = {"mj": ("#BFE0D0", dragon_and_ghost), "tdhmj": ("#F7DDB4", tipping_row),
         "zjmj": ("url(#icon_sky)", harbour_tiles),
         "cdd": ("#BFD6DE", big_two), "wcmj": ("#F3E3B4", rooster), "ddz": ("#F0CDC2", landlord),
         "ermj": ("#D8DCC0", two_players)}
