"""Buttons in the ranks of the house, and round ones for what every screen has.

A button stands on a solid edge; pressed, its face sinks 5 px and the edge goes. Above the face lies as much clear
room as the edge takes below, so that captions stand in the middle of picture and face alike. Stretched sideways
only, cut at half the face's height.
"""
from dataclasses import dataclass

from kit.colours import (BROWN, CREAM, CREAM_EDGE, GOLD_EDGE, JADE_DEEP, JADE_EDGE, RED, RED_EDGE, SAND, SAND_EDGE)
from kit.draw import circle, line, rect
from kit.signs import sign

EDGE, SINK = 6, 5
HEIGHTS = {"_small": 54, "": 66, "_large": 76}  # of the face


@dataclass(frozen=True)
class Rank:
    face: str
    edge: str
    pressed: str
    dimmed: str
    rim: float = 0.35  # how bright the upper rim of the face is


RANKS = {
    "lead": Rank("url(#gold)", GOLD_EDGE, "#EDAE2F", "#F8E3B0", 0.5),   # the next step, one a screen
    "way": Rank("url(#jade)", JADE_EDGE, "#1A6854", "#BBD6C8", 0.16),   # the second way in
    "plain": Rank(SAND, SAND_EDGE, "#DDCAA3", "#F3E9D5"),               # on cream
    "end": Rank(RED, RED_EDGE, "#B03A27", "#F0CDC2", 0.16),             # ends things
    "cream": Rank(CREAM, CREAM_EDGE, "#EDE0C4", "#F3E9D5", 0.6),        # on sky and felt
    "quiet": Rank("#2F8570", JADE_DEEP, "#27705E", "#22604F", 0.12),    # on felt, what may be left alone
}


def looks(rank, height):
    """The three looks of a pill as wide as its two ends."""
    width, radius = height + 2, height / 2

    def face(y, fill):
        return rect(0, y, width, height, radius, fill)

    rim = face(EDGE, "#FFF").replace("/>", f' fill-opacity="{rank.rim}"/>')
    return {"": face(2 * EDGE, rank.edge) + face(EDGE, rank.face) + rim + face(EDGE + 2, rank.face),
            "_pressed": face(EDGE + SINK, rank.pressed),
            "_dimmed": face(EDGE, rank.dimmed)}


def pills():
    for rank_name, rank in RANKS.items():
        for size_name, height in HEIGHTS.items():
            for look, body in looks(rank, height).items():
                yield f"button_{rank_name}{size_name}{look}", height + 2, height + 2 * EDGE, body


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
    """The keys of number pads: 96 x 72 and up, cut at 24."""
    for name, face, edge, pressed in (("key", "#FFF", SAND_EDGE, "#F1E4C8"), ("key_plain", SAND, SAND_EDGE, "#DDCAA3")):
        yield name, 60, 66, rect(0, 6, 60, 60, 20, edge) + rect(0, 0, 60, 60, 20, face)
        yield f"{name}_pressed", 60, 66, rect(0, 5, 60, 60, 20, pressed)


def parts():
    yield from pills()
    yield from round_buttons()
    yield from keys()
