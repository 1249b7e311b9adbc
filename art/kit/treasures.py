"""What a player wins, pays with and collects. Looks the same in every size; drawn around 0, 0."""
from kit.colours import CREAM, GOLD, GOLD_EDGE, GOLD_LIGHT, RED, RED_EDGE
from kit.draw import circle, ellipse, group, line, path, rect


def coin(x, y, radius):
    body = (circle(0, 5, 50, GOLD_EDGE) + circle(0, 0, 50, GOLD) + circle(0, 0, 39, GOLD_LIGHT) +
            rect(-13, -18, 26, 36, 6, GOLD_EDGE))
    return group(body, x, y, radius / 50)


def coin_pile(x, y, coins, width=80):
    """Lying coins, the lowest around x, y."""
    lying = "".join(ellipse(0, 6 - 14 * i, 40, 13, GOLD_EDGE) +
                    ellipse(0, -14 * i, 40, 13, GOLD_LIGHT if i == coins - 1 else GOLD)
                    for i in range(coins))
    return group(lying, x, y, width / 80)


def room_card(x, y, width, turn=0):
    """A jade card with a gold edge and the lamp on it; 48 x 35 units."""
    body = (rect(-24, -14.5, 48, 33, 7, GOLD_EDGE) + rect(-24, -17.5, 48, 33, 7, GOLD) +
            rect(-21, -14.5, 42, 27, 4.5, "url(#jade)") +
            circle(-8, -1, 6.6, GOLD_LIGHT) + line("M5 -5H13M5 3H13", CREAM, 3.2))
    return group(body, x, y, width / 48, turn)


def seal(x, y, radius):
    return group(circle(0, 2.5, 20, GOLD_EDGE) + circle(0, 0, 20, GOLD) + circle(0, 0, 15, GOLD_LIGHT) +
                 rect(-5, -7, 10, 14, 2.5, GOLD_EDGE), x, y, radius / 20)


def ticket(x, y, width, turn=0):
    """The red-packet ticket: red paper with notched ends and a gold seal; 48 x 35 units."""
    outline = ("M-20 -16H20A4 4 0 0 1 24 -12V-6A6 6 0 0 0 24 6V12A4 4 0 0 1 20 16H-20A4 4 0 0 1 -24 12V6"
               "A6 6 0 0 0 -24 -6V-12A4 4 0 0 1 -20 -16Z")
    body = (group(path(outline, RED_EDGE), 0, 3) + path(outline, RED) +
            line("M14 -9V-8M14 -1V1M14 8V9", "#F3B49F", 2.6) +
            seal(-4, -0.5, 9))
    return group(body, x, y, width / 48, turn)


def red_packet(x, y, height, turn=0):
    """A closed red envelope with the same seal; 76 x 100 units."""
    body = (rect(-38, -44, 76, 94, 11, RED_EDGE) + rect(-38, -50, 76, 94, 11, RED) +
            path("M-38 -39A11 11 0 0 1 -27 -50H27A11 11 0 0 1 38 -39V-24Q0 8 -38 -24Z", "#D95F47") + seal(0, -10, 15))
    return group(body, x, y, height / 100, turn)
