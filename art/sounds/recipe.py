"""All sounds of the list: voices are spoken, music is played, everything else has a program of its own."""
import re

from kit.lists import read
from kit.things import made
from sounds import table, tunes
from sounds.faces import FACES
from sounds.props import PROPS
from sounds.speech import LANGUAGES, say
from sounds.studio import levelled, trimmed, write

# How loud, in decibels: what sounds all the time stays below what is told once.
ALWAYS, OFTEN, ONCE = -25, -21, -18

EFFECTS = {
    "effects/1/menubutton": (table.button, ALWAYS),
    "effects/1/error_tips": (table.refused, OFTEN),
    "effects/award_get": (table.award, ONCE),
    "effects/award_fly": (table.coins_into_purse, OFTEN),
    "audio/audio_game_start": (table.match_begins, ONCE),
    "audio/new_card": (table.tile_drawn, ALWAYS),
    "audio/card_out": (table.tile_put_down, OFTEN),
    "audio/card_click": (table.card_tapped, ALWAYS),
    "common/audio_card_click": (table.tile_picked, ALWAYS),
    "common/op_tips": (table.may_claim, OFTEN),
    "common/audio_bingo": (table.horse_won, ONCE),
    "common/audio_liuju": (table.drawn_round, ONCE),
    "common/audio_ready": (table.ready, OFTEN),
    "common/timeup_alarm": (table.time_is_up, OFTEN),
    "audio/sendcard": (table.cards_dealt, OFTEN),
    "audio/Special_Baojingjiacheng": (table.few_cards_left, ALWAYS),  # voices speak meanwhile
    "voice/1/win": (table.round_won, ONCE),
    "voice/1/lose": (table.round_lost, ONCE),
    "audio/clock": (table.ticking, OFTEN),
    "voice/1/coins_fly": (table.coins_flying, OFTEN),
    **{f"effect/face_0_{number:02}": (face, ONCE) for number, face in enumerate(FACES)},
    **{f"anim/{number}": (prop, ONCE) for number, prop in PROPS.items()},
}


def play(path, effect, loudness):
    write(path, levelled(trimmed(effect()), loudness))


def effect(entry):
    program = next(program for ending, program in EFFECTS.items() if entry.name.endswith(f"/{ending}.mp3"))
    return made(entry.name, play, *program)


def voice(entry):
    """'woman, Cantonese: "碰"'"""
    who, text = re.fullmatch(r'(.*): "(.*)"', entry.shows).groups()
    speaker, *manner = who.split(", ")
    language = next((word for word in manner if word in LANGUAGES), "Mandarin")
    return made(entry.name, say, speaker, language, text, "cheerful" in manner, "after a pause" in manner)


def things():
    for entry in read("sounds"):
        if entry.kind == "voice":
            yield voice(entry)
        elif entry.kind == "music":
            tune = next(tune for folder, tune in tunes.TUNES.items() if folder in entry.name)
            yield made(entry.name, tunes.play, tune)
        else:
            yield effect(entry)
