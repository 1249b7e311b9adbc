"""Asked for by name, but on screens that nobody reaches today."""
import math

from kit.colours import BROWN, CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, LINE, RED, SAND
from kit.draw import circle, frame, group, line, path, rect, ring, text
from kit.harbour import DUSK, harbour, wordmark
from kit.people import head
from kit.things import picture


TO_CHOOSE = ("qing", "boy", "gran", "uncle", "girl", "cap", "scholar", "beard", "panda", "cat", "dog", "rabbit",
             "tiger", "monkey")


def pictures():
    for place, who in enumerate(TO_CHOOSE, 1):
        yield picture(f"deafult_head{place}.png", 110, 110, head(who, 55, 55, 50, CREAM, 4))
    dusk, dusk_defs = harbour(DUSK)
    card = (group(dusk, -160) + rect(300, 110, 680, 500, 36, CREAM) + wordmark(424, 196, 0.86) +
            circle(440, 320, 70, SAND) +
            rect(720, 252, 200, 200, 16, "#FFF") + frame(720, 252, 200, 200, 16, LINE, 3) +
            line("M350 500H930", LINE, 2) +
            text(640, 552, "扫一扫，一起来打牌", 34, BROWN, 900))
    yield picture("common/load_img/aliance_share_bg.png", 1280, 720, card, dusk_defs)
    yield picture("common/load_img/luck_wheel_bg.png", 560, 560, wheel())
    yield picture("common/load_img/luck_wheel_btn.png", 150, 180, path("M75 4L104 66H46Z", GOLD_EDGE) +
                  circle(75, 107, 70, GOLD_EDGE) +
                  circle(75, 103, 70, "url(#gold)") + text(75, 102, "抽奖", 46, BROWN, 900))


def wheel():
    """Twelve fields, the first border at the top."""
    def edge(turn):
        return f"{280 + 252 * math.sin(turn):.2f} {280 - 252 * math.cos(turn):.2f}"

    step = math.pi / 6
    fields = "".join(path(f"M280 280L{edge(place * step)}A252 252 0 0 1 {edge((place + 1) * step)}Z",
                          "#FFF" if place % 2 else "#F7E3B4")
                     for place in range(12))
    lamps = "".join(circle(280 + 266 * math.sin(place * step / 2), 280 - 266 * math.cos(place * step / 2), 6,
                           GOLD_LIGHT) for place in range(24))
    return circle(280, 280, 278, RED) + fields + lamps + ring(280, 280, 252, GOLD, 5)
