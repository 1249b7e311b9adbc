"""Pictures of the older table panels, which no table shows."""
from kit.colours import BROWN, GOLD, GOLD_LIGHT, JADE, SAND
from kit.draw import group, ring, text
from table.parts import bold_word, pictures, round_button, tag

ANIMATIONS, VOTE = "game_res/game_old/game_scene/ani/", "game_common/common_ui/dissolution/"
OPERATIONS = dict(enumerate("过吃碰杠胡", 1))


def things():
    yield from pictures({f"{ANIMATIONS}ani_0_{step}.png": (200, 200, ring(100, 100, 44 * step, GOLD, 14 / step))
                         for step in (1, 2)})
    for code, word in OPERATIONS.items():
        yield from pictures({f"{ANIMATIONS}op_{code}.png":
                             (110, 110, round_button(110, word, "lead" if word == "胡" else "cream"))})
        if code > 1:
            yield from pictures({f"{ANIMATIONS}ani_{code}_{step}.png": (200, 200, bold_word(word, 200, 200, 30 * step))
                                 for step in (3, 4, 5)})
    digits = "".join(group(text(17, 20, sign, 40, GOLD_LIGHT, 900), 34 * place) for place, sign in enumerate("0123456789+"))
    yield from pictures({
        f"{ANIMATIONS}score_digits.png": (374, 40, digits),
        f"{VOTE}im_waitting.png": (132, 36, tag(132, 36, "等待选择", SAND, BROWN)),
        f"{VOTE}im_agree.png": (132, 36, tag(132, 36, "已同意", JADE)),
        f"{VOTE}im_waiting_other_tips.png": (300, 48, tag(300, 48, "请等待其他玩家选择", SAND, BROWN, 25))})
