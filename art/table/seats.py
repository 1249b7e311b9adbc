"""What stands at the seats and along the edges of every table."""
from kit.colours import BROWN, CREAM, FELT_TEXT, GOLD, GOLD_EDGE, GOLD_LIGHT, JADE, JADE_LIGHT, LIGHT, SHADOW, WELL
from kit.draw import circle, frame, group, line, path, rect, ring, text
from kit.signs import sign
from table.parts import pictures, sign_button, soft_strip, tag

AWAY, AUTO = "#5E6E6B", "#2F6A9C"
RED_SIGNAL, ORANGE, YELLOW, GREEN = "#E0654F", "#E8963F", "#EFC14B", "#7FD0AE"


def things():
    yield from pictures(SEATS)
    yield from pictures(DEVICE)
    yield from pictures({name: (70, 70, sign_button(which, 70)) for name, which in BUTTONS.items()})
    yield from pictures({f"game_mj_tab_{name}.png": (170, 56, menu_row(which, words))
                         for name, (which, words) in SIDE_MENU.items()})
    yield from pictures(RECORDING)
    yield from pictures({f"volume{level}.png": (50, 110, loudness(level)) for level in range(1, 6)})
    yield from pictures({f"record_btn_{name}.png": (72, 72, sign_button(which, 72)) for name, which in REPLAY.items()})
    yield from pictures({"record_btn_play_on.png": (72, 72, sign_button("pause", 72, BROWN, "url(#gold)"))})


def plate():
    return rect(0, 0, 120, 160, 24, WELL, fill_opacity=0.62)


def turn_frame():
    """Gold says whose turn it is. Stretches: all that is round lies within 30 px of the corners."""
    return (frame(0, 0, 110, 110, 30, GOLD_LIGHT, 10, stroke_opacity=0.28) + frame(3, 3, 104, 104, 27, GOLD, 5))


def phrase_bubble():
    """Stretches, 15 px on each side stay: the tail is the lower left corner."""
    return path("M14 1H65A13 13 0 0 1 78 14V40A13 13 0 0 1 65 53H14L3 57Q1 57 1 55V14A13 13 0 0 1 14 1Z", CREAM)


def notice(width, height, which, words, size):
    """A sign and a word that belong to the whole table."""
    return (rect(0, 0, width, height, height / 2, WELL, fill_opacity=0.86) +
            sign(which, height * 0.62, height / 2, height / 78) +
            text(height * 1.05, height / 2, words, size, CREAM, 700, "start"))


def shuffling_hands():
    """Two hands from above that stir: neither tiles nor cards."""
    fingers = line("M-7 -3L-10 -15M-1.5 -5L-3 -19M4 -5L5 -18M9.5 -2L13 -13", CREAM, 5.4)
    hand = fingers + rect(-10, -6, 22, 19, 9, CREAM) + line("M-9 6L-16 0", CREAM, 5.4)
    stir = line("M-25 -14A29 29 0 0 1 -10 -25M25 16A29 29 0 0 1 10 26", LIGHT, 3.6)
    return group(hand, -13, 4, 0.84, 24) + group(hand, 14, -3, "-.84 .84", -24) + stir


def shuffling():
    return (rect(0, 0, 260, 70, 35, WELL, fill_opacity=0.86) + group(shuffling_hands(), 54, 35, 0.94) +
            text(100, 35, "洗牌中...", 30, CREAM, 700, "start"))


SEATS = {
    "game_mj_portrait_bg.png": (120, 160, plate()),
    "im_curturn.png": (110, 110, turn_frame()),
    "seat_ring.png": (84, 84, ring(42, 42, 39.5, CREAM, 5)),
    "seat_ring_turn.png": (88, 88, ring(44, 44, 40, GOLD, 8)),
    "im_banker.png": (40, 40, circle(20, 21.5, 18, GOLD_EDGE) + circle(20, 19, 18, "url(#gold)") +
                      text(20, 19, "庄", 24, BROWN, 900)),
    "im_ready.png": (84, 40, tag(84, 40, "准备", JADE_LIGHT, size=24)),
    "im_offline.png": (70, 32, tag(70, 32, "离线", AWAY)),
    "im_tuoguan.png": (70, 32, tag(70, 32, "托管", AUTO)),
    "im_voice.png": (50, 50, circle(25, 25, 25, JADE) + sign("sound", 24, 25, 0.72)),
    "im_text_chatting.png": (79, 58, phrase_bubble()),
    "game_tips.png": (809, 34, soft_strip(809, 34, "#06241F")),
    "im_xipaiing.png": (260, 70, shuffling()),
    "im_state_seeing.png": (240, 50, notice(240, 50, "watching", "观战中...", 26)),
    "im_auto_mask.png": (404, 70, notice(404, 70, "robot", "托管中，正在替您打牌", 30)),
}


# ---- the bar with battery and signal

def signal(bars):
    """Three bars; their colour says how good the line is."""
    colour = (RED_SIGNAL, ORANGE, YELLOW, GREEN)[bars]
    steps = "".join(rect(2 + 10 * bar, 15 - 6 * bar, 7, 8 + 6 * bar, 2, colour if bar < bars else FELT_TEXT,
                         fill_opacity=1 if bar < bars else 0.3) for bar in range(3))
    return steps + (line("M3 3L10 10M10 3L3 10", colour, 3) if not bars else "")


BATTERY_CASE = frame(1, 1, 35, 18, 6, FELT_TEXT, 2.4) + rect(37, 6, 3, 8, 1.5, FELT_TEXT)
LIGHTNING = path("M9.5 1.5L3 11H7.5L6.5 18.5L13 8.5H8.5Z", GOLD_LIGHT, stroke=WELL, stroke_width=2,
                 stroke_linejoin="round", paint_order="stroke")

DEVICE = {
    **{f"wifi_ico{bars}.png": (32, 24, signal(bars)) for bars in range(4)},
    "loadingbar_power_bg.png": (40, 20, BATTERY_CASE),
    "loadingbar_power.png": (32, 14, rect(2, 1.6, 28, 10.8, 3.4, GREEN)),
    "im_chongdian.png": (16, 20, LIGHTNING),
}


# ---- buttons

BUTTONS = {"game_mj_btn_chat.png": "chat", "icon_voice_1.png": "voice", "game_mj_voice.png": "voice",
           "game_mj_btn_more.png": "menu", "game_mj_btn_setting.png": "settings", "game_mj_btn_rule.png": "rules",
           "game_mj_btn_gps.png": "place", "game_mj_btn_cheat.png": "check_players", "game_mj_btn_task.png": "tasks"}
SIDE_MENU = {"dismiss": ("dissolve", "解散房间"), "quit": ("quit", "离开房间"), "rule": ("rules", "玩法规则"),
             "setting": ("settings", "游戏设置")}
REPLAY = {"rewind": "step_back", "play": "play", "forward": "step_on", "exit": "quit"}


def menu_row(which, words):
    return (rect(0, 0, 170, 56, 18, WELL) + sign(which, 32, 28, 0.68) +
            text(57, 28, words, 25, CREAM, 700, "start"))


# ---- speaking

def recording_plate(middle, words):
    return rect(0, 0, 260, 260, 36, SHADOW, fill_opacity=0.97) + middle + text(130, 222, words, 20, CREAM, 500)


def loudness(level):
    return "".join(rect(3, 93 - 23 * bar, 24 + 5 * bar, 14, 5, LIGHT if bar < level else CREAM,
                        fill_opacity=1 if bar < level else 0.22) for bar in range(5))


RECORDING = {
    "yuyin.png": (260, 260, recording_plate(sign("voice", 88, 118, 2.3), "手指上滑，取消发送")),
    "yuying2.png": (260, 260, recording_plate(sign("undo", 130, 122, 2.1), "松开手指，取消发送")),
}
