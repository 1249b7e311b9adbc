"""The font of all texts: the simplified face of Noto Sans CJK in two weights, cut to what players write.

What GBK holds is what a Chinese phone can type: simplified and traditional characters, kana, Greek and Cyrillic.
"""
import subprocess

from kit.things import made

FAMILY = "Noto Sans CJK SC"
SYMBOLS = [*range(0x20, 0x250), *range(0x2000, 0x2C00), *range(0x3000, 0x3200), *range(0xFE30, 0xFE50),
           *range(0xFF00, 0xFFF0)]


def things():
    for weight in "regular", "bold":
        yield made(f"fonts/{weight}.otf", cut, weight)


def characters():
    typed = (bytes((first, second)).decode("gbk", "ignore") for first in range(0x81, 0xFF)
             for second in range(0x40, 0xFF))
    return {ord(character) for text in typed for character in text} | set(SYMBOLS)


def cut(path, weight):
    from fontTools import subset
    options = subset.Options(layout_features=["kern"], notdef_outline=True,
                             name_IDs=[1, 2, 4, 6, 0, 7, 13, 14],  # the last four: whose it is, and its licence
                             drop_tables=["DSIG", "vhea", "vmtx", "VORG", "BASE"])
    font = subset.load_font(*installed(weight, options))
    cutter = subset.Subsetter(options)
    cutter.populate(unicodes=characters())
    cutter.subset(font)
    subset.save_font(font, path, options)


def installed(weight, options):
    """The file that holds the face, with its number in there set in the options."""
    asked = ["fc-match", "--format=%{file}\n%{index}", f"{FAMILY}:{weight}"]
    file, index = subprocess.run(asked, check=True, capture_output=True, text=True).stdout.split("\n")
    options.font_number = int(index)
    return file, options
