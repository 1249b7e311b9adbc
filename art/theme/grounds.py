"""What things lie on. All are stretched from their corners. The picture of a panel is 14 px larger than the panel on
each side, for its shadow."""
from kit.colours import (CREAM, CREAM_SIDE, FIELD_LINE, GOLD, INK, JADE, LIGHT, LINE, NEAR_SEA, RED, SAND, SAND_EDGE,
                         SHADOW, WELL)
from kit.draw import circle, frame, group, line, path, rect, shadow
from kit.harbour import ROOF

MARGIN = 14
QUIET_MARK = "#E9D9B8"


def panel(radius, fill=CREAM, strength=1.0, rim=None):
    """As small as its corners allow."""
    size = 2 * radius + 2
    body = shadow(MARGIN, MARGIN, size, size, radius, strength) + rect(MARGIN, MARGIN, size, size, radius, fill)
    if rim:
        body += frame(MARGIN, MARGIN, size, size, radius, rim, 3)
    return size + 2 * MARGIN, size + 2 * MARGIN, body


def plain(radius, fill, size=0, **more):
    size = size or 2 * radius + 2
    return size, size, rect(0, 0, size, size, radius, fill, **more)


def outlined(radius, fill, colour, width):
    size = 2 * radius + 2
    return size, size, rect(0.5, 0.5, size - 1, size - 1, radius, fill) + frame(0, 0, size, size, radius, colour, width)


def side_column(fill):
    """Round at the left, straight where it meets the panel."""
    return 40, 74, path("M36 0H40V74H36A36 36 0 0 1 0 38V36A36 36 0 0 1 36 0Z", fill)


def lighthouse_mark():
    """The quiet mark at the foot of a side column."""
    tower = (path("M-24 30H24L35 150H-35Z", QUIET_MARK) + rect(-33, 20, 66, 9, 4, QUIET_MARK) +
             rect(-19, -12, 38, 28, 3, QUIET_MARK) + path(ROOF, QUIET_MARK) +
             rect(-9, -5, 18, 15, 3, CREAM_SIDE))
    return 160, 186, group(tower, 80, 44, 0.9) + line("M5 180H155", QUIET_MARK, 7)


def parts():
    grounds = {
        "panel": panel(28), "dialog": panel(36, strength=1.6), "pill": panel(30),
        "dialog_deep": panel(36, NEAR_SEA, 1.6, rim=LIGHT),
        "side": side_column(CREAM_SIDE), "side_deep": side_column(NEAR_SEA),
        "inset": plain(28, CREAM_SIDE), "chip": plain(26, CREAM_SIDE), "well": plain(28, WELL),
        "plate": plain(28, INK, fill_opacity=0.92),
        "row": outlined(22, "#FFF", LINE, 2), "row_own": outlined(22, "#FFF6DC", GOLD, 3),
        "field": outlined(18, "#FFF", FIELD_LINE, 3), "field_focus": outlined(18, "#FFF", JADE, 4),
        "tab": (46, 46, rect(0, 0, 46, 46, 22, CREAM, fill_opacity=0)), "tab_chosen": plain(22, JADE),
        "line": (4, 2, rect(0, 0, 4, 2, 0, LINE)), "scroll_bar": plain(4, SAND_EDGE),
        "badge": (32, 32, circle(16, 16, 16, CREAM) + circle(16, 16, 13.5, RED)), "badge_wide": plain(15, RED),
        "bar": plain(10, SAND, 22), "bar_filled": plain(10, JADE, 22),
        "track": (360, 20, rect(0, 0, 360, 20, 10, SAND)), "track_filled": (360, 20, rect(0, 0, 360, 20, 10, JADE)),
        "mark": lighthouse_mark(),
    }
    for name, part in grounds.items():
        yield name, *part


def choices():
    """Radio and check boxes: the mark at the left of a cell that takes the touch and stretches to the right, cut
    at 40."""
    marks = {"radio": circle(17, 36, 15.5, "#FFF", stroke=FIELD_LINE, stroke_width=3),
             "radio_chosen": circle(17, 36, 17, JADE) + circle(17, 36, 7, CREAM),
             "check": rect(1.5, 20.5, 31, 31, 9, "#FFF", stroke=FIELD_LINE, stroke_width=3),
             "check_chosen": rect(0, 19, 34, 34, 10, JADE) + line("M9 36.5L15 43L25.5 29.5", CREAM, 4.6)}
    for name, mark in marks.items():
        yield name, 44, 72, mark
    yield "knob", 48, 50, (circle(24, 26, 21, SHADOW, fill_opacity=0.16) + circle(24, 23, 21, CREAM) +
                           circle(24, 23, 9, JADE))
