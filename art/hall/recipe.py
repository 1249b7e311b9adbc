"""What players see outside of the tables."""
from hall import coins, common, dialogs, lobby, packets, scenery, ways


def things():
    yield from scenery.pictures()
    yield from ways.pictures()
    yield from common.pictures()
    yield from lobby.pictures()
    yield from packets.pictures()
    yield from coins.pictures()
    yield from dialogs.pictures()
