"""The ten faces of the chat, made by a mouth: a voice whose pitch and vowel are free, and its breath. No words."""
import numpy as np

from sounds.instruments import chirp
from sounds.studio import RATE, band, clock, curve, hit, mix, noise, room, shaped, swell, tone

# The resonances of a mouth, in hertz.
VOWELS = {"a": (750, 1200, 2600), "o": (450, 850, 2500), "u": (320, 750, 2300), "i": (300, 2250, 3000),
          "e": (480, 1800, 2600), "m": (250, 1000, 2200)}


def resonance(vowel, hertz, size=1.0):
    """How strongly a mouth answers to a frequency; a small mouth answers higher."""
    strengths = zip(VOWELS[vowel], (1, 0.5, 0.22), (90, 130, 220))
    return 0.02 + sum(share / (1 + ((hertz - place * size) / width) ** 2) for place, share, width in strengths)


def voice(seconds, vowel, *pitches, size=1.0, rough=0.012):
    """Sings along a line of (share of the time, hertz), a little unsteady as voices are."""
    unsteady = 1 + rough * noise(seconds, 3, 25, seed=9)
    hertz = curve(seconds, *pitches) * unsteady
    phase = 2 * np.pi * np.cumsum(hertz) / RATE
    return sum(resonance(vowel, order * hertz, size) / order ** 0.5 * np.sin(order * phase) for order in range(1, 28))


def breath(seconds, vowel, size=1.0, seed=1):
    air = noise(seconds, 250, 8000, seed)
    return shaped(air, lambda hertz: resonance(vowel, hertz, size) + 0.05 * band(2500, 8000)(hertz))


def ha(length, top, vowel="a", size=1.0, seed=1):
    """One burst of a laugh: air first, then a falling note."""
    air = breath(0.09, vowel, size, seed) * swell(0.09, 0.03, 0.04) * 0.7
    note = voice(length, vowel, (0, top), (0.2, top * 1.06), (1, top * 0.78), size=size) * swell(length, 0.02, length * 0.6)
    return mix((0, air), (0.05, note))


def laugh():
    bursts = ((0, 215), (0.2, 235), (0.38, 225), (0.56, 205), (0.74, 185), (0.94, 165), (1.15, 145))
    return mix(*((at, ha(0.15, top, seed=place) * (1 - 0.09 * place)) for place, (at, top) in enumerate(bursts)))


def sobs():
    parts = []
    for at, top in ((0, 330), (0.55, 310), (1.05, 285)):
        tremble = 1 + 0.25 * np.sin(2 * np.pi * 9 * clock(0.38))
        sob = voice(0.38, "u", (0, top * 0.85), (0.25, top), (1, top * 0.6), rough=0.02) * tremble * swell(0.38, 0.05, 0.2)
        parts += [(at, breath(0.12, "i", seed=5) * swell(0.12, 0.08, 0.03) * 0.5), (at + 0.12, sob)]
    return mix(*parts)


def snort():
    """Through the nose, twice, with a growl below."""
    def one(length, power):
        air = shaped(noise(length, 200, 5000, seed=3), lambda hertz: resonance("m", hertz) + 0.3 * band(700, 2500)(hertz))
        growl = voice(length, "m", (0, 130), (1, 85), rough=0.06)
        return (air + 0.8 * growl) * hit(length, length * 0.35, 0.02) * power
    return mix((0, one(0.5, 1)), (0.6, one(0.75, 0.8)))


def snap():
    """Two fingers: a slap on the ball of the thumb, and the hollow hand that answers."""
    slap = noise(0.12, 1400, 6000, seed=2) * hit(0.12, 0.006, 0.0005)
    hand = tone(1650, 0.12) * hit(0.12, 0.014) + 0.5 * tone(2500, 0.12) * hit(0.12, 0.009)
    return room(mix((0, slap + hand), (0.42, slap + hand), (0.84, 1.2 * (slap + hand))), 0.45, 0.25)


def kiss():
    """Lips that draw in air and part."""
    drawn = breath(0.28, "u", 1.2) * swell(0.28, 0.26, 0.01)
    squeak = chirp(0.09, (0, 900), (1, 2300)) * swell(0.09, 0.05, 0.02) * 0.5
    parted = noise(0.05, 700, 5000, seed=4) * hit(0.05, 0.008, 0.0005)
    hum = voice(0.55, "a", (0, 300), (0.3, 350), (1, 250), size=1.15) * swell(0.55, 0.05, 0.4) * 0.35
    return mix((0, 0.6 * drawn), (0.2, squeak), (0.28, 1.5 * parted), (0.31, hum))


def gasp():
    drawn = breath(0.42, "a", 1.1, seed=6) * curve(0.42, (0, 0), (0.85, 1), (1, 0))
    cry = voice(0.7, "a", (0, 330), (0.15, 420), (1, 300), size=1.1) * swell(0.7, 0.03, 0.45)
    return mix((0, 1.2 * drawn), (0.45, 0.7 * cry))


def snore():
    """In with a rattle of some thirty strokes a second, out with a soft whistle."""
    rattle = 0.5 + 0.5 * np.sign(np.sin(2 * np.pi * 31 * clock(0.85)))
    drawn = shaped(noise(0.85, 90, 1800, seed=7) * rattle, lambda hertz: resonance("o", hertz)) * swell(0.85, 0.5, 0.15)
    blown = breath(0.6, "u", seed=8) * 0.5 + 0.12 * chirp(0.6, (0, 950), (1, 780))
    return mix((0, 1.6 * drawn), (0.95, 0.5 * blown * swell(0.6, 0.15, 0.4)))


def giggle():
    tops = (390, 430, 460, 440, 420, 390, 370)
    return mix(*((0.14 * place + (0.14 if place > 3 else 0), ha(0.08, top, "i", 1.2, place) * 0.8)
                 for place, top in enumerate(tops)))


def sigh():
    air = breath(1.35, "a", seed=2) * swell(1.35, 0.2, 1.0)
    note = voice(1.1, "a", (0, 210), (0.15, 215), (1, 125)) * swell(1.1, 0.12, 0.9)
    return mix((0, 0.6 * air), (0.08, 0.5 * note))


def applause():
    """Some twenty people who don't clap together."""
    chance = np.random.default_rng(11)
    claps = []
    for person in range(18):
        beat, hand = chance.uniform(0.19, 0.27), chance.uniform(800, 1700)
        clap = noise(0.06, hand, hand * 2.2, seed=person) * hit(0.06, 0.009, 0.0006) * chance.uniform(0.4, 1)
        moments = np.arange(chance.uniform(0, 0.25), 1.35, beat)
        claps += [(at + chance.uniform(0, 0.02), clap * min(1, (1.5 - at) / 0.5)) for at in moments]
    return room(mix(*claps), 0.4, 0.2)


FACES = (laugh, sobs, snort, snap, kiss, gasp, snore, giggle, sigh, applause)
