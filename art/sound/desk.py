"""Mixes sounds."""
import numpy as np

from signals import RATE, clock, decay, equalise, high_pass, low_pass

ROOM_HALF_LIFE = 0.07
FIRST_ECHO = 0.009


class Desk:
    """Collects stereo sounds. With `loops`, the part of a sound after the end is added at the start."""

    def __init__(self, seconds, loops=False):
        self.loops = loops
        self.sound = np.zeros((round(seconds * RATE), 2))

    def add(self, sound, at, gain, pan):
        """`pan` is between -1 (left) and 1 (right)."""
        places = round(at * RATE) + np.arange(len(sound))
        if not self.loops:
            places = places[places < len(self.sound)]
        angle = (pan + 1) * np.pi / 4
        sides = gain * np.sqrt(2) * np.array([np.cos(angle), np.sin(angle)])
        self.sound[places % len(self.sound)] += sound[:len(places), None] * sides

    def in_room(self, share):
        """Adds some reverberation, which is soft, darker than the sound itself and different on both channels."""
        length = len(self.sound)
        echoes = np.stack([_echoes(seed, length) for seed in (5, 6)], axis=1)
        spectrum = np.fft.rfft(self.sound.mean(axis=1))[:, None] * np.fft.rfft(echoes, length, axis=0)
        room = np.fft.irfft(spectrum, length, axis=0)
        return self.sound + share * equalise(room, lambda hertz: low_pass(hertz, 3000) * high_pass(hertz, 200))


def _echoes(seed, most_samples):
    time = clock(9 * ROOM_HALF_LIFE)[:most_samples]
    echoes = np.random.default_rng(seed).standard_normal(len(time)) * decay(time, ROOM_HALF_LIFE) * (time > FIRST_ECHO)
    return echoes / np.sqrt(np.sum(echoes ** 2))
