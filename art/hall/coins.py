"""The coin lobby: titles of games, cards of the stake levels."""
from kit.colours import CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, JADE, JADE_EDGE, RED, RED_EDGE
from kit.draw import circle, clipped, ellipse, gradient, group, line, path, rect, ring, shadow, text
from kit.things import picture
from kit.treasures import coin, coin_pile, red_packet

GAMES = {"hzg": "罗定红中鬼", "tdh": "推倒胡", "zjmj": "湛江麻将", "cdd": "锄大地", "wcmj": "吴川三脚鸡", "ddz": "斗地主"}


def pictures():
    for name, title in GAMES.items():
        yield picture(f"ch_title_{name}.png", 260, 60, text(130, 29, title, 46, CREAM, 900))
    for level, (name, upper, lower, shown) in enumerate(LEVELS):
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
    """Bamboo shoots after the first rain: sheath over sheath."""
    shoot = (path("M-27 52C-30 18 -14 -24 0 -46C14 -24 30 18 27 52Z", "#DDF0D2") +
             path("M-27 52C-29 26 -20 -4 -9 -22C2 2 8 30 7 52Z", "#9FD3A4") +
             path("M27 52C29 34 22 14 12 2C2 18 -4 36 -5 52Z", "#7CBF90") +
             path("M-27 52C-27 42 -24 30 -18 22C-8 32 -4 42 -3 52Z", "#5FA87C"))
    return group(shoot, 34, 22, 0.58, 12) + group(shoot, -34, 16, 0.7, -10) + shoot + ellipse(0, 54, 60, 9, JADE_EDGE)


def few_coins():
    return coin_pile(-20, 36, 2, 64) + coin(22, 14, 30)


def heap():
    return coin_pile(-30, 38, 4, 54) + coin_pile(28, 38, 6, 54) + coin(-2, 20, 29)


def chest():
    """Open, and full."""
    wood, dark = "#B0713F", "#6E371F"
    lid = (path("M-50 -6L-46 -38C-44 -54 44 -54 46 -38L50 -6Z", dark) +
           line("M-48 -8L-44 -36C-42 -50 42 -50 44 -36L48 -8", GOLD, 5))
    coins = "".join(coin(x, y, 14)
                    for x, y in ((-32, -8), (32, -8), (-14, -18), (14, -18), (0, -6), (-20, -2), (20, -2)))
    box = path("M-50 2H50L45 42Q44 48 38 48H-38Q-44 48 -45 42Z", wood) + rect(-52, -2, 104, 11, 4, GOLD)
    bands = path("M-34 9H-22L-20 48H-31ZM34 9H22L20 48H31Z", GOLD_EDGE)
    lock = rect(-12, 0, 24, 27, 7, GOLD_LIGHT) + circle(0, 11, 4.5, GOLD_EDGE) + rect(-1.8, 11, 3.6, 9, 1.8, GOLD_EDGE)
    return lid + coins + box + bands + lock


# The first is the card of any level beyond the four that have a name.
LEVELS = (("金币场", "#4F6675", "#3B4E5C", heap),
          ("新手场", "#2B8C74", "#1E7561", sprout), ("初级场", "#3A7199", "#2D5673", few_coins),
          ("中级场", "#7A5A93", "#5B4173", heap), ("高级场", RED, RED_EDGE, chest))
