"""Trees, bushes, rocks and wheat. A tree of size 1 is one unit tall."""
from drawing.palette import mix

from .colours import FOLIAGE, GRANITE, PATH, STRAW, TIMBER
from .shapes import box, cone, cylinder, sphere, together

_NEEDLES = mix(FOLIAGE, "#2B6E74", 0.14)


def _trunk(tall):
    return cylinder(0.055, tall, TIMBER, sides=6)


def tree():
    return _trunk(0.45) + sphere(0.31, FOLIAGE).scaled(1, 1.1, 1).at(0, 0.66, 0)


def fir():
    return _trunk(0.3) + cone(0.34, 0.55, _NEEDLES, 12).at(0, 0.22, 0) + cone(0.25, 0.5, _NEEDLES, 12).at(0, 0.55, 0)


def bush():
    return sphere(0.17, FOLIAGE, 10).at(-0.07, 0.09, 0) + sphere(0.125, FOLIAGE, 10).at(0.13, 0.06, -0.04)


def rock():
    return sphere(0.16, GRANITE, 8).scaled(1, 0.75, 0.85).at(0, 0.03, 0)


def wheat():
    ear = sphere(0.05, STRAW, 6).scaled(1, 2.2, 1).at(0, 0.11, 0)
    return box(1.15, 0.02, 0.85, PATH, corner=0.15) + together(
        ear.at(0.14 * column, 0, 0.27 * row) for row in (-1, 0, 1) for column in range(-3, 4))
