"""The signs: solid shapes within 48 x 48 around 0, 0, strokes of 4 to 5, cuts that let the ground through, and one
light. What is off is struck through and has no light. In use from 48 down to 26 pixels, never under 24."""
from kit.colours import CREAM, LIGHT, RED
from kit.draw import circle, element, ellipse, group, line, path, rect, ring, text

# Signs are drawn in these three stand-ins; sign() puts the real colours in.
SHAPE, CUT, LIT = "#111111", "#222222", "#333333"


def sign(name, x=0, y=0, scale=1, colour=CREAM, light=LIGHT):
    drawing = SIGNS[name]
    holes = drawing.replace(SHAPE, "#FFF").replace(CUT, "#000").replace(LIT, "#FFF").replace(RED, "#FFF")
    colours = rect(-30, -30, 60, 60, 0, colour) + drawing.replace(SHAPE,
                                                                  colour).replace(CUT, colour).replace(LIT, light)
    mask = element("mask", holes, id=f"holes_{name}", maskUnits="userSpaceOnUse", x=-30, y=-30, width=60, height=60)
    return group(mask + element("g", colours, mask=f"url(#holes_{name})"), x, y, scale)


def shape(d):
    return path(d, SHAPE)


def rounded(d, width):
    """A shape whose corners are rounded off by a stroke."""
    return path(d, SHAPE, stroke=SHAPE, stroke_width=width, stroke_linejoin="round")


def stroke(d, width=4):
    return line(d, SHAPE, width)


def cut(d, width=4):
    return line(d, CUT, width)


def lit(x, y, radius):
    return circle(x, y, radius, LIT)


def struck_through(drawing):
    return drawing + cut("M-15 -19L19 17", 5) + stroke("M-19 -17L17 19")


def gear():
    teeth = "".join(group(rect(-4.6, -22, 9.2, 12, 3, SHAPE), turn=turn) for turn in range(0, 360, 45))
    return teeth + circle(0, 0, 15.5, SHAPE)


def head_and_shoulders(x, width, top, radius):
    """A person, cut off at the lower edge."""
    half = width / 2
    return (circle(x, top + radius, radius, SHAPE) +
            shape(f"M{x - half} 21V{top + 2 * radius + 10}C{x - half} {top + 2 * radius + 4} {x - half * .6} "
                  f"{top + 2 * radius + 1} {x} {top + 2 * radius + 1}S{x + half} {top + 2 * radius + 4} {x + half} "
                  f"{top + 2 * radius + 10}V21Z"))


def battery(bars):
    cells = "".join(rect(-15.5 + 7 * bar, -6.5, 5, 13, 1.6, LIT if bar == bars - 1 else SHAPE) for bar in range(bars))
    return (rect(-21, -12, 37, 24, 7, "none", stroke=SHAPE, stroke_width=4) + rect(19.5, -5, 4, 10, 2, SHAPE) +
            (cells or rect(-15.5, -6.5, 5, 13, 1.6, RED)))


def signal(bars):
    return "".join(rect(-21 + 11.3 * bar, 8 - 9 * bar, 8, 12 + 9 * bar, 3, LIT if bar == bars - 1 else SHAPE,
                        fill_opacity=1 if bar < bars else 0.28) for bar in range(4))


DISC = circle(0, 0, 21.5, SHAPE)
HORN = shape("M-18 -7H-10L2 -16.5C3.4 -17.6 5 -16.6 5 -15V15C5 16.6 3.4 17.6 2 16.5L-10 7H-18A4 4 0 0 1 -22 3V-3"
             "A4 4 0 0 1 -18 -7Z")
NOTE = (shape("M-10 -15L17 -21V-12L-10 -6Z") + stroke("M-8 14V-12M15 9V-17") +
        ellipse(-13, 14.5, 7.4, 6.4, SHAPE) + ellipse(10, 9.5, 7.4, 6.4, SHAPE))
HANDSET = rect(-10, -20, 20, 40, 5, SHAPE)
DOOR = shape("M-20 -18A4 4 0 0 1 -16 -22H4A4 4 0 0 1 8 -18V18A4 4 0 0 1 4 22H-16A4 4 0 0 1 -20 18Z")
SHIELD = shape("M0 -23C6 -18 13 -16 19 -16V-1C19 11 11 18 0 23C-11 18 -19 11 -19 -1V-16C-13 -16 -6 -18 0 -23Z")
CALENDAR = rect(-20, -17, 40, 39, 7, SHAPE) + stroke("M-10 -22V-14M10 -22V-14", 5) + cut("M-14 -5H14")
SHEET = rect(-17, -21, 34, 43, 6, SHAPE)
BUBBLE = shape("M-15 -18H15A8 8 0 0 1 23 -10V5A8 8 0 0 1 15 13H0L-10 22V13H-15A8 8 0 0 1 -23 5V-10A8 8 0 0 1 -15 -18Z")
BOOK = (shape("M-2.5 -13C-8 -18 -16 -18.5 -22 -17V14C-16 12.5 -8 13 -2.5 18Z") +
        shape("M2.5 -13C8 -18 16 -18.5 22 -17V14C16 12.5 8 13 2.5 18Z"))

SIGNS = {
    # what a player has
    "coin": DISC + ring(0, 0, 15.5, CUT, 3.4) + rect(-5, -6.5, 10, 13, 3, LIT),
    "room_card": rect(-22, -16, 44, 32, 7, SHAPE) + lit(-9, 0, 6.2) + cut("M5 -5H14M5 5H14"),
    "ticket": shape("M-18 -16H18A4 4 0 0 1 22 -12V-6.5A6.5 6.5 0 0 0 22 6.5V12A4 4 0 0 1 18 16H-18"
                    "A4 4 0 0 1 -22 12V6.5A6.5 6.5 0 0 0 -22 -6.5V-12A4 4 0 0 1 -18 -16Z") +
              cut("M8 -9V-8.5M8 -.2V.2M8 8.5V9") + lit(-5, 0, 6.2),
    "red_packet": rect(-17, -22, 34, 44, 7, SHAPE) + cut("M-17 -9Q0 5 17 -9") + circle(0, -1, 10, CUT) +
                  lit(0, -1, 6.2),
    "gift": rect(-22, -9, 44, 11, 4, SHAPE) + shape("M-18 6H18V18A4 4 0 0 1 14 22H-14A4 4 0 0 1 -18 18Z") +
            cut("M0 -9V2M0 7V21") +
            stroke("M0 -11C-4 -21 -16 -22 -15 -15C-14.5 -11 -6 -11 0 -11C6 -11 14.5 -11 15 -15C16 -22 4 -21 0 -11") +
            lit(0, -11, 5),
    "crown": shape("M-22 -11L-10 -2L0 -17L10 -2L22 -11L18 13H-18Z") + rect(-18, 15, 36, 6, 3, SHAPE) + lit(0, 4, 5.2) +
             circle(-22, -12, 3.4, SHAPE) + circle(22, -12, 3.4, SHAPE) + circle(0, -18, 3.4, SHAPE),

    # places of the hall
    "shop": shape("M-17 -9H17L20 17A5 5 0 0 1 15 22H-15A5 5 0 0 1 -20 17Z") + stroke("M-8 -3V-12A8 8 0 0 1 8 -12V-3") +
            lit(0, 7, 6.2),
    "mail": rect(-22, -16, 44, 34, 7, SHAPE) + cut("M-14 -9L0 -1L14 -9") + lit(0, 9.5, 4.6),
    "records": SHEET + cut("M-8 -10H8M-8 0H8") + line("M-7 11L-2 15L8 7", LIT, 4.4),
    "ranking": rect(-21, 0, 12.5, 22, 3.5, SHAPE) + rect(-6.2, -12, 12.5, 34, 3.5, SHAPE) +
               rect(8.5, 6, 12.5, 16, 3.5, SHAPE) + lit(0, -18.5, 4.6),
    "activity": CALENDAR + lit(0, 8.5, 6.2),
    "sign_in": CALENDAR + line("M-8 8L-2 14L9 3", LIT, 5),
    "tasks": SHEET + line("M-10 -10L-7 -7L-2 -13M-10 2L-7 5L-2 -1", LIT, 3.6) + cut("M5 -10H10M5 2H10M-9 13H10", 3.8),
    "settings": gear() + lit(0, 0, 6.2),
    "share": stroke("M-11 0L11 -13M-11 0L11 13") + circle(-13, 0, 8, SHAPE) + circle(12, -14, 8, SHAPE) +
             circle(12, 14, 8, SHAPE) + lit(-13, 0, 4.2),
    "service": stroke("M-17 4V-2A17 17 0 0 1 17 -2V4", 5) + rect(-22, 0, 11, 17, 5, SHAPE) +
               rect(11, 0, 11, 17, 5, SHAPE) + stroke("M17 16Q16 21 6 21") + lit(3, 21, 4.4),
    "friends": circle(-14.5, -6, 6.5, SHAPE) + circle(14.5, -6, 6.5, SHAPE) +
               shape("M-23 17V12C-23 6 -19 3 -14 3C-5 3 -5 8 -5 17ZM23 17V12C23 6 19 3 14 3C5 3 5 8 5 17Z") +
               circle(0, -10, 12, CUT) + path("M-15.5 22V13C-15.5 4 -8 0 0 0C8 0 15.5 4 15.5 13V22Z", CUT) +
               circle(0, -10, 8.5, SHAPE) + shape("M-12 21V13C-12 7 -7 3 0 3C7 3 12 7 12 13V21Z") + lit(0, 12, 4.6),
    "notice": shape("M-20 -5H-9L13 -17V15L-9 5H-20A3 3 0 0 1 -23 2V-2A3 3 0 0 1 -20 -5Z") + stroke("M-13 7L-10 19") +
              stroke("M18 -7Q23 -1 18 5") + lit(-9, 0, 4),
    "identity": rect(-22, -17, 44, 34, 7, SHAPE) + circle(-9, -4, 5.4, CUT) +
                path("M-18 11C-18 5 -13 3 -9 3S0 5 0 11Z", CUT) + line("M5 0L10 5L17 -5", LIT, 4.4),
    "lessons": shape("M0 -18L24 -7L0 4L-24 -7Z") + shape("M-13 2L0 8L13 2V13C8 18 -8 18 -13 13Z") +
               stroke("M20 -6V9", 3.6) + lit(20, 12, 4.4),
    "quit": DOOR + cut("M-1 0H24M13 -8V8", 13) + stroke("M-1 0H20M13 -7.5L20.5 0L13 7.5", 5) + lit(-12.5, 0, 3.6),
    "shield": SHIELD + path("M-13 0Q0 -13 13 0Q0 13 -13 0Z", CUT) + lit(0, 0, 5),
    "check_players": SHIELD + ring(-2, -3, 7.5, CUT, 4) + cut("M4 4L10 10", 4.6) + lit(-2, -3, 3.4),
    "report": stroke("M-15 -20V22", 5) + shape("M-13 -19C-4 -24 4 -13 19 -18V3C5 8 -4 -3 -13 2Z") +
              cut("M1 -13V-8", 4.4) + lit(1, -1.5, 2.9),
    "cup": shape("M-13 -21H13V-7C13 3 7 8 0 8C-7 8 -13 3 -13 -7Z") +
           stroke("M-13 -15H-20C-20 -6 -17 -2 -11 -1M13 -15H20C20 -6 17 -2 11 -1") + stroke("M0 7V15", 6) +
           rect(-12, 14, 24, 8, 3, SHAPE) + lit(0, -8, 5.2),
    "more": "".join(rect(x, y, 17, 17, 5, SHAPE) for x, y in ((-20, -20), (3, -20), (-20, 3))) +
            rect(3, 3, 17, 17, 5, LIT),

    # people
    "person": head_and_shoulders(0, 32, -21, 9.5) + lit(0, 14, 4.6),
    "invite": head_and_shoulders(-6, 30, -19, 9) + circle(15, -7, 10.5, CUT) + stroke("M15 -14V0M8 -7H22", 4.6) +
              lit(-6, 14, 4.4),
    "members": head_and_shoulders(-10, 25, -17, 7.5) + circle(11, -9.5, 11, CUT) +
               path("M-3.5 24V11C-3.5 3 2 -2 11 -2S26 3 26 11V24Z", CUT) + head_and_shoulders(11, 22, -17, 7.5) +
               lit(11, 14, 3.8),
    "owner": rounded("M0 -19L20 -2H14V19H-14V-2H-20Z", 4) + lit(0, 5, 6.2),
    "banker": circle(-1, 1, 20.5, SHAPE) + text(-1, 1, "庄", 27, CUT, 900) + circle(15.5, -15.5, 8.6, CUT) +
              lit(15.5, -15.5, 5.2),
    "robot": rect(-18, -11, 36, 30, 10, SHAPE) + rect(-23, -1, 8, 12, 3, SHAPE) + rect(15, -1, 8, 12, 3, SHAPE) +
             circle(-7, 2, 3.8, CUT) + circle(7, 2, 3.8, CUT) + cut("M-6 11.5H6", 3.4) + stroke("M0 -11V-16") +
             lit(0, -18.5, 4.6),
    "watching": shape("M-24 0C-14 -19 14 -19 24 0C14 19 -14 19 -24 0Z") + circle(0, 0, 9.5, CUT) + lit(0, 0, 5.6),

    # what a press does
    "add": DISC + cut("M-11 0H11M0 -11V11", 5) + lit(0, 0, 4.4),
    "close": DISC + cut("M-8 -8L8 8M8 -8L-8 8", 5) + lit(0, 0, 4.4),
    "back": DISC + cut("M1 -10L-9 0L1 10", 5) + lit(8, 0, 4.4),
    "help": DISC + cut("M-6.5 -6.5A6.6 6.6 0 1 1 2.5 -.5Q0 .8 0 4", 4.6) + lit(0, 12, 3.8),
    "ready": DISC + cut("M-10 1L-3 8L9 -6", 5) + lit(9, -6, 4.4),
    "delete": rect(-20, -16, 40, 7, 3.5, SHAPE) + stroke("M-6 -19.5H6", 5) +
              shape("M-16 -5H16L13.8 18A4.4 4.4 0 0 1 9.5 22H-9.5A4.4 4.4 0 0 1 -13.8 18Z") +
              cut("M-7 2L-6 15M7 2L6 15") + lit(0, 8.5, 3.4),
    "edit": group(rect(-6, -23, 12, 9, 3, SHAPE) + rect(-6, -11, 12, 23, 1, SHAPE) + shape("M-6 15H6L0 25Z") +
                  lit(0, 0, 3.6), 2, -2, 0.95, 45),
    "search": ring(-4, -4, 14.5, SHAPE, 5) + stroke("M9 9L18.5 18.5", 7.5) + lit(-4, -4, 5.2),
    "copy": stroke("M9 -18H-12A6 6 0 0 0 -18 -12V11") + rect(-10, -10, 30, 32, 7, SHAPE) + lit(5, 6, 6.2),
    "refresh": stroke("M15.5 -9.5A18 18 0 1 0 18 3", 5) +
               rounded("M19 -19V-5H6Z", 3) + lit(0, 0, 5.2),
    "undo": stroke("M-13 -7H6A12 12 0 0 1 6 17H-8", 6) +
            rounded("M-12 -17V3L-22 -7Z", 3) + lit(-8, 17, 4.4),
    "lock": rect(-17, -5, 34, 27, 7, SHAPE) + stroke("M-10 -4V-11A10 10 0 0 1 10 -11V-4", 5) + lit(0, 8.5, 5.4),
    "broom": group(stroke("M0 -24V-2", 5) + shape("M-9 -4H9L13 8H-13Z") + shape("M-13 11H13L16 24H-16Z") +
                   cut("M-5 15V24M5 15V24", 3) + lit(0, 2, 3.2), 1, -1, 0.86, 25),
    "step_back": shape("M9 -15C11 -16.5 13 -15.5 13 -13V13C13 15.5 11 16.5 9 15L-8 2.5A3 3 0 0 1 -8 -2.5Z") +
                 stroke("M-12 -14V14", 5),
    "step_on": shape("M-9 -15C-11 -16.5 -13 -15.5 -13 -13V13C-13 15.5 -11 16.5 -9 15L8 2.5A3 3 0 0 0 8 -2.5Z") +
               stroke("M12 -14V14", 5),
    "play": shape("M-10 -16C-10 -19 -7.5 -20 -5 -18.5L16 -3.5C18.5 -1.5 18.5 1.5 16 3.5L-5 18.5"
                  "C-7.5 20 -10 19 -10 16Z"),
    "pause": rect(-14, -17, 10, 34, 4, SHAPE) + rect(4, -17, 10, 34, 4, SHAPE),
    "menu": stroke("M-15 -12H15M-15 0H15M-15 12H5", 6) + lit(15, 12, 4),

    # at the table
    "rules": BOOK + cut("M-15.5 -7L-8.5 -5.5M-15.5 2L-8.5 3.5") + lit(12, -1, 4.8),
    "chat": BUBBLE + circle(-10, -2.5, 3.2, CUT) + circle(0, -2.5, 3.2, CUT) + lit(10, -2.5, 3.2),
    "phrases": BUBBLE + cut("M-13 -10H13M-13 -2H13") + line("M-13 6H2", LIT, 4),
    "voice": rect(-9, -23, 18, 29, 9, SHAPE) + stroke("M-16 -3A16 16 0 0 0 16 -3M0 13V20M-8 21H8") + lit(0, -13.5, 4.4),
    "place": shape("M0 23C-7 13 -17 6 -17 -6A17 17 0 0 1 17 -6C17 6 7 13 0 23Z") + lit(0, -6, 6.2),
    "dissolve": shape("M-21 -12H-3L2 -4L-4 3L1 9H-17A4 4 0 0 1 -21 5Z") +
                shape("M4 -12H17A4 4 0 0 1 21 -8V5A4 4 0 0 1 17 9H8L3 3L9 -4Z") + stroke("M-14 12V20M14 12V20", 5) +
                lit(13, -2, 3.6),
    "offline": stroke("M-20 -6A29 29 0 0 1 20 -6M-12 4A17 17 0 0 1 12 4", 5) + circle(0, 14, 5, SHAPE) +
               cut("M-13 -19L19 15", 5) + stroke("M-17 -18L16 19"),

    # switches
    "music": NOTE + lit(-13, 14.5, 3.2), "music_off": struck_through(NOTE),
    "sound": HORN + stroke("M12 -7.5A10 10 0 0 1 12 7.5M17 -14A19 19 0 0 1 17 14") + lit(-7, 0, 4.4),
    "sound_off": HORN + stroke("M12 -6L22 6M22 -6L12 6"),
    "vibrate": HANDSET + stroke("M-16.5 -9V9M16.5 -9V9M-22 -4V4M22 -4V4") + lit(0, 12, 3.4),
    "vibrate_off": struck_through(HANDSET),
    "phone": rect(-13, -22, 26, 44, 6, SHAPE) + rect(-8, -16, 16, 26, 2, CUT) + lit(0, 16, 3),

    **{f"battery_{bars}": battery(bars) for bars in range(5)},
    **{f"signal_{bars}": signal(bars) for bars in range(1, 5)},
}
