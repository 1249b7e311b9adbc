"""What players see outside of the tables."""
from hall import common, lobby, scenery, ways


def things():
    yield from scenery.pictures()
    yield from ways.pictures()
    yield from common.pictures()
    yield from lobby.pictures()
