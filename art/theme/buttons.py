"""Buttons in the ranks of the house, and round ones for what every screen has.

A button stands on a solid edge; pressed, its face sinks onto the ground. So its caption lies 3 px above the middle of
the picture, and 3 below it when pressed. One that can't be pressed fades as a whole, unless that would swallow its
light caption. Stretched sideways only, cut at half the face's height.
"""
from dataclasses import dataclass

from kit.colours import BROWN, CREAM, CREAM_EDGE, GOLD_EDGE, JADE_DEEP, JADE_EDGE, RED, RED_EDGE, SAND, SAND_EDGE
from kit.draw import circle, line, rect
from kit.things import document

EDGE = 6
HEIGHTS = {"_small": (54, 23), "": (66, 28), "_large": (76, 34)}  # of the face, and the size of its caption


@dataclass(frozen=True)
class Rank:
    face: str
    edge: str
    pressed: str
    caption: str
    rim: float  # how bright the upper rim of the face is
    dimmed: str = ""

    @property
    def ink(self):
        """The caption's colour, where it is drawn."""
        return {"brown": BROWN, "cream": CREAM}[self.caption]


RANKS = {
    "lead": Rank("url(#gold)", GOLD_EDGE, "#EDAE2F", "brown", 0.5),   # the next step, one a screen
    "way": Rank("url(#jade)", JADE_EDGE, "#1A6854", "cream", 0.16, "#69907F"),  # the second way in
    "plain": Rank(SAND, SAND_EDGE, "#DDCAA3", "brown", 0.35),         # on cream
    "end": Rank(RED, RED_EDGE, "#B03A27", "cream", 0.16, "#B57467"),  # ends things
    "cream": Rank(CREAM, CREAM_EDGE, "#EDE0C4", "brown", 0.6, "#93A395"),  # on sky and felt
    "quiet": Rank("#2F8570", JADE_DEEP, "#27705E", "cream", 0.12),    # on felt, what may be left alone
}


def looks(rank, height):
    """The looks of a pill as wide as its two ends."""
    width, radius = height + 2, height / 2

    def face(y, fill, **more):
        return rect(0, y, width, height, radius, fill, **more)

    rim = face(0, rank.face) + face(0, "#FFF", fill_opacity=rank.rim)
    return {"": face(EDGE, rank.edge) + rim + rect(0, 2, width, height - 2, radius - 1, rank.face),
            "_pressed": face(EDGE, rank.pressed), **({"_dimmed": face(0, rank.dimmed)} if rank.dimmed else {})}


def pills():
    for rank_name, rank in RANKS.items():
        for size_name, (height, _) in HEIGHTS.items():
            for look, body in looks(rank, height).items():
                yield f"button_{rank_name}{size_name}{look}", height + 2, height + EDGE, body


def layouts():
    """A part for each rank and size, so that a screen names nothing but place, width and caption."""
    for rank_name, rank in RANKS.items():
        for size_name, (height, letters) in HEIGHTS.items():
            name = f"theme/button_{rank_name}{size_name}"
            yield document(f"{name}.json", {
                "button": "", "picture": f"{name}.png", "pressed": f"{name}_pressed.png",
                **({"dimmed": f"{name}_dimmed.png"} if rank.dimmed else {}),
                "nine": [height // 2, 0, height // 2, 0], "size": [3 * height, height + EDGE],
                "font": letters, "weight": "bold", "color": rank.caption, "caption": [0, EDGE / 2]})


def round_buttons():
    """60 wide, in a picture large enough for a thumb."""
    middle = 38
    grounds = {"": (SAND, "#DDCAA3"), "_sky": (CREAM, "#EDE0C4")}
    marks = {"close": line("M29 29L47 47M47 29L29 47", BROWN, 5.5), "back": line("M42 26L30 38L42 50", BROWN, 5.5),
             "help": line("M31 31.5A7.4 7.4 0 1 1 41 38.500Q38 40 38 44", BROWN, 5) + circle(38, 51.5, 3.3, BROWN)}
    for name, mark in marks.items():
        for place, (ground, pressed) in grounds.items():
            yield f"{name}{place}", 76, 76, circle(middle, middle, 30, ground) + mark
            yield f"{name}{place}_pressed", 76, 76, circle(middle, middle, 30, pressed) + mark


def keys():
    """The keys of number pads, cut at 22 and at 28 below."""
    for name, face, edge, pressed in (("key", "#FFF", SAND_EDGE, "#F1E4C8"), ("key_plain", SAND, SAND_EDGE, "#DDCAA3")):
        yield name, 60, 66, rect(0, EDGE, 60, 60, 20, edge) + rect(0, 0, 60, 60, 20, face)
        yield f"{name}_pressed", 60, 66, rect(0, EDGE, 60, 60, 20, pressed)


def parts():
    yield from pills()
    yield from round_buttons()
    yield from keys()
