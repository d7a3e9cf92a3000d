"""Notes and chords as text.

"|" separates bars. A bar has four beats, which are divided evenly between its words. "-" holds the previous note, and
"." is silence. So the notes of "C5 - A4 Bb4 C5 - D5 -" are long, short, short, long, long."""
import re
from typing import NamedTuple

BEATS_IN_A_BAR = 4
CHORD_STEPS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "sus": (0, 5, 7, 10),
               "m6": (0, 3, 7, 9)}


class Sign(NamedTuple):
    beat: float
    length: float
    text: str


def read(score):
    """Returns the notes without the silences."""
    signs = []
    for bar, bar_text in enumerate(score.split("|")):
        texts = bar_text.split()
        for place, text in enumerate(texts):
            length = BEATS_IN_A_BAR / len(texts)
            if text == "-":
                signs[-1] = signs[-1]._replace(length=signs[-1].length + length)
            else:
                signs.append(Sign(BEATS_IN_A_BAR * (bar + place / len(texts)), length, text))
    return [sign for sign in signs if sign.text != "."]


def note_number(name):
    """Returns the MIDI note number: "C4" is 60, "Bb4" is 70."""
    letter, accidental, octave = re.fullmatch(r"([A-G])([#b]?)(\d)", name).groups()
    return 12 * (int(octave) + 1) + "C D EF G A B".index(letter) + {"": 0, "#": 1, "b": -1}[accidental]


def hertz(note):
    """Returns the frequency of a note, given by name or number."""
    number = note_number(note) if isinstance(note, str) else note
    return 440 * 2 ** ((number - note_number("A4")) / 12)


class Chord:
    """Written as "Gm7", or as "F/A" for F major above an A."""

    def __init__(self, text):
        self.root, self.kind, self.under = re.fullmatch(r"([A-G][#b]?)(\w*)/?(.*)", text).groups()

    def notes_from(self, lowest):
        """Returns the chord's notes from `lowest` upwards, so that successive chords are close to each other."""
        wanted = {(note_number(self.root + "4") + step) % 12 for step in CHORD_STEPS[self.kind]}
        return [note for note in range(note_number(lowest), note_number(lowest) + 26) if note % 12 in wanted]

    def bass_note(self):
        return _in_bass_range(note_number((self.under or self.root) + "2"))

    def answering_bass_note(self):
        """Returns the fifth, or the root if the chord is written above another note."""
        return _in_bass_range(note_number(self.root + "2") + (0 if self.under else 7))


def _in_bass_range(note):
    lowest = note_number("E2")
    return lowest + (note - lowest) % 12
