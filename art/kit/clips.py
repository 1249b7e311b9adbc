"""Short words for clips: a few pictures that move by keys. Places count from the clip's centre, to the right and up;
keys are lists of (second, value) or (second, value, how it goes on)."""
from kit.things import document


def clip(name, width, height, **movements):
    """movements: their names with (seconds, part, part, ...)."""
    return document(name, {"size": [width, height],
                           "movements": {title: {"seconds": seconds, "parts": parts}
                                         for title, (seconds, *parts) in movements.items()}})


def part(picture, x=0, y=0, scale=None, **keys):
    """Moved by any of move, rotate, scale and opacity. A scale that stays is just a number."""
    if isinstance(scale, (int, float)):
        scale = [(0, scale)]
    return {"picture": picture, "at": [x, y], **({"scale": scale} if scale else {}), **keys}


def swell(start, seconds, most):
    """Opacity that rises and falls once, and is nothing before and after."""
    return [(0, 0), (start, 0, "in_out"), (start + seconds / 2, most, "in_out"), (start + seconds, 0)]


def hop(start, height, seconds=0.4):
    """A movement that goes up and comes down once."""
    return [(0, [0, 0]), (start, [0, 0], "out"), (start + seconds / 2, [0, height], "in"), (start + seconds, [0, 0])]


def to_and_fro(one, other, seconds):
    return [(0, one, "in_out"), (seconds / 2, other, "in_out"), (seconds, one)]
