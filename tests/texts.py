#!/usr/bin/env python3
"""Checks that the English table has each text key that is in the code. Every string that looks like a text key counts,
except the names of objects in templates. Prints the missing keys, and then exits with status 1."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
TABLE = ROOT / "content/Assets/Vt6/Vt6Demo/ResourceRoot/Config/EnCfg.tsv"
KEY = re.compile(r'"((?:LC_[A-Z]+|dialog|ui)_\w+)"')
OBJECT_NAME = re.compile(r'"name": *"(\w+)"')


def problems():
    known = {line.partition("\t")[0] for line in TABLE.read_text().splitlines()}
    for template in ROOT.glob("content/**/*.prefab"):
        known.update(OBJECT_NAME.findall(template.read_text()))
    for source in sorted(ROOT.glob("src/**/*.[ch]*")):
        for number, line in enumerate(source.read_text().splitlines(), 1):
            for key in KEY.findall(line):
                if key not in known:
                    yield f'{source.relative_to(ROOT)}:{number}: there is no text "{key}"'


def main():
    found = list(problems())
    if found:
        print(f"The code uses texts that {TABLE.relative_to(ROOT)} does not have:", *found, sep="\n  ")
    return 1 if found else 0


sys.exit(main())
