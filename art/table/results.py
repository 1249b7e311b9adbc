"""The ends of rounds and rooms."""
from kit.colours import (BROWN, CREAM, CREAM_LINE, CREAM_SIDE, FELT, GOLD, GOLD_EDGE, GOLD_LIGHT, JADE, JADE_DEEP,
                         JADE_EDGE, JADE_LIGHT, RED, RED_EDGE)
from kit.draw import circle, clipped, frame, gradient, group, path, rect, shadow, text
from kit.harbour import lamp_mark
from kit.ribbon import ribbon
from kit.things import picture
from table.parts import pictures, stamp
from table.splashes import FIVE_POINTS

ROUNDS = "game_common/doudizhu/landloard/round_img/landloard"
COOL, COOL_EDGE, COOL_PAPER = "#8FA6AD", "#54637B", "#E4EBEC"
VIOLET = "#7A5AA6"


def things():
    yield from pictures(MAHJONG)
    yield beam_on_band()
    yield from pictures(FINAL)
    yield from pictures(DOU_DIZHU)


# ---- mahjong: four rows over the whole width

def row(edge, thickness):
    return rect(0, 0, 96, 96, 22, "#FFF") + frame(0, 0, 96, 96, 22, edge, thickness)


def horse_strip():
    return (rect(0, 0, 560, 70, 20, FELT) + rect(0, 0, 92, 70, 20, JADE_LIGHT) +
            text(46, 35, "马牌", 30, CREAM, 800))


def lamp_on_band():
    """The lamp house on its tower, which stands on the band's lower edge."""
    return path("M30 60H58L62 80H26Z", CREAM) + lamp_mark(44, 43, 0.72, CREAM, GOLD_LIGHT)


def beam_on_band():
    """From the lamp to the right, behind the title."""
    return picture("mj_result_beam.png", 280, 80, path("M0 30L280 -34V104L0 40Z", "url(#beam)"),
                   gradient("beam", "#FFF3C948", "#FFF3C900", across=True))


def title(words, colour):
    return text(180, 55, words, 84, colour, 900)


def plate(words, ground, ink=CREAM):
    """How a player has won, or why he pays for all."""
    return rect(6, 8, 108, 48, 24, ground) + text(60, 32, words, 32, ink, 900)


MAHJONG = {
    "mj_result_win.png": (360, 110, title("胜利", GOLD_LIGHT)),
    "mj_result_lose.png": (360, 110, title("失败", CREAM)),
    "mj_result_liuju.png": (360, 110, title("流局", "#7FD0AE")),
    "mj_result_item_1.png": (96, 96, row(CREAM_LINE, 2)),
    "mj_result_item_2.png": (96, 96, row(GOLD, 3)),
    "mj_result_well.png": (48, 48, rect(0, 0, 48, 48, 14, FELT)),
    "mj_result_lamp.png": (88, 80, lamp_on_band()),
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
    "mj_result_fd.png": (100, 56, stamp(100, 56, "封顶", RED)),
    "mj_result_pc.png": (100, 56, stamp(100, 56, "破产", COOL_EDGE)),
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
    "mj_final_item_2.png": (280, 470, player_card("#FFF", CREAM_SIDE, CREAM_LINE)),
    "mj_final_im_winner.png": (120, 90, big_winner()),
    "mj_final_im_creator.png": (64, 32, owner_flag()),
}


# ---- Dou Dizhu: a panel, a title on a ribbon, three rows

def panel(edge, body, band):
    return (shadow(8, 4, 1084, 600, 40, 1.4) + rect(8, 0, 1084, 606, 40, edge) + rect(16, 8, 1068, 590, 33, body) +
            path("M49 8H1051A33 33 0 0 1 1084 41V96H16V41A33 33 0 0 1 49 8Z", band))


def result_row(colour, edge):
    return rect(0, 4, 1000, 100, 24, edge) + rect(0, 0, 1000, 99, 24, colour)


DOU_DIZHU = {
    f"{ROUNDS}_win_bg.png": (1100, 620, panel(GOLD, CREAM, "#FBE3AC")),
    f"{ROUNDS}_lost_bg.png": (1100, 620, panel(COOL, COOL_PAPER, "#C6D4D8")),
    f"{ROUNDS}_lj_bg.png": (1100, 620, panel(JADE_LIGHT, "#EAF1E2", "#C9DECB")),
    f"{ROUNDS}_win_title.png": (480, 130, ribbon("胜利", 480)),
    f"{ROUNDS}_lost_title.png": (480, 130, ribbon("失败", 480, face=COOL, edge="#6F868E", tail="#7B949C", colour=CREAM)),
    f"{ROUNDS}_lj_title.png": (480, 130, ribbon("房间解散", 480, face="url(#jade)", edge=JADE_EDGE, tail="#1A6754",
                                                colour=CREAM)),
    f"{ROUNDS}_win_item.png": (1000, 104, result_row("#A8452F", "#7E3020")),
    f"{ROUNDS}_lost_item.png": (1000, 104, result_row("#4F6B74", "#3B525A")),
}
