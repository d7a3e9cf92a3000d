"""Plays written parts as a loop, with the slight irregularities of human players. Bars are counted from 1."""
import numpy as np

import instruments
from desk import Desk
from instruments import drum, puff, wood
from notation import BEATS_IN_A_BAR, Chord, hertz, note_number, read

# The characters of a drum pattern, each with (sound, gain, pan).
PERCUSSION = {
    "k": (drum(98, 0.08, slap=0.4), 0.8, 0),  # low drum
    "s": (drum(196, 0.045, slap=0.7), 0.5, 0.1),  # small drum
    "g": (drum(196, 0.03, slap=0.6), 0.2, 0.1),  # small drum, played softly
    "w": (wood(1047), 0.32, 0.4),  # high wood
    "v": (wood(784), 0.36, -0.4),  # low wood
    "h": (puff(0.07, 3000, 8000), 0.12, 0.3),  # shaker
}


class Band:
    def __init__(self, tempo, bars, swing=0.5, seed=1):
        """`swing` is the position of the second half of a beat: 0.5 is straight, 0.67 a full shuffle."""
        self.desk = Desk(bars * BEATS_IN_A_BAR * 60 / tempo, loops=True)
        self.tune = []  # The melody as (start in seconds, duration, note). check.py tests that it is audible.
        self._tempo, self._swing = tempo, swing
        self._random = np.random.default_rng(seed)

    def lead(self, instrument, score, gain, pan=0.0, bar=1):
        """Plays the melody."""
        self.tune += self.accompany(instrument, score, gain, pan, bar)

    def accompany(self, instrument, score, gain, pan=0.0, bar=1, octaves_up=0):
        """Plays a part beside the melody."""
        return [self._play(instrument, note_number(name) + 12 * octaves_up, _first_beat(bar) + beat, length, gain, pan)
                for beat, length, name in read(score)]

    def chords(self, instrument, chords, pattern, lowest, gain, pan=0.0, bar=1):
        """Plays the notes of each chord one by one. In the pattern, 0 is the first note from `lowest` upwards, and
        "02" are two notes at once."""
        for chord, beat, length, digits in _pattern_over(chords, pattern, bar):
            for digit in digits:
                self._play(instrument, chord.notes_from(lowest)[int(digit)], beat, length, gain, pan)

    def bass(self, chords, pattern, gain, bar=1):
        """In the pattern, r is the chord's bass note and f the fifth (see `Chord`)."""
        for chord, beat, length, sign in _pattern_over(chords, pattern, bar):
            note = chord.bass_note() if sign == "r" else chord.answering_bass_note()
            self._play(instruments.bass, note, beat, length, gain, pan=0)

    def drums(self, pattern, gain, bar=1, times=1):
        pattern_beats = BEATS_IN_A_BAR * len(pattern.split("|"))
        for beat, _, sign in read(" | ".join([pattern] * times)):
            sound, level, pan = PERCUSSION[sign]
            at = self._second(_first_beat(bar) + beat) + self._random.normal(0.002, 0.002)
            self.desk.add(sound, at, gain * level * (self._strength(beat % pattern_beats) + 0.3), pan)

    def _play(self, instrument, note, beat, length, gain, pan):
        start = self._second(beat)
        held = round(self._second(beat + length) - start, 2)
        lateness = self._random.normal(0.004, 0.004)
        self.desk.add(instrument(hertz(note), held, self._strength(beat)), start + lateness, gain, pan)
        return start, held, note

    def _second(self, beat):
        whole, part = divmod(beat, 1)
        swung = part * 2 * self._swing if part < 0.5 else self._swing + (part - 0.5) * 2 * (1 - self._swing)
        return (whole + swung) * 60 / self._tempo

    def _strength(self, beat):
        """Accents the first and third beat, and slowly varies the strength over four bars."""
        accent = {0: 0.1, 2: 0.04}.get(beat % BEATS_IN_A_BAR, -0.04 if beat % 1 else 0)
        breath = 0.1 * np.sin(np.pi * (beat % 16) / 16)
        return round(0.66 + accent + breath + self._random.normal(0, 0.03), 2)


def _first_beat(bar):
    return BEATS_IN_A_BAR * (bar - 1)


def _pattern_over(chords, pattern, bar):
    """Repeats a pattern of one bar. Yields (chord, beat, length, character) for each of its characters."""
    for chord_beat, chord_length, chord in read(chords):
        place_in_bar = chord_beat % BEATS_IN_A_BAR
        for beat, length, sign in read(pattern):
            if place_in_bar <= beat < place_in_bar + chord_length:
                yield Chord(chord), _first_beat(bar) + chord_beat - place_in_bar + beat, length, sign
