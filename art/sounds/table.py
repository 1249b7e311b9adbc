"""What tiles, cards, coins and buttons sound like, and the short tunes that tell what has happened."""
import numpy as np

from sounds.instruments import bell, block, coin, cymbal, drum, gong, pluck
from sounds.studio import clock, hit, mix, noise, room, swell, tone

A4 = 440
SEMITONES = {"do": -9, "re": -7, "mi": -5, "fa": -4, "sol": -2, "la": 0, "si": 2}


def pitch(name):
    """"sol", an octave up "sol'", an octave down "sol,"."""
    octave = name.count("'") - name.count(",")
    return A4 * 2 ** (SEMITONES[name.strip("',")] / 12 + octave)


def tune(instrument, pace, names, **how):
    """Notes one after the other, each left to ring; a dash waits."""
    return mix(*((place * pace, instrument(pitch(name), **how)) for place, name in enumerate(names.split())
                 if name != "-"))


# --- tiles, cards and buttons


def tile(hardness, weight=1.0, seed=1):
    """Two pieces of hard resin that meet: a dense, dry click with a little of the table below it."""
    ring = sum(block(frequency * weight, 0.12, 0.011, 0) * share
               for frequency, share in ((1750, 1), (2630, 0.7), (3980, 0.35 * hardness)))
    knock = noise(0.12, 900, 7000, seed) * hit(0.12, 0.004, 0.0004) * 0.5 * hardness
    return ring + knock + tone(190, 0.12) * hit(0.12, 0.03) * 0.5


def button():
    return block(620, 0.11, 0.018, 0.05) + 0.4 * block(1250, 0.11, 0.01, 0)


def tile_drawn():
    return room(mix((0, 0.6 * tile(0.5, 0.8)), (0.045, 0.25 * tile(0.4, 0.85, 2))), 0.15, 0.12)


def tile_put_down():
    return room(mix((0, tile(1.2)), (0.028, 0.3 * tile(0.8, 1.1, 2))), 0.2, 0.15)


def tile_picked():
    return tile(0.7, 1.15)


def card(seed=1, weight=1.0):
    """Stiff paper: a brush through the air and a flat tap."""
    slide = noise(0.07, 2500, 9000, seed) * swell(0.07, 0.05, 0.02) * 0.25
    tap = noise(0.08, 300, 3500, seed + 50) * hit(0.08, 0.009, 0.0006) * weight
    return mix((0, slide), (0.055, tap))


def card_tapped():
    return card()


def cards_dealt():
    chance = np.random.default_rng(3)
    return mix(*((place * 0.077 + chance.uniform(0, 0.008), card(place, chance.uniform(0.7, 1))) for place in range(13)))


# --- what has happened


def refused():
    return mix((0, block(330, 0.3, 0.06, 0.02)), (0.15, block(247, 0.35, 0.08, 0.02)))


def may_claim():
    return tune(bell, 0.13, "mi' la'", seconds=0.55, decay=0.16)


def ready():
    return room(mix((0, block(880)), (0.12, block(1175, 0.25, 0.045))), 0.25, 0.15)


def time_is_up():
    """Urgent, but no siren: it sounds in every second game."""
    beep = sum(tone(1050 * order, 0.11) / order ** 2 for order in (1, 2, 3)) * swell(0.11, 0.008, 0.03)
    return mix(*((at, beep) for at in (0, 0.16, 0.32, 0.48)))


def horse_won():
    return tune(bell, 0.1, "do' mi' sol' do''", seconds=0.9, decay=0.25)


def drawn_round():
    return room(tune(pluck, 0.24, "la' sol' mi' re'", seconds=1.0, softness=1.2), 0.5, 0.2)


def award():
    strings = tune(pluck, 0.11, "sol do' mi' sol' - do''", seconds=1.2)
    return room(mix((0, strings), (0.55, 0.5 * tune(bell, 0.07, "do'' mi'' sol''", seconds=0.9, decay=0.3))), 0.4)


def coins(count, seconds, seed):
    """Many coins, falling faster at first and then one by one."""
    chance = np.random.default_rng(seed)
    moments = np.sort(chance.beta(1.2, 2, count)) * seconds
    return mix(*((at, coin(chance.uniform(3000, 5200), 0.3) * chance.uniform(0.35, 1)) for at in moments))


def coins_into_purse():
    purse = noise(0.2, 150, 1200, 8) * hit(0.2, 0.05, 0.01) * 0.5
    return room(mix((0, coins(16, 0.55, 1)), (0.52, purse)), 0.2, 0.1)


def coins_flying():
    return room(coins(22, 0.8, 4), 0.25, 0.12)


def match_begins():
    chance = np.random.default_rng(2)
    roll = [(at, drum(150, 0.25, 0.06) * (0.25 + at)) for at in np.arange(0, 0.55, 0.055) + chance.uniform(0, 0.006, 10)]
    return room(mix(*roll, (0.6, drum(85, 0.7) * 1.2), (0.6, 0.9 * gong(190, 1.3, 0.5))), 0.4)


def few_cards_left():
    """A siren of the harbour rather than of the police: two notes that swing up and down."""
    t = clock(1.45)
    swing = 620 + 160 * np.sin(2 * np.pi * 1.4 * t - np.pi / 2)
    horn = sum(tone(swing * order, 1.45) / order ** 1.5 for order in range(1, 6))
    return room(horn * swell(1.45, 0.06, 0.15), 0.3)


def round_won():
    melody = tune(pluck, 0.15, "sol do' mi' sol' - mi' sol' - do'' - - -", seconds=1.6, softness=0.8)
    drums = [(beat * 0.3, drum(110, 0.3, 0.08) * 0.5) for beat in (0, 1, 2, 3, 4)]
    bells = 0.35 * tune(bell, 0.075, "do'' re'' mi'' sol'' do'''", seconds=1.0, decay=0.3)
    return room(mix((0, melody), (1.2, bells), (1.2, cymbal(0.9, 0.25)), *drums), 0.5)


def round_lost():
    melody = tune(pluck, 0.36, "mi' re' do' la - sol", seconds=1.5, softness=1.6)
    return room(mix((0, melody), (1.8, 0.6 * pluck(pitch("do"), 1.2, 1.8))), 0.6, 0.2)


def ticking():
    return mix(*((at, block(frequency, 0.1, 0.012)) for at, frequency in ((0, 1500), (0.25, 1200), (0.5, 1500), (0.75, 1200))))
