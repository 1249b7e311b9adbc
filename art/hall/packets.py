"""Red packets: the button that counts down to them, the packet itself, and the invitation to earn one."""
from kit.colours import BROWN, CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, INK, RED, RED_EDGE, SHADOW
from kit.draw import circle, clipped, ellipse, gradient, group, line, path, rect, ring, shadow, text
from kit.things import picture
from kit.treasures import coin, coin_pile, red_packet
from table.figures import INGOT, ROBE, WEALTH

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
    yield picture("redpacket_caishen.png", 260, 260, god_of_wealth())
    yield picture("redpacket_yun1.png", 180, 90, cloud())
    yield picture("redpacket_yun2.png", 180, 90, group(cloud(), 180, 0, "-1 1"))
    yield picture("redpacket_btn_get.png", 130, 130, circle(65, 69, 58, GOLD_EDGE) + circle(65, 63, 58, "url(#gold)") +
                  circle(65, 63, 49, "none", stroke=GOLD_EDGE, stroke_width=2.5, stroke_opacity=0.55) +
                  text(65, 62, "开", 62, BROWN, 900))
    yield picture("activity_redpacket_bg.png", 760, 520, invitation(), gradient("evening", "#2A6C74", "#123F49"))


def ribbon(fill, edge):
    return rect(0, 4, 110, 30, 15, edge) + rect(0, 0, 110, 30, 15, fill)


def god_of_wealth():
    """The one who also appears at the tables; here he leans over the packet."""
    return group(ROBE.body + group(WEALTH.body, 0, -90) + group(INGOT.body, 0, 4, 1.1), 130, 180, 1.1)


def large_packet():
    """Closed; head and name lie on its plain middle, the button below."""
    flap = "M0 0H400V104Q200 200 0 104Z"
    body = (rect(0, 0, 400, 510, 34, RED) + group(harbour_waves(), 0, 452) +
            group(path(flap, RED_EDGE, fill_opacity=0.35), 0, 7) + path(flap, FLAP) +
            line("M0 104Q200 200 400 104", GOLD, 3.5))
    return group(shadow(0, 0, 400, 520, 34, 1.6) + rect(0, 8, 400, 512, 34, RED_EDGE) +
                 clipped(body, rect(0, 0, 400, 510, 34, "#000"), "packet"), 10, 4)


def harbour_waves():
    """Three rows, the nearer over the farther, pressed into the paper."""
    wave = circle(0, 0, 38, RED, stroke=FLAP, stroke_width=3) + ring(0, 0, 27, FLAP, 3) + ring(0, 0, 16, FLAP, 3)
    return "".join(group(wave, x, 20 * row) for row in range(4) for x in range(40 * (row % 2), 440, 80))


def cloud():
    """A curled cloud as on old prints; it drifts in from the left."""
    outline = "M12 74C-2 74 0 52 18 52C14 30 44 22 54 38C58 14 100 10 106 36C122 26 144 36 140 54C160 50 172 66 160 74Z"
    curls = line("M56 60A13 13 0 1 0 41 47M113 62A15 15 0 1 0 97 45M22 64H34M62 64H96M124 64H146", GOLD, 4.5)
    return path(outline, GOLD_EDGE, transform="translate(0 5)") + path(outline, GOLD_LIGHT) + curls


def invitation():
    """Words above, coins and packets in the middle, room for a button below."""
    ground = rect(0, 0, 740, 494, 36, "url(#evening)")
    light = path("M370 -40L-60 520H800Z", "#FFF3C9", fill_opacity=0.1)
    behind = ellipse(370, 356, 290, 15, SHADOW, fill_opacity=0.3) + "".join(
        red_packet(370 + 104 * side, 254, 168, 12 * side) + coin_pile(370 + 206 * side, 344, 6, 82) for side in (-1, 1))
    front = (rect(284, 152, 172, 204, 28, SHADOW, fill_opacity=0.28) + red_packet(370, 250, 204) +
             coin_pile(248, 350, 3, 82) + coin_pile(492, 350, 3, 82) + coin(288, 326, 32) + coin(452, 326, 32))
    words = text(370, 74, "玩金币场，开红包", 52, CREAM, 900)
    return group(shadow(0, 0, 740, 494, 36, 1.6) + clipped(ground + light + behind + front,
                                                           rect(0, 0, 740, 494, 36, "#000"), "ground") + words, 10, 4)
