"""The buildings of the world map's cities as solid meshes. Their doors face south."""
import math
from typing import NamedTuple

from drawing.palette import AMBER, WHITE

from .colours import BLUE_ROOF, DOOR, GLASS, IRON, PLASTER, STONE, TIMBER, WALL
from .shapes import Solid, arch, box, circle, cone, cylinder, lathe, rotated, skin, sphere, together

LAMP_HEIGHT = 0.66
MILL_CAP_HEIGHT = 2.28
MILL_HUB = (0, 1.72, -0.6)


class Window(NamedTuple):
    """A window in the wall with the direction `yaw`: 0 is south, 90 west. `out` is the distance from the building's
    middle."""

    right: float
    up: float
    out: float
    yaw: float = 0

    def place(self):
        return rotated((self.right, self.up, -self.out), yaw=self.yaw)


class Building(NamedTuple):
    body: Solid
    windows: tuple

    def solid(self):
        return self.body + together(pane(GLASS).turned(yaw=window.yaw).at(*window.place()) for window in self.windows)


def pane(colour):
    return arch(0.15, 0.21, 0.02, colour)


def _door(across, tall, out):
    return arch(across, tall, 0.025, DOOR).at(0, 0, -out) + box(across + 0.1, 0.035, 0.2, WALL).at(0, 0, -out - 0.06)


def _roof(across, deep, tall, colour):
    eaves = box(across + 0.22, 0.05, deep + 0.22, colour, corner=0.1, top=(across + 0.24, deep + 0.24))
    return eaves + box(across + 0.24, tall, deep + 0.24, colour, corner=0.1, top=(across * 0.66, 0.2)).at(0, 0.05, 0)


def house(roof, storeys=1):
    across, deep, tall = 0.86, 0.68, 0.22 + 0.4 * storeys
    body = (box(across, tall, deep, PLASTER, corner=0.07) + _roof(across, deep, 0.42, roof).at(0, tall, 0)
            + box(0.13, 0.42, 0.13, STONE).at(0.2, tall + 0.2, 0.12) + _door(0.2, 0.36, deep / 2))
    sills = [0.17 + 0.42 * storey for storey in range(storeys)]
    return Building(body, (*(Window(right, up, deep / 2) for right in (-0.26, 0.26) for up in sills),
                           *(Window(0, up, across / 2, yaw) for yaw in (-90, 90) for up in sills)))


def tower(tall, radius=0.3):
    body = (cylinder(radius * 1.08, tall, STONE, top=radius, sides=20)
            + cone(radius * 1.42, radius * 2.5, BLUE_ROOF, 20).at(0, tall, 0))
    return Building(body, tuple(Window(0, tall - down, radius * 1.02) for down in (0.44, 0.94) if tall - down > 0.3))


def keep():
    """The tallest tower, with a flag."""
    body, windows = tower(1.95, radius=0.38)
    flag = (cylinder(0.022, 0.6, TIMBER, sides=6) + sphere(0.045, AMBER, 8).at(0, 0.62, 0)
            + box(0.46, 0.28, 0.03, BLUE_ROOF).at(0.24, 0.28, 0) + arch(0.14, 0.14, 0.022, WHITE).at(0.25, 0.35, 0))
    return Building(body + flag.at(0, 2.8, 0), windows)


def hall():
    across, deep, tall = 1.5, 0.95, 1.08
    body = (box(across, tall, deep, PLASTER, corner=0.09) + _roof(across, deep, 0.62, BLUE_ROOF).at(0, tall, 0)
            + _door(0.36, 0.56, deep / 2))
    return Building(body, (*(Window(right, up, deep / 2) for right in (-0.46, 0.46) for up in (0.22, 0.66)),
                           Window(0, 0.66, deep / 2), Window(0, 0.5, across / 2, -90)))


def wall(radius):
    """A ring with battlements and a gate in the south."""
    inner, outer, tall, merlons = radius - 0.09, radius + 0.09, 0.36, 56
    faces = ((outer, 0), (outer, tall), (inner, tall), (inner, 0))
    ring = together(skin([circle(*start, merlons), circle(*end, merlons)], WALL) for start, end in zip(faces, faces[1:]))
    merlon = box(math.pi * radius / merlons, 0.1, 0.18, STONE, corner=0).at(0, tall, -radius)
    gate = (box(0.86, 0.74, 0.42, STONE, corner=0.05) + arch(0.42, 0.54, 0.225, DOOR)
            + together(box(0.18, 0.12, 0.42, STONE).at(right, 0.74, 0) for right in (-0.34, 0, 0.34)))
    return ring.lit() + together(merlon.turned(yaw=360 * n / merlons) for n in range(merlons)) + gate.at(0, 0, -radius)


def mill():
    body = (cylinder(0.6, 0.16, WALL, sides=20) + cylinder(0.55, 1.55, PLASTER, top=0.38, sides=20)
            + lathe([(0.48, 1.55), (0.46, 1.75), (0.32, 2.02), (0.06, 2.25), (0, MILL_CAP_HEIGHT)], BLUE_ROOF)
            + cylinder(0.05, 0.4, TIMBER, sides=8).turned(pitch=90).at(*MILL_HUB) + _door(0.24, 0.46, 0.58))
    return Building(body, (Window(0, 0.72, 0.47, 25), Window(0, 0.9, 0.45, -50)))


def sails():
    """The sails rotate around z."""
    blade = (box(0.05, 1.15, 0.04, TIMBER) + box(0.22, 0.82, 0.02, WHITE, top=(0.3, 0.02)).at(0.14, 0.3, 0.015)
             + together(box(0.3, 0.022, 0.036, TIMBER).at(0.13, up, 0.005) for up in (0.32, 0.58, 0.84, 1.1)))
    return sphere(0.1, DOOR, 10) + together(blade.turned(roll=20 + 90 * quarter) for quarter in range(4))


def vane():
    arrow = cylinder(0.014, 0.4, AMBER, sides=6).at(0, -0.2, 0) + cone(0.05, 0.12, AMBER, 8).at(0, 0.18, 0)
    return (cylinder(0.015, 0.3, IRON, sides=6) + arrow.turned(roll=90).at(0, 0.3, 0)
            + box(0.13, 0.12, 0.02, AMBER).at(0.17, 0.24, 0))


def lantern():
    return (cylinder(0.06, 0.07, IRON, sides=8) + cylinder(0.022, LAMP_HEIGHT, IRON, sides=6)
            + cylinder(0.05, 0.14, PLASTER, top=0.07, sides=8).at(0, LAMP_HEIGHT - 0.07, 0)
            + cone(0.09, 0.08, IRON, 8).at(0, LAMP_HEIGHT + 0.07, 0))
