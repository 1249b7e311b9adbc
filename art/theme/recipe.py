"""The parts that all screens are put together from, in a sheet of their own that loads with the engine."""
from kit import colours
from kit.colours import BROWN
from kit.signs import SIGNS, sign
from kit.things import document, picture
from theme import buttons, grounds


def signs():
    """Each sign twice: for dark grounds, and for cream and gold."""
    for name in SIGNS:
        yield f"sign_{name}", 48, 48, sign(name, 24, 24, 0.94)
        yield f"sign_{name}_brown", 48, 48, sign(name, 24, 24, 0.94, BROWN)


def all_signs(columns=14, width=88, height=84):
    """Every sign above its name, for the page that shows the theme."""
    rows = -(-len(SIGNS) // columns)
    places = [(width * (place % columns + 0.5), height * (rows - place // columns) - 28)
              for place in range(len(SIGNS))]
    return {"size": [width * columns, height * rows], "nodes": [{"panel": "", "ground": "near_sea", "fill": True}] + [
        {"image": "", "picture": f"theme/sign_{name}.png", "at": place, "nodes": [
            {"use": "theme/text_soft", "text": name, "font": 13, "color": "felt_text", "pin": "bottom", "at": [0, -12]}]}
        for name, place in zip(SIGNS, places)]}


def named_colours():
    return {name.lower(): value for name, value in vars(colours).items() if str(value).startswith("#")}


def things():
    for parts in buttons.parts(), grounds.parts(), grounds.choices(), signs():
        for name, width, height, body in parts:
            yield picture(f"theme/{name}.png", width, height, body, sheet="theme/theme")
    yield from buttons.layouts()
    yield document("theme/colors.json", named_colours())
    yield document("theme/signs.json", all_signs())
