"""A ribbon that bears a title: over a panel, or over gifts."""
from kit.colours import BROWN, GOLD_EDGE
from kit.draw import flipped, path, rect, text


def ribbon(words, width, size=62, face="url(#gold)", edge=GOLD_EDGE, tail="#DFA032", colour=BROWN):
    """130 high. Its ends fold back behind it."""
    end = path("M8 44H88V118H8L30 81Z", tail) + path("M56 104L88 104V118Z", edge)
    band = rect(56, 18, width - 112, 90, 14, edge) + rect(56, 12, width - 112, 90, 14, face)
    return end + flipped(end, width) + band + text(width / 2, 57, words, size, colour, 900)
