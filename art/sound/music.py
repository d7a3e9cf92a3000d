"""The three pieces of music. All use the same melody: calm on the home screen, as a march in battle, and quiet while
loading.

notation.py explains how to read the notes, band.py the patterns."""
from typing import Callable, NamedTuple

from band import Band
from instruments import brass, kalimba, marimba, strings, whistle

OPENING = "C5 - A4 Bb4 C5 - D5 - | A4 - - - - - . . | Bb4 - G4 A4 Bb4 - C5 - | G4 - - - - - . . |"
TUNE = OPENING + "C5 - A4 Bb4 C5 - D5 - | F5 - - D5 C5 - Bb4 - | A4 - G4 A4 Bb4 - G4 - | F4 - - - - - . ."
TUNE_ON = OPENING + "C5 - A4 Bb4 C5 D5 E5 - | F5 - - E5 D5 - C5 - | Bb4 - D5 Bb4 A4 - G4 - | F4 - - - . . A4 C5"
MIDDLE = """D5 - - - F5 - D5 - | C5 - - - - - A4 - | Bb4 - - - D5 - Bb4 - | A4 - - - - - A4 C5 |
            D5 - - - F5 - D5 - | G5 - - - F5 - C5 - | D5 - - - B4 - D5 - | C5 - - - - - . ."""
HOME = "F | Dm7 | Gm7 | C7 | F/A | Bb | F/C C7 | F"
ONWARD = "F | Dm7 | Gm7 | C7 | F/A | Bb | Gm7 C7 | F"
AWAY = "Bb | F/A | Gm7 | Dm7 | Bb | F/A | G7 | Csus C7"


def main_music():
    """Calm, 80 seconds: the melody twice, a different middle part, then the melody again."""
    band = Band(tempo=96, bars=32, swing=0.57)
    birds = ". | . . . . F5 - D5 - | . | . . . . E5 - C5 - | . | . | . | . . . . C5 - A4 -"
    band.lead(kalimba, TUNE, gain=0.55, pan=0.05)
    band.accompany(kalimba, TUNE, gain=0.27, pan=0.2, octaves_up=1)
    band.accompany(whistle, birds, gain=0.07, pan=-0.4, octaves_up=1)
    band.lead(marimba, TUNE_ON, gain=0.7, pan=-0.05, bar=9)
    band.accompany(kalimba, TUNE_ON, gain=0.24, pan=0.2, bar=9, octaves_up=1)
    band.accompany(kalimba, birds, gain=0.2, pan=0.45, bar=9, octaves_up=1)
    band.lead(whistle, MIDDLE, gain=0.27, pan=0.05, bar=17)
    band.lead(kalimba, TUNE, gain=0.55, pan=0.05, bar=25)
    band.accompany(marimba, TUNE, gain=0.3, pan=-0.2, bar=25, octaves_up=1)
    descant = ". | F5 - - - E5 - D5 - | D5 - - - - - . . | E5 - - - D5 - C5 -"
    band.accompany(whistle, descant, gain=0.1, pan=-0.4, bar=25)
    quiet, rolling, wide = "0 . 2 . 1 . 2 .", "0 2 1 2 3 2 1 2", "0 - 1 2 3 - 2 1"
    band.chords(strings, HOME, quiet, "F3", gain=0.3, pan=0.3)
    band.chords(strings, ONWARD, rolling, "F3", gain=0.24, pan=0.3, bar=9)
    band.chords(strings, AWAY, wide, "F3", gain=0.3, pan=0.3, bar=17)
    band.chords(brass, AWAY, "012 - - - - - . .", "F3", gain=0.055, pan=-0.3, bar=17)
    last = "F | Dm7 | Gm7 | C7 | F/A | Bb Bbm6 | F/C C7 | F C7"
    band.chords(strings, last, rolling, "F3", gain=0.24, pan=0.3, bar=25)
    for bar, chords in ((1, HOME), (9, ONWARD), (17, AWAY), (25, last)):
        band.bass(chords, "r - - . f - - ." if bar < 17 else "r - - r f - - .", gain=0.17, bar=bar)
    band.drums(". . h . . . h .", gain=0.6, bar=5, times=4)
    band.drums("k . h . v . h . | k . h . v . h w", gain=0.5, bar=9, times=4)
    band.drums("k . h h . . h h", gain=0.5, bar=17, times=8)
    band.drums("k . h . v . h . | k . h . v . h w", gain=0.5, bar=25, times=4)
    return band


def battle_music():
    """Fast, 60 seconds: the melody as a march in D minor, with a part in F major and signals of two armies."""
    band = Band(tempo=128, bars=32, seed=2)
    march = """A4 - F4 G4 A4 - Bb4 - | F4 - - - A4 - F4 - | D5 - Bb4 C5 D5 - F5 - | E5 - - - C5 - - . |
               A4 - F4 G4 A4 - Bb4 - | D5 - - - A4 - F4 - | G4 - Bb4 - A4 - G4 - | A4 - - - E4 - . ."""
    rise = """C5 - A4 Bb4 C5 - D5 - | E5 - - - C5 - - . | D5 - A4 C5 D5 - E5 - | F5 - - - D5 - - . |
              D5 - Bb4 C5 D5 - F5 - | A5 - - - F5 - C5 - | D5 - - C5 Bb4 - D5 - | C#5 - - - E5 - . ."""
    blue = "A4 . F4 G4 A4 . . . | . | C5 . G4 A4 C5 . . . | . | D5 . Bb4 C5 D5 . . . | . | E5 . C#5 D5 E5 . . . | ."
    red = ". | . . D5 . A4 . F4 . | . | . . E5 . C5 . G4 . | . | . . F5 . D5 . Bb4 . | . | ."
    dark, bright = "Dm | Dm | Bb | C | Dm | Dm | Gm | A7", "F | C/E | Dm | Bb | Gm | F/A | Bb | A7"
    calls = "Dm | Dm | C | C | Bb | Bb | A7 | A7"
    band.lead(marimba, march, gain=0.7, pan=0.05)
    band.lead(brass, march, gain=0.44, pan=-0.05, bar=9)
    band.accompany(marimba, march, gain=0.3, pan=0.3, bar=9, octaves_up=1)
    band.lead(whistle, rise, gain=0.42, pan=-0.05, bar=17)
    band.accompany(marimba, rise, gain=0.3, pan=0.3, bar=17, octaves_up=1)
    band.lead(marimba, blue, gain=0.85, pan=-0.6, bar=25)
    band.lead(kalimba, red, gain=0.6, pan=0.6, bar=25)
    for bar, chords in ((1, dark), (9, dark), (17, bright), (25, calls)):
        picking = "0 2 1 2 3 2 1 2" if bar < 25 else "0 . 1 . 0 . 1 ."
        band.chords(strings, chords, picking, "D3", gain=0.22, pan=0.3, bar=bar)
        band.bass(chords, "r . r r f . r ." if bar < 25 else "r - - - r - f -", gain=0.34, bar=bar)
    band.chords(brass, bright, "012 . . 012 . . 012 .", "F3", gain=0.16, pan=-0.4, bar=17)
    band.drums("k . . . s . g g k . k . s . . g", gain=0.55, bar=1, times=7)
    band.drums("k . . . s . g g k . s . s s s s", gain=0.55, bar=8)
    band.drums("k . h . s . g g k . k . s . h g", gain=0.6, bar=9, times=15)
    band.drums("k . . . s . g g s . s . s s s s", gain=0.6, bar=24)
    band.drums("k . w . v . w . k . w . v . w w", gain=0.55, bar=25, times=6)
    band.drums("k . g g s . g g k . g g s . g g | g g g g g g s s s s s s s s s s", gain=0.6, bar=31)
    return band


def loading_music():
    """Quiet, with short notes, 26 seconds: for the monkey on the loading screen who is late."""
    band = Band(tempo=112, bars=12, swing=0.62, seed=3)
    band.lead(marimba, TUNE.replace("-", "."), gain=0.7)
    looking_round = "D5 - - - F5 - D5 - | C5 - - - - . A4 - | Bb4 - - A4 Bb4 - D5 - | C5 - - - - . . ."
    band.lead(whistle, looking_round, gain=0.36, pan=0.1, bar=9)
    steps = ". | . . D4 F4 A4 . . . | . | . . C4 E4 G4 . . . | . | . | . | . . A4 C5 F5 . . ."
    band.accompany(strings, steps, gain=0.5, pan=-0.4)
    chords = "F | Dm7 | Gm7 | C7 | F/A | Bb | F/C C7 | F | Bb | F/A | Gm7 | C7"
    band.chords(strings, chords, ". . 12 . . . 12 .", "F3", gain=0.25, pan=0.3)
    band.bass(chords, "r . . . f . . .", gain=0.34)
    band.drums("v . . . w . . . | v . . . w . v w", gain=0.4, bar=1, times=4)
    band.drums("v h w h v h w h", gain=0.4, bar=9, times=3)
    band.drums("v w v w v w v w . w . w . . . .", gain=0.4, bar=12)
    return band


class Piece(NamedTuple):
    play: Callable
    loudness: float
    loops = True

    def mix(self):
        return self.play().desk.in_room(0.3)


PIECES = {
    "main_music": Piece(main_music, loudness=-21),
    "battle_music": Piece(battle_music, loudness=-20),
    "loading_music": Piece(loading_music, loudness=-21),
}
