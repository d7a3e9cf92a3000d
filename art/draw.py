#!/usr/bin/env python3
"""Runs a drawing program, and writes each file that it creates to the path of its asset."""
import argparse
import importlib
import pathlib
import sys

ART = pathlib.Path(__file__).resolve().parent


def rule_for(target):
    """Returns a makefile rule: `target` depends on all imported files of the folder art."""
    files = (pathlib.Path(getattr(module, "__file__", None) or "/").resolve() for module in list(sys.modules.values()))
    paths = [str(path).replace(" ", r"\ ") for path in (target, *sorted(file for file in files if ART in file.parents))]
    return f"{paths[0]}: {' '.join(paths[1:])}\n"


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("program", help="name of a module in art/programs")
    parser.add_argument("folder", type=pathlib.Path, help="content root to which the files are written")
    arguments = parser.parse_args()
    folder = arguments.folder.resolve()
    folder.mkdir(parents=True, exist_ok=True)
    # ".complete" keeps the time of the start, so that a program that is saved while it draws runs again.
    mark = folder / ".started"
    mark.touch()
    for path, content in importlib.import_module(f"programs.{arguments.program}").pictures():
        (folder / path).parent.mkdir(parents=True, exist_ok=True)
        (folder / path).write_bytes(content if isinstance(content, bytes) else content.encode())
    (folder / ".sources").write_text(rule_for(folder / ".complete"))
    mark.rename(folder / ".complete")


if __name__ == "__main__":
    main()
