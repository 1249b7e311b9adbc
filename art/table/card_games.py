"""Buttons, words and marks of Dou Dizhu and Chu Dadi."""
from kit.colours import (BROWN, CREAM, CREAM_EDGE, FELT_TEXT, GOLD, GOLD_LIGHT, JADE, JADE_LIGHT, RED, RED_EDGE, SHADOW,
                         WELL)
from kit.draw import circle, frame, group, line, path, rect, ring, text
from table.parts import bold_word, pictures, pill_button, soft_strip, stamp, tag

FOLDER = "game_common/doudizhu/landloard/"


def things():
    yield from pictures({f"{name}.png": (176, 74, pill_button(176, 74, words, rank, 34))
                         for name, (words, rank) in ACTIONS.items()})
    yield from pictures({f"{name}.png": (width, 64, bold_word(words, width, 64, 48, *colours))
                         for name, (words, width, *colours) in SAID.items()})
    yield from pictures(MARKS)
    yield from pictures({f"im_dianchi_tiao{bars}.png": (40, 20, battery(bars)) for bars in range(5)})
    yield from pictures(CHU_DADI)
    yield from pictures(NINE_CARDS)


ACTIONS = {
    "landloard_btn_buchu": ("不出", "quiet"), "landloard_btn_tip": ("提示", "cream"),
    "landloard_btn_outcard": ("出牌", "lead"), "landloard_btn_yaobuqi": ("要不起", "quiet"),
    "landloard_btn_bujiao": ("不叫", "quiet"), "common_btn_score_1": ("1分", "cream"),
    "common_btn_score_2": ("2分", "cream"), "common_btn_score_3": ("3分", "lead"),
    "ddz_bt_call_landlord": ("叫地主", "lead"), "ddz_bt_rob_landlord": ("抢地主", "lead"),
    "ddz_bt_rob_no": ("不抢", "quiet"), "ddz_bt_open": ("明牌", "lead"), "ddz_bt_open_no": ("不明牌", "quiet"),
}

# What a player said, at his seat: cream for no, gold for a call.
NO = CREAM, "#A9D3C4"
SAID = {
    "landloard_img_buchu": ("不出", 150, *NO), "landloard_img_score_0": ("不叫", 150, *NO),
    "landloard_btn_buqiang": ("不抢", 150, *NO), "landloard_img_score_1": ("1分", 150),
    "landloard_img_score_2": ("2分", 150), "landloard_img_score_3": ("3分", 150),
    "im_jiaodizhu": ("叫地主", 200), "im_qiangdizhu": ("抢地主", 200),
}


def alarm_clock():
    """The lamp of the card table; the client writes the seconds on its face."""
    feet = line("M24 70L17 83M60 70L67 83", CREAM, 7)
    bell = path("M-16 8A16 16 0 0 1 16 8Z", GOLD)
    bells = group(bell, 17, 17, turn=-38) + group(bell, 67, 17, turn=38)
    return (feet + bells + rect(38.5, 5, 7, 12, 3, CREAM) + circle(42, 47, 35, CREAM) + circle(42, 47, 29.5, WELL) +
            ring(42, 47, 25, "#7FD0AE", 3, stroke_opacity=0.6))


def siren(lit):
    """The alarm lamp over a hand that is almost empty."""
    rays = "".join(group(line("M0 -37V-46", GOLD_LIGHT, 6), 50, 56, turn=turn) for turn in (-75, -45, -15, 15, 45, 75))
    glass = path("M22 74V52A28 28 0 0 1 78 52V74Z", "#F0573C" if lit else "#8E2F20")
    shine = line("M32 60V53A18 18 0 0 1 40 38", "#FFD9C8" if lit else "#B0574A", 5)
    lamp = circle(50, 56, 10, GOLD_LIGHT) if lit else circle(50, 56, 8, "#6E2418")
    foot = rect(14, 72, 72, 16, 6, CREAM) + rect(14, 82, 72, 6, 3, CREAM_EDGE)
    return group((rays if lit else "") + glass + lamp + shine + foot, scale=0.56)


def hat(x, y, scale):
    """The landlord's cap with its red knob, 56 wide."""
    return group(path("M-23 12C-23 -10 -12 -18 0 -18C12 -18 23 -10 23 12Z", "#25333B") +
                 line("M0 -17V8M-9 -15Q-14 -4 -13 8M9 -15Q14 -4 13 8", "#3D4F58", 2.4) +
                 rect(-26, 8, 52, 11, 5, GOLD) + circle(0, 13.5, 4, JADE) + circle(0, -20, 5.4, RED), x, y, scale)


def corner_badge():
    """Over the lower right corner of a played card."""
    return path("M56 0V44A12 12 0 0 1 44 56H0Z", RED) + line("M55 1L1 55", RED_EDGE, 2) + hat(36, 38, 0.52)


def corner_ribbon():
    """Over the upper right corner of a hand card."""
    return (path("M22 0H78A12 12 0 0 1 90 12V68Z", RED) + line("M23 1L89 67", RED_EDGE, 2) +
            group(text(0, 0, "地主", 22, CREAM, 900), 64, 25, turn=45))


def battery(bars):
    colour = FELT_TEXT if bars else "#E0654F"
    cells = "".join(rect(5 + 7.2 * bar, 5, 5.4, 10, 1.6, "#7FD0AE") for bar in range(bars))
    last_drop = rect(5, 5, 5.4, 10, 1.6, colour)
    return frame(1, 1, 35, 18, 6, colour, 2.4) + rect(37, 6, 3, 8, 1.5, colour) + (cells or last_drop)


def notice(words):
    return soft_strip(420, 56, "#06241F", 0.86, 0.14) + text(210, 28, words, 29, CREAM, 700)


MARKS = {
    "card_mat.png": (68, 68, rect(0, 0, 68, 68, 32, "#1C6B58")),
    "landloard_clock.png": (84, 88, alarm_clock()),
    f"{FOLDER}warn1.png": (56, 56, siren(False)),
    f"{FOLDER}warn2.png": (56, 56, siren(True)),
    f"{FOLDER}time_mask.png": (100, 100, circle(50, 50, 50, SHADOW, fill_opacity=0.62)),
    "icon_landlord_1.png": (56, 56, corner_badge()),
    "icon_landlord_2.png": (90, 90, corner_ribbon()),
    "icon_landlord_3.png": (56, 56, hat(28, 32, 1)),
    "im_landlord.png": (64, 34, tag(64, 34, "地主", CREAM, RED, 23)),
    "common_img_level_1.png": (110, 36, tag(110, 36, "新手场", JADE_LIGHT)),
    "common_img_level_2.png": (110, 36, tag(110, 36, "初级场", "#2F6A9C")),
    "common_img_level_3.png": (110, 36, tag(110, 36, "中级场", "#7A5AA6")),
    "common_img_level_4.png": (110, 36, tag(110, 36, "高级场", RED)),
    "im_chuntian1.png": (84, 44, tag(84, 44, "春天", JADE_LIGHT, size=27)),
    "im_daochun1.png": (84, 44, tag(84, 44, "反春", "#C06A2B", size=27)),
    "im_mingpai1.png": (84, 44, tag(84, 44, "明牌", "#2F6A9C", size=27)),
    "niuniu_scene/im_meiyoudapai.png": (420, 56, notice("没有牌能大过上家")),
    "niuniu_scene/im_notype.png": (420, 56, notice("牌型不符合规则")),
}


# ---- Chu Dadi

def sort_button(words):
    arrows = line("M14 37V18M9 23L14 17L19 23M27 17V36M22 31L27 37L32 31", BROWN, 3.4)
    return (rect(0, 6, 128, 54, 20, CREAM_EDGE) + rect(0, 0, 128, 54, 20, CREAM) + group(arrows, 2) +
            text(80, 27, words, 23, BROWN, 800))


RAISE = {2: "对子", 3: "三条", 4: "顺子", 5: "同花", 6: "葫芦", 7: "铁支", 8: "同花顺"}

CHU_DADI = {
    "cdd_btn_sort_num.png": (128, 60, sort_button("按大小")),
    "cdd_btn_sort_color.png": (128, 60, sort_button("按花色")),
    **{f"cdd_btn_tips_{kind}.png": (100, 52, pill_button(100, 52, words, "cream", 26))
       for kind, words in RAISE.items()},
    "cdd_one_card_tips.png": (420, 44, soft_strip(420, 44, "#06241F", 0.86, 0.06) +
                              text(210, 22, "下家只剩一张牌，单牌须出最大", 25, CREAM, 700)),
    "cdd_baodan.png": (60, 28, tag(60, 28, "报单", RED, size=19)),
    "img_tuoshou.png": (120, 64, bold_word("脱手", 120, 64, 50)),
    "cdd_chengbao.png": (90, 60, stamp(90, 60, "承包", RED, 28)),
}


# ---- the nine-card game, which no table offers today

COMBINATIONS = "对子", "同花", "顺子", "同花顺", "三条"

NINE_CARDS = {
    **{f"game_bj/operate/im_type_{kind}.png": (90, 34, tag(90, 34, words, JADE)) for kind,
       words in enumerate(COMBINATIONS, 1)},
    **{f"game_res/game_old/game_bj/im_special_{kind}.png": (132, 44, tag(132, 44, words, GOLD, BROWN))
       for kind, words in enumerate(("全红", "全黑", "三顺子"), 1)},
    "game_res/game_old/game_bj/im_card_frame.png": (110, 136,
                                                    frame(1, 1, 108, 134, 12, FELT_TEXT, 3, stroke_dasharray="9 7")),
    "game_common/game_chatting/im_imagebg_poker.png": (500, 200, rect(0, 0, 500, 200, 24, WELL, fill_opacity=0.9)),
}
