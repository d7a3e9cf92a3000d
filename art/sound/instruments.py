"""The instruments. A tuned instrument is a function of (hertz, duration in seconds, strength from 0 to 1) that returns
one channel.

All are sums of sine waves and some filtered noise, so all are in tune."""
import functools
from typing import NamedTuple

import numpy as np

from signals import RATE, TAU, clock, decay, fade, low_pass, noise, phase_of

HIGHEST_PARTIAL = 14000


class Partial(NamedTuple):
    multiple: float
    level: float
    half_life: float


def struck(pitch, partials, seconds, attack=0.002):
    """A sound that decays after a blow."""
    time = clock(seconds)
    sound = np.zeros(len(time))
    for multiple, level, half_life in partials:
        if pitch * multiple < HIGHEST_PARTIAL:
            audible = time[:int(12 * half_life * RATE)]
            sound[:len(audible)] += level * decay(audible, half_life) * np.sin(TAU * pitch * multiple * audible)
    return fade(sound, attack, min(0.08, seconds / 3))


@functools.cache
def kalimba(pitch, held, strength):
    half_life = 0.26 * (520 / pitch) ** 0.5
    partials = [Partial(1, 1, half_life), Partial(2, 0.36, half_life / 2), Partial(3, 0.16 * strength, half_life / 3),
                Partial(5.8, 0.2 * strength, 0.03)]
    return strength * struck(pitch, partials, min(8 * half_life, held + 1))


@functools.cache
def marimba(pitch, _held, strength):
    half_life = 0.1 * (520 / pitch) ** 0.6
    partials = [Partial(1, 1, half_life), Partial(2, 0.2, half_life / 2),
                Partial(3.98, 0.5 * strength, half_life / 2.5), Partial(9.5, 0.14 * strength ** 2, 0.012)]
    return strength * struck(pitch, partials, 9 * half_life)


@functools.cache
def strings(pitch, held, strength):
    """Small and plucked like a ukulele: high partials start weaker and decay faster."""
    half_life = 0.35 * (260 / pitch) ** 0.5
    partials = [Partial(multiple=order * (1 + 0.00012 * order ** 2),
                        level=1.6 * np.sin(0.19 * np.pi * order) / order * (0.8 + 0.16 * strength) ** order,
                        half_life=half_life / (1 + 0.03 * order ** 2)) for order in range(1, 19)]
    return strength * fade(struck(pitch, partials, min(6 * half_life, held + 0.25)), release=0.2)


@functools.cache
def bass(pitch, held, strength):
    """Round and soft. On a phone's speaker, only the upper partials are audible."""
    partials = [Partial(1, 0.7, 0.45), Partial(2, 0.6, 0.35), Partial(3, 0.4 * strength, 0.22),
                Partial(4, 0.3 * strength, 0.15), Partial(5, 0.15, 0.1)]
    return strength * fade(struck(pitch, partials, held + 0.1, attack=0.008), release=0.1)


def coin(pitch, _held, _strength):
    """Full and shimmering."""
    partials = [Partial(1, 0.6, 0.07), Partial(1.007, 0.4, 0.09), Partial(2.42, 0.3, 0.04), Partial(4.1, 0.1, 0.02),
                Partial(0.5, 0.3, 0.05)]
    return struck(pitch, partials, seconds=1, attack=0.003)


def glass(pitch, _held, _strength):
    partials = [Partial(1, 1, 0.14), Partial(2.02, 0.3, 0.07), Partial(4.1, 0.1, 0.03), Partial(0.5, 0.4, 0.12)]
    return struck(pitch, partials, seconds=1, attack=0.003)


@functools.cache
def brass(pitch, held, strength):
    """Small and soft like a flugelhorn. Louder notes are brighter."""
    seconds = held + 0.1
    force = _breath(seconds, attack=0.045, sag=0.45, sag_time=0.35, release=0.12) * (0.55 + 0.4 * strength)
    phase = _blown_phase(pitch, seconds, vibrato=0.12, scoop=0.35)
    tone = sum(force ** (0.6 + 0.4 * order) / order ** 0.5 * low_pass(order * pitch, 2800) * np.sin(order * phase)
               for order in range(1, 13) if order * pitch < 9000)
    return strength * fade(tone, 0.01, 0.03)


@functools.cache
def whistle(pitch, held, strength):
    """Breathy: a nearly pure tone with narrow noise at the same pitch."""
    seconds = held + 0.12
    phase = _blown_phase(pitch, seconds, vibrato=0.22, scoop=0.7)
    air = noise(seconds, 20, 120, seed=int(pitch))
    tone = np.sin(phase) + 0.16 * np.sin(2 * phase) + 0.07 * np.sin(3 * phase) + 0.07 * air * np.sin(phase + 1)
    return strength * fade(tone * _breath(seconds, attack=0.06, sag=0.35, sag_time=0.5, release=0.14), 0.01, 0.03)


def voice(pitches, vowels, seconds, seed):
    """The call of a small monkey. Glides evenly through its pitches and vowels, each of which is a pair of
    resonances."""
    time = clock(seconds)
    pitch, lower, upper = (np.interp(time / seconds, np.linspace(0, 1, len(points)), points)
                           for points in (pitches, *zip(*vowels)))
    phase = phase_of(pitch * (1 + 0.012 * noise(seconds, 3, 25, seed)))

    def mouth(hertz):
        return 0.02 + low_pass(hertz - lower, 150) + 0.6 * low_pass(hertz - upper, 200)

    tone = sum(mouth(order * pitch) / order ** 0.4 * np.sin(order * phase) for order in range(1, 12))
    breath = noise(seconds, 700, 2500, seed) * (0.04 + 0.3 * np.exp(-time / 0.03))
    return fade(tone + breath, 0.02, seconds / 2)


@functools.cache
def drum(pitch, half_life=0.07, slap=0.25):
    """A small drum whose pitch falls at the start."""
    seconds = 8 * half_life
    time = clock(seconds)
    body = np.sin(phase_of(pitch * (1 + 0.9 * np.exp(-time / 0.018)))) * decay(time, half_life)
    return fade(body + slap * noise(seconds, 300, 1800) * decay(time, 0.012), attack=0.003)


@functools.cache
def wood(pitch, half_life=0.013):
    """A woodblock or a stick."""
    partials = [Partial(1, 1, half_life), Partial(2.7, 0.35, half_life / 2), Partial(4.9, 0.08, half_life / 4)]
    return struck(pitch, partials, 9 * half_life, attack=0.001)


@functools.cache
def puff(seconds, lowest, highest, peak=0.3):
    """Noise that becomes louder until `peak`, a fraction of its length, and then fades. For shakers, cloth and dust."""
    share = clock(seconds) / seconds
    swell = np.where(share < peak, share / peak, (1 - share) / (1 - peak))
    return noise(seconds, lowest, highest, seed=1) * swell ** 2


def _breath(seconds, attack, sag, sag_time, release):
    """The strength of the player's breath: full at first, then reduced by the share `sag`."""
    time = clock(seconds)
    sustained = 1 - sag + sag * np.exp(-time / sag_time)
    return np.clip(time / attack, 0, 1) * sustained * np.clip((seconds - time) / release, 0, 1)


def _blown_phase(pitch, seconds, vibrato, scoop):
    """Returns the phase of a tone that starts `scoop` semitones too low, and whose vibrato starts later."""
    time = clock(seconds)
    semitones = -scoop * np.exp(-time / 0.03) + vibrato * np.sin(TAU * 5.3 * time) * np.clip(time / 0.3 - 0.7, 0, 1)
    return phase_of(pitch * 2 ** (semitones / 12))
