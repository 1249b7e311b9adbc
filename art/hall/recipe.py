"""What players see outside of the tables."""
from hall import clubs, coins, common, dialogs, dormant, lobby, packets, scenery, ways


def things():
    yield from scenery.pictures()
    yield from ways.pictures()
    yield from common.pictures()
    yield from lobby.pictures()
    yield from packets.pictures()
    yield from coins.pictures()
    yield from dialogs.pictures()
    yield from clubs.pictures()
    yield from dormant.pictures()
