"""Short words for SVG. Further attributes are given by name: stroke_width=3 is stroke-width="3"."""
from kit.colours import BROWN, CREAM, GOLD, GOLD_LIGHT, JADE, JADE_LIGHT, SANS, SHADOW


def element(tag, content="", **attributes):
    """An attribute that is None is left out; a trailing underscore (class_) is dropped."""
    given = "".join(f' {name.strip("_").replace("_", "-")}="{number(value)}"'
                    for name, value in attributes.items() if value is not None)
    return f"<{tag}{given}>{content}</{tag}>" if content else f"<{tag}{given}/>"


def number(value):
    return f"{value:.3f}".rstrip("0").rstrip(".") if isinstance(value, float) else value


def rect(x, y, width, height, radius=0, fill=CREAM, **more):
    return element("rect", x=x, y=y, width=width, height=height, rx=radius or None, fill=fill, **more)


def circle(x, y, radius, fill, **more):
    return element("circle", cx=x, cy=y, r=radius, fill=fill, **more)


def ellipse(x, y, rx, ry, fill, **more):
    return element("ellipse", cx=x, cy=y, rx=rx, ry=ry, fill=fill, **more)


def ring(x, y, radius, colour, width, **more):
    return circle(x, y, radius, "none", stroke=colour, stroke_width=width, **more)


def frame(x, y, width, height, radius, colour, line, **more):
    """An outline that stays inside the rectangle."""
    half = line / 2
    return rect(x + half, y + half, width - line, height - line, max(radius - half, 0), "none", stroke=colour,
                stroke_width=line, **more)


def path(d, fill, **more):
    return element("path", d=d, fill=fill, **more)


def line(d, colour, width, **more):
    return element("path", d=d, fill="none", stroke=colour, stroke_width=width, stroke_linecap="round",
                   stroke_linejoin="round", **more)


def text(x, middle, words, size, colour=BROWN, weight=500, anchor="middle", family=SANS, **more):
    """Words whose characters stand around this height, not on it."""
    return element("text", words, x=x, y=middle + size * 0.365, font_family=family, font_size=size,
                   font_weight=weight, fill=colour, text_anchor=anchor, **more)


def group(content, x=0, y=0, scale=1, turn=0, **more):
    """Turned by clockwise degrees and scaled around its own origin, which is then moved to x, y."""
    steps = [f"translate({number(x)} {number(y)})", f"rotate({number(turn)})" if turn else "",
             f"scale({number(scale)})" if scale != 1 else ""]
    return element("g", content, transform=" ".join(filter(None, steps)), **more)


def flipped(content, width):
    """Mirrored left to right within this width."""
    return element("g", content, transform=f"translate({number(width)} 0) scale(-1 1)")


def clipped(content, shape, name):
    """Only what lies inside the shape. The name is to be unique within its picture."""
    return element("clipPath", shape, id=name) + element("g", content, clip_path=f"url(#{name})")


def gradient(name, *colours, across=False):
    """For fill="url(#name)": from top to bottom, or across. A colour may bring its place: (0.4, "#FFF")."""
    return element("linearGradient", stops(colours), id=name, x1=0, y1=0, x2=int(across), y2=int(not across))


def glow(name, *colours):
    """As a gradient, from the middle outwards."""
    return element("radialGradient", stops(colours), id=name)


def stops(colours):
    last = len(colours) - 1
    return "".join(stop(*colour) if isinstance(colour, tuple) else stop(index / last, colour)
                   for index, colour in enumerate(colours))


def stop(place, colour):
    """A colour of eight digits brings its opacity."""
    opacity = int(colour[7:], 16) / 255 if len(colour) == 9 else None
    return element("stop", offset=place, stop_color=colour[:7], stop_opacity=opacity)


def shadow(x, y, width, height, radius, strength=1.0):
    """Straight down, never a coloured glow: it ends 5 px beside the shape and 14 below."""
    return "".join(rect(x - grow, y + down - grow, width + 2 * grow, height + 2 * grow, radius + grow, SHADOW,
                        fill_opacity=opacity * strength)
                   for grow, down, opacity in ((5, 9, 0.035), (3, 8, 0.04), (1, 6, 0.06), (0, 4, 0.08)))


# Every picture may fill with these.
HOUSE_GRADIENTS = gradient("gold", GOLD_LIGHT, GOLD) + gradient("jade", JADE_LIGHT, JADE)
