"""All sounds by name, and their Ogg Vorbis files."""
import argparse
import pathlib
import subprocess

import numpy as np

import battle
from effects import EFFECTS
from music import PIECES
from signals import RATE

SOUNDS = {**EFFECTS, **PIECES}
BATTLE_SOUNDS = battle.BATTLE
CONTENT_FOLDER = pathlib.Path(__file__).resolve().parents[2] / "content/Assets/Vt6/Res/Audio"
FULL_SCALE = 32767


def chosen_on_command_line(description):
    """Returns (sound, file) for each name in the arguments, or for all sounds."""
    parser = argparse.ArgumentParser(description=description)
    parser.add_argument("names", nargs="*", help=f"any of: {' '.join(SOUNDS)}")
    parser.add_argument("--folder", type=pathlib.Path, default=CONTENT_FOLDER, help="where the files are")
    options = parser.parse_args()
    if unknown := [name for name in options.names if name not in SOUNDS]:
        parser.error(f"no such sound: {' '.join(unknown)}")
    return [(SOUNDS[name], options.folder / f"{name}.ogg") for name in options.names or SOUNDS]


def encode(samples, file):
    """Writes the Ogg Vorbis file. The same samples always result in the same bytes."""
    file.parent.mkdir(parents=True, exist_ok=True)
    command = ["oggenc", "--quiet", "--raw", f"--raw-rate={RATE}", "--quality=4", "--serial=1", f"--output={file}", "-"]
    subprocess.run(command, input=np.round(samples * FULL_SCALE).astype("<i2").tobytes(), check=True)


def decode(file):
    raw = subprocess.run(["oggdec", "--quiet", "--raw", "--output=-", file], capture_output=True, check=True).stdout
    return np.frombuffer(raw, "<i2").reshape(-1, 2) / FULL_SCALE
