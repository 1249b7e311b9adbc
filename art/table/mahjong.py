"""Marks, buttons and words that only the mahjong table shows."""
from kit.colours import (BROWN, BROWN_SOFT, CREAM, FELT_TEXT, GOLD, GOLD_EDGE, GOLD_LIGHT,
                         JADE_LIGHT, RED, RED_EDGE, SAND, WELL)
from kit.draw import circle, frame, gradient, group, line, path, rect, ring, text
from kit.things import picture
from table.parts import bold_word, pictures, pill_button, round_button, tag
from tiles import bodies
from tiles.strips import FACES, VIEWS


def things():
    yield from pictures(MARKS)
    yield from pictures(COMPASS)
    yield beam()
    yield from pictures(WINNING_TILES)
    yield from pictures({f"mj_op_btn_{name}.png": (110, 110, round_button(110, words, rank))
                         for name, (words, rank) in ACTIONS.items()})
    yield from small_tiles()
    yield from pictures({f"mj_txt_{name}.png": (width, height, bold_word(words, width, height))
                         for (width, height), group_ in WORDS.items() for name, words in group_.items()})
    yield from pictures(NOTICES)


# ---- the wind compass: a housing with the clock in its middle, and a dial that is turned as a whole

WINDS = {"east": ("东", 0), "south": ("南", -90), "west": ("西", 180), "north": ("北", 90)}
SECTOR = path("M-50 38Q-50 40 -48 40H48Q50 40 50 38L27 2H-27Z", "url(#gold)")  # 100 x 40, its middle above


def housing():
    return (rect(4, 8, 152, 152, 34, "#06241F", fill_opacity=0.3) + rect(4, 2, 152, 152, 32, WELL) +
            circle(80, 78, 41, "#14574A") + ring(80, 78, 43, "#7FD0AE", 3, stroke_opacity=0.55))


def dial():
    """Its letters are pictures of their own, which the table keeps upright."""
    return line("M24 24L37 37M126 24L113 37M24 126L37 113M126 126L113 113", "#14574A", 3)


def lit_sector(turn):
    if turn % 180 == 0:
        return 100, 40, group(SECTOR, 50, 40 if turn else 0, turn=turn)
    return 40, 100, group(SECTOR, 0 if turn < 0 else 40, 50, turn=turn)


def beam():
    """From the middle of the compass towards the seat that is to act."""
    return picture("game_mj_beam.png", 190, 135, path("M85 0H105L190 135H0Z", "url(#beam)"),
                   gradient("beam", "#FFF3C950", "#FFF3C900"))


COMPASS = {"game_mj_im_timer.png": (160, 160, housing()), "game_mj_im_dir.png": (150, 150, dial()),
           **{f"game_mj_im_{wind}.png": lit_sector(turn) for wind, (_, turn) in WINDS.items()},
           **{f"game_mj_wind_{wind}.png": (32, 32, text(16, 16, word, 25, "#FFF", 800))
              for wind, (word, _) in WINDS.items()}}


# ---- marks on tiles and seats

def outlined(d, fill, outer=9, inner=4):
    """So that it shows on felt and on tiles."""
    return "".join(path(d, colour, stroke=colour, stroke_width=thick, stroke_linejoin="round", stroke_linecap="round")
                   for colour, thick in ((WELL, outer), (fill, inner)))


def pointer():
    """To be found at a glance. It lies on the felt, with its tip at the tile."""
    return outlined("M9 9H57L33 44Z", GOLD, 12, 6)


def arrow_down(fill):
    """The upper half is clear: there an offer stands while the tile is raised."""
    return outlined("M15.5 31V39M6 39L15.5 49L25 39Z", fill)


def giver_arrow():
    """Points to the left: from there came the tile. Small, for it lies on the face, which must still be read."""
    return outlined("M17 12L9 18L17 24ZM17 18H27", GOLD_LIGHT, 7, 3)


def ghost_ribbon():
    """Lies over the upper left corner of a tile."""
    return (path("M12 0H46L0 46V12A12 12 0 0 1 12 0Z", RED) + line("M45 1L1 45", RED_EDGE, 2) +
            group(text(0, 0, "鬼", 21, CREAM, 900), 16, 16.5, turn=-45))


def horse_glow():
    return frame(0, 0, 98, 132, 20, GOLD_LIGHT, 12, stroke_opacity=0.4) + rect(4, 4, 90, 124, 16, GOLD)


MARKS = {
    "game_mj_im_pi.png": (48, 48, ghost_ribbon()),
    "game_mj_peng_arrow.png": (36, 36, giver_arrow()),
    "game_mj_out_card_tips.png": (66, 54, pointer()),
    "game_ting1.png": (31, 54, arrow_down(GOLD)),
    "game_ting2.png": (31, 54, arrow_down(CREAM)),
    "game_mj_zhongmakuang.png": (98, 132, horse_glow()),
    "game_mj_select.png": (56, 56, frame(0, 0, 56, 56, 20, JADE_LIGHT, 5)),
    "game_mj_strip.png": (40, 40, rect(0, 0, 40, 40, 14, WELL)),
    "huhint_bg.png": (60, 60, rect(0, 0, 60, 60, 24, "#06241F", fill_opacity=0.94)),
    "game_mj_auto_1.png": (112, 60, pill_button(112, 60, "自动胡", "quiet", 26)),
    "game_mj_auto_2.png": (112, 60, pill_button(112, 60, "自动胡", "lead", 26)),
}


# ---- tiles that would win

def panel_end():
    """The cream left end of the panel, which is darker so that the tiles stand out on it."""
    return path("M24 4H80V92H24A20 20 0 0 1 4 72V24A20 20 0 0 1 24 4Z", CREAM)


WINNING_TILES = {
    "game_mj_bg_ting.png": (96, 96, rect(0, 0, 96, 96, 24, WELL) + rect(4, 4, 88, 88, 20, SAND)),
    "game_mj_bg_ting2.png": (80, 96, panel_end()),
    "game_mj_bg_ting3.png": (90, 32, text(45, 16, "剩余", 25, BROWN_SOFT, 700)),
    "game_mj_bg_ting_row.png": (100, 42, rect(0, 0, 100, 42, 16, WELL, fill_opacity=0.9) +
                                circle(28, 21, 17, "url(#gold)") + text(28, 21, "胡", 23, BROWN, 900)),
}


# ---- what can be done with a tile: gold wins, green passes

ACTIONS = {"1": ("过", "quiet"), "2": ("吃", "cream"), "3": ("碰", "cream"), "4": ("杠", "cream"), "5": ("胡", "lead"),
           "8": ("明", "cream"), "9": ("自摸", "lead"), "qg": ("胡", "lead")}


# ---- tiles in small, for the settings and beside the number of tiles left

def small_tiles():
    backs, faces = VIEWS["card_up"], VIEWS["card_operator_up"]
    for number, cloth in bodies.CLOTHS.items():
        yield resized(f"game_mj_mj{number}.png", 64, 92, backs, backs.back(cloth))
    for number, design in FACES.items():
        yield resized(f"game_mj_style{number}.png", 64, 92, faces, faces.front(bodies.CLOTHS[1], design, (0, 5)))
    yield resized("game_mj_img_round_mj.png", 22, 30, backs, backs.back(bodies.CLOTHS[1]))


def resized(name, width, height, tile, drawn):
    return picture(name, width, height, group(drawn, scale=f"{width / tile.width:.3f} {height / tile.height:.3f}"),
                   bodies.DEFS)


# ---- words over the table

WORDS = {
    (110, 110): {"peng": "碰", "gang": "杠"},
    (190, 110): {"angang": "暗杠"},
    (190, 72): {"gz": "跟庄"},  # low enough to pass under the clock
    (260, 72): {"luodi": "落地十二张"},
    (260, 130): {"liuju": "流局"},
    (180, 72): {"zm": "自摸", "qd": "七对", "hhqd": "豪华七对", "qys": "清一色", "ssy": "十三幺", "wg": "无鬼", "sg": "四鬼",
                "qianggang": "抢杠", "gb": "杠爆", "sblh": "十八罗汉", "dh": "天胡", "th": "地胡"},
}
NOTICES = {
    "im_select_gang_title.png": (300, 56, bold_word("请选择", 300, 56, 42, CREAM, FELT_TEXT)),
    "game_mj_first_out_tips.png": (440, 60, tag(440, 60, "请先出牌：点两下打出", WELL, size=38)),
    "game_mj_noma.png": (240, 90, bold_word("没中马", 240, 90, 62, CREAM, "#A9D3C4")),
}
