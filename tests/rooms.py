#!/usr/bin/env python3
"""Compares the includes below src with the tables of docs/architecture.md: a room uses only those above it, except for
the calls that the second table names. Prints what differs, and ends with 1 then."""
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
    """An exception names a header's class or a folder."""
    return header.stem == name or header.is_relative_to(name)


def main():
    height = {room[4:]: -index for index, row in enumerate(rows()) for room in names(row[0]) if room.startswith("src/")}
    exceptions = {(room, name) for row in rows() if len(row) == 3 for room in names(row[0]) for name in names(row[1])}
    problems, used = [], set()
    for source in sorted(SOURCES.glob("*/**/*.[ch]*")):
        room = source.relative_to(SOURCES).parts[0]
        for header in map(pathlib.Path, re.findall(r'^#include "([^"]+)"', source.read_text(), re.MULTILINE)):
            if header.parts[0] == room or height.get(header.parts[0], 0) > height.get(room, 0):
                continue
            allowed = {(user, name) for user, name in exceptions if user == room and covers(name, header)}
            used |= allowed
            if not allowed:
                problems.append(f"{source.relative_to(ROOT)}: `{room}` must not use {header}")
    problems += [f"docs/architecture.md allows `{room}` to use `{name}`, which it does not" for room, name in
                 sorted(exceptions - used)]
    print("\n".join(problems))
    return 1 if problems else 0


sys.exit(main())
