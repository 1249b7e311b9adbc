"""Reads the lists of all pictures, clips and sounds that the client asks for by name."""
import csv
import itertools
import re
from dataclasses import dataclass
from pathlib import Path

LISTS = ("pictures", "clips", "sounds")


@dataclass(frozen=True)
class Entry:
    name: str
    kind: str
    size: str
    shows: str
    used: str
    sheet: str


def expand(name):
    """Braces stand for several names, as a shell expands them."""
    parts = re.split(r"\{([^}]*)\}", name)
    choices = [part.split(",") if odd else [part] for part, odd in zip(parts, itertools.cycle((False, True)))]
    return ["".join(choice) for choice in itertools.product(*choices)]


def read(which):
    with open(Path(__file__).parent.parent / f"{which}.tsv", encoding="utf-8") as file:
        rows = list(csv.reader(file, delimiter="\t", quoting=csv.QUOTE_NONE))
    return [Entry(name, *(cell.strip() for cell in (row[1:] + [""] * 5)[:5]))
            for row in rows[1:] for name in expand(row[0])]


def sheets():
    """Frame to sheet, without the ending: "coin.png" to "common/sprite_frame/common"."""
    return {entry.name: entry.sheet.removesuffix(".plist") for entry in read("pictures") if entry.kind == "frame"}
