"""The texts of all files that the balance decides, and the corrections that real battles have taught it."""
import csv
import pathlib

from . import armies, economy, levels

CORRECTIONS = pathlib.Path(__file__).with_name("corrections.tsv")


def texts():
    """Yields (path below the tables' folder, text)."""
    for name, rows in (*armies.tables(), *economy.tables(), *levels.tables(_corrections())):
        yield f"{name}.tsv", _table(rows)
    for path, lines in levels.grids():
        yield path, "".join(",".join(map(str, line)) + "\n" for line in lines)


def correct(measurements):
    """Takes in files of the simulated player, whose column "pressure" tells how strong a level's enemies proved."""
    corrections, measured = _corrections(), {}
    for row in (row for path in measurements for row in _rows(path) if int(row["level"]) <= levels.FILES):
        measured.setdefault(int(row["level"]), []).append(float(row["pressure"]))
    for level, pressures in measured.items():
        corrections[level] = corrections.get(level, 1) * levels.pressure(level) * len(pressures) / sum(pressures)
    CORRECTIONS.write_text(_table([{"file": file, "factor": round(factor, 3)}
                                   for file, factor in sorted(corrections.items())]))


def _corrections():
    return {int(row["file"]): float(row["factor"]) for row in _rows(CORRECTIONS)}


def _rows(path):
    return csv.DictReader(path.read_text().splitlines(), delimiter="\t")


def _table(rows):
    return "".join("\t".join(map(_cell, line)) + "\n" for line in (rows[0].keys(), *(row.values() for row in rows)))


def _cell(value):
    if isinstance(value, list):
        return f"[{','.join(map(str, value))}]"
    return f"{value:g}" if isinstance(value, float) else str(value)
