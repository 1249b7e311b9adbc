"""Music in numbers, as it is written in China, and the player that turns it into a loop without a seam.

1 to 7 are the notes of the scale and 0 is a rest, each one beat long. "5'" is an octave higher and "5," one lower;
"5_" lasts half a beat, "5." one and a half, and "-" holds the last note for another beat. Bars end with "|".
"""
from dataclasses import dataclass
from typing import Callable

import numpy as np

from sounds.instruments import block, drum, pluck
from sounds.studio import RATE, echoes

BAR = 4  # beats
SEMITONES = (0, 2, 4, 5, 7, 9, 11)

# The strings under each note of the bass, from the deepest up.
CHORDS = {"1": "1, 5, 1 3 5", "2": "2, 6, 2 5 6", "3": "3, 6, 1 3 5", "4": "4, 1 4 6 1'", "5": "5,, 2, 5, 2 5",
          "6": "6,, 3, 6, 1 3"}


@dataclass(frozen=True)
class Note:
    start: float   # in beats
    length: float
    step: int      # semitones above the tonic


def step(token):
    return SEMITONES[int(token[0]) - 1] + 12 * (token.count("'") - token.count(","))


def notes(text):
    """The notes of a melody; a bar that doesn't add up is an error."""
    found, beat = [], 0.0
    for bar in filter(str.strip, text.split("|")):
        start = beat
        for token in bar.split():
            length = 0.5 if "_" in token else 1.5 if "." in token else 1.0
            if token == "-":
                found[-1] = Note(found[-1].start, found[-1].length + 1, found[-1].step)
            elif token[0] != "0":
                found.append(Note(beat, length, step(token)))
            beat += length
        if beat - start != BAR:
            raise ValueError(f"a bar of {beat - start} beats: {bar}")
    return found


def broken(chords, *patterns):
    """Chords, one a bar, string by string: each half beat a pattern names a string by its number, or waits."""
    found = []
    for bar, chord in enumerate(chords.split()):
        strings, pattern = CHORDS[chord].split(), patterns[bar % len(patterns)].split()
        found += [Note(bar * BAR + place / 2, 1, step(strings[int(string)]))
                  for place, string in enumerate(pattern) if string != "."]
    return found


def beaten(bars, *patterns):
    """Strokes from 1, soft, to 9, each half beat."""
    return [Note(bar * BAR + place / 2, 0.5, int(power)) for bar in range(bars)
            for place, power in enumerate(patterns[bar % len(patterns)].split()) if power != "."]


@dataclass(frozen=True)
class Part:
    player: Callable  # puts its notes onto the tape
    notes: list
    volume: float
    side: float       # from 0, left, to 1, right
    starts: int = 0   # in bars


class Tape:
    """A loop: what rings beyond its end goes on at its beginning."""

    def __init__(self, beats, beats_a_minute, tonic):
        self.beat, self.tonic = 60 / beats_a_minute, tonic
        self.samples = np.zeros((2, round(beats * self.beat * RATE)))
        self.chance = np.random.default_rng(1)

    def hertz(self, note):
        return self.tonic * 2 ** (note.step / 12)

    def put(self, seconds, samples, volume, side):
        place = (round(seconds * RATE) + np.arange(len(samples))) % self.samples.shape[1]
        self.samples[0, place] += samples * volume * np.cos(side * np.pi / 2)
        self.samples[1, place] += samples * volume * np.sin(side * np.pi / 2)

    def humanly(self, note):
        """No hand strikes twice at the same strength, or quite on the beat."""
        return note.start * self.beat + self.chance.normal(0, 0.006), self.chance.uniform(0.8, 1.05)

    def in_a_room(self, share):
        """The room goes round with the loop."""
        def walls(side, seed):
            answer = np.fft.rfft(echoes(1.8, seed=seed), self.samples.shape[1])
            return np.fft.irfft(np.fft.rfft(side) * answer, self.samples.shape[1])
        middle = self.samples.mean(axis=0)
        return self.samples + share * np.stack([walls(middle, 21), walls(middle, 22)])


def strings(softness=1.0, seconds=2.5):
    def play(tape, part):
        for note in part.notes:
            at, strength = tape.humanly(note)
            tape.put(at, pluck(round(tape.hertz(note), 2), seconds, softness), part.volume * strength, part.side)
    return play


def singing(instrument):
    """Winds and bows take a phrase in one breath."""
    def play(tape, part):
        phrase = []
        for note, following in zip(part.notes, [*part.notes[1:], None]):
            phrase.append(note)
            if following and following.start == note.start + note.length:
                continue
            first, end = phrase[0].start, note.start + note.length
            line = [((one.start - first) * tape.beat, one.length * tape.beat, tape.hertz(one)) for one in phrase]
            tape.put(first * tape.beat, instrument(line, (end - first) * tape.beat), part.volume, part.side)
            phrase = []
    return play


def blocks(tape, part):
    for note in part.notes:
        at, strength = tape.humanly(note)
        tape.put(at, block(700 + 90 * note.step), part.volume * strength * note.step / 9, part.side)


def drums(tape, part):
    for note in part.notes:
        at, strength = tape.humanly(note)
        tape.put(at, drum(95, 0.5, 0.09), part.volume * strength * note.step / 9, part.side)


def recorded(beats_a_minute, tonic, bars, parts, share=0.35):
    tape = Tape(bars * BAR, beats_a_minute, tonic)
    for part in parts:
        shifted = [Note(note.start + part.starts * BAR, note.length, note.step) for note in part.notes]
        part.player(tape, Part(part.player, shifted, part.volume, part.side))
    return tape.in_a_room(share)
