"""What moves by itself in the hall. One thing a screen is seen to move without being touched; whatever else loops is
so slow and faint that one has to look for it."""
from hall.common import wechat
from hall.ways import MARGIN, SMALL
from kit.clips import clip, hop, part, swell, to_and_fro
from kit.colours import CREAM, GOLD, GOLD_LIGHT, INK, JADE, LIGHT, RED
from kit.draw import circle, ellipse, frame, glow, gradient, group, line, path, rect, text
from kit.harbour import HEIGHT, HORIZON, LAMP, beam, gull
from kit.ribbon import ribbon
from kit.things import picture
from kit.treasures import red_packet
from table.props import FLESH, FLESH_DARK
from tiles import bodies

FOLDER = "common/animation/"
WAITING = "正在匹配玩家"
SHEEN = gradient("sheen", "#FFFFFF00", "#FFFFFFB8", "#FFFFFF00", across=True)


def things():
    yield from pictures()
    yield from waiting()
    yield from harbour_life()
    yield from hints()
    yield from noticed_cards()
    yield from awards()
    yield from dormant()


def pictures():
    """What only clips show. They lie in the sheet that all screens share."""
    for name, (width, height, body, *defs) in DRAWN.items():
        yield picture(f"clip_{name}.png", width, height, body, *defs, sheet="common/sprite_frame/common")


def letter(character):
    return text(25, 28, character, 44, CREAM, 900, stroke=INK, stroke_width=7, stroke_linejoin="round",
                paint_order="stroke")


def hand():
    """Its finger points to the upper left; it casts a light edge, so that it shows on any button."""
    fingers = "M-9 0V-44M4 0V-20M16 2V-17M27 6V-10"
    palm = "M-16 -4H34V16A20 20 0 0 1 14 36H4A20 20 0 0 1 -14 24L-27 4A6 6 0 0 1 -17 -3L-12 3Z"
    outline = line(fingers, CREAM, 20) + path(palm, CREAM, stroke=CREAM, stroke_width=7, stroke_linejoin="round")
    skin = (line(fingers, FLESH_DARK, 13) + path(palm, FLESH_DARK) +
            group(line(fingers, FLESH, 10.5) + path(palm, FLESH), -1, -1, 0.97))
    knuckles = line("M-2.5 -14V4M10 -12V5M21.500 -8V7", FLESH_DARK, 2)
    return group(outline + skin + knuckles, 36, 46, 0.77, -24)


DRAWN = {
    "spark": (64, 64, circle(32, 32, 32, "url(#spark)") +
              path("M32 4L35.5 28.5L60 32L35.5 35.5L32 60L28.5 35.5L4 32L28.5 28.5Z", "#FFF9E0"),
              glow("spark", "#FFF3C9A0", "#FFF3C900")),
    "sheen": (90, 126, path("M42 0H90L48 126H0Z", "url(#sheen)"), SHEEN),
    "plate_sheen": (60, 64, path("M28 0H60L32 64H0Z", "url(#sheen)"), SHEEN),
    "glint": (60, 4, rect(0, 0, 60, 4, 2, "#FFF3D6")),
    # Drawn at half its size: light needs no sharp edges, and the sheet stays small.
    "beam": (420, 120, group(beam(420, -54, 54, "url(#beam)"), 0, 60),
             gradient("beam", "#FFF3C9E6", "#FFF3C900", across=True)),
    "ship": (40, 14, ellipse(20, 7, 20, 6, "url(#ship)") + circle(20, 6, 2.2, "#FFF9E0"),
             glow("ship", "#FFF3C990", "#FFF3C900")),
    "gull": (64, 30, gull(32, 17)),
    "plate": (420, 132, rect(0, 0, 420, 132, 32, INK, fill_opacity=0.92)),
    "tile": (30, 44, group(bodies.face_up(76, 112, 12, bodies.CLOTHS[1]) + circle(38, 50, 15, JADE), scale=30 / 76),
             bodies.DEFS),
    **{f"letter_{place}": (50, 56, letter(character)) for place, character in enumerate(WAITING)},
    "ring": (70, 70, circle(35, 35, 32, "none", stroke=GOLD, stroke_width=5)),
    "hand": (70, 84, hand()),
    "shop_light": (16, 16, circle(8, 8, 7.5, LIGHT)),
    "bubbles": (60, 48, wechat(28, 23, 1, CREAM, JADE)),
    "packet": (70, 84, red_packet(35, 41, 72)),
    "stake_frame": (308, 226, frame(2, 2, 304, 222, 30, GOLD_LIGHT, 4)),
    "vip": (74, 74, path("M0 22A22 22 0 0 1 22 0H74L0 74Z", RED) +
            group(text(0, 0, "VIP", 23, CREAM, 900), 26, 26, turn=-45)),
    "banner": (560, 130, ribbon("恭喜获得", 560, 58)),
}


def waiting():
    """A dark plate on which tiles rise in turn, with room for a line of text below them; and a line that hops."""
    tiles = [part("clip_tile.png", 38 * place - 57, 36, move=hop(0.15 * place, 9, 0.5)) for place in range(4)]
    yield clip(f"{FOLDER}quanjuloading.json", 420, 132, loading=(1.6, part("clip_plate.png", 0, 16), *tiles))
    letters = [part(f"clip_letter_{place}.png", 50 * place - 125, move=hop(0.12 * place, 10))
               for place in range(len(WAITING))]
    yield clip(f"{FOLDER}pipeiwenzidonghua.json", 420, 80, pipeiwenzidonghua=(2.4, *letters))


def harbour_life():
    """The screens put these clips at their corners and into the sky; from there each finds its own place."""
    ship = part("clip_ship.png", 0, -HORIZON - 4, move=[(0, [-20, 0]), (90, [-760, 0])],
                opacity=[(0, 0), (8, 200), (80, 200), (90, 0)])
    yield clip(f"{FOLDER}anim/wofa/woliuxin.json", 600, 400, woliuxin=(90, ship))

    stars = [part("clip_spark.png", x, y, size, opacity=swell(start, 5, 90))
             for x, y, size, start in ((-250, 92, 0.26, 0), (120, 112, 0.2, 4), (330, 64, 0.24, 8))]
    yield clip(f"{FOLDER}anim/wofa/xinxinshan.json", 1280, 300, xinxinshan=(14, *stars))

    gliding = part("clip_gull.png", scale=[(0, 0.5), (12, 0.8)], rotate=[(0, 8, "in_out"), (6, -6, "in_out"), (12, 6)],
                   move=[(0, [-40, -60], "out"), (12, [560, -190]), (12.1, [-80, 60])],
                   opacity=[(0, 255), (9, 255), (12, 0)])
    yield clip("common/dlg/login/anim/woqdhb.json", 500, 400, woqdhb=(40, gliding))

    glints = [part("clip_glint.png", x, y, [(0, [width, 1])], opacity=swell(start, 4, 120))
              for x, y, width, start in ((66, -346, 1, 0), (182, -362, 0.7, 2.5), (124, -328, 0.9, 5))]
    yield clip(f"{FOLDER}anim/wofa/wothhbly.json", 500, 400, wothhbly=(9, *glints))

    above_lamp = 100, 0.85 * HEIGHT  # where the lobby puts the beam, from its lower left
    turning = part("clip_beam.png", LAMP[0] - above_lamp[0], HEIGHT - LAMP[1] - above_lamp[1], 2, anchor=[0, 0.5],
                   rotate=to_and_fro(-1.5, 1.5, 6))
    yield clip(f"{FOLDER}anim/wofa/xnyh.json", 400, 400, xnyh=(6, turning))


def hints():
    """What calls for a press."""
    width, height = SMALL
    sweep = part("clip_sheen.png", 0, 2, move=[(0, [45 - width / 2, 0], "in_out"), (0.9, [width / 2 - 45, 0])],
                 opacity=[(0, 0), (0.2, 190), (0.7, 190), (0.9, 0)])
    yield clip(f"{FOLDER}hall/kuaisukaishi.json", width + 2 * MARGIN, height, kuaisukaishi=(1, sweep))

    tap = part("clip_hand.png", 14, -34, rotate=[(0, 0, "out"), (0.2, -7, "in_out"), (0.5, 0)],
               move=[(0, [4, -6], "out"), (0.2, [0, 0], "in_out"), (0.5, [4, -6])])
    spread = part("clip_ring.png", scale=[(0, 0.2), (0.2, 0.2, "out"), (0.8, 1)],
                  opacity=[(0, 0), (0.19, 0), (0.2, 255), (0.8, 0)])
    yield clip(f"{FOLDER}hall/shouzhidianji.json", 110, 110, shouzhidianji=(1.4, spread, tap))

    light = part("clip_shop_light.png", 0, 5, to_and_fro(0.82, 1, 4))
    yield clip(f"{FOLDER}shangcheng.json", 80, 80, shangcheng=(4, light))
    call = part("clip_bubbles.png", -6, 22, scale=to_and_fro(0.5, 0.54, 3))
    yield clip(f"{FOLDER}weixinkuaisularen_btn.json", 56, 48, weixinkuaisularen_btn=(3, call))

    shaken = [(0, 0), (0.1, -7), (0.2, 7), (0.3, -5), (0.4, 5), (0.5, 0)]
    packet = part("clip_packet.png", rotate=shaken), part("clip_spark.png", 22, 26, opacity=swell(0.6, 1.2, 255))
    yield clip(f"{FOLDER}pa_hb.json", 100, 120, pz_hb=(2.4, *packet))


def run_around(width, height, seconds):
    """A spark that follows the edge of a card once, clockwise from the upper left."""
    x, y = width / 2, height / 2
    corner = seconds / 2 * width / (width + height)  # when it reaches the upper right
    way = [(0, [-x, y]), (corner, [x, y]), (seconds / 2, [x, -y]), (seconds / 2 + corner, [-x, -y]), (seconds, [-x, y])]
    return part("clip_spark.png", move=way, opacity=[(0, 0), (0.1, 255), (seconds - 0.1, 255), (seconds, 0)])


def noticed_cards():
    """Light that runs around a card or over it."""
    edge = part("clip_stake_frame.png", 0, 5, opacity=to_and_fro(150, 255, 1.6))
    yield clip(f"{FOLDER}hall/changcixuanzhongkuang.json", 340, 260, newAnimation=(
        1.6, edge, run_around(300, 218, 1.5)))
    yield clip(f"{FOLDER}qyq_xiankaibiaozhi.json", 380, 400, qyq_xiankaibiaozhi=(6, run_around(356, 376, 3)))

    label = part("clip_vip.png"), part("clip_spark.png", -14, 18, 0.5, opacity=swell(0, 1, 255))
    yield clip(f"{FOLDER}shop_viplabel.json", 74, 74, shop_viplabel=(2, *label))
    sweep = part("clip_plate_sheen.png", move=[(0, [-84, 0], "in_out"), (1, [84, 0])],
                 opacity=[(0, 0), (0.2, 200), (0.8, 200), (1, 0)])
    yield clip(f"{FOLDER}shop_shangpindi.json", 230, 66, shop_jiantou=(1.4, sweep))


def awards():
    """A burst, then the banner for as long as the gifts are shown."""
    burst = part("hall_hb_light.png", scale=[(0, 0.3, "out"), (0.5, 2.6)], opacity=[(0, 255), (0.3, 220), (0.5, 0)])
    flash = part("clip_spark.png", scale=[(0, 1, "out"), (0.3, 9)], opacity=[(0, 255), (0.3, 0)])
    yield clip(f"{FOLDER}huojiang1.json", 1280, 720, huojiang1=(0.5, burst, flash))
    sparks = [part("clip_spark.png", x, y, size, opacity=swell(start, 1.6, 220))
              for x, y, size, start in (
                  (-420, 190, 0.8, 0), (410, 230, 0.6, 0.7), (-330, 60, 0.5, 1.4), (350, 40, 0.7, 2.1))]
    yield clip(f"{FOLDER}huojiang2.json", 1280, 720, huojiang2=(4, part("clip_banner.png", 0, 210), *sparks))


def dormant():
    yield clip(f"{FOLDER}hall/DT_tuiguanglianmeng.json", 86, 86, DT_tuiguanglianmeng=(3, run_around(62, 62, 2)))
    yield clip(f"{FOLDER}anim/yjzyg.json", 100, 100, yjzyg=(2, part("clip_spark.png", opacity=swell(0, 1, 220))))
    nudge = part("clip_hand.png", 8, -10, move=to_and_fro([0, 0], [-10, 10], 1))
    yield clip(f"{FOLDER}anim/ydszdh.json", 120, 120, ydszdh=(1, nudge))
