"""The harbour at dusk, behind launch, login and lobby. Backgrounds are 1600 x 720 and lose their sides on narrower
screens; what stands at the left edge is drawn apart, so that it keeps its place there."""
from dataclasses import dataclass

from kit.colours import CREAM, GOLD, GOLD_LIGHT, HILL_FAR, HILL_NEAR, INK, NEAR_SEA, SEA, SEA_LOW, SKY
from kit.draw import circle, gradient, group, line, path, rect, text

WIDTH, HEIGHT = 1600, 720
HORIZON, SHORE = 448, 596       # from the top: where the sea begins, and where the dark near sea does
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


def harbour(hour):
    """Returns what a picture takes as body and defs."""
    far, middle, near = hour.hills
    hills = (path("M0 452V392C90 380 150 340 230 346C330 354 380 396 470 384C580 370 640 318 740 322C840 326 900 380 1000 372"
                  "C1100 364 1150 312 1250 318C1370 326 1430 386 1600 366V452Z", far, fill_opacity=0.55) +
             path("M0 452V396C80 386 100 408 160 400C220 372 290 392 350 384C430 372 470 340 540 352C610 364 660 398 750 392"
                  "C860 384 920 330 1020 344C1120 358 1200 392 1280 380C1350 370 1420 340 1490 352C1540 360 1570 372 1600 376V452Z",
                  middle) +
             path("M0 452V420C60 416 100 432 160 428C230 412 280 420 360 424C450 428 510 398 590 404C690 412 760 436 860 430"
                  "C980 422 1060 396 1160 402C1270 408 1360 430 1440 418C1500 410 1560 420 1600 424V452Z", near))
    water = "".join(line(f"M{x} {y}H{x + length}", hour.glints, 3, stroke_opacity=0.3)
                    for x, y, length in ((690, 476, 70), (742, 492, 44), (980, 512, 84), (1036, 528, 40),
                                         (1310, 482, 60),
                                         (1240, 546, 90), (610, 552, 60), (120, 470, 56), (60, 520, 70),
                                         (860, 566, 50)))
    body = (rect(0, 0, WIDTH, 460, 0, "url(#sky)") + hills +
            rect(0, HORIZON, WIDTH, HEIGHT - HORIZON, 0, "url(#sea)") + water +
            path("M0 602C100 590 200 588 320 598C420 590 520 598 630 594C840 588 980 602 1170 596C1280 592 1400 600 1600 592"
                 "V720H0Z", hour.near))
    return body, gradient("sky", *hour.sky) + gradient("sea", *hour.sea)


def lighthouse():
    """Around the lamp, which lies at 0, 0; its foot is 202 below."""
    tower = (path("M-24 30H24L35 202H-35Z", CREAM) + path("M0 30H24L35 202H0Z", "#EBDCBE") +
             path("M-27.3 82H27.3L30.2 126H-30.2Z", "#C9634A") + path("M0 82H27.3L30.2 126H0Z", "#B4533C"))
    lamp = (rect(-33, 22, 66, 10, 4, INK) + rect(-19, -18, 38, 41, 4, "#FFE9A8") +
            line("M-19 -16V22M19 -16V22M0 -16V22", INK, 3) +
            path("M-27 -17C-22 -38 -9 -44 0 -46C9 -44 22 -38 27 -17Z", INK) + circle(0, -49, 4, INK))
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
            path("M-27 -17C-22 -38 -9 -44 0 -46C9 -44 22 -38 27 -17Z", ink) + circle(0, -48, 4, ink))
    return group(lamp, x, y, scale)
