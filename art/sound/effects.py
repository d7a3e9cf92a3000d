"""The short sounds, each with a few notes and knocks. Rising notes mean success, falling ones loss.

Most of them only use the pitches F G A C D, which fit all chords of the music. To add a sound, write a function that
returns its layers, mark it with @effect, and run make.py and check.py with its name."""
from typing import Callable, NamedTuple

import numpy as np

from desk import Desk
from instruments import brass, coin, drum, glass, kalimba, marimba, puff, strings, voice, whistle, wood
from notation import BEATS_IN_A_BAR, hertz, read

VOWELS = {"u": (420, 950), "o": (620, 1100), "a": (1000, 1650)}
EFFECTS = {}


class Effect(NamedTuple):
    layers: Callable
    loudness: float
    seconds: float
    room: float
    loops = False

    def mix(self):
        desk = Desk(self.seconds)
        for layer in self.layers():
            desk.add(*layer)
        return desk.in_room(self.room)


def effect(loudness, seconds, room=0.0):
    """Registers a sound under its function's name. `loudness` is in LUFS: -28 to -22 for the interface, -20 to -18
    for rewards, -16 for the start of a battle and the victory, and -36 to -30 for the sounds of a fight."""
    def register(layers):
        EFFECTS[layers.__name__] = Effect(layers, loudness, seconds, room)
        return layers
    return register


def hit(sound, at=0.0, gain=1.0, pan=0.0):
    """Returns one layer in a list, so that layers can be joined with +."""
    return [(sound, at, gain, pan)]


def notes(instrument, score, step=0.08, at=0.0, gain=1.0, strength=0.7, spread=0.0):
    """Returns the notes of a score as layers. Each word of the score lasts `step` seconds. "F4+A4" are two notes at
    once. `spread` moves the notes from left to right."""
    beat_seconds = len(score.split()) * step / BEATS_IN_A_BAR
    layers = []
    for beat, length, names in read(score):
        for name in names.split("+"):
            sound = instrument(hertz(name), round(length * beat_seconds, 3), strength)
            layers += hit(sound, at + beat * beat_seconds, gain, pan=spread * (beat / 2 - 1))
    return layers


def crowd(call, seconds, at=0.0, gain=1.0, size=14, seed=4):
    """Many small monkeys at nearly the same time. `call` contains notes with vowels, such as "C5u F5a"."""
    random = np.random.default_rng(seed)
    vowels = [VOWELS[word[-1]] for word in call.split()]
    layers = []
    for monkey in range(size):
        tuning = 2 ** (random.choice([-1, 0, 0, 0]) + random.normal(0, 0.025))
        pitches = [hertz(word[:-1]) * tuning for word in call.split()]
        sound = voice(pitches, vowels, seconds * random.uniform(0.8, 1.15), seed=99 * seed + monkey)
        delay = random.uniform(0, min(0.06, seconds / 5))
        layers += hit(sound, at + delay, gain / size ** 0.5, pan=random.uniform(-0.7, 0.7))
    return layers


def growing_roll(strokes, step, gain):
    layers = []
    for stroke in range(strokes):
        layers += hit(drum(196, 0.04, slap=0.7), step * stroke, gain * (stroke + 2) / strokes, 0.2 * (-1) ** stroke)
    return layers


@effect(loudness=-25, seconds=0.4)
def panel_open():
    return notes(marimba, "C5 F5", step=0.09) + hit(puff(0.22, 500, 1800, peak=0.5), gain=0.1)


@effect(loudness=-16, seconds=2.8, room=0.35)
def victory():
    """The first bar of the melody, followed by the key note."""
    return (notes(brass, "C5 - A4 Bb4 C5 - D5 - F5 - - - - - - - - - -", step=0.1, gain=0.6, strength=0.8)
            + notes(brass, "F4+A4 - - - . . F4+Bb4 - F4+A4+C5 - - - - - - - - - -", step=0.1, gain=0.25)
            + notes(marimba, "C5 . A4 Bb4 C5 . D5 . F5+F4", step=0.1, gain=0.6)
            + notes(kalimba, "F5 A5 C6 F6 . C6 F6 . A6 .", step=0.1, at=0.8, gain=0.5, spread=0.5)
            + hit(drum(98, 0.1)) + hit(drum(98, 0.1), at=0.4) + hit(drum(98, 0.1), at=0.8)
            + crowd("C5o F5a F5a D5a", seconds=1.0, at=0.85, gain=0.7))


@effect(loudness=-19, seconds=3.2, room=0.35)
def defeat():
    """The melody falls; the last two notes are meant to encourage."""
    return (notes(whistle, "C6 - A5 Bb5 A5 - G5 - F5 - - -", step=0.17, gain=0.4)
            + notes(marimba, "C5 . A4 Bb4 A4 . G4 . F4", step=0.17, gain=0.6)
            + notes(strings, "D4+A4 . . . Bb3+F4 . . . F3+C4+A4 - - -", step=0.17, gain=0.4)
            + crowd("A4o G4o F4u", seconds=0.8, at=1.36, gain=0.3, size=7)
            + notes(kalimba, "A5 C6 - -", step=0.2, at=2.1, gain=0.6))


@effect(loudness=-26, seconds=0.1)
def click():
    return notes(marimba, "F5", strength=0.5) + hit(wood(1047), gain=0.4)


@effect(loudness=-27, seconds=0.14)
def toggle():
    return hit(wood(698, 0.014), gain=0.7) + hit(wood(1047, 0.014), at=0.06, gain=0.8)


@effect(loudness=-22, seconds=0.4)
def receive():
    return notes(kalimba, "A5 C6 F6", step=0.06)


@effect(loudness=-23, seconds=0.36)
def spend():
    return notes(marimba, "D6 A5 F5", step=0.06, strength=0.4) + hit(wood(1175), gain=0.15)


@effect(loudness=-16, seconds=1.9, room=0.3)
def battle_begins():
    """A drum roll, then a signal."""
    return (growing_roll(strokes=9, step=0.045, gain=0.5)
            + notes(brass, "A4 A4 D5 - - - -", step=0.13, at=0.42, gain=0.6, strength=0.85)
            + notes(brass, "D4+A4 - - - -", step=0.13, at=0.68, gain=0.4)
            + notes(marimba, "A5 A5 D6+D5", step=0.13, at=0.42, gain=0.7)
            + hit(drum(98, 0.1), at=0.42, gain=0.8) + hit(drum(98, 0.1), at=0.68))


@effect(loudness=-22, seconds=0.4)
def equip():
    return (hit(drum(147, 0.04, slap=0.5), gain=0.6) + hit(puff(0.1, 900, 3000, peak=0.2), gain=0.12)
            + notes(strings, ". D5+A5 - - -", step=0.07, gain=0.6)
            + notes(coin, ". D6", step=0.07, gain=0.4, spread=0.35))


@effect(loudness=-19, seconds=0.9, room=0.2)
def task_done():
    return notes(marimba, "F5 A5 C6", step=0.09) + notes(kalimba, "F5 A5 C6+F6", step=0.09, gain=0.5)


@effect(loudness=-25, seconds=0.35)
def toast():
    return notes(kalimba, "D6 C6", step=0.07, strength=0.55)


@effect(loudness=-24, seconds=0.3)
def error():
    """Two dull knocks, the second one lower: less harsh than a normal error sound."""
    return (notes(marimba, "D5 C5", step=0.11, strength=0.5)
            + hit(wood(587, 0.02), gain=0.5) + hit(wood(523, 0.02), at=0.11, gain=0.5))


@effect(loudness=-18, seconds=1.0, room=0.2)
def merge():
    """Three fast notes, then a puff and a rising chord."""
    return (notes(strings, "C5 D5 F5", step=0.04, gain=0.5, spread=0.6)
            + hit(puff(0.3, 300, 1500, peak=0.12), at=0.1, gain=0.25) + hit(drum(98, 0.06), at=0.12, gain=0.7)
            + notes(brass, "F4+C5 - -", at=0.13, gain=0.25)
            + notes(kalimba, "F5 A5 C6 F6", step=0.055, at=0.13, gain=0.7, spread=0.3))


@effect(loudness=-23, seconds=0.3)
def to_bag():
    return (notes(marimba, "C6 F5", step=0.07, strength=0.45) + hit(puff(0.16, 300, 1400, peak=0.6), gain=0.12)
            + hit(drum(131, 0.035, slap=0.5), at=0.12, gain=0.7))


@effect(loudness=-22, seconds=0.3)
def to_board():
    return (notes(marimba, "F5 A5", step=0.07) + hit(drum(131, 0.035, slap=0.4), gain=0.8)
            + hit(wood(698), at=0.07, gain=0.3))


@effect(loudness=-18, seconds=1.5, room=0.4)
def cheer():
    """A cheering crowd."""
    return (crowd("A4u C5u A4u", seconds=0.15) + crowd("A4u C5u A4u", seconds=0.15, at=0.21, seed=5)
            + crowd("C5o F5a F5a F5a D5a", seconds=0.75, at=0.42, gain=1.1, size=18, seed=6)
            + hit(drum(98), at=0.42, gain=0.6))


@effect(loudness=-20, seconds=0.8, room=0.15)
def gold():
    return (notes(coin, "C6 F6 D6 A6", step=0.075, gain=0.8, spread=0.35)
            + notes(kalimba, "F5 . A5", step=0.11, gain=0.4))


@effect(loudness=-20, seconds=1.0, room=0.35)
def gems():
    return notes(glass, "F6 A6 C7 G6 D7", step=0.065, gain=0.6, spread=0.35)
