"""What a recipe yields: each thing knows its name, how it is made, and from what.

The name is the one by which the client asks for it. Names that the lists call frames go into the sheet named
there, and so does what names its sheet itself; everything else is a file below the package's res/.
"""
import hashlib
import json
import pickle
import subprocess
from dataclasses import dataclass
from typing import Callable

from kit.draw import HOUSE_GRADIENTS, element


@dataclass(frozen=True)
class Picture:
    """A vector picture, drawn by rsvg-convert."""

    name: str
    svg: str
    sheet: str = ""

    def key(self, folder_key):
        return digest(self.svg)

    def make(self, path):
        subprocess.run(["rsvg-convert", "--output", path], input=self.svg.encode(), check=True)


@dataclass(frozen=True)
class Made:
    """Anything that a function of the recipe's folder writes: program(path, *arguments)."""

    name: str
    program: Callable
    arguments: tuple = ()
    sheet: str = ""

    def key(self, folder_key):
        return digest(folder_key, pickle.dumps((self.program, self.arguments)))

    def make(self, path):
        self.program(path, *self.arguments)


def write_text(path, text):
    with open(path, "w", encoding="utf-8") as file:
        file.write(text)


def picture(name, width, height, body, defs="", sheet=""):
    """A picture of that many pixels; body and defs are SVG text in the same unit. "url(#gold)" and "url(#jade)"
    are there to fill with."""
    content = element("defs", HOUSE_GRADIENTS + defs) + body
    return Picture(name, element("svg", content, xmlns="http://www.w3.org/2000/svg", width=width, height=height), sheet)


def made(name, program, *arguments, sheet=""):
    return Made(name, program, arguments, sheet)


def document(name, content):
    """A JSON file, such as a clip."""
    return Made(name, write_text, (json.dumps(content, ensure_ascii=False, separators=(",", ":")),))


def digest(*parts):
    whole = hashlib.blake2b(digest_size=16)
    for part in parts:
        whole.update(part if isinstance(part, bytes) else part.encode())
        whole.update(b"\0")
    return whole.hexdigest()
