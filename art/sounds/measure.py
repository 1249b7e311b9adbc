#!/usr/bin/python3
"""Measures the finished sounds, for those who change them and would rather not listen to 450 files: measure.py PACKAGE

Prints what is out of line: clipped, much longer or shorter than listed, with silence at its ends, or louder or softer
than its like. With a second argument, prints the figures of all sounds whose name holds that text.
"""
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np

sys.path.append(str(Path(__file__).resolve().parent.parent))

from kit.lists import read
from sounds.studio import loudness

LOUDNESS = {"voice": (-18, -16), "effect": (-26, -17), "music": (-28, -26)}  # in decibels
LONGEST_SILENCE = 0.08  # seconds


def decoded(path):
    head = path.read_bytes()[:64]
    sides, rate = head[39], int.from_bytes(head[40:44], "little")
    samples = subprocess.run(["oggdec", "--quiet", "--raw", "--output=-", path], capture_output=True, check=True).stdout
    return np.frombuffer(samples, "<i2").reshape(-1, sides).T / 32768, rate


def figures(path):
    samples, rate = decoded(path)
    level = np.abs(samples).max(axis=0)
    heard = np.flatnonzero(level > 0.005 * level.max())
    return {"seconds": len(level) / rate, "peak": level.max(), "loudness": loudness(samples.squeeze(), rate),
            "silence": max(heard[0], len(level) - heard[-1]) / rate}


def faults(entry, measured):
    listed = float(re.search(r"[\d.]+", entry.size)[0])
    softest, loudest = LOUDNESS[entry.kind]
    if measured["peak"] > 0.98:
        yield "clipped"
    if not 0.4 < measured["seconds"] / listed < 1.7:
        yield f"{measured['seconds']:.2f} s, listed as {entry.size}"
    if not softest <= measured["loudness"] <= loudest:
        yield f"{measured['loudness']:.1f} dB"
    if measured["silence"] > LONGEST_SILENCE and "after a pause" not in entry.shows:
        yield "silence at an end"


def main(package, wanted=""):
    entries = [entry for entry in read("sounds") if wanted in entry.name]
    with ThreadPoolExecutor() as pool:
        for entry, measured in zip(entries, pool.map(lambda entry: figures(package / "res" / entry.name), entries)):
            found = ", ".join(faults(entry, measured))
            if wanted:
                found = "  ".join(f"{name} {value:.2f}" for name, value in measured.items()) + f"  {found}"
            if found:
                print(f"{entry.name}: {found}")


if __name__ == "__main__":
    main(Path(sys.argv[1]), *sys.argv[2:])
