"""The icon beside lumora.desktop, which puts the client into a desktop's menu."""
from kit.draw import gradient, rect
from kit.harbour import DUSK, lamp_mark
from kit.things import picture


def things():
    yield picture("icon.png", 256, 256, rect(8, 8, 240, 240, 56, "url(#sky)") + lamp_mark(128, 152, 2.7),
                  gradient("sky", *DUSK.sky))
