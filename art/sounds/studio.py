"""The tools with which all sounds are made: arrays of samples at one rate, one side or two, shaped, mixed and
brought to an even loudness."""
import subprocess

import numpy as np

RATE = 44100
SPEECH_RATE = 22050  # what the synthesiser speaks in
CEILING = 0.85       # no sample goes beyond; leaves room for the compression to overshoot


def clock(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def hit(seconds, decay, rise=0.002):
    """How loud something is that was struck once."""
    t = clock(seconds)
    return (1 - np.exp(-t / rise)) * np.exp(-t / decay) * np.minimum(1, (seconds - t) / (0.1 * seconds))


def swell(seconds, rise, fall):
    """How loud something is that grows, holds and fades; soft at both ends."""
    t = clock(seconds)
    return np.sin(np.pi / 2 * np.clip(np.minimum(t / rise, (seconds - t) / fall), 0, 1)) ** 2


def curve(seconds, *points):
    """A line through points of (share of the time, value)."""
    at, values = zip(*points)
    return np.interp(clock(seconds) / seconds, at, values)


def tone(frequency, seconds):
    """A pure tone; the frequency may be a curve."""
    return np.sin(2 * np.pi * np.cumsum(np.broadcast_to(frequency, clock(seconds).shape)) / RATE)


def shaped(samples, gain, rate=RATE):
    """Louder and softer by frequency: gain is a function of hertz."""
    hertz = np.fft.rfftfreq(samples.shape[-1], 1 / rate)
    return np.fft.irfft(np.fft.rfft(samples) * gain(hertz), samples.shape[-1])


def band(low, high):
    """A gain that lets pass what lies between two frequencies, with gentle slopes."""
    return lambda hertz: 1 / np.sqrt((1 + (low / np.maximum(hertz, 1)) ** 4) * (1 + (hertz / high) ** 4))


def noise(seconds, low=20, high=16000, seed=1):
    samples = shaped(np.random.default_rng(seed).standard_normal(len(clock(seconds))), band(low, high))
    return samples / np.std(samples)


def mix(*parts):
    """Sounds at their times: (seconds, samples)."""
    starts = [round(at * RATE) for at, _ in parts]
    whole = np.zeros(max(start + len(samples) for start, (_, samples) in zip(starts, parts)))
    for start, (_, samples) in zip(starts, parts):
        whole[start:start + len(samples)] += samples
    return whole


def echoes(seconds, rate=RATE, seed=7):
    """What a room answers to a clap: thousands of echoes that fade and lose their brightness."""
    t = np.arange(round(seconds * rate)) / rate
    answer = np.random.default_rng(seed).standard_normal(len(t))
    bright, dark = shaped(answer, band(200, 6000), rate), shaped(answer, band(100, 1500), rate)
    answer = (bright * np.exp(-12 * t / seconds) + dark * np.exp(-6 * t / seconds)) * np.minimum(1, t / 0.004)
    return answer / np.sqrt(np.sum(answer ** 2))


def room(samples, seconds=0.35, share=0.15, rate=RATE):
    """As it sounds in a room; share is how much of it comes from the walls."""
    answer = echoes(seconds, rate)
    size = len(samples) + len(answer) - 1
    walls = np.fft.irfft(np.fft.rfft(samples, size) * np.fft.rfft(answer, size), size)
    walls[:len(samples)] += samples / share
    return walls * share


def loudness(samples, rate=RATE):
    """In decibels as an ear judges: high notes count more, deep ones less, pauses not at all."""
    heard = shaped(samples, lambda hertz: band(80, 1e9)(hertz) * (1 + 0.6 / (1 + (1500 / np.maximum(hertz, 1)) ** 2)), rate)
    block = rate // 20
    whole = heard[..., :max(block, heard.shape[-1] // block * block)]
    power = np.mean(whole ** 2, axis=0) if whole.ndim > 1 else whole ** 2
    blocks = np.array([part.mean() for part in np.array_split(power, max(1, len(power) // block))])
    return 10 * np.log10(blocks[blocks > blocks.max() / 30].mean())


def levelled(samples, target, rate=RATE):
    """Brought to a loudness; single peaks are rounded off rather than cut."""
    samples = samples * 10 ** ((target - loudness(samples, rate)) / 20)
    knee = 0.6 * CEILING
    beyond = np.maximum(np.abs(samples) - knee, 0) / (CEILING - knee)
    return np.where(beyond > 0, np.sign(samples) * (knee + (CEILING - knee) * np.tanh(beyond)), samples)


def trimmed(samples, rate=RATE, floor=0.003):
    """Without the silence at both ends."""
    loud = np.flatnonzero(np.abs(samples) > floor * np.abs(samples).max())
    samples = samples[loud[0]:loud[-1] + 1].copy()
    rise, fall = round(0.002 * rate), round(0.02 * rate)
    samples[:rise] *= np.linspace(0, 1, rise)
    samples[-fall:] *= np.linspace(1, 0, fall)
    return samples


def write(path, samples, rate=RATE, quality=2):
    """Ogg Vorbis, whatever the name says: the client looks at the content."""
    sides = samples.T if samples.ndim > 1 else samples
    subprocess.run(["oggenc", "--quiet", "--raw", "--raw-bits=16", f"--raw-chan={samples.ndim}", f"--raw-rate={rate}",
                    "--serial=1", f"--quality={quality}", f"--output={path}", "-"],
                   input=np.round(sides * 32767).astype("<i2").tobytes(), check=True)
