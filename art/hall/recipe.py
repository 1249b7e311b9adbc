"""What players see outside of the tables."""
from hall import scenery, ways


def things():
    yield from scenery.pictures()
    yield from ways.pictures()
