#!/usr/bin/python3
"""Compares what the build made with what the client asks for: in the lists, in layouts and in code. check.py PACKAGE

Prints what is missing or has another size than its list says, and ends with 1 if there is any. Nothing to say is good.
"""
import json
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
sys.path.append(str(ROOT / "art"))

from kit.lists import LISTS, read

LARGEST_SIDE = 2048
ALWAYS_LOADED = ("common", "common2", "hall", "create_room", "hall_dlg", "club_common", "club_hall", "hall_coin",
                 "join_room",
                 "shop", "activity_dlg", "redpackt")
MOST_PIXELS = 12_000_000  # of the sheets that stay in memory all evening
WRITTEN_BY_CLIENT = {"img.png", "imcode.png", "ShareCurScene.png", "lumora.png", "qrCode.png"}  # named in the code, made while it runs


def png_size(path):
    with open(path, "rb") as file:
        head = file.read(24)
    return (int.from_bytes(head[16:20], "big"), int.from_bytes(head[20:24], "big")) if head[1:4] == b"PNG" else None


class Package:
    def __init__(self, folder):
        self.res = folder / "res"
        self.sheets = {str(path.relative_to(self.res)): json.loads(path.read_text(encoding="utf-8"))
                       for path in self.res.rglob("*.plist")}
        self.frames = {name: rectangle[2:] for sheet in self.sheets.values()
                       for name, rectangle in sheet["frames"].items()}

    def has(self, name):
        path = self.res / name
        return path.is_file() and path.stat().st_size > 0

    def faults(self, entry):
        """What is wrong with one thing of the lists, in words."""
        look = {"picture": self.picture, "frame": self.frame, "sheet": self.sheet, "clip": self.clip, "font": self.font}
        return look.get(entry.kind, self.sound)(entry)

    def picture(self, entry):
        if not self.has(entry.name):
            return "missing"
        return size_fault(entry.size, png_size(self.res / entry.name))

    def frame(self, entry):
        size = self.sheets.get(entry.sheet, {"frames": {}})["frames"].get(entry.name)
        return size_fault(entry.size, tuple(size[2:])) if size else f"not in {entry.sheet}"

    def sheet(self, entry):
        if not self.has(entry.name):
            return "" if entry.size == "-" else "missing"
        if entry.name.endswith(".png") and max(png_size(self.res / entry.name)) > LARGEST_SIDE:
            return f"a side above {LARGEST_SIDE}"

    def clip(self, entry):
        """Of a pair .json and .atlas only the first exists."""
        if entry.name.endswith(".atlas"):
            return ""
        if not self.has(entry.name):
            return "missing"
        movements = json.loads((self.res / entry.name).read_text(encoding="utf-8"))["movements"]
        named = re.search(r"\(([\w, ]+)\)$", entry.shows)
        lacking = set(re.split(r", *", named[1])) - movements.keys() if named else set()
        shown = [name for movement in movements.values() for name in pictures_of(movement["parts"])]
        lacking |= {name for name in shown if name not in self.frames and not self.has(name)}
        return f"lacks {', '.join(sorted(lacking))}" if lacking else ""

    def font(self, _):
        """Every font name stands for the one family."""
        return "" if self.has("fonts/regular.otf") and self.has("fonts/bold.otf") else "missing"

    def sound(self, entry):
        return "" if self.has(entry.name) else "missing"

    def too_large(self):
        loaded = [self.res / f"common/sprite_frame/{name}.png"
                  for name in ALWAYS_LOADED] + [self.res / "theme/theme.png"]
        pixels = sum(width * height for width, height in (png_size(path) for path in loaded if path.exists()))
        if pixels > MOST_PIXELS:
            yield f"sheets that are always loaded hold {pixels:,} pixels, {MOST_PIXELS:,} are allowed"


def names_in(folder, *endings):
    """Pictures, sounds and sheets that the files of a folder name, each with the file."""
    for ending in endings:
        for path in sorted(folder.rglob(f"*{ending}")):
            for name in re.findall(r'"([\w/. -]+\.(?:png|mp3|plist))"', path.read_text(encoding="utf-8")):
                yield path.relative_to(ROOT), name


def unknown_names(package):
    """Code may put the folder before a name, layouts name the whole."""
    made = package.frames.keys() | {str(path.relative_to(package.res)) for path in package.res.rglob("*.*")}
    ends = {name[start:] for name in made for start in [0, *(at.start() + 1 for at in re.finditer("/", name))]}
    for path, name in names_in(ROOT / "res", ".json"):
        if name not in made:
            yield f"{path}: {name} is not made"
    for path, name in names_in(ROOT / "src", ".cpp", ".h"):
        if name.lstrip("/") not in ends | WRITTEN_BY_CLIENT:
            yield f"{path}: {name} is not made"


def pictures_of(parts):
    for part in parts:
        yield from part.get("flip", [part["picture"]] if "picture" in part else [])
        yield from pictures_of(part.get("parts", []))


def size_fault(listed, made):
    """Sizes with a ~ are about right as long as the proportions are."""
    if listed == "-":
        return ""
    wanted = tuple(map(int, listed.lstrip("~").split("x")))
    if listed.startswith("~"):
        stretch = made[0] * wanted[1] / (made[1] * wanted[0])
        return f"is {made[0]}x{made[1]}, listed as {listed}" if not 0.8 < stretch < 1.25 else ""
    return f"is {made[0]}x{made[1]}, not {listed}" if made != wanted else ""


def main(folder):
    package = Package(folder)
    faults = [f"{which}: {entry.name}: {fault}" for which in LISTS for entry in read(which)
              if (fault := package.faults(entry))]
    faults += [*package.too_large(), *unknown_names(package)]
    print(*faults, sep="\n", end="\n" if faults else "")
    return bool(faults)


if __name__ == "__main__":
    sys.exit(main(Path(sys.argv[1])))
