#!/usr/bin/env python3
"""Writes the game's tables and level files to the content, from art/kinds.py and art/balance/parameters.py."""
import argparse
import pathlib
import sys

sys.dont_write_bytecode = True
from balance import files

FOLDER = pathlib.Path(__file__).resolve().parents[1] / "content/Assets/Vt6/Vt6Demo/ResourceRoot/Config"


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    choice = parser.add_mutually_exclusive_group()
    choice.add_argument("--check", action="store_true", help="write nothing, and fail if a file would change")
    choice.add_argument("--fit", nargs="+", type=pathlib.Path, metavar="FILE",
                        help="first correct the levels' strength with measurements that muster-player has written")
    arguments = parser.parse_args()
    if arguments.fit:
        files.correct(arguments.fit)
    stale = {FOLDER / path: text for path, text in files.texts(FOLDER)
             if not (FOLDER / path).exists() or (FOLDER / path).read_text() != text}
    if arguments.check and stale:
        sys.exit(f"Out of date, run art/tables.py: {', '.join(path.name for path in stale)}")
    for path, text in stale.items():
        path.parent.mkdir(exist_ok=True)
        path.write_text(text)


if __name__ == "__main__":
    main()
