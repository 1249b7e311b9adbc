"""What is played: strings, winds, drums and metal, one note or stroke at a time; and the two that sing a whole
melody in one breath."""
from functools import lru_cache

import numpy as np

from sounds.studio import RATE, band, clock, curve, hit, noise, shaped, tone


def partials(frequencies, strengths, decays, seconds):
    """A body that rings in several notes at once, each fading at its own pace."""
    t = clock(seconds)
    whole = sum(strength * np.exp(-t / decay) * np.sin(2 * np.pi * frequency * t)
                for frequency, strength, decay in zip(frequencies, strengths, decays) if frequency < 0.45 * RATE)
    return whole * np.minimum(1, t / 0.001) * np.minimum(1, (seconds - t) / (0.1 * seconds))


@lru_cache(maxsize=256)
def pluck(frequency, seconds=2.5, softness=1.0):
    """A silk string; a soft finger wakes few of its overtones, a nail many."""
    order = np.arange(1, 25)
    stretched = frequency * order * np.sqrt(1 + 0.00012 * order ** 2)
    strengths = np.abs(np.sin(np.pi * order * 0.13)) / order ** (0.9 + 0.6 * softness)
    decays = 1.1 * (220 / frequency) ** 0.45 / (1 + 0.28 * (order - 1))
    nail = noise(0.03, 1500, 5000) * hit(0.03, 0.005) * 0.05 / softness
    string = partials(stretched, strengths, decays, seconds)
    string[:len(nail)] += nail
    return string / np.sqrt(frequency / 300 + 0.5)


def sung(notes, seconds, overtones, breath, glide, vibrato):
    """A melody of (start, length, frequency) in one breath: the pitch glides from note to note."""
    t = clock(seconds)
    pitch, loud = np.full(len(t), notes[0][2], float), np.zeros(len(t))
    for start, length, frequency in notes:
        here = slice(round(start * RATE), round((start + length) * RATE))
        since = t[here] - start
        pitch[here.start:] = frequency
        touch = np.minimum(1, since / 0.07) * np.minimum(1, np.maximum(0, length - since) / 0.09)
        loud[here] = np.sin(np.pi / 2 * touch) ** 2 * (0.85 + 0.15 * np.sin(np.pi * since / length))
        pitch[here] *= 1 + vibrato * np.clip(since / 0.6 - 0.4, 0, 1) * np.sin(2 * np.pi * 5.2 * since)
    pitch, loud = smooth(pitch, glide), smooth(loud, 0.015)
    phase = 2 * np.pi * np.cumsum(pitch) / RATE
    voice = sum(strength * np.sin(order * phase) for order, strength in enumerate(overtones, 1))
    air = noise(seconds, 900, 5000, seed=3) * breath
    return (voice + air) * loud


def smooth(samples, seconds):
    """Runs a window over a curve, so that it never jumps."""
    size = max(1, round(seconds * RATE))
    sums = np.cumsum(np.concatenate([np.full(size, samples[0]), samples]))
    return (sums[size:] - sums[:-size]) / size


def flute(notes, seconds):
    return sung(notes, seconds, (1, 0.32, 0.16, 0.05, 0.03), breath=0.012, glide=0.035, vibrato=0.005)


def fiddle(notes, seconds):
    """Two strings and a bow; a snakeskin body that hums around 700 and 1600 hertz."""
    overtones = [1 / order ** 1.25 for order in range(1, 14)]
    bowed = sung(notes, seconds, overtones, breath=0.02, glide=0.06, vibrato=0.009)
    return shaped(bowed, lambda hertz: band(250, 4200)(hertz) * (
        1 + 1.1 * np.exp(-((hertz - 700) / 250) ** 2) + 0.7 * np.exp(-((hertz - 1600) / 400) ** 2)))


def bell(frequency, seconds=1.5, decay=0.5):
    """A small bright bell or a glockenspiel's plate."""
    return partials(frequency * np.array([1, 2.76, 5.4]), (1, 0.35, 0.12), (decay, decay * 0.5, decay * 0.2), seconds)


def coin(frequency, seconds=0.4, decay=0.09):
    """A coin that meets another: thin metal rings high and not in tune."""
    return partials(frequency * np.array([1, 1.51, 2.26, 2.93]), (1, 0.8, 0.5, 0.3), decay * np.array([1, .8, .6, .4]),
                    seconds)


def gong(frequency=180, seconds=2.5, decay=0.9, seed=5):
    """Its many notes bloom a moment after the stroke."""
    chance = np.random.default_rng(seed)
    ratios = np.sort(chance.uniform(1, 16, 40))
    ratios[0] = 1
    body = partials(frequency * ratios, 1 / ratios ** 0.7, decay / ratios ** 0.35, seconds)
    return body * (0.35 + 0.65 * np.minimum(1, clock(seconds) / 0.06)) / 2


def cymbal(seconds=0.6, decay=0.15, seed=6):
    return noise(seconds, 3500, 12000, seed) * hit(seconds, decay) * 0.5


def drum(frequency=90, seconds=0.6, decay=0.13, skin=0.25):
    """The pitch of a skin falls as its stroke dies away."""
    head = tone(frequency * (1 + 0.7 * np.exp(-clock(seconds) / 0.03)), seconds) * hit(seconds, decay)
    stick = noise(seconds, 300, 3000, seed=2) * hit(seconds, 0.012, 0.0005)
    return head + skin * stick


def block(frequency=900, seconds=0.15, decay=0.022, knock=0.12):
    """Hollow wood, knocked on."""
    body = partials(frequency * np.array([1, 1.63, 2.71]), (1, 0.4, 0.2), decay * np.array([1, 0.7, 0.4]), seconds)
    return body + knock * noise(seconds, 1200, 6000, seed=4) * hit(seconds, 0.003, 0.0004)


def chirp(seconds, *points):
    """A tone that follows a line of (share of the time, hertz)."""
    return tone(curve(seconds, *points), seconds)
