"""Walks the scripts that the docs print in blocks called `visit`: docs_test.py VISIT DOCS

Where a page prints what servers say, in blocks called `talk`, the client meets servers that say just that."""
import re
import subprocess
import sys
import tempfile
from pathlib import Path

VISIT, DOCS = sys.argv[1:]
scripts = [(page.name, f"talk {page}\n{script}talk\n" if "\n```talk\n" in page.read_text() else script)
           for page in sorted(Path(DOCS).glob("*.md"))
           for script in re.findall(r"^```visit\n(.*?)^```", page.read_text(), re.M | re.S)]
assert scripts, "the docs print no scripts"
failed = False
for page, script in scripts:
    with tempfile.TemporaryDirectory() as pictures:
        walk = subprocess.run([VISIT, "--pictures", pictures, "-"], input=script, text=True, capture_output=True)
    if walk.returncode:
        failed = True
        print(f"{page} prints a script that fails:\n{script}\n{walk.stdout}{walk.stderr}")
sys.exit(failed)
