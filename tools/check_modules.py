"""Holds the modules of src/ to their order: none includes a module that stands on it, nor the house around them all.
So do the folders of the engine. Called by the build as check_modules.py SRC MODULE..."""
import re
import sys
from pathlib import Path

ENGINE = [f"engine/{folder}" for folder in ("system", "net", "sound", "drawing", "scene", "controls")]
INCLUDE = re.compile(r'^\s*#\s*include\s+"([^"]+)"', re.MULTILINE)


def wrong_includes(src, modules):
    for place, module in enumerate(modules):
        behind = ("house.h", *(f"{other}/" for other in modules[place + 1:]))
        for file in sorted((src / module).rglob("*")):
            if file.suffix not in (".h", ".cpp"):
                continue
            text = file.read_text()
            for found in INCLUDE.finditer(text):
                if found[1].startswith(behind):
                    line = text.count("\n", 0, found.start(1)) + 1
                    yield f'{file}:{line}: error: {module} may not include "{found[1]}", which stands on it'


if __name__ == "__main__":
    src = Path(sys.argv[1])
    wrong = [*wrong_includes(src, sys.argv[2:]), *wrong_includes(src, ENGINE)]
    print(*wrong, sep="\n", end="\n" if wrong else "")
    sys.exit(bool(wrong))
