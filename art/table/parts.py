"""What the pictures of all tables are put together from."""
from kit.colours import CREAM, GOLD_EDGE, LIGHT, WELL
from kit.draw import circle, element, frame, gradient, group, rect, text
from kit.signs import sign
from kit.things import picture
from theme.buttons import EDGE, RANKS


def pill_button(width, height, words, rank, size):
    look, high = RANKS[rank], height - EDGE
    return (rect(0, EDGE, width, high, high / 2, look.edge) + rect(0, 0, width, high, high / 2, look.face) +
            text(width / 2, high / 2, words, min(size, (width - 30) / len(words)), look.ink, 800))


def round_button(size, words, rank):
    """The buttons of the action menu; a word of two characters stands smaller."""
    look, radius = RANKS[rank], (size - EDGE) / 2
    return (circle(size / 2, radius + EDGE, radius, look.edge) + circle(size / 2, radius, radius, look.face) +
            text(size / 2, radius, words, radius * (1.02 if len(words) == 1 else 0.74), look.ink, 900))


def sign_button(name, size, colour=CREAM, ground=WELL, light=LIGHT):
    """A dark square with round corners and one sign, as in the upper right corner of each table."""
    return rect(0, 0, size, size, size / 3, ground) + sign(name, size / 2, size / 2, size / 82, colour, light)


def tag(width, height, words, ground, colour=CREAM, size=None):
    """A small mark with a word."""
    return (rect(0, 0, width, height, height / 2, ground) +
            text(width / 2, height / 2, words, size or height * 0.62, colour, 700))


def soft_strip(width, height, colour, opacity=0.8, soft=0.2):
    """A strip behind one line of text, whose ends fade away."""
    solid = f"{colour}{round(255 * opacity):02X}"
    fade = gradient("soft", f"{colour}00", (soft, solid), (1 - soft, solid), (1, f"{colour}00"), across=True)
    return element("defs", fade) + rect(0, 0, width, height, 0, "url(#soft)")


OUTLINE = "#06241F"


def bold_word(words, width, height, size=None, fill="url(#gold)", edge=GOLD_EDGE):
    """A word that pops up over the felt: lit from above, with a solid edge and a dark outline."""
    size = size or min(height * 0.8, (width - 14) / len(words))
    layer = dict(x=width / 2, middle=height / 2 - 2, words=words, size=size, weight=900)

    outline = text(**layer, colour=OUTLINE, stroke=OUTLINE, stroke_width=size * 0.17, stroke_linejoin="round")
    return (group(outline, 0, 3) + group(text(**layer, colour=edge), 0, max(2, size * 0.05)) +
            text(**layer, colour=fill))


def stamp(width, height, words, colour, size=None):
    """A word in a frame, as if pressed on by hand."""
    label = (rect(2 - width / 2, 2 - height / 2, width - 4, height - 4, 11, CREAM) +
             frame(6 - width / 2, 6 - height / 2, width - 12, height - 12, 7, colour, 3.4) +
             text(0, 0, words, size or height * 0.5, colour, 900))
    return group(label, width / 2, height / 2, 0.88, -7)


def pictures(drawings):
    """Many pictures at once: name to (width, height, body)."""
    for name, (width, height, body) in drawings.items():
        yield picture(name, width, height, body)
