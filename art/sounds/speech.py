"""A man and a woman who call tiles and cards and say the phrases of the chat, spoken by espeak-ng."""
import subprocess
from dataclasses import dataclass

import numpy as np

from sounds.readings import reading
from sounds.studio import SPEECH_RATE, levelled, room, shaped, trimmed, write


@dataclass(frozen=True)
class Speaker:
    voice: str     # of the synthesiser's variants
    pitch: int     # 0 to 99
    lowest: float  # hertz; below it a voice has nothing to say


SPEAKERS = {"man": Speaker("m3", 45, 80), "woman": Speaker("f5", 50, 150)}

# No synthesiser speaks the dialect of Zhanjiang: Cantonese at another pitch stands in.
LANGUAGES = {"Mandarin": ("cmn", "cmn-latn-pinyin", 0), "Cantonese": ("yue", "yue-latn-jyutping", 0),
             "dialect": ("yue", "yue-latn-jyutping", -14)}

CHEERFUL = 14  # higher and a little faster


def pace(text):
    """In words a minute: a call of one syllable must be understood, a phrase must come to its end."""
    return min(195, 105 + 20 * len(text))


def spoken(speaker, language, text, cheerful):
    who, (readings, tongue, shift) = SPEAKERS[speaker], LANGUAGES[language]
    lift = CHEERFUL if cheerful else 0
    answer = subprocess.run(
        ["espeak-ng", "--stdout", "-v", f"{tongue}+{who.voice}", "-p", str(who.pitch + shift + lift),
         "-s", str(pace(text) + lift), "-a", "90", reading(text, readings)], check=True, capture_output=True).stdout
    return np.frombuffer(answer[44:], "<i2") / 32768  # behind the head of a WAV file


def warmer(samples, lowest):
    """Takes the buzz out of the synthetic voice and gives it a chest."""
    return shaped(samples, lambda hertz: (1 + 0.5 * np.exp(-((hertz - 2.2 * lowest) / lowest) ** 2)) /
                  np.sqrt((1 + (lowest / np.maximum(hertz, 1)) ** 6) * (1 + (hertz / 5200) ** 4)), SPEECH_RATE)


def say(path, speaker, language, text, cheerful=False):
    voice = warmer(trimmed(spoken(speaker, language, text, cheerful), SPEECH_RATE), SPEAKERS[speaker].lowest)
    voice = trimmed(room(voice, 0.25, 0.12, SPEECH_RATE), SPEECH_RATE, 0.006)
    write(path, levelled(voice, -17, SPEECH_RATE), SPEECH_RATE, 3)
