"""The sounds of a fight, which resemble toys and kitchenware rather than steel.

The game plays each sound at most twice at the same time. The sounds are quiet, because many play together; check.py
measures all of them together with the music. Some files are longer than their audible part, so that a crowd of soldiers
repeats the sound less often."""
import numpy as np

from effects import effect, hit, notes
from instruments import bass, coin, drum, glass, kalimba, marimba, puff, strings, wood
from signals import clock, decay, fade, noise, phase_of

OFTEN, SELDOM = -34, -30
BATTLE = []


def blow(loudness, seconds, room=0.0):
    """Registers a sound effect that also belongs to the battle."""
    def register(layers):
        BATTLE.append(layers.__name__)
        return effect(loudness, seconds, room)(layers)
    return register


def glide(pitches, seconds, half_life):
    """Returns a soft tone that glides evenly through its pitches."""
    time = clock(seconds)
    phase = phase_of(np.interp(time, np.linspace(0, seconds, len(pitches)), pitches))
    return fade((np.sin(phase) + 0.3 * np.sin(2 * phase)) * decay(time, half_life))


def rumble(seconds, lowest, highest, half_life):
    return fade(noise(seconds, lowest, highest) * decay(clock(seconds), half_life))


@blow(OFTEN, seconds=0.36)
def slash():
    return hit(rumble(0.1, 900, 2600, 0.015), gain=0.3) + hit(wood(1397, 0.02), gain=0.6) + notes(coin, "C6", gain=0.25)


@blow(OFTEN, seconds=0.4)
def thump():
    return hit(drum(220, 0.035, slap=0.8), gain=0.6) + hit(wood(587, 0.025))


@blow(OFTEN, seconds=0.36)
def poke():
    return hit(glide([698, 1175], 0.07, 0.03), gain=0.7) + hit(wood(880), gain=0.5)


@blow(OFTEN - 1, seconds=0.45)
def bowstring():
    return notes(strings, "A4", strength=0.9) + hit(puff(0.2, 900, 2400, peak=0.25), gain=0.1)


@blow(OFTEN - 2, seconds=0.34)
def arrow_hit():
    return hit(wood(784, 0.011)) + hit(drum(262, 0.015, slap=0.9), gain=0.4)


@blow(OFTEN, seconds=0.55)
def fire_cast():
    return hit(puff(0.36, 450, 1300, peak=0.35), gain=0.5) + hit(glide([349, 698], 0.25, 0.12), gain=0.25)


@blow(OFTEN + 1, seconds=0.55, room=0.1)
def fire_hit():
    crackles = [layer for at, pitch in ((0.07, 1568), (0.13, 1175), (0.2, 1760))
                for layer in hit(wood(pitch, 0.005), at, gain=0.3)]
    return hit(rumble(0.4, 380, 1500, 0.06), gain=0.6) + hit(drum(196, 0.04), gain=0.4) + crackles


@blow(OFTEN + 1, seconds=0.42)
def bonk():
    return hit(glide([880, 523, 440, 440], 0.2, 0.045)) + hit(wood(698, 0.02), gain=0.7)


@blow(SELDOM, seconds=0.75, room=0.2)
def smash():
    return (hit(drum(147, 0.07, slap=0.8), gain=0.6) + hit(rumble(0.4, 350, 1200, 0.06), gain=0.45)
            + hit(wood(523, 0.035)) + notes(kalimba, "C6 A5 F5", step=0.06, at=0.1, gain=0.2, spread=0.4))


@blow(OFTEN, seconds=0.38)
def chop():
    return hit(rumble(0.12, 600, 2000, 0.018), gain=0.5) + hit(wood(440, 0.025)) + hit(wood(1175), gain=0.4)


@blow(SELDOM - 2, seconds=0.8)
def whirl():
    """Two rotations, alternating between left and right."""
    return [layer for turn in range(4)
            for layer in hit(puff(0.2, 600, 1700, peak=0.55), 0.15 * turn, 0.7 + 0.1 * turn, 0.5 * (-1) ** turn)]


@blow(OFTEN, seconds=0.45)
def snip():
    """Two swords: the second one hits 0.17 s after the first."""
    return (hit(wood(1175, 0.012)) + hit(rumble(0.06, 1200, 2500, 0.01), gain=0.3)
            + hit(wood(1397, 0.012), at=0.17) + hit(rumble(0.06, 1200, 2500, 0.01), at=0.17, gain=0.3))


@blow(SELDOM, seconds=0.9, room=0.25)
def blast():
    return (hit(rumble(0.8, 320, 1100, 0.09), gain=0.7) + hit(drum(98, 0.09, slap=0.6), gain=0.6)
            + notes(bass, "F3 -", gain=0.3))


@blow(OFTEN, seconds=0.45)
def crossbow():
    return hit(wood(1397, 0.007), gain=0.7) + hit(wood(698, 0.012), at=0.035) + notes(strings, "D4", at=0.035, gain=0.5)


@blow(OFTEN, seconds=0.7, room=0.3)
def frost():
    return notes(glass, "D6 G6 A6", step=0.05, gain=0.5, spread=0.3) + hit(puff(0.3, 1800, 3000), gain=0.08)


@blow(SELDOM - 2, seconds=1.1, room=0.3)
def hail():
    return (notes(glass, "A6 F6 G6 D6 F6 C6 D6 A5", step=0.065, at=0.25, gain=0.4, spread=0.5)
            + hit(puff(0.7, 900, 2400, peak=0.4), gain=0.12))


@blow(SELDOM, seconds=0.6, room=0.15)
def banana():
    """Sounds like a spring."""
    return hit(glide([349, 784, 587, 740, 660, 720, 698, 698], 0.4, 0.11)) + notes(marimba, "F5", gain=0.5)


@blow(OFTEN + 1, seconds=0.55)
def fall():
    """Sounds like a bursting soap bubble."""
    return hit(glide([1047, 587, 440], 0.09, 0.03), gain=0.7) + hit(puff(0.22, 500, 1500, peak=0.12), gain=0.25)


@blow(SELDOM - 2, seconds=0.6, room=0.25)
def flash():
    return hit(glide([523, 1760], 0.14, 0.15), gain=0.5) + notes(kalimba, "A6", at=0.12, gain=0.5)
