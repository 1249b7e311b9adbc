"""The parts that all screens are put together from."""
from kit.colours import GOLD_EDGE
from kit.draw import rect
from kit.things import picture


def things():
    yield picture("theme/button_lead.png", 100, 78, rect(0, 6, 100, 72, 36, GOLD_EDGE) + rect(0, 0, 100, 72, 36, "url(#gold)"),
                  sheet="theme/theme")
