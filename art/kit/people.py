"""The people of the harbour, shown from the shoulders up in a round picture of 100 x 100."""
from kit.colours import CREAM, INK, JADE, JADE_LIGHT, RED, RED_EDGE
from kit.draw import circle, clipped, element, ellipse, group, line, path, rect

SKIN, SKIN_LOW = "#F3C9A2", "#E3AE84"
NECK = rect(43, 58, 14, 20, 6, SKIN_LOW)
FACE = rect(33, 25, 34, 42, 17, SKIN)
EYES = (circle(43, 48, 2.1, "#3B2A20") + circle(57, 48, 2.1, "#3B2A20") +
        line("M45 57.5Q50 61.5 55 57.5", "#9B4B3A", 2.2))
GLASSES = line("M36.5 48a6.5 6.5 0 1 0 13 0a6.5 6.5 0 1 0 -13 0M50.5 48a6.5 6.5 0 1 0 13 0a6.5 6.5 0 1 0 -13 0",
               "#2E3A40", 1.9)


def coat(colour):
    return path("M12 100C12 80 30 73.500 50 73.500C70 73.500 88 80 88 100Z", colour)


def short_hair(colour):
    return path("M31 44C28 26 38 17 50 17C62 17 72 26 69 44C66 42 66 36 63 32C56 34 44 34 37 32C34 36 34 42 31 44Z",
                colour)


def animal(fur, ears, size=0, body=""):
    """A round head; ears only where they are round too."""
    round_ears = circle(30, 28, size, ears) + circle(70, 28, size, ears) if ears else ""
    return round_ears + ellipse(50, 90, 30, 20, body or fur) + ellipse(50, 50, 28, 26, fur)


def pointed_ears(fur, inside):
    def ears(d, colour, thick):
        return path(d, colour, stroke=colour, stroke_width=thick, stroke_linejoin="round")
    return (ears("M27 41L28 17L47 28ZM73 41L72 17L53 28Z", fur, 5) +
            ears("M31 33L31 22L40 28ZM69 33L69 22L60 28Z", inside, 2))


def snout(nose, eyes="#25262B"):
    return (circle(41, 47, 2.8, eyes) + circle(59, 47, 2.8, eyes) + ellipse(50, 57, 3.6, 2.6, nose) +
            line("M50 59V62M44 63Q47 66 50 62Q53 66 56 63", nose, 2))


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
    "girl": ("#F0CDC2", line("M31 42L22 66M69 42L78 66", "#5A3A2A", 10) + circle(22, 68, 4, RED) +
             circle(78, 68, 4, RED) +
             coat("#D9902F") + NECK + FACE +
             path("M30 46C28 24 40 17 50 17S72 24 70 46C66 34 58 30 50 24C42 30 34 34 30 46Z", "#5A3A2A") +
             EYES),
    "cap": ("#CFE0E6", coat("#2D5673") + NECK + FACE + short_hair("#3A2A27") +
            path("M30 38C28 20 40 13 50 13S72 20 70 38Z", RED) +
            rect(28, 34, 52, 7, 3.5, RED_EDGE) + EYES),
    "scholar": ("#D8DCC0", rect(27, 20, 46, 52, 22, "#25262B") + coat("#7A5A93") + NECK + FACE +
                path("M31 44C30 24 42 18 50 18S70 24 69 44C58 40 44 38 40 28C38 36 34 40 31 44Z", "#25262B") + EYES +
                GLASSES),
    "beard": ("#E4CCA1", coat(JADE) + NECK + FACE + short_hair("#25262B") +
              path("M33 50C33 66 40 74 50 74S67 66 67 50C66 58 60 57 50 54C40 57 34 58 33 50Z", "#25262B") +
              circle(43, 46, 2.1, "#3B2A20") + circle(57, 46, 2.1, "#3B2A20") +
              line("M46 61Q50 64 54 61", CREAM, 2.2)),
    "panda": ("#BFE0D0", animal("#FFF", "#25262B", 9, "#25262B") +
              ellipse(41, 46, 6, 7.5, "#25262B", transform="rotate(20 41 46)") +
              ellipse(59, 46, 6, 7.5, "#25262B", transform="rotate(-20 59 46)") + snout("#25262B", "#FFF")),
    "cat": ("#F7DDB4", animal("#8B9092", None) + pointed_ears("#8B9092", "#E8B9AC") +
            line("M50 26V34M43 28V34M57 28V34", "#5F6668", 2.6) + ellipse(50, 60, 11, 8, "#E4E4DF") +
            line("M20 53L33 55M20 61L33 60M80 53L67 55M80 61L67 60", CREAM, 1.6) + snout("#C9604C")),
    "dog": ("#CFE0E6", animal("#D9A066", None) +
            path("M28 34C16 34 16 56 24 62C30 60 32 48 34 38ZM72 34C84 34 84 56 76 62C70 60 68 48 66 38Z", "#8A5A2B") +
            ellipse(50, 60, 13, 10, "#F5E9D0") +
            snout("#25262B")),
    "rabbit": ("#E8C9BE", group(ellipse(40, 16, 6.5, 19, "#FFF") + ellipse(60, 16, 6.5, 19, "#FFF") +
                                ellipse(40, 16, 3, 14, "#F0B9A8") + ellipse(60, 16, 3, 14, "#F0B9A8") +
                                animal("#FFF", None) + snout("#D97F6A"), 9.5, 19, 0.81)),
    "tiger": ("#CFDDB8", animal("#F0A03C", "#F0A03C", 9) +
              line("M50 24V34M41 26L43 34M59 26L57 34M24 50H32M24 58H31M76 50H68M76 58H69", INK, 3) +
              ellipse(50, 60, 12, 9, CREAM) + snout(INK)),
    "monkey": ("#F6D5A8", circle(25, 48, 9, "#E3AE84") + circle(75, 48, 9, "#E3AE84") + animal("#8A5A2B", None) + path(
        "M50 38C58 30 70 38 66 50C70 64 60 72 50 72S30 64 34 50C30 38 42 30 50 38Z", SKIN) + snout("#5A3A2A")),
}


def head(who, x, y, radius, edge=CREAM, edge_width=4):
    """A round head around x, y, with an edge outside of it."""
    ground, person = PEOPLE[who]
    closer = element("g", person, transform="translate(50 52) scale(1.2) translate(-50 -49)")
    picture = clipped(rect(0, 0, 100, 100, 0, ground) + closer, circle(50, 50, 50, "#000"), f"head_{who}")
    return circle(x, y, radius + edge_width, edge) + group(picture, x - radius, y - radius, radius / 50)
