"""Trees, bushes and stones. At size 1 a tree is one unit tall."""
from drawing.palette import mix

from .colours import FOLIAGE, GRANITE, TIMBER
from .shapes import cone, cylinder, sphere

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
