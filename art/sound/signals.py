"""Arrays of samples, with one column for mono and two for stereo."""
import functools

import numpy as np

RATE = 44100
TAU = 2 * np.pi


def clock(seconds):
    """Returns the time of each sample."""
    return np.arange(int(seconds * RATE)) / RATE


def decay(time, half_life):
    return 0.5 ** (time / half_life)


def phase_of(pitches):
    """Returns the phase of a tone whose pitch changes with each sample."""
    return np.cumsum(TAU * pitches) / RATE


def fade(sound, attack=0.002, release=0.02):
    """Fades the sound in and out, which avoids clicks."""
    time, end = np.arange(len(sound)) / RATE, len(sound) / RATE
    edge = np.clip(np.minimum(time / attack, (end - time) / release), 0, 1)
    return _scaled(sound, 0.5 - 0.5 * np.cos(np.pi * edge))


def equalise(sound, gain_at):
    """Multiplies each frequency by `gain_at`, a function from hertz to gain. The filtered sound wraps around the ends,
    which is correct for loops and has no effect on sounds that end with silence."""
    spectrum = _scaled(np.fft.rfft(sound, axis=0), gain_at(np.fft.rfftfreq(len(sound), 1 / RATE)))
    return np.fft.irfft(spectrum, len(sound), axis=0)


def low_pass(hertz, corner, steepness=2):
    return 1 / (1 + (hertz / corner) ** steepness)


def high_pass(hertz, corner, steepness=2):
    return 1 / (1 + (corner / (hertz + 1)) ** steepness)


@functools.cache
def noise(seconds, lowest, highest, seed=0):
    """Noise between two frequencies, with a mean power of 1."""
    white = np.random.default_rng(seed).standard_normal(int(seconds * RATE))
    band = equalise(white, lambda hertz: high_pass(hertz, lowest, 4) * low_pass(hertz, highest, 4))
    return band / np.sqrt(np.mean(band ** 2))


def _scaled(samples, gains):
    return samples * (gains[:, None] if samples.ndim == 2 else gains)
