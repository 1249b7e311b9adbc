"""Short words for clips: a few pictures that move by keys. Places count from the clip's centre, to the right and up."""
from kit.things import document


def clip(name, width, height, **movements):
    """movements: their names with (seconds, part, part, ...)."""
    return document(name, {"size": [width, height],
                           "movements": {title: {"seconds": seconds, "parts": parts}
                                         for title, (seconds, *parts) in movements.items()}})


def part(picture, x=0, y=0, **more):
    """Keys are lists of (second, value) or (second, value, easing): move, rotate, scale, opacity."""
    return {"picture": picture, "at": [x, y], **more}


def twinkle(start, seconds, brightest, rest=0):
    """Opacity that swells once within a movement and rests otherwise."""
    return [(0, rest), (start, rest, "in_out"), (start + seconds / 2, brightest, "in_out"), (start + seconds, rest)]
