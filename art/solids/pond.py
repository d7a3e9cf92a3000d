"""A meadow with a pond around the origin, and a river that flows to it from the woods in the north. The lawn is the
plane y = 0."""
import math
import random

from drawing.mesh import mesh_file
from drawing.palette import GROUND_SHADOW, mix

from . import buildings, nature
from .colours import BLUE_ROOF, FOLIAGE, LAWN, MEADOW, SAND, TIMBER
from .shapes import box, circle, cylinder, lid, skin, sphere, together

WATER_LEVEL = -0.06
RIVER_WIDTH = 1.7  # Including the banks.
RIVER_MOUTH, RIVER_SOURCE = 2.2, 27
_PALE_BANK = "#EAF3D2"
_COTTAGE = (-2.5, 5.3)
_BRIDGE = 6.6
_PATCHES = ((-2.7, 5.4, 1.7), (3.2, -4.3, 1), (-3.4, -4.2, 0.9), (-2.5, 11, 2.4), (4.6, 9.5, 1.8))


def _shore(share, y):
    """Returns a ring of points around the pond's centre. With a `share` of 1 it is the edge of the water."""

    def point(x, _, z):
        angle = math.atan2(z, x)
        wave = 1 + 0.07 * math.sin(3 * angle + 0.6) + 0.035 * math.sin(5 * angle + 2)
        return x * 3.35 * wave * share, y, z * 2.85 * wave * share

    return [point(*direction) for direction in circle(1, sides=96)]


def _shoal(x, y, z):
    """Raises the bed near an islet and makes it uneven."""
    rise = math.exp(-((x + 1.35) ** 2 + (z - 0.35) ** 2) / 0.75)
    return x, y * (1 + 0.16 * math.sin(1.9 * x) * math.cos(2.3 * z)) * (1 - rise) + 0.1 * rise, z


def _river_x(z):
    return 0.9 + 1.5 * math.sin((z - 3.4) * 0.36) * min(1, max(0, (z - 2) / 4))


def bed():
    """The ground below and around the water."""
    steps = 18
    bowl = [_shore(1 - step / steps, WATER_LEVEL - 0.95 * math.sin(math.pi / 2 * step / steps) ** 1.25)
            for step in range(steps)] + [circle(0, -1)]
    shore = [_shore(1.075, 0), _shore(1.035, -0.015)]
    stones = ((1.75, -0.28, -1.2, 2.9), (2.2, -0.2, -0.85, 1.7), (0.1, -0.06, 2.75, 1.6), (1.7, -0.06, 2.5, 1.9),
              (0.85, -0.14, 2.35, 1.2), (-2.0, -0.1, -1.7, 1.3))
    return (skin(shore + bowl, SAND).bent(_shoal)
            + together(nature.rock().scaled(size, 1.25 * size).at(x, y, z) for x, y, z, size in stones))


def water():
    return lid(_shore(1.04, WATER_LEVEL), LAWN)


def _planted(plant, x, z, size, yaw=0):
    shadow = lid(circle(0.3, 0, 14), mix(LAWN, GROUND_SHADOW, 0.14)).scaled(size, 1, 0.9 * size).at(x, 0.008, z)
    return shadow + plant().scaled(size).turned(yaw=yaw).at(x, 0, z)


def _woods(least, most, nearest, tries):
    """Plants trees between two distances from the middle of the view, which are measured at z = 0 and grow with z."""
    chance = random.Random(4)
    places = []
    for _ in range(tries):
        x, z = chance.uniform(-most - 4, most + 4), chance.uniform(nearest, 24)
        is_open = (math.hypot(x / 5.1, (z + 1.2) / 6.6) < 1 or math.dist((x, z), _COTTAGE) < 1.9
                   or not least < abs(x) - z / 4 <= most)
        if not is_open and abs(x - _river_x(z)) > 1.5 and all(math.dist((x, z), other) > 1.75 for other in places):
            places.append((x, z))
    return together(_planted(chance.choice((nature.fir, nature.fir, nature.tree)), x, z, chance.uniform(1.3, 2))
                    for x, z in places)


def _bridge():
    def arched(x):
        return 0.26 * math.cos(x * 1.35)

    planks = (box(0.21, 0.06, 0.72, TIMBER).turned(roll=-20 * x).at(x, arched(x), 0)
              for x in (0.235 * step for step in range(-4, 5)))
    posts = (cylinder(0.045, 0.42, TIMBER, sides=6).at(x, 0, z) for x in (-1, 1) for z in (-0.4, 0.4))
    return (together(planks) + together(posts)).turned(yaw=14).at(_river_x(_BRIDGE), 0, _BRIDGE)


def _reeds():
    stalks = ((0, 0, 0.62, -6), (0.13, 0.05, 0.48, -16), (-0.12, 0.02, 0.52, 11))
    head = sphere(0.045, TIMBER, 6).scaled(1, 2.4, 1)
    return together((cylinder(0.018, tall, FOLIAGE, sides=5) + head.at(0, tall, 0)).turned(roll=lean).at(x, -0.1, z)
                    for x, z, tall, lean in stalks)


def land():
    lawn = skin([circle(40, 0, 96), _shore(1.14, 0)], LAWN) + skin([_shore(1.14, 0), _shore(1.075, 0)], _PALE_BANK)
    patches = (lid(circle(size, 0.004, 28), MEADOW).scaled(1, 1, 0.8).at(x, 0, z)
               for x, z, size in _PATCHES)
    bushes = (_planted(nature.bush, x, z, 1.5) for x, z in ((-3.7, -3.1), (3.75, 2.7), (-3.7, 3.7), (3.5, -3.6)))
    reeds = (_reeds().at(x, 0, z) for x, z in ((-2.75, 1.35), (-2.35, 1.85), (2.85, 0.9), (-3.0, -0.9)))
    cottage = buildings.house(BLUE_ROOF).solid().scaled(1.3).turned(yaw=-20).at(_COTTAGE[0], 0, _COTTAGE[1])
    # A window in portrait format shows only the first group, a wide window shows both.
    woods = _woods(-7, 7, nearest=-9, tries=900), _woods(8.3, 19, nearest=-13, tries=2400)
    islet = nature.tree().scaled(1.15).at(-1.35, 0.05, 0.35)
    return lawn + together((*patches, *bushes, *reeds, cottage, islet, _bridge(), *woods))


def river_file():
    """A ribbon on the lawn that fades out at the pond. u is the distance downstream in river widths, v runs across the
    river."""
    steps = 80
    positions, uvs, colours = [], [], []
    for step in range(steps + 1):
        z = RIVER_MOUTH + (RIVER_SOURCE - RIVER_MOUTH) * step / steps
        heading = math.atan2(_river_x(z + 0.1) - _river_x(z - 0.1), 0.2)
        for side in (-0.5, 0.5):
            across = side * RIVER_WIDTH
            positions.append((_river_x(z) + across * math.cos(heading), 0.012, z - across * math.sin(heading)))
            uvs.append((-z / RIVER_WIDTH, 0.5 + side))
            colours.append((255, 255, 255, 255 if step else 0))
    triangles = [triangle for a in range(0, 2 * steps, 2) for triangle in ((a, a + 2, a + 3), (a, a + 3, a + 1))]
    return mesh_file(positions, triangles, colours, uvs)
