"""Creates all files that depend on the balance, with corrections from measured battles."""
import csv
import pathlib

from kinds import Kind

from . import armies, economy, levels, skills

CORRECTIONS = pathlib.Path(__file__).with_name("corrections.tsv")
KIND_TEXTS = "army_name_", "army_desc_"


def texts(folder):
    """Yields (path below the tables' folder, text)."""
    sound_ids = {pathlib.Path(row["AudioPath"]).stem: row["Id"] for row in _rows(folder / "AudioCfg.tsv")}
    for name, rows in (*armies.tables(), *skills.tables(sound_ids), *economy.tables(), *levels.tables(_corrections())):
        yield f"{name}.tsv", _table(rows)
    yield "EnCfg.tsv", _with_kinds(folder / "EnCfg.tsv", [kind.english for kind in Kind])
    yield "ChCfg.tsv", _with_kinds(folder / "ChCfg.tsv", [kind.chinese for kind in Kind])
    for path, lines in levels.grids():
        yield path, "".join(",".join(map(str, line)) + "\n" for line in lines)


def correct(measurements):
    """Reads files of the simulated player. Their column "pressure" is the measured strength of a level's enemies."""
    corrections, measured = _corrections(), {}
    for row in (row for path in measurements for row in _rows(path) if int(row["level"]) <= levels.FILES):
        measured.setdefault(int(row["level"]), []).append(float(row["pressure"]))
    for level, pressures in measured.items():
        corrections[level] = corrections.get(level, 1) * levels.pressure(level) * len(pressures) / sum(pressures)
    CORRECTIONS.write_text(_table([{"file": file, "factor": round(factor, 3)}
                                   for file, factor in sorted(corrections.items())]))


def _with_kinds(language, texts):
    """Replaces the texts of the kinds in a language file. The other texts are written by hand and stay unchanged."""
    lines = language.read_text().splitlines(keepends=True)
    place = next(number for number, line in enumerate(lines) if line.startswith(KIND_TEXTS))
    lines = [line for line in lines if not line.startswith(KIND_TEXTS)]
    lines[place:place] = [f"{start}{kind.name.lower()}\t{text}\n" for kind, pair in zip(Kind, texts)
                          for start, text in zip(KIND_TEXTS, pair)]
    return "".join(lines)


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
