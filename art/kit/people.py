"""The people of the harbour, shown from the shoulders up in a round picture of 100 x 100."""
from kit.colours import CREAM, JADE, JADE_LIGHT
from kit.draw import circle, clipped, element, group, line, path, rect

SKIN, SKIN_LOW = "#F3C9A2", "#E3AE84"
NECK = rect(43, 58, 14, 20, 6, SKIN_LOW)
FACE = rect(33, 25, 34, 42, 17, SKIN)
EYES = circle(43, 48, 2.1, "#3B2A20") + circle(57, 48, 2.1, "#3B2A20") + line("M45 57.5Q50 61.5 55 57.5", "#9B4B3A", 2.2)
GLASSES = line("M36.5 48a6.5 6.5 0 1 0 13 0a6.5 6.5 0 1 0 -13 0M50.5 48a6.5 6.5 0 1 0 13 0a6.5 6.5 0 1 0 -13 0",
               "#2E3A40", 1.9)


def coat(colour):
    return path("M12 100C12 80 30 73.500 50 73.500C70 73.500 88 80 88 100Z", colour)


def short_hair(colour):
    return path("M31 44C28 26 38 17 50 17C62 17 72 26 69 44C66 42 66 36 63 32C56 34 44 34 37 32C34 36 34 42 31 44Z", colour)


PEOPLE = {  # ground, then what is drawn on it
    "qing": ("#F6D5A8", rect(26, 18, 48, 58, 23, "#3A2A27") + coat(JADE_LIGHT) + NECK + FACE +
             path("M31 46C30 26 40 19 52 20C64 20 70 30 69 46C62 42 56 36 53 30C48 38 40 43 31 46Z", "#3A2A27") + EYES),
    "uncle": ("#B9D3D3", coat("#2D5673") + NECK + path("M40 73L50 84L60 73L66 76L50 94L34 76Z", "#F4F0E4") + FACE +
              short_hair("#8B9092") + EYES + GLASSES),
    "gran": ("#E8C9BE", circle(50, 16, 10, "#D9D5CE") + circle(50, 40, 25, "#D9D5CE") + coat("#A6533F") + NECK + FACE +
             path("M31 43C31 27 40 21 50 21C60 21 69 27 69 43C62 40 54 36 50 30C46 36 38 40 31 43Z", "#E8E4DD") + EYES +
             circle(32.5, 55, 2.4, JADE) + circle(67.5, 55, 2.4, JADE)),
    "boy": ("#CFDDB8", coat("#D9902F") + NECK + FACE +
            path("M31 42C27 24 38 13 54 15C68 15 73 27 69 42C67 38 66 34 63 31C52 33 44 31 39 28C36 32 33 36 31 42Z",
                 "#25262B") + EYES),
}


def head(who, x, y, radius, edge=CREAM, edge_width=4):
    """A round head around x, y, with an edge outside of it."""
    ground, person = PEOPLE[who]
    closer = element("g", person, transform="translate(50 52) scale(1.2) translate(-50 -49)")
    picture = clipped(rect(0, 0, 100, 100, 0, ground) + closer, circle(50, 50, 50, "#000"), f"head_{who}")
    return circle(x, y, radius + edge_width, edge) + group(picture, x - radius, y - radius, radius / 50)
