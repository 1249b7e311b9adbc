"""What players see outside of the tables."""
from hall import clips, clubs, coins, common, dialogs, dormant, lobby, packets, scenery, ways


def things():
    for room in scenery, ways, common, lobby, packets, coins, dialogs, clubs, dormant:
        yield from room.pictures()
    yield from clips.things()
