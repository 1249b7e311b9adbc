"""A man and a woman who call tiles and cards and say the phrases of the chat, spoken by espeak-ng.

The voices are our own (voices/): those that come with the synthesiser speak within four semitones, and Chinese tones
need more to be told apart.
"""
import re
import subprocess
from functools import lru_cache
from pathlib import Path
from tempfile import TemporaryDirectory

import numpy as np

from sounds.readings import reading
from sounds.studio import SPEECH_RATE, levelled, room, shaped, trimmed, write

VOICES = Path(__file__).parent / "voices"
LOWEST = {"man": 80, "woman": 140}  # hertz; below it a voice has nothing to say

# No synthesiser speaks the dialect of Zhanjiang: Cantonese at another pitch stands in.
LANGUAGES = {"Mandarin": ("cmn", "cmn-latn-pinyin", 50), "Cantonese": ("yue", "yue-latn-jyutping", 50),
             "dialect": ("yue", "yue-latn-jyutping", 36)}
CHEERFUL = 12  # higher and a little faster
PAUSE = 0.45   # seconds in which the same voice is still calling the play


def pace(text):
    """In words a minute: a call of one syllable must be understood, a phrase must come to its end."""
    return min(195, 85 + 22 * len(text))


@lru_cache
def data_folder():
    about = subprocess.run(["espeak-ng", "--version"], check=True, capture_output=True, text=True).stdout
    return Path(re.search(r"Data at: (.+)", about)[1].strip())


def join_voices(folder):
    """The synthesiser takes voices only from beside its own data."""
    joined = Path(folder) / "espeak-ng-data"
    (joined / "voices").mkdir(parents=True)
    (joined / "voices" / "!v").symlink_to(VOICES)
    for part in data_folder().iterdir():
        if part.name != "voices":
            (joined / part.name).symlink_to(part)


def spoken(speaker, language, text, cheerful):
    readings, tongue, pitch = LANGUAGES[language]
    lift = CHEERFUL if cheerful else 0
    with TemporaryDirectory() as folder:
        join_voices(folder)
        answer = subprocess.run(
            ["espeak-ng", "--path", folder, "--stdout", "-v", f"{tongue}+{speaker}", "-p", str(pitch + lift),
             "-s", str(pace(text) + lift), "-a", "90", reading(text, readings)], check=True, capture_output=True)
    return np.frombuffer(answer.stdout[44:], "<i2") / 32768  # behind the head of a WAV file


def warmer(samples, lowest):
    """Takes the buzz out of the synthetic voice and gives it a chest."""
    return shaped(samples, lambda hertz: (1 + 0.5 * np.exp(-((hertz - 2.2 * lowest) / lowest) ** 2)) /
                  np.sqrt((1 + (lowest / np.maximum(hertz, 1)) ** 6) * (1 + (hertz / 5200) ** 4)), SPEECH_RATE)


def say(path, speaker, language, text, cheerful=False, pauses=False):
    voice = warmer(trimmed(spoken(speaker, language, text, cheerful), SPEECH_RATE), LOWEST[speaker])
    voice = trimmed(room(voice, 0.25, 0.12, SPEECH_RATE), SPEECH_RATE, 0.006)
    voice = levelled(voice, -17, SPEECH_RATE)
    if pauses:
        voice = np.pad(voice, (round(PAUSE * SPEECH_RATE), 0))
    write(path, voice, SPEECH_RATE, 3)
