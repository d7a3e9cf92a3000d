#!/usr/bin/env python3
"""Compares the includes below src with the tables of docs/architecture.md. A room may only include headers of the rooms
above it in the first table, and the exceptions in the second table. Prints all other includes and all unused
exceptions, and then exits with status 1."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
SOURCES = ROOT / "src"


def names(cell):
    return re.findall("`([^`]+)`", cell)


def rows():
    for line in (ROOT / "docs/architecture.md").read_text().splitlines():
        if line.startswith("| `"):
            yield line.strip("| ").split(" | ")


def covers(name, header):
    """`name` is a folder or a class. The header of a class has the name of the class."""
    return header.stem == name or header.is_relative_to(name)


def problems():
    row_of = {room[4:]: index for index, row in enumerate(rows()) for room in names(row[0]) if room.startswith("src/")}
    unlisted = {folder.name for folder in SOURCES.iterdir() if folder.is_dir()} - set(row_of)
    if unlisted:
        return [f"src/{room} is not in the table of rooms: add it below all that it includes" for room in unlisted]

    exceptions = {(room, name) for row in rows() if len(row) == 3 for room in names(row[0]) for name in names(row[1])}
    found, used = [], set()
    for source in sorted(SOURCES.glob("*/**/*.[ch]*")):
        room = source.relative_to(SOURCES).parts[0]
        for header in map(pathlib.Path, re.findall(r'^#include "([^"]+)"', source.read_text(), re.MULTILINE)):
            other = header.parts[0]
            if other == room or row_of.get(other, len(row_of)) < row_of[room]:
                continue
            allowed = {(user, name) for user, name in exceptions if user == room and covers(name, header)}
            used |= allowed
            if not allowed:
                found.append(
                    f"{source.relative_to(ROOT)} includes {header}, but src/{other} is not above src/{room}: move the "
                    f"code to src/{other}, let src/{other} register a callback, or list the exception"
                )
    return found + [f"`{room}` no longer uses `{name}`: remove the exception" for room, name in exceptions - used]


def main():
    found = problems()
    if found:
        print("The includes differ from the tables of docs/architecture.md:", *found, sep="\n  ")
    return 1 if found else 0


sys.exit(main())
