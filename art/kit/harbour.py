"""The harbour at dusk, behind launch, login and lobby. Backgrounds are 1600 x 720 and lose their sides on narrower
screens; what stands at the left edge is drawn apart, so that it keeps its place there."""
from dataclasses import dataclass

from kit.colours import CREAM, GOLD, GOLD_LIGHT, HILL_FAR, HILL_NEAR, INK, NEAR_SEA, SEA, SEA_LOW, SKY
from kit.draw import circle, gradient, group, line, path, rect, text

WIDTH, HEIGHT = 1600, 720
HORIZON = 448                   # where the sea begins, from the top
LAMP = 128, 300                 # the lamp of the lighthouse, from the upper left of the screen


@dataclass(frozen=True)
class Hour:
    sky: tuple
    hills: tuple                # the farthest first
    sea: tuple
    near: str
    glints: str


DUSK = Hour(tuple(zip((0, 0.42, 0.78, 1), SKY)), ("#BFD0BF", HILL_FAR, HILL_NEAR), (SEA, SEA_LOW), NEAR_SEA, "#FFF3D6")
NIGHT = Hour(((0, "#12303F"), (0.5, "#1E4C5A"), (0.85, "#3C6F77"), (1, "#5B8A88")), ("#2F5F69", "#25525D", "#1C444F"),
             ("#2A5C68", "#163F4C"), "#0E2F3A", "#CFE6DA")


def ridge(foot, *tops, colour, **more):
    """Land or water whose upper edge swings from one of these points to the next."""
    way = "".join(f"C{(x0 + x1) / 2:g} {y0} {(x0 + x1) / 2:g} {y1} {x1} {y1}" for (x0, y0), (x1, y1) in zip(tops, tops[1:]))
    return path(f"M{tops[0][0]} {foot}V{tops[0][1]}{way}V{foot}Z", colour, **more)


ROOF = "M-27 -17C-22 -38 -9 -44 0 -46C9 -44 22 -38 27 -17Z"  # above the lamp

GLINTS = ((690, 476, 70), (742, 492, 44), (980, 512, 84), (1036, 528, 40), (1310, 482, 60), (1240, 546, 90),
          (610, 552, 60), (120, 470, 56), (60, 520, 70), (860, 566, 50))  # from x, y so far to the right


def harbour(hour):
    """Returns what a picture takes as body and defs."""
    far, middle, near = hour.hills
    below = HORIZON + 4
    hills = (ridge(below, (0, 392), (220, 344), (460, 384), (730, 320), (1000, 374), (1240, 316), (1600, 368),
                   colour=far, fill_opacity=0.55) +
             ridge(below, (0, 398), (110, 388), (250, 392), (515, 348), (745, 394), (985, 342), (1300, 384), (1480, 350),
                   (1600, 376), colour=middle) +
             ridge(below, (0, 420), (110, 430), (270, 420), (565, 403), (830, 431), (1130, 401), (1400, 420), (1600, 414),
                   colour=near))
    water = "".join(line(f"M{x} {y}h{length}", hour.glints, 3, stroke_opacity=0.3) for x, y, length in GLINTS)
    body = (rect(0, 0, WIDTH, below, 0, "url(#sky)") + hills +
            rect(0, HORIZON, WIDTH, HEIGHT - HORIZON, 0, "url(#sea)") + water + near_sea(hour))
    return body, gradient("sky", *hour.sky) + gradient("sea", *hour.sea)


def near_sea(hour):
    """The dark strip at the foot, where progress, signs and versions stand."""
    return ridge(HEIGHT, (0, 600), (170, 590), (330, 598), (600, 593), (980, 599), (1280, 594), (1600, 598),
                 colour=hour.near)


def lighthouse():
    """Around the lamp, which lies at 0, 0; its foot is 202 below."""
    tower = (path("M-24 30H24L35 202H-35Z", CREAM) + path("M0 30H24L35 202H0Z", "#EBDCBE") +
             path("M-27.3 82H27.3L30.2 126H-30.2Z", "#C9634A") + path("M0 82H27.3L30.2 126H0Z", "#B4533C"))
    lamp = (rect(-33, 22, 66, 10, 4, INK) + rect(-19, -18, 38, 41, 4, "#FFE9A8") +
            line("M-19 -16V22M19 -16V22M0 -16V22", INK, 3) +
            path(ROOF, INK) + circle(0, -49, 4, INK))
    return tower + lamp + rect(-7, 172, 14, 30, 7, INK) + rect(-4, 52, 8, 15, 4, INK) + rect(-4, 142, 8, 15, 4, INK)


def headland():
    """The hill below the lighthouse, from the upper left of the screen; it goes on to the left."""
    return (path("M-170 604V520C-120 488 -50 514 0 498C40 484 90 486 150 494C196 500 214 524 262 540C300 552 330 560 350 604Z",
                 "#2C6A73") +
            path("M-170 604V580C-110 572 -60 562 0 548C60 534 120 544 190 556C250 566 300 580 330 604Z", "#205965"))


def beam(length, upper, lower, fill="#FFF3C9"):
    """From the lamp to the right; its edges rise and fall by so much on that way."""
    return path(f"M0 0L{length} {upper}V{lower}Z", fill)


def boat(hull="#2A5F69", sail=CREAM):
    """Around its waterline, 80 wide."""
    return (path("M-40 0H40L28 17H-27Z", hull) + line("M-4 0V-52", hull, 3.5) +
            path("M0 -50C22 -40 30 -22 30 -7H0Z", sail) +
            path("M-8 -44C-20 -32 -25 -18 -26 -7H-8Z", "#F6D5A8"))


def gull(x, y, scale=1, turn=0, colour=CREAM):
    wings = path("M-30 -8C-20 -15 -8 -12 0 0C8 -12 20 -15 30 -8C20 -9 10 -6 4 5C2 8 -2 8 -4 5C-10 -6 -20 -9 -30 -8Z",
                 colour)
    return group(wings, x, y, scale, turn)


def wordmark(x, y, scale=1, ink=INK):
    """The app's name, from its baseline's left end; 502 x 73 with the lamp as its second vowel."""
    pen = 13.6
    letters = (("M0 -66V0H28", 46), ("M0 -43V-18A17 17 0 0 0 34 -18V-43M34 -18V0", 54),
               ("M0 0V-43M0 -27A15 15 0 0 1 30 -27V0M30 -27A15 15 0 0 1 60 -27V0", 80))
    drawn, at = "", 0
    for letter, advance in letters:
        drawn += group(line(letter, ink, pen), at)
        at += advance
    drawn += circle(at + 21.5, -21.5, 21.5, GOLD_LIGHT, stroke=ink, stroke_width=pen)
    drawn += group(line("M0 0V-43M0 -24A18 18 0 0 1 18 -42H20", ink, pen), at + 63)
    drawn += group(line("M43 -21.5A21.5 21.5 0 1 1 0 -21.5A21.5 21.5 0 1 1 43 -21.5M43 -43V0", ink, pen), at + 97)
    drawn += text(at + 165, -26, "麻将", 74, ink, 900, "start", stroke=ink, stroke_width=0.7, stroke_linejoin="round")
    return group(drawn, x, y, scale)


def lamp_mark(x, y, scale=1, ink=INK, light=GOLD):
    """The lamp house alone, around its light."""
    lamp = (rect(-30, 17, 60, 9, 4, ink) + rect(-19, -18, 38, 36, 4, light) +
            line("M-19 -16V18M19 -16V18M0 -16V18", ink, 3) +
            path(ROOF, ink) + circle(0, -48, 4, ink))
    return group(lamp, x, y, scale)
