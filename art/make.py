#!/usr/bin/python3
"""Makes everything that the client loads into the package folder: make.py PACKAGE

Each folder here with a recipe.py tells what it makes (README.md). A thing is made again only when what it is made
from has changed; when nothing has, this ends at once. Two builds may run it at the same time, and checkouts share
what they make through a cache below ~/.cache, where things lie under the key of what they are made from.
"""
import fcntl
import importlib
import json
import os
import re
import shutil
import sys
import time
from concurrent.futures import ProcessPoolExecutor, as_completed
from contextlib import contextmanager, suppress
from pathlib import Path

ART = Path(__file__).resolve().parent
RES = ART.parent / "res"
CACHE = Path(os.environ.get("XDG_CACHE_HOME", Path.home() / ".cache")) / "lumora-art"
CACHE_DAYS = 14
sys.path.append(str(ART))

from kit.things import digest


def key_of(*places):
    """One key for the content of all files at these places."""
    files = sorted({file for place in places for file in ([place] if place.is_file() else place.rglob("*"))
                    if file.is_file() and "__pycache__" not in file.parts})
    return digest(*(part for file in files for part in (str(file.relative_to(ART.parent)), file.read_bytes())))


def sources_of(folder):
    """Its files, and all modules of art/ that they lean on. What things.py draws vectors with is none of them: it shows
    in the vectors' own text, and a sound has nothing to do with it."""
    found, open_ = {folder}, [*folder.rglob("*.py")]
    while open_:
        source = open_.pop()
        if source in found or not source.is_file():
            continue
        found.add(source)
        if source != ART / "kit/things.py":
            for name in re.findall(r"^from ([\w.]+) import", source.read_text(encoding="utf-8"), re.M):
                module = ART / name.replace(".", "/")
                open_ += [module.with_suffix(".py"), *module.glob("*.py")]  # or a folder of them
    return found


@contextmanager
def locked(folder):
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / "lock", "w", encoding="utf-8") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        yield


def replace(path, write):
    """Writes beside the target and renames, so that nobody ever reads half a file."""
    path.parent.mkdir(parents=True, exist_ok=True)
    unfinished = path.with_name(f"{path.name}.{os.getpid()}.new")
    try:
        write(str(unfinished))
        os.replace(unfinished, path)
    finally:
        unfinished.unlink(missing_ok=True)


def make(thing, key, path):
    kept = CACHE / key
    if not kept.exists():
        replace(kept, thing.make)
    os.utime(kept)
    copy(kept, path)


def make_sheet(frames, path):
    from kit.sheet import pack
    picture, listed = path.with_suffix(".png"), path.with_suffix(".plist")
    replace(picture, lambda new: replace(listed, lambda new_list: pack(frames, new, new_list, picture.name)))


def copy(source, path):
    replace(path, lambda new: shutil.copyfile(source, new))


def forget_unused():
    oldest = time.time() - CACHE_DAYS * 24 * 3600
    for kept in CACHE.glob("*"):
        with suppress(FileNotFoundError):  # another checkout tidies up too
            if kept.stat().st_mtime < oldest:
                kept.unlink()


class Package:
    """The package folder and the record of what lies in it: file, relative to the folder, to key."""

    def __init__(self, folder):
        self.folder = folder
        self.record = folder / "made.json"
        try:
            self.known = json.loads(self.record.read_text(encoding="utf-8"))
        except (OSError, ValueError):
            self.known = {}
        self.wanted = {}
        self.jobs = []

    def current(self, inputs):
        return self.known.get("inputs") == inputs and all(
            (self.folder / name).exists() for name in self.known.get("files", {}))

    def want(self, names, key, job, *arguments):
        """Notes files that belong into the package, and the job that makes them unless they are there."""
        if twice := names & self.wanted.keys():
            raise ValueError(f"{twice} is made twice")
        self.wanted |= dict.fromkeys(names, key)
        if any(self.known.get("files", {}).get(name) != key or not (self.folder / name).exists() for name in names):
            self.jobs.append((names, job, *arguments))

    def work(self, pool):
        """Runs the jobs noted so far. A failed one is named, and tried again by the next run; what was there stays."""
        running = {pool.submit(job, *arguments): names for names, job, *arguments in self.jobs}
        self.jobs = []
        failed = [job for job in as_completed(running) if job.exception()]
        for job in failed:
            print(f"art: {', '.join(running[job])}: {job.exception()}", file=sys.stderr)
            self.wanted = {name: key for name, key in self.wanted.items() if name not in running[job]}
        if failed:
            self.wanted = self.known.get("files", {}) | self.wanted
            self.save("")
            sys.exit(1)
        return len(running)

    def save(self, inputs):
        for name in self.known.get("files", {}).keys() - self.wanted.keys():
            (self.folder / name).unlink(missing_ok=True)
        text = json.dumps({"inputs": inputs, "files": self.wanted}, indent=0)
        replace(self.record, lambda new: Path(new).write_text(text, encoding="utf-8"))


def want_art(package):
    """All that the recipes yield. Returns the frames of each sheet: name to (file, key)."""
    from kit.lists import sheets
    listed, frames = sheets(), {}
    for recipe in sorted(ART.glob("*/recipe.py")):
        folder_key = key_of(*sources_of(recipe.parent))
        for thing in importlib.import_module(f"{recipe.parent.name}.recipe").things():
            sheet, key = thing.sheet or listed.get(thing.name), thing.key(folder_key)
            file = f"frames/{sheet}/{thing.name}" if sheet else f"res/{thing.name}"
            package.want({file}, key, make, thing, key, package.folder / file)
            if sheet:
                frames.setdefault(sheet, {})[thing.name] = (str(package.folder / file), key)
    return frames


def want_sheets(package, frames):
    packer = key_of(ART / "kit/sheet.py")
    for sheet, parts in frames.items():
        key = digest(packer, *(text for name in sorted(parts) for text in (name, parts[name][1])))
        files = {name: file for name, (file, _) in parts.items()}
        path = package.folder / "res" / sheet
        package.want({f"res/{sheet}.png", f"res/{sheet}.plist"}, key, make_sheet, files, path)


def want_written(package):
    """What is written by hand is taken as it stands."""
    for source in sorted(file for file in RES.rglob("*") if file.is_file() and not file.name.startswith(".")):
        name = f"res/{source.relative_to(RES)}"
        package.want({name}, digest(source.read_bytes()), copy, source, package.folder / name)


def main(folder):
    if folder.is_symlink():
        return  # another checkout keeps it up to date
    started = time.monotonic()
    inputs = key_of(ART, RES)
    with locked(folder):
        package = Package(folder)
        if package.current(inputs):
            return
        # One at a time on this machine: the next one finds most of it in the cache.
        with locked(CACHE), ProcessPoolExecutor() as pool:
            frames = want_art(package)
            want_written(package)
            made = package.work(pool)
            want_sheets(package, frames)
            made += package.work(pool)
        package.save(inputs)
    forget_unused()
    print(f"art: {made} files made in {time.monotonic() - started:.1f} s")


if __name__ == "__main__":
    main(Path(sys.argv[1]).absolute())
