#!/usr/bin/python3
"""Measures the sound files and reports faults. Exits with status 1 if there are any."""
import sys

import numpy as np

import catalogue
from mastering import loudness
from notation import hertz, note_number
from signals import RATE, equalise, high_pass

SPECTRUM_SIZE = 2 ** 16


def strongest_note(samples, start, held):
    """Returns the loudest note shortly after a note of the melody starts."""
    part = samples[int((start + 0.03) * RATE):][:int(np.clip(held, 0.1, 0.35) * RATE)].mean(axis=1)
    spectrum = abs(np.fft.rfft(part * np.hanning(len(part)), SPECTRUM_SIZE))

    def level(note):
        centre = round(hertz(note) * SPECTRUM_SIZE / RATE)
        return spectrum[centre - 3:centre + 4].max()

    return max(range(note_number("D4"), note_number("C6") + 1), key=level)


def share_of_tune_heard(samples, tune):
    return np.mean([strongest_note(samples, start, held) % 12 == note % 12 for start, held, note in tune])


def share_of_power_above(samples, pitch):
    power = (abs(np.fft.rfft(samples, axis=0)) ** 2).sum(axis=1)
    return power[int(pitch * len(samples) / RATE):].sum() / power.sum()


def kink_at_seam(samples):
    return abs(np.diff(np.concatenate([samples[-10:], samples[:10]]), 2, axis=0)).max()


def faults(sound, samples):
    measured = loudness(samples, sound.loops)
    on_phone = loudness(equalise(samples, lambda pitch: high_pass(pitch, 500)), sound.loops)
    found = {
        "peak above -3 dB": 20 * np.log10(abs(samples).max()) > -3,
        f"{measured:.1f} LUFS instead of {sound.loudness}": abs(measured - sound.loudness) > 0.5,
        "too quiet on a phone": measured - on_phone > 5,
        "shrill": share_of_power_above(samples, 4000) > 0.05,
        "clicks at its start or end": kink_at_seam(samples) > 0.03,
        "melody hard to hear": sound.loops and share_of_tune_heard(samples, sound.play().tune) < 0.9,
    }
    return [fault for fault, present in found.items() if present]


def faults_of_full_battle(folder):
    """Tests the loudest case: the music together with each sound of a fight, twice at the same time and repeated."""
    music = catalogue.decode(folder / "battle_music.ogg")
    din = np.zeros_like(music)
    random = np.random.default_rng(1)
    for name in 2 * catalogue.BATTLE_SOUNDS:
        samples = catalogue.decode(folder / f"{name}.ogg")
        din += np.resize(np.roll(samples, random.integers(len(samples)), axis=0), music.shape)
    above_music = loudness(din, True) - loudness(music, True)
    found = {"peak above -1 dB": 20 * np.log10(abs(din + music).max()) > -1,
             f"{above_music:.1f} dB louder than the music": above_music > 3}
    return [fault for fault, present in found.items() if present]


def main():
    chosen = catalogue.chosen_on_command_line(__doc__)
    results = {file.stem: faults(sound, catalogue.decode(file)) for sound, file in chosen}
    if results.keys() & catalogue.BATTLE_SOUNDS:
        results["a full battle"] = faults_of_full_battle(chosen[0][1].parent)
    for name, found in results.items():
        print(f"{name:15}{', '.join(found) or 'fine'}")
    return int(any(results.values()))


if __name__ == "__main__":
    sys.exit(main())
