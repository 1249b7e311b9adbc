"""The parts that all screens are put together from, in a sheet of their own that loads with the engine."""
from kit.colours import BROWN
from kit.signs import SIGNS, sign
from kit.things import picture
from theme import buttons, grounds


def signs():
    """Each sign twice: for dark grounds, and for cream and gold."""
    for name in SIGNS:
        yield f"sign_{name}", 48, 48, sign(name, 24, 24, 0.94)
        yield f"sign_{name}_brown", 48, 48, sign(name, 24, 24, 0.94, BROWN)


def things():
    for parts in buttons.parts(), grounds.parts(), grounds.choices(), signs():
        for name, width, height, body in parts:
            yield picture(f"theme/{name}.png", width, height, body, sheet="theme/theme")
    yield from buttons.layouts()
