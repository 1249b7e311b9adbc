"""Small figures out of a few pictures that move: the same description gives the pictures in the sheet, a still of the
whole, and the clip. Places are counted from the middle of what a part belongs to, y upwards."""
from dataclasses import dataclass, field

from kit import clips
from kit.draw import group
from kit.things import picture


@dataclass(frozen=True)
class Drawing:
    """A picture of its own; the body is drawn around 0, 0."""
    name: str
    width: int
    height: int
    body: str
    sheet: str = "common/sprite_frame/common2"

    def picture(self):
        return picture(self.name, self.width, self.height, group(self.body, self.width / 2, self.height / 2),
                       sheet=self.sheet)


@dataclass(frozen=True)
class Part:
    """A drawing at work, with what moves along on it. Its keys (below) count from its place, turn and size at rest."""
    drawing: Drawing
    x: float = 0
    y: float = 0
    keys: dict = field(default_factory=dict)
    parts: tuple = ()
    turn: float = 0
    scale: float = 1
    in_still: bool = True
    pivot: tuple = (0, 0)  # the point of the drawing that lies at its place, and around which it turns; bears no parts

    def drawings(self):
        yield self.drawing
        for part in self.parts:
            yield from part.drawings()

    def still(self):
        if not self.in_still:
            return ""
        drawn = self.drawing.body + "".join(part.still() for part in self.parts)
        return group(drawn, self.x, -self.y, self.scale, self.turn)

    def moving(self):
        rest = move((0, 0, 0)) | rotate((0, 0)) | scale((0, 1))
        keys = {name: [[round(second, 3), self.at_rest(name, value), *easing] for second, value, *easing in track]
                for name, track in (rest | self.keys).items()}
        keys = {name: track for name, track in keys.items() if track != rest.get(name)}
        shown = {"picture": self.drawing.name}
        if any(self.pivot):
            across, up = self.pivot
            shown["anchor"] = [round(0.5 + across / self.drawing.width, 3), round(0.5 + up / self.drawing.height, 3)]
        if self.parts:
            shown["parts"] = [part.moving() for part in self.parts]
        return shown | keys

    def at_rest(self, name, value):
        """A value in the clip's own terms, which know no rest."""
        if name == "move":
            return [round(self.x + value[0], 1), round(self.y + value[1], 1)]
        if name == "rotate":
            return round(self.turn + value, 1)
        if name == "scale":
            sides = value if isinstance(value, list) else [value]
            sides = [round(self.scale * side, 3) for side in sides]
            return sides if isinstance(value, list) else sides[0]
        return value


# ---- keys: the second comes first, how it goes on from there may come last; several tracks are joined by |

def move(*keys):
    return {"move": [[second, [x, y], *easing] for second, x, y, *easing in keys]}


def rotate(*keys):
    return {"rotate": [list(key) for key in keys]}


def scale(*keys):
    """Each with one size, or a list of width and height."""
    return {"scale": [list(key) for key in keys]}


def fade(*keys):
    """From 0 to 1."""
    return {"opacity": [[second, round(255 * share), *easing] for second, share, *easing in keys]}


def between(first, second, seconds, times):
    """Keys that go to and fro so many times, and end as they began: (time, first), (time, second) ..."""
    step = seconds / (2 * times)
    return [(round(step * index, 3), second if index % 2 else first, "in_out") for index in range(2 * times + 1)]


def sway(degrees, seconds, times=1):
    """From side to side, starting and ending upright."""
    step = seconds / (4 * times)
    return rotate(*((round(step * index, 3), (0, -degrees, 0, degrees)[index % 4], "in_out")
                    for index in range(4 * times + 1)))


def beat(size, seconds, times):
    return scale(*between(1, size, seconds, times))


def shake(x, y, seconds, times):
    return move(*((second, x * on, y * on, easing) for second, on, easing in between(0, 1, seconds, times)))


def drift(x, y, start, end):
    """Appears small, floats there, and is gone."""
    late = start + (end - start) * 0.6
    return (move((start, 0, 0, "out"), (end, x, y)) | scale((start, 0.4, "out"), (late, 1)) |
            fade((0, 0), (start, 0), (start + 0.1, 1), (late, 1), (end, 0)))


def pop(start):
    return scale((start, 0, "out"), (start + 0.08, 1.3), (start + 0.14, 1))


def shown(start, end, fading=0.25):
    """Visible from one second to the other, at the end fading."""
    coming = ((0, 0), (start, 0), (start + 0.01, 1)) if start else ((0, 1),)
    return fade(*coming, (end - fading, 1), (end, 0))


# ---- what comes of it

@dataclass(frozen=True)
class Clip:
    """Movements are (seconds, parts) by name."""
    name: str
    width: int
    height: int
    movements: dict

    def parts(self):
        return [part for _, parts in self.movements.values() for part in parts]

    def still(self, size):
        return group("".join(part.still() for part in self.parts()), size / 2, size / 2,
                     size / max(self.width, self.height))

    def document(self):
        return clips.clip(self.name, self.width, self.height, **{
            name: (seconds, *(part.moving() for part in parts)) for name, (seconds, parts) in self.movements.items()})


def clip(name, width, height, seconds, parts):
    """One with a single movement, named at will."""
    return Clip(name, width, height, {"play": (seconds, parts)})


def things(moving, drawings=()):
    """The clips, and every drawing once, whether it is one of these or at work in a clip."""
    at_work = (drawing for clip in moving for part in clip.parts() for drawing in part.drawings())
    drawings = {drawing.name: drawing for drawing in (*drawings, *at_work)}
    yield from (drawing.picture() for drawing in drawings.values())
    yield from (clip.document() for clip in moving)
