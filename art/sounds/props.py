"""The fourteen things that players throw at each other."""
import numpy as np

from sounds.instruments import bell, chirp, cymbal, drum, gong, partials, pluck
from sounds.studio import band, clock, curve, hit, mix, noise, room, shaped, swell, tone
from sounds.table import coins, pitch, tune


def hammer():
    blow = drum(140, 0.3, 0.06, skin=0.8)
    stars = mix(*((place * 0.085, bell(frequency, 0.35, 0.1) * 0.35)
                  for place, frequency in enumerate((1900, 2400, 2100, 2700, 2300))))
    return mix((0, blow), (0.12, stars))


def thumb():
    pop = chirp(0.09, (0, 350), (1, 1100)) * swell(0.09, 0.01, 0.05)
    return room(mix((0, pop), (0.1, 0.4 * tune(bell, 0.06, "sol' do'' mi'' sol''", seconds=0.5, decay=0.16))), 0.2)


def splash(softness, seed):
    """Something wet bursts, and drops fall around it."""
    chance = np.random.default_rng(seed)
    burst = noise(0.3, 150, 2600 / softness, seed) * hit(0.3, 0.05 * softness, 0.002)
    drops = [(chance.uniform(0.06, 0.5), drop(chance.uniform(500, 1500)) * chance.uniform(0.1, 0.35)) for _ in range(12)]
    return mix((0, burst), (0, tone(110, 0.15) * hit(0.15, 0.04)), *drops)


def drop(frequency):
    """The air below it sings upwards."""
    return chirp(0.06, (0, frequency), (1, frequency * 1.6)) * hit(0.06, 0.018)


def tomato():
    return splash(1.3, 1)


def egg():
    shell = mix(*((at, noise(0.03, 2500, 9000, seed) * hit(0.03, 0.004, 0.0004) * 0.6)
                  for seed, at in enumerate((0, 0.018, 0.03, 0.055))))
    return mix((0, shell), (0.05, 0.8 * splash(0.9, 2)))


def machine_gun():
    """39 shots; some bounce off."""
    chance = np.random.default_rng(4)
    shot = noise(0.09, 120, 5000, seed=4) * hit(0.09, 0.014, 0.0005) + 0.8 * tone(95, 0.09) * hit(0.09, 0.02)
    shots = [(place * 0.055, shot * chance.uniform(0.8, 1)) for place in range(39)]
    bounces = [(at, chirp(0.3, (0, top), (1, top * 0.45)) * hit(0.3, 0.08) * 0.18)
               for at, top in ((0.4, 3200), (0.95, 2700), (1.5, 3500), (2.1, 2900))]
    return room(mix(*shots, *bounces), 0.35, 0.15)


def brush():
    strokes = []
    for place in range(4):
        stroke = noise(0.22, 900, 5200, seed=place) * swell(0.22, 0.08, 0.12) * (1 if place % 2 else 0.75)
        strokes += [(place * 0.24, stroke), (place * 0.24 + 0.05, 0.4 * drop(600 + 90 * place))]
    return mix(*strokes)


def rose():
    return room(tune(pluck, 0.085, "do mi sol do' mi' sol' do''", seconds=0.9, softness=1.5), 0.5, 0.2)


def petals():
    chance = np.random.default_rng(7)
    scale = "sol''' mi''' re''' do''' la'' sol'' mi'' re'' do''".split()
    notes = [(place * 0.1 + chance.uniform(0, 0.03), bell(pitch(name) / 2, 0.7, 0.22) * 0.7)
             for place, name in enumerate(scale)]
    return room(mix(*notes), 0.5, 0.25)


def sports_car():
    """Up through two gears, then the brakes."""
    revs = curve(1.45, (0, 55), (0.42, 150), (0.46, 95), (1, 185))
    engine = sum(tone(revs * order, 1.45) / order ** 0.8 for order in (0.5, 1, 1.5, 2, 3, 4, 6))
    engine = (engine + 0.2 * noise(1.45, 80, 900, seed=5)) * curve(1.45, (0, 0.2), (0.9, 1), (1, 0.2))
    squeal = sum(chirp(0.6, (0, top), (1, top * 0.88)) for top in (1150, 1420, 2310)) * swell(0.6, 0.05, 0.2)
    rubber = noise(0.6, 900, 3500, seed=6) * swell(0.6, 0.03, 0.3)
    return room(mix((0, engine), (1.38, 0.5 * squeal + 0.4 * rubber)), 0.25, 0.1)


def flip_flop():
    slap = noise(0.15, 500, 5000, seed=8) * hit(0.15, 0.014, 0.0005) + tone(240, 0.15) * hit(0.15, 0.025)
    return room(mix((0, slap), (0.16, 0.25 * slap)), 0.35, 0.25)


def bomb():
    blast = noise(1.5, 30, 900, seed=9) * hit(1.5, 0.32, 0.004) + noise(1.5, 500, 6000, seed=10) * hit(1.5, 0.07, 0.001) * 0.5
    deep = chirp(1.5, (0, 90), (0.3, 42), (1, 32)) * hit(1.5, 0.4, 0.006) * 1.4
    return room(blast + deep, 0.6, 0.2)


def washing():
    """Hands in a basin: water that gurgles, and skin on skin."""
    chance = np.random.default_rng(12)
    water = shaped(noise(2.3, 300, 4500, seed=11), band(500, 3000)) * (0.5 + 0.3 * np.sin(2 * np.pi * 2.6 * clock(2.3)))
    drops = [(chance.uniform(0, 2.2), drop(chance.uniform(350, 1300)) * chance.uniform(0.4, 1.4)) for _ in range(45)]
    rubs = [(at, noise(0.16, 1200, 4000, seed=13) * swell(0.16, 0.06, 0.08) * 0.7) for at in np.arange(0.5, 2, 0.2)]
    return mix((0, 0.5 * water * swell(2.3, 0.15, 0.5)), *drops, *rubs)


def lion_dance():
    """Dong, dong, dong-dong-chang."""
    beat = 0.17
    bar = ((0, 1), (2, 1), (4, 0.7), (5, 0.7), (6, 1))
    parts = []
    for start in (0, 8):
        parts += [((start + at) * beat, drum(100, 0.5, 0.11, 0.4) * power) for at, power in bar]
        parts += [((start + at) * beat, cymbal(0.5, 0.12, seed=at) * 0.6) for at in (2, 6, 7)]
    return room(mix(*parts, (16 * beat, drum(90, 0.5) * 1.2), (16 * beat, cymbal(0.5, 0.2))), 0.3)


def god_of_wealth():
    return room(mix((0, gong(220, 2.4, 0.8)), (0.5, 0.35 * coins(55, 2.1, 5))), 0.4)


def incense():
    """A temple's bell hums and beats; embers crackle."""
    chance = np.random.default_rng(14)
    ring = partials(np.array([130, 131.1, 261, 312, 392, 523, 690]), (1, 0.7, 0.8, 0.5, 0.4, 0.3, 0.2),
                    np.array([1.4, 1.4, 1, 0.8, 0.6, 0.4, 0.25]), 3)
    crackles = [(chance.uniform(0.6, 2.8), noise(0.012, 2000, 9000, seed) * hit(0.012, 0.002, 0.0003) * chance.uniform(0.05, 0.2))
                for seed in range(26)]
    return room(mix((0, ring), *crackles), 0.6, 0.2)


PROPS = {"1": hammer, "2": thumb, "3": tomato, "4": egg, "5": machine_gun, "6": brush, "7": rose, "7_1": petals,
         "8": sports_car, "9": flip_flop, "10": bomb, "11": washing, "12": lion_dance, "13": god_of_wealth, "14": incense}
