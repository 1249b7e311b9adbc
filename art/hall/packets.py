"""Red packets: the button that counts down to them, the packet itself, and the invitation to earn one."""
from kit.colours import BROWN, CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, INK, RED, RED_EDGE
from kit.draw import circle, clipped, gradient, group, line, path, rect, shadow, text
from kit.people import god_of_wealth
from kit.things import picture
from kit.treasures import coin, coin_pile, red_packet

FLAP = "#D95F47"


def pictures():
    yield picture("hall_hb_btn.png", 100, 100, circle(50, 54, 44, RED_EDGE) + circle(50, 50, 44, GOLD) +
                  circle(50, 50, 39, RED) +
                  circle(50, 50, 32, FLAP, fill_opacity=0.5))
    yield picture("hall_hb_show.png", 70, 84, red_packet(35, 41, 66, -6))
    yield picture("hall_hb_finish.png", 110, 34, ribbon(GOLD, GOLD_EDGE) + text(55, 15.5, "可领取", 21, BROWN, 900))
    yield picture("hall_hb_num.png", 110, 34, ribbon(INK, "#0B2C35") + text(12, 15.5, "再玩", 19, CREAM, 700, "start") +
                  text(98, 15.5, "局", 19, CREAM, 700, "end"))
    yield picture("redpacket_content.png", 420, 540, large_packet())
    yield picture("redpacket_caishen.png", 260, 260, god_of_wealth(130, 6, 1.18))
    yield picture("redpacket_yun1.png", 180, 90, cloud())
    yield picture("redpacket_yun2.png", 180, 90, group(cloud(), 180, 0, "-1 1"))
    yield picture("redpacket_btn_get.png", 130, 130, circle(65, 69, 58, GOLD_EDGE) + circle(65, 63, 58, "url(#gold)") +
                  circle(65, 63, 49, "none", stroke=GOLD_EDGE, stroke_width=2.5, stroke_opacity=0.55) +
                  text(65, 62, "开", 62, BROWN, 900))
    yield picture("activity_redpacket_bg.png", 760, 520, invitation(), gradient("evening", "#2A6C74", "#123F49"))


def ribbon(fill, edge):
    return rect(0, 4, 110, 30, 15, edge) + rect(0, 0, 110, 30, 15, fill)


def large_packet():
    """Closed; head and name lie on its plain middle, the button below."""
    body = (rect(0, 0, 400, 510, 34, RED) + path("M0 0H400V104Q200 200 0 104Z", FLAP) +
            line("M0 106Q200 202 400 106", RED_EDGE, 3, stroke_opacity=0.45) +
            "".join(line(f"M{x} 440Q{x + 25} 412 {x + 50} 440T{x + 100} 440", GOLD, 3, stroke_opacity=0.35)
                    for x in (0, 100, 200, 300)) +
            "".join(line(f"M{x} 466Q{x + 25} 438 {x + 50} 466T{x + 100} 466", GOLD, 3, stroke_opacity=0.2)
                    for x in (0, 100, 200, 300)))
    return group(shadow(0, 0, 400, 520, 34, 1.6) + rect(0, 8, 400, 512, 34, RED_EDGE) +
                 clipped(body, rect(0, 0, 400, 510, 34, "#000"), "packet"), 10, 4)


def cloud():
    """A curled cloud as on old prints; it drifts in from the left."""
    outline = "M12 74C-2 74 0 52 18 52C14 30 44 22 54 38C58 14 100 10 106 36C122 26 144 36 140 54C160 50 172 66 160 74Z"
    curls = line("M54 58A12 12 0 1 0 40 46M112 60A14 14 0 1 0 96 44M20 64H150", GOLD_EDGE, 3.6)
    return path(outline, GOLD_LIGHT, stroke=GOLD_EDGE, stroke_width=3.6, stroke_linejoin="round") + curls


def invitation():
    """Words above, coins and packets in the middle, room for a button below."""
    ground = rect(0, 0, 740, 494, 36, "url(#evening)")
    light = path("M370 -40L-60 520H800Z", "#FFF3C9", fill_opacity=0.1)
    shown = (red_packet(262, 250, 150, -14) + red_packet(478, 250, 150, 14) + red_packet(370, 232, 184) +
             coin_pile(180, 326, 4, 84) + coin_pile(560, 326, 4, 84) + coin(250, 328, 26) + coin(494, 330, 26) +
             coin(372, 340, 30))
    words = text(370, 74, "玩金币场，开红包", 52, CREAM, 900)
    return group(shadow(0, 0, 740, 494, 36, 1.6) + clipped(ground + light + shown, rect(0, 0, 740, 494, 36, "#000"),
                                                           "ground") + words, 10, 4)
