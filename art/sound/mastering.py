"""Measures loudness, and sets the loudness of a mix for the game."""
import numpy as np

from signals import RATE, equalise, fade, high_pass

BLOCK = int(0.4 * RATE)
BLOCK_STEP = BLOCK // 4
SOFT_LIMIT, HEADROOM = 0.35, 0.2


def loudness(sound, loops):
    """Returns the loudness in LUFS: of a whole piece without its quiet parts, or of the loudest 0.4 seconds of an
    effect."""
    padded = sound if loops else np.pad(sound, ((0, RATE // 2), (0, 0)))
    energy = np.cumsum(np.sum(equalise(padded, _ear) ** 2, axis=1))
    powers = (energy[BLOCK::BLOCK_STEP] - energy[:-BLOCK:BLOCK_STEP]) / BLOCK + 1e-12
    power = powers[powers > 0.1 * powers[powers > 1e-7].mean()].mean() if loops else powers.max()
    return -0.691 + 10 * np.log10(power)


def master(sound, loops, wanted_loudness):
    """Sets the loudness, and adapts the sound to a phone's speaker: reduces low frequencies and makes music brighter.
    Fades out effects and reduces peaks."""
    brightness = 1.3 if loops else 0.3
    sound = equalise(sound, lambda hertz: (1 + brightness * high_pass(hertz, 1500)) * high_pass(hertz, 80, 4))
    if not loops:
        sound = fade(sound, attack=0.001, release=len(sound) / RATE / 2)
    sound = sound * 10 ** ((wanted_loudness - loudness(sound, loops)) / 20)
    rounded = SOFT_LIMIT + HEADROOM * np.tanh((abs(sound) - SOFT_LIMIT) / HEADROOM)
    return np.where(abs(sound) > SOFT_LIMIT, np.sign(sound) * rounded, sound)


def _ear(hertz):
    """Returns the perceived loudness of frequencies: the K curve of ITU-R BS.1770, from its two filters at 48 kHz."""
    delay = np.exp(-2j * np.pi * hertz / 48000)
    shelf = (np.polyval([1.19839281085285, -2.69169618940638, 1.53512485958697], delay)
             / np.polyval([0.73248077421585, -1.69065929318241, 1], delay))
    low_cut = (1 - delay) ** 2 / np.polyval([0.99007225036621, -1.99004745483398, 1], delay)
    return abs(shelf * low_cut)
