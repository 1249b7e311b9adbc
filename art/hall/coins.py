"""The coin lobby: titles of games, cards of the stake levels."""
from kit.colours import CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, JADE, JADE_EDGE, RED, RED_EDGE
from kit.draw import circle, clipped, gradient, group, line, path, rect, ring, shadow, text
from kit.things import picture
from kit.treasures import coin, coin_pile, red_packet

GAMES = {"hzg": "罗定红中鬼", "tdh": "推倒胡", "zjmj": "湛江麻将", "cdd": "锄大地", "wcmj": "吴川三脚鸡", "ddz": "斗地主"}


def pictures():
    for name, title in GAMES.items():
        yield picture(f"ch_title_{name}.png", 260, 60, text(130, 29, title, 46, CREAM, 900))
    for level, (name, upper, lower, shown) in enumerate(LEVELS, 1):
        yield picture(f"ch_l_title_{level}.png", 200, 50, text(100, 24, name, 36, CREAM, 900))
        yield picture(f"ch_l_bg_{level}.png", 320, 240, level_card(shown()), gradient("level", upper, lower))
    yield picture("ch_score.png", 28, 28, circle(14, 14, 13, CREAM) +
                  ring(14, 14, 10.5, JADE, 4, stroke_dasharray="5.5 5.5") +
                  circle(14, 14, 5.5, JADE))
    yield picture("hall_tips_hb.png", 50, 50, red_packet(25, 24, 44, 8))


def level_card(shown):
    """300 x 218: the title above, three lines of text at the left, and at the right what can be won."""
    card = rect(0, 0, 300, 218, 0, "url(#level)") + path("M0 60H300", "none", stroke=CREAM, stroke_opacity=0.25,
                                                         stroke_width=2)
    return group(shadow(0, 0, 300, 218, 28) + clipped(card + group(shown, 236, 160), rect(0, 0, 300, 218, 28, "#000"),
                                                      "card"), 10, 6)


def sprout():
    """The first bamboo after rain."""
    leaf = "M0 0C-4 -16 8 -30 28 -32C28 -14 18 -2 0 0Z"
    return (path("M-46 50C-40 26 40 26 46 50Z", JADE_EDGE) + path("M-11 34V-14Q0 -34 11 -14V34Z", "#8CC9A4") +
            line("M-11 2H11M-11 18H11", JADE, 3) + path(leaf, "#B5DDBF", transform="translate(10 6)") +
            path(leaf, "#B5DDBF", transform="translate(-10 14) scale(-.8 .8)"))


def few_coins():
    return coin_pile(-18, 34, 2, 56) + coin(22, 16, 24)


def heap():
    return coin_pile(-30, 36, 4, 52) + coin_pile(30, 38, 5, 52) + coin(0, 20, 24)


def chest():
    """Open, and full."""
    coins = "".join(coin(x, y, 12) for x, y in ((-26, -8), (-6, -16), (14, -14), (30, -6), (4, -4)))
    return (path("M-46 -8V-22C-46 -44 46 -44 46 -22V-8Z", "#7A3E22") + coins + rect(-46, 0, 92, 42, 7, "#A8693B") +
            rect(-46, 0, 92, 9, 3, GOLD) + rect(-34, 0, 8, 42, 0, GOLD) + rect(26, 0, 8, 42, 0, GOLD) +
            rect(-10, 2, 20, 22, 5, GOLD_LIGHT) + circle(0, 11, 4, GOLD_EDGE))


LEVELS = (("新手场", "#2B8C74", "#1E7561", sprout), ("初级场", "#3A7199", "#2D5673", few_coins),
          ("中级场", "#7A5A93", "#5B4173", heap), ("高级场", RED, RED_EDGE, chest))
