"""What the chat panel, the player's card and the checks of players show."""
from kit.colours import CREAM, CREAM_EDGE, JADE, SHADOW
from kit.draw import circle, element, gradient, group, line, rect, ring
from kit.signs import sign
from table.faces import CLIPS as FACES
from table.figures import BASIN, BURNER, CAR, GUN, LION, STICK, WASHED_HAND, WEALTH, WHEEL
from table.parts import pictures
from table.props import BOMB, BRUSH, EGG, FLIP_FLOP, GIFT, HAMMER, ROSE, THUMB, TOMATO

GREY, BLUE, RED = "#9AA8A6", "#3E86C0", "#E0523C"


def things():
    yield from pictures({f"bt_anim_{number}.png": (82, 84, prop_button(*shown)) for number, shown in enumerate(PROPS)})
    yield from pictures(TABS)
    yield from pictures(CHECKS)


def prop_button(scale, x, y, *drawings):
    """Drawings are moved together, so that they look centred; each may bring its own place, scale and turn."""
    shown = "".join(group(drawn[0].body, *drawn[1:]) if isinstance(drawn, tuple) else drawn.body for drawn in drawings)
    return rect(0, 4, 82, 80, 20, CREAM_EDGE) + rect(0, 0, 82, 80, 20, CREAM) + group(shown, 41 + x, 40 + y, scale)


PROPS = (
    (0.43, 0, 2, HAMMER),
    (0.46, 1, 1, THUMB),
    (0.86, 0, 0, TOMATO),
    (0.84, 0, 0, EGG),
    (0.38, 0, 1, (GUN, 0, 0, 1, 42)),
    (0.6, 0, 0, (BRUSH, 0, 0, 1, 32)),
    (0.64, -1, 2, ROSE),
    (0.32, 0, 8, (GIFT, 44, -28, 0.8), CAR, (WHEEL, -66, 28), (WHEEL, 66, 28)),
    (0.64, 0, 0, (FLIP_FLOP, 0, 0, 1, 24)),
    (0.72, -1, 1, BOMB),
    (0.33, 0, 8, (WASHED_HAND, -24, -64, 1, -16), (WASHED_HAND, 26, -58, "-1 1"), BASIN),
    (0.46, 0, 1, LION),
    (0.43, 0, 0, WEALTH),
    (0.33, 0, 18, (STICK, -24, -84, 1, -9), (STICK, 0, -84), (STICK, 24, -84, 1, 9), (BURNER, 0, 10)),
)

TABS = {
    "im_tab_phrase.png": (60, 60, circle(30, 30, 29, JADE) + sign("phrases", 30, 32, 0.84)),
    "im_tab_expression.png": (60, 60, group(FACES[0].still(54), 3, 3)),
    "game_common/game_chatting/face_ani/im_cd.png": (80, 80, rect(0, 0, 80, 80, 20, SHADOW, fill_opacity=0.6)),
}


def scan_corners():
    corner = line("M-68 -34V-52A16 16 0 0 1 -52 -68H-34", "#A9DAF0", 7)
    return group("".join(group(corner, turn=turn) for turn in range(0, 360, 90)), 75, 75)


def scan_line():
    """A bright line with a faint glow above and below; stretches sideways."""
    glow = gradient("scan", "#8FD3F200", (0.4, "#8FD3F266"), (0.5, "#E4F7FFFF"), (0.6, "#8FD3F266"), (1, "#8FD3F200"))
    return element("defs", glow) + rect(0, 0, 150, 14, 0, "url(#scan)")


def head_frame(colour):
    return ring(55, 55, 50, CREAM, 9) + ring(55, 55, 51, colour, 6)


CHECKS = {
    "game_cheat_check.png": (150, 150, scan_corners()),
    "cheat_img_line.png": (150, 14, scan_line()),
    **{f"game_common/game_gps/gps_{name}_frame.png": (110, 110, head_frame(colour))
       for name, colour in (("empty", GREY), ("blue", BLUE), ("red", RED))},
}
