"""Holds the modules of src/ to their order: none includes a module that stands on it, nor the house around them all.
Called by the build as check_modules.py SRC MODULE..."""
import re
import sys
from pathlib import Path

INCLUDE = re.compile(r'^\s*#\s*include\s+"([^"]+)"', re.MULTILINE)


def wrong_includes(src, modules):
    for place, module in enumerate(modules):
        behind = {*modules[place + 1:], "house.h"}
        for file in sorted((src / module).rglob("*")):
            if file.suffix not in (".h", ".cpp"):
                continue
            text = file.read_text()
            for found in INCLUDE.finditer(text):
                if found[1].split("/")[0] in behind:
                    line = text.count("\n", 0, found.start(1)) + 1
                    yield f'{file}:{line}: error: {module} may not include "{found[1]}", which stands on it'


if __name__ == "__main__":
    wrong = list(wrong_includes(Path(sys.argv[1]), sys.argv[2:]))
    print(*wrong, sep="\n", end="\n" if wrong else "")
    sys.exit(bool(wrong))
