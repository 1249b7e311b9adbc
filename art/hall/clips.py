"""What moves by itself in the hall. One thing a screen is seen to move without being touched; whatever else loops is so
slow and faint that one has to look for it."""
from hall.common import wechat
from hall.ways import MARGIN, SMALL
from kit.clips import clip, part, twinkle
from kit.colours import BROWN, CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, INK, JADE, LIGHT, RED
from kit.draw import circle, ellipse, frame, glow, gradient, group, line, path, rect, text
from kit.harbour import HORIZON, beam, gull
from kit.things import picture
from kit.treasures import red_packet
from tiles import bodies

FOLDER = "common/animation/"
WAITING = "正在匹配玩家"


def drawn(name, width, height, body, defs=""):
    """A picture that only clips use."""
    return picture(f"clip_{name}.png", width, height, body, defs, "common/sprite_frame/common")


def things():
    yield from lights()
    yield from waiting()
    yield from harbour_life()
    yield from hints()
    yield from cards_to_notice()
    yield from awards()
    yield from dormant()


def lights():
    """Spots and stripes of light that several clips share."""
    yield drawn("spark", 64, 64, circle(32, 32, 32, "url(#spark)") + path("M32 4L35.500 28.500L60 32L35.500 35.500L32 60L28.500 35.500L4 32L28.500 28.500Z", "#FFF9E0"),
                glow("spark", "#FFF3C9A0", "#FFF3C900"))
    yield drawn("sheen", 90, 126, path("M42 0H90L48 126H0Z", "url(#sheen)"), gradient("sheen", "#FFFFFF00", "#FFFFFFB0", "#FFFFFF00", across=True))
    yield drawn("glint", 60, 4, rect(0, 0, 60, 4, 2, "#FFF3D6"))


def waiting():
    """A dark plate: tiles that rise in turn, and room for a line of text below them."""
    yield drawn("tile", 30, 44, group(bodies.face_up(76, 112, 12, bodies.CLOTHS[1]) + circle(38, 50, 15, JADE), 0, 0, 30 / 76), bodies.DEFS)
    yield drawn("waiting", 420, 132, rect(0, 0, 420, 132, 32, INK, fill_opacity=0.92))
    rising = [part("clip_tile.png", 38 * place - 57, 36, move=[(0, [0, 0]), (0.15 * place, [0, 0], "out"), (0.15 * place + 0.2, [0, 9], "in"),
                                                               (0.15 * place + 0.5, [0, 0])]) for place in range(4)]
    yield clip(f"{FOLDER}quanjuloading.json", 420, 132, loading=(1.6, part("clip_waiting.png", 0, 16), *rising))

    for place, letter in enumerate(WAITING):
        yield drawn(f"waiting_{place}", 50, 56, text(25, 28, letter, 44, CREAM, 900, stroke=INK, stroke_width=7, stroke_linejoin="round", paint_order="stroke"))
    hopping = [part(f"clip_waiting_{place}.png", 50 * place - 125, 0, move=[(0, [0, 0]), (0.12 * place, [0, 0], "out"), (0.12 * place + 0.18, [0, 10], "in"),
                                                                           (0.12 * place + 0.36, [0, 0])]) for place in range(len(WAITING))]
    yield clip(f"{FOLDER}pipeiwenzidonghua.json", 420, 80, pipeiwenzidonghua=(2.4, *hopping))


def harbour_life():
    horizon = 720 - HORIZON                     # from the lower edge of the screen
    # Drawn at half its size: light needs no sharp edges, and the sheets stay small.
    yield drawn("beam", 420, 120, group(beam(420, -54, 54, "url(#beam)"), 0, 60), gradient("beam", "#FFF3C9E6", "#FFF3C900", across=True))
    yield drawn("ship", 40, 14, ellipse(20, 7, 20, 6, "url(#ship)") + circle(20, 6, 2.2, "#FFF9E0"), glow("ship", "#FFF3C990", "#FFF3C900"))
    yield drawn("gull", 64, 30, gull(32, 17))

    # The clips are put where these counts start: the lobby's corners and the middle of its sky.
    corner = horizon + 4 - 720
    yield clip(f"{FOLDER}anim/wofa/woliuxin.json", 600, 400, woliuxin=(90, part(
        "clip_ship.png", 0, corner, move=[(0, [-20, 0]), (90, [-760, 0])], opacity=[(0, 0), (8, 200), (80, 200), (90, 0)])))
    stars = [part("clip_spark.png", x, y, scale=[(0, size)], opacity=twinkle(start, 5, 90))
             for x, y, size, start in ((-250, 92, 0.26, 0), (120, 112, 0.2, 4), (330, 64, 0.24, 8))]
    yield clip(f"{FOLDER}anim/wofa/xinxinshan.json", 1280, 300, xinxinshan=(14, *stars))
    yield clip("common/dlg/login/anim/woqdhb.json", 500, 400, woqdhb=(40, part(
        "clip_gull.png", 0, 0, scale=[(0, 0.5), (12, 0.8)], rotate=[(0, 8), (6, -6, "in_out"), (12, 6)], move=[(0, [-40, -60], "out"), (12, [560, -190]), (12.1, [-80, 60])])))
    glints = [part("clip_glint.png", x, y, scale=[(0, [size, 1])], opacity=twinkle(start, 4, 120))
              for x, y, size, start in ((150, -460, 1, 0), (236, -474, 0.7, 2.5), (310, -462, 0.9, 5))]
    yield clip(f"{FOLDER}anim/wofa/wothhbly.json", 500, 400, wothhbly=(9, *glints))
    # From the place that the lobby gives it, 100 from the left at 85 % of the height, down to the lamp.
    yield clip(f"{FOLDER}anim/wofa/xnyh.json", 400, 400, xnyh=(6, part(
        "clip_beam.png", 28, 420 - 612, anchor=[0, 0.5], scale=[(0, 2)], rotate=[(0, -1.5, "in_out"), (3, 1.5, "in_out"), (6, -1.5)])))


def hints():
    width, height = SMALL
    sweep = part("clip_sheen.png", 0, 2, move=[(0, [45 - width / 2, 0], "in_out"), (0.9, [width / 2 - 45, 0])],
                 opacity=[(0, 0), (0.2, 190), (0.7, 190), (0.9, 0)])
    yield clip(f"{FOLDER}hall/kuaisukaishi.json", width + 2 * MARGIN, height, kuaisukaishi=(1, sweep))
    yield drawn("ring", 70, 70, circle(35, 35, 32, "none", stroke=GOLD, stroke_width=5))
    yield drawn("hand", 70, 84, hand())
    tap = part("clip_hand.png", 14, -34, rotate=[(0, 0, "out"), (0.2, -7, "in_out"), (0.5, 0), (1.4, 0)],
               move=[(0, [4, -6], "out"), (0.2, [0, 0], "in_out"), (0.5, [4, -6]), (1.4, [4, -6])])
    spread = part("clip_ring.png", 0, 0, scale=[(0, 0.2), (0.2, 0.2, "out"), (0.8, 1)], opacity=[(0, 0), (0.2, 255), (0.8, 0)])
    yield clip(f"{FOLDER}hall/shouzhidianji.json", 110, 110, shouzhidianji=(1.4, spread, tap))
    yield drawn("shop_light", 16, 16, circle(8, 8, 7.5, LIGHT))
    yield clip(f"{FOLDER}shangcheng.json", 80, 80, shangcheng=(4, part(
        "clip_shop_light.png", 0, 5, scale=[(0, 0.82, "in_out"), (2, 1, "in_out"), (4, 0.82)])))
    yield drawn("bubbles", 60, 48, wechat(28, 23))
    yield clip(f"{FOLDER}weixinkuaisularen_btn.json", 56, 48, weixinkuaisularen_btn=(3, part(
        "clip_bubbles.png", scale=[(0, 0.78, "in_out"), (1.5, 0.84, "in_out"), (3, 0.78)])))
    packet = part("clip_packet.png", rotate=[(0, 0), (0.1, -7), (0.2, 7), (0.3, -5), (0.4, 5), (0.5, 0), (2.4, 0)])
    yield drawn("packet", 70, 84, red_packet(35, 41, 72))
    yield clip(f"{FOLDER}pa_hb.json", 100, 120, pz_hb=(2.4, packet, part("clip_spark.png", 22, 26, opacity=twinkle(0.6, 1.2, 255))))


def hand():
    """Its finger points to the upper left."""
    skin, edge = "#F3C9A2", BROWN
    outline = ("M12 6C17 1 24 4 26 10L34 34C42 32 48 36 50 40C56 38 61 42 62 47C66 47 69 51 68 57C67 70 60 80 50 82L34 82"
               "C26 78 16 64 10 56C6 50 14 45 19 50L25 56L11 16C10 12 10 8 12 6Z")
    return path(outline, skin, stroke=edge, stroke_width=3, stroke_linejoin="round") + line("M36 36L38 48M50 42L51 52", edge, 2.4)


def run_around(width, height, seconds, start=0):
    """A spark that follows the edge of a card once, clockwise from the upper left."""
    x, y = width / 2, height / 2
    side = seconds * width / (width + height) / 2
    stops = [(start, [-x, y]), (start + side, [x, y]), (start + seconds / 2, [x, -y]), (start + seconds / 2 + side, [-x, -y]), (start + seconds, [-x, y])]
    return part("clip_spark.png", move=stops, opacity=[(0, 0), (start, 0), (start + 0.1, 255), (start + seconds - 0.1, 255), (start + seconds, 0)])


def cards_to_notice():
    """Light that runs around a card or over it."""
    yield drawn("stake_frame", 308, 226, frame(2, 2, 304, 222, 30, GOLD_LIGHT, 4))
    yield clip(f"{FOLDER}hall/changcixuanzhongkuang.json", 340, 260, newAnimation=(1.6, part(
        "clip_stake_frame.png", 0, 5, opacity=[(0, 150), (0.8, 255), (1.6, 150)]), run_around(300, 218, 1.5)))
    yield clip(f"{FOLDER}qyq_xiankaibiaozhi.json", 380, 400, qyq_xiankaibiaozhi=(6, run_around(356, 376, 3)))
    yield drawn("vip", 74, 74, path("M0 22A22 22 0 0 1 22 0H74L0 74Z", RED) + group(text(0, 0, "VIP", 23, CREAM, 900), 26, 26, 1, -45))
    yield clip(f"{FOLDER}shop_viplabel.json", 74, 74, shop_viplabel=(2, part("clip_vip.png"), part("clip_spark.png", -14, 18, scale=[(0, 0.5)], opacity=twinkle(0, 1, 255))))
    yield drawn("plate_sheen", 60, 64, path("M28 0H60L32 64H0Z", "url(#sheen)"), gradient("sheen", "#FFFFFF00", "#FFFFFFC0", "#FFFFFF00", across=True))
    yield clip(f"{FOLDER}shop_shangpindi.json", 230, 66, shop_jiantou=(1.4, part(
        "clip_plate_sheen.png", move=[(0, [-84, 0], "in_out"), (1, [84, 0])], opacity=[(0, 0), (0.2, 200), (0.8, 200), (1, 0)])))


def awards():
    yield drawn("banner", 560, 130, banner())
    burst = part("hall_hb_light.png", scale=[(0, 0.3, "out"), (0.5, 2.6)], opacity=[(0, 255), (0.3, 220), (0.5, 0)])
    flash = part("clip_spark.png", scale=[(0, 1, "out"), (0.3, 9)], opacity=[(0, 255), (0.3, 0)])
    yield clip(f"{FOLDER}huojiang1.json", 1280, 720, huojiang1=(0.5, burst, flash))
    sparks = [part("clip_spark.png", x, y, scale=[(0, size)], opacity=twinkle(start, 1.6, 220))
              for x, y, size, start in ((-420, 190, 0.8, 0), (410, 230, 0.6, 0.7), (-330, 60, 0.5, 1.4), (350, 40, 0.7, 2.1))]
    yield clip(f"{FOLDER}huojiang2.json", 1280, 720, huojiang2=(4, part("clip_banner.png", 0, 210), *sparks))


def banner():
    tails = path("M8 44H120V118H8L34 81ZM552 44H440V118H552L526 81Z", GOLD_EDGE)
    return tails + rect(60, 14, 440, 92, 20, GOLD_EDGE) + rect(60, 8, 440, 90, 20, "url(#gold)") + text(280, 52, "恭喜获得", 58, BROWN, 900)


def dormant():
    yield clip(f"{FOLDER}hall/DT_tuiguanglianmeng.json", 86, 86, DT_tuiguanglianmeng=(3, run_around(62, 62, 2)))
    yield clip(f"{FOLDER}anim/yjzyg.json", 100, 100, yjzyg=(2, part("clip_spark.png", opacity=twinkle(0, 1, 220))))
    nudge = [(0, [0, 0], "in_out"), (0.5, [-10, 10], "in_out"), (1, [0, 0])]
    yield clip(f"{FOLDER}anim/ydszdh.json", 120, 120, ydszdh=(1, part("clip_hand.png", 8, -10, move=nudge)))
