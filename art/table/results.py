"""The ends of rounds and rooms."""
from kit.colours import (BROWN, CREAM, CREAM_SIDE, FELT, GOLD, GOLD_EDGE, GOLD_LIGHT, JADE, JADE_LIGHT, LINE, RED,
                         RED_EDGE)
from kit.draw import circle, clipped, element, frame, gradient, group, path, rect, text
from kit.harbour import lamp_mark
from table.parts import pictures, stamp
from table.splashes import FIVE_POINTS

ROUNDS = "game_common/doudizhu/landloard/round_img/landloard"
PALE_LIGHT, NO_WINNER, SLATE, VIOLET = "#FFF3C9", "#7FD0AE", "#54637B", "#7A5AA6"


def things():
    for drawings in ROUND, MAHJONG, FINAL, DOU_DIZHU:
        yield from pictures(drawings)


# ---- all games: a band with the lighthouse, and white rows

def lamp_on_band():
    """The lamp house on its tower, which stands on the band's lower edge."""
    return path("M30 60H58L62 80H26Z", CREAM) + lamp_mark(44, 43, 0.72, CREAM, GOLD_LIGHT)


def beam(colour):
    """From the lamp to the right, behind the title."""
    fading = gradient("beam", f"{colour}48", f"{colour}00", across=True)
    return 280, 80, element("defs", fading) + path("M0 30L280 -34V104L0 40Z", "url(#beam)")


def title(words, colour):
    width = 84 * len(words) + 12
    return width, 110, text(width / 2, 55, words, 84, colour, 900)


def row(edge, thickness):
    return 96, 96, rect(0, 0, 96, 96, 22, "#FFF") + frame(0, 0, 96, 96, 22, edge, thickness)


ROUND = {
    "mj_result_lamp.png": (88, 80, lamp_on_band()),
    "mj_result_beam.png": beam(PALE_LIGHT),
    "mj_result_win.png": title("胜利", GOLD_LIGHT),
    "mj_result_lose.png": title("失败", CREAM),
    "mj_result_item_1.png": row(LINE, 2),
    "mj_result_item_2.png": row(GOLD, 3),
    "mj_result_well.png": (48, 48, rect(0, 0, 48, 48, 14, FELT)),
    "mj_result_fd.png": (100, 56, stamp(100, 56, "封顶", RED)),
    "mj_result_pc.png": (100, 56, stamp(100, 56, "破产", SLATE)),
}


# ---- mahjong

def horse_strip():
    return (rect(0, 0, 560, 70, 20, FELT) + rect(0, 0, 92, 70, 20, JADE_LIGHT) +
            text(46, 35, "马牌", 30, CREAM, 800))


def plate(words, ground, ink=CREAM):
    """How a player has won, or why he pays for all."""
    return rect(6, 8, 108, 48, 24, ground) + text(60, 32, words, 32, ink, 900)


MAHJONG = {
    "mj_result_liuju.png": title("流局", NO_WINNER),
    "mj_result_pos1.png": (64, 30, rect(0, 0, 64, 30, 15, CREAM_SIDE)),
    "mj_result_pos2.png": (64, 30, rect(0, 0, 64, 30, 15, "url(#gold)")),
    "mj_result_hu.png": (40, 40, circle(20, 20, 19, CREAM) + circle(20, 20, 16.5, RED) +
                         text(20, 20, "胡", 22, CREAM, 900)),
    "mj_result_zimo.png": (120, 64, plate("自摸", "url(#gold)", BROWN)),
    "mj_result_qg.png": (120, 64, plate("抢杠", "url(#gold)", BROWN)),
    "mj_txt_hu.png": (200, 107, group(plate("胡", "url(#gold)", BROWN), scale=1 / 0.6)),  # shown at 0.6
    "mj_result_chengbao2.png": (120, 64, plate("承包", RED)),
    "mj_result_chengbao3.png": (120, 64, plate("承包", "#2F6A9C")),
    "mj_result_chengbao1.png": (120, 64, plate("承包", VIOLET)),
    "mj_result_ma_bg.png": (560, 70, horse_strip()),
}


# ---- all games: one card for each player

def player_card(paper, head, edge, lit=""):
    """A coloured head, behind picture and name, on a light body for the figures."""
    top = rect(0, 0, 280, 170, 0, head) + lit
    return (rect(0, 6, 280, 464, 30, edge) + rect(0, 0, 280, 462, 30, paper) +
            clipped(top, path("M30 0H250A30 30 0 0 1 280 30V170H0V30A30 30 0 0 1 30 0Z", "#000"), "head"))


LAMPLIGHT = path("M140 -60L10 170H270Z", "#FFF0BF", fill_opacity=0.45)


def wreath():
    """Laurel around 0, 0, open at the top."""
    leaf = path("M0 -9Q7 0 0 9Q-7 0 0 -9Z", JADE)
    return "".join(group(group(leaf, 31, 0, turn=side * 24), turn=90 - side * out)
                   for out in range(14, 160, 24) for side in (-1, 1))


def big_winner():
    star = path(FIVE_POINTS, CREAM)
    band = path("M2 60H118L110 73L118 86H2L10 73Z", RED_EDGE) + rect(12, 57, 96, 28, 6, RED)
    return group(wreath() + star, 60, 38) + band + text(60, 71, "大赢家", 25, CREAM, 900)


def owner_flag():
    return path("M0 0H64L54 16L64 32H0Z", JADE) + text(28, 16, "房主", 21, CREAM, 800)


FINAL = {
    "mj_final_item_1.png": (280, 470, player_card("#FFF6DF", "url(#gold)", GOLD_EDGE, LAMPLIGHT)),
    "mj_final_item_2.png": (280, 470, player_card("#FFF", CREAM_SIDE, LINE)),
    "mj_final_im_winner.png": (120, 90, big_winner()),
    "mj_final_im_creator.png": (64, 32, owner_flag()),
}


# ---- Dou Dizhu: the same, under its own names

DOU_DIZHU = {
    f"{ROUNDS}_win_bg.png": beam(GOLD_LIGHT),
    f"{ROUNDS}_lost_bg.png": beam(PALE_LIGHT),
    f"{ROUNDS}_lj_bg.png": beam(NO_WINNER),
    f"{ROUNDS}_win_title.png": ROUND["mj_result_win.png"],
    f"{ROUNDS}_lost_title.png": ROUND["mj_result_lose.png"],
    f"{ROUNDS}_lj_title.png": title("房间解散", NO_WINNER),
    f"{ROUNDS}_win_item.png": ROUND["mj_result_item_2.png"],
    f"{ROUNDS}_lost_item.png": ROUND["mj_result_item_1.png"],
}
