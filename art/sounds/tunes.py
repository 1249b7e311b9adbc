"""The music behind the lobby and the tables. Each tune is heard for hours, so that all of them are soft, leave room
between their phrases and come round without a seam."""
from sounds.instruments import fiddle, flute
from sounds.score import Part, beaten, blocks, broken, drums, notes, recorded, singing, strings
from sounds.studio import levelled, write

LOUDNESS = -27  # in decibels: ten below the voices

# Strings of a chord, each half beat.
FLOWING = "0 1 2 3 4 3 2 1"
RESTING = "0 . 2 . 3 . 1 ."
WAITING = "0 . . 2 . 3 . ."
DANCING = "0 2 3 2 1 2 3 2"


def harbour():
    """Lobby: the boats come home."""
    asking = """
        5 - 6_ 5_ 3 | 2 - - 0 | 3 - 5_ 3_ 2 | 1 - - 0 |
        6, - 1_ 2_ 3 | 5 - 3_ 2_ 1 | 2 - 3_ 2_ 1_ 6,_ | 5, - - 0 |"""
    answering = """
        5 - 6_ 5_ 3 | 2 - - 0 | 3 - 5_ 3_ 2 | 1 - - 0 |
        6, - 1_ 2_ 3 | 5 - 6_ 5_ 3 | 2 - 3_ 2_ 6, | 1 - - 0 |"""
    looking_out = """
        1' - 6_ 1'_ 5 | 6 - - 0 | 5 - 6_ 5_ 3 | 2 - - 0 |
        3 - 5_ 6_ 5 | 3 - 2_ 1_ 2 | 3_ 5_ 2 - 1_ 6,_ | 1 - - 0 |"""
    under_it = "1 5 6 1 6 1 2 5 "
    home = "1 5 6 1 6 1 5 1 "
    return recorded(72, 349.2, 36, [
        Part(strings(1.3), broken("1 6 4 5 " + under_it + home + "1 6 1 5 6 2 5 1 " + home, FLOWING, RESTING), 0.34, 0.3),
        Part(singing(flute), notes(asking), 0.2, 0.55, starts=4),
        Part(strings(1.0), notes(answering), 0.72, 0.65, starts=12),
        Part(singing(flute), notes(looking_out + answering), 0.2, 0.55, starts=20)])


def tea_house():
    """Mahjong: few notes, low and round, below the voices that call the tiles."""
    pouring = """
        3 - - 5_ 6_ | 5 - - 0 | 3 - 2 1 | 2 - - 0 |
        1 - - 2_ 3_ | 6, - - 0 | 1 - 2_ 1_ 6, | 5, - - 0 |"""
    sipping = """
        5, - 6, 1 | 2 - - 0 | 3 - 5 3_ 2_ | 3 - - 0 |
        5 - - 3_ 5_ | 6 - 5 3 | 2 - 1_ 6,_ 2 | 1 - - 0 |"""
    steam = "6 - - - | 5 - 3 - | 2 - - 3_ 5_ | 3 - - 0 | 2 - 1 3 | 1 - - 0 |"
    chords = "1 1 6 5 6 2 4 5 " + "5 2 6 6 1 6 5 1 " + "6 1 2 6 2 1 " + "5 2 6 6 1 6 5 1"
    return recorded(60, 293.7, 30, [
        Part(strings(1.8, 3.5), broken(chords, WAITING, "0 . 2 . . . . ."), 0.3, 0.35),
        Part(strings(1.6, 3.5), notes(pouring + sipping), 0.45, 0.6),
        Part(singing(flute), notes(steam), 0.09, 0.5, starts=16),
        Part(strings(1.6, 3.5), notes(sipping), 0.45, 0.6, starts=22)], share=0.5)


def village_fair():
    """Dou Dizhu, the first of three: plucked strings that dance."""
    dance = """
        5_ 6_ 5_ 3_ 5 5 | 1'_ 6_ 5_ 3_ 2 - | 3_ 5_ 3_ 2_ 1 1 | 2_ 3_ 2_ 1_ 6, - |
        5_ 6_ 5_ 3_ 5 5 | 1'_ 2'_ 1'_ 6_ 5 - | 3_ 5_ 6_ 5_ 3_ 2_ 1_ 2_ | 1 1 1 0 |"""
    turn = """
        1' 1'_ 6_ 1' 1' | 2'_ 1'_ 6_ 5_ 6 - | 5 5_ 3_ 5 6 | 3_ 5_ 3_ 2_ 3 - |
        2_ 2_ 3_ 5_ 6 5 | 3_ 2_ 1_ 2_ 3 - | 5_ 3_ 2_ 3_ 1_ 6,_ 2_ 1_ | 1 1 1 0 |"""
    rest = """
        6 - 5_ 3_ 5 | 6 - - 0 | 1' - 6_ 5_ 3 | 5 - - 0 |
        3 - 5_ 6_ 5 | 3_ 2_ 1_ 2_ 3 - | 2 3_ 5_ 2 6, | 1 - - 0 |"""
    dancing, turning, resting = "1 5 6 2 1 1 5 1 ", "1 6 1 6 2 6 5 1 ", "6 6 4 1 6 2 5 1 "
    return recorded(128, 392.0, 48, [
        Part(strings(1.2, 1.5), broken(dancing + turning + dancing + resting + turning + dancing, DANCING), 0.2, 0.3),
        Part(strings(0.8, 1.8), notes(dance + turn + dance + rest + turn + dance), 0.55, 0.62),
        Part(drums, beaten(48, "5 . . . 3 . . ."), 0.22, 0.5)])


def ducks():
    """Dou Dizhu, the second: a flute that strolls, and wood blocks that waddle behind."""
    stroll = """
        5_ 5_ 3_ 5_ 6 0 | 5_ 3_ 2_ 3_ 1 0 | 2_ 2_ 1_ 2_ 3_ 5_ 3 | 2 - 0 0 |
        5_ 5_ 3_ 5_ 6 0 | 1'_ 6_ 5_ 6_ 3 0 | 2_ 3_ 5_ 3_ 2_ 1_ 6,_ 2_ | 1 - 0 0 |"""
    pond = """
        1' 6 5_ 6_ 1' | 6 5 3 0 | 5 3 2_ 3_ 5 | 3 2 1 0 |
        6,_ 1_ 2_ 3_ 5 3 | 6_ 5_ 3_ 5_ 2 0 | 3_ 2_ 1_ 2_ 3_ 5_ 6_ 5_ | 5 - 0 0 |"""
    home = """
        3. 5_ 6 5 | 3. 2_ 1 0 | 2. 3_ 5 3 | 2 - - 0 |
        3. 5_ 6 1' | 6. 5_ 3 0 | 2 3_ 5_ 2_ 1_ 6, | 1 - - 0 |"""
    strolling = "1 1 6 5 1 6 5 1 "
    return recorded(96, 392.0, 36, [
        Part(strings(1.3, 1.8), broken("1 6 5 1 " + strolling + "1 6 1 6 6 2 6 5 " + strolling + "6 1 5 5 6 6 5 1",
                                       "0 . 3 . 1 . 3 .", "0 . 3 2 1 . 3 ."), 0.34, 0.3),
        Part(singing(flute), notes(stroll + pond + stroll + home), 0.2, 0.58, starts=4),
        Part(blocks, beaten(36, "4 . . 2 5 . 3 .", "4 . . 2 5 3 . ."), 0.35, 0.7)])


def riders():
    """Dou Dizhu, the third: a fiddle in the saddle, a drum for the hooves."""
    ride = """
        6,_ 1_ 2_ 3_ 5 3 | 6_ 5_ 3_ 5_ 6 - | 1'_ 6_ 5_ 3_ 2_ 3_ 5 | 3 - - 0 |
        6,_ 1_ 2_ 3_ 5 3 | 2_ 3_ 2_ 1_ 6, - | 1_ 2_ 3_ 5_ 2_ 3_ 1 | 6, - - 0 |"""
    plain = """
        6 - 1'_ 6_ 5 | 3 - - 0 | 5 - 6_ 5_ 3 | 2 - - 0 |
        3_ 3_ 5_ 3_ 2 1 | 2_ 2_ 3_ 2_ 1 6, | 1_ 2_ 3_ 5_ 3_ 2_ 1_ 2_ | 3 - - 0 |"""
    river = """
        3 3_ 5_ 6 6 | 1' 6_ 5_ 3 - | 2 2_ 3_ 5 5 | 6_ 5_ 3_ 2_ 3 - |
        6 6_ 5_ 3 5 | 2_ 3_ 2_ 1_ 6, - | 1_ 6,_ 1_ 2_ 3_ 5_ 2 | 6, - - 0 |"""
    riding, halting, crossing = "6 6 1 6 6 2 5 6 ", "6 1 1 5 6 2 1 6 ", "6 1 5 6 6 2 1 6 "
    return recorded(128, 392.0, 48, [
        Part(strings(1.1, 1.2), broken(riding + halting + riding + crossing + halting + riding, "0 . 2 3 1 . 2 3"), 0.24, 0.3),
        Part(singing(fiddle), notes(ride + plain + ride + river + plain + ride), 0.12, 0.6),
        Part(drums, beaten(48, "7 . 3 4 6 . 3 4", "7 . 3 4 6 3 3 4"), 0.2, 0.45)])


TUNES = {"common/audio": harbour, "music/1": tea_house, "music/2": village_fair, "music/3": ducks, "music/4": riders}


def play(path, tune):
    write(path, levelled(tune(), LOUDNESS), quality=1)
