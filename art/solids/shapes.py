"""Boxes, cylinders, cones and spheres that can be added to a mesh:

    tree = cylinder(0.07, 0.4, TIMBER) + sphere(0.3, FOLIAGE).at(0, 0.6, 0)
    yield "Assets/Tools/tree.mesh", tree.file()

x points right, y up and z away from the viewer. The centre of a sphere is at the origin; all other shapes have the
centre of their bottom there. The engine computes normals from all triangles that share a vertex, so a surface is smooth
within a `skin` and has an edge between two skins."""
import math
from typing import NamedTuple

from drawing.mesh import mesh_file
from drawing.palette import channels, deepened, lightened, mix


class Solid(NamedTuple):
    positions: tuple = ()
    colours: tuple = ()
    triangles: tuple = ()

    def __add__(self, other):
        first = len(self.positions)
        shifted = tuple(tuple(first + index for index in triangle) for triangle in other.triangles)
        return Solid(self.positions + other.positions, self.colours + other.colours, self.triangles + shifted)

    def bent(self, move):
        """`move(x, y, z)` returns the new position of each vertex."""
        return self._replace(positions=tuple(move(*position) for position in self.positions))

    def at(self, right, up, away):
        return self.bent(lambda x, y, z: (x + right, y + up, z + away))

    def scaled(self, across, tall=None, deep=None):
        """Factors must be positive. A single factor is used for all axes."""
        return self.bent(lambda x, y, z: (x * across, y * (tall or across), z * (deep or across)))

    def turned(self, pitch=0, yaw=0, roll=0):
        return self.bent(lambda *point: rotated(point, pitch, yaw, roll))

    def lit(self):
        """Adds the same gradient as in the drawings: lighter at the top and darker at the bottom."""
        heights = [y for _, y, _ in self.positions]
        low, span = min(heights), (max(heights) - min(heights)) or 1
        return self._replace(colours=tuple(mix(deepened(colour), lightened(colour), (y - low) / span)
                                           for colour, y in zip(self.colours, heights)))

    def file(self):
        return mesh_file(self.positions, self.triangles, [(*channels(colour), 255) for colour in self.colours], lit=True)


def _turned(a, b, degrees):
    cos, sin = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return a * cos - b * sin, a * sin + b * cos


def rotated(point, pitch=0, yaw=0, roll=0):
    """Rotates by degrees in the order of a template's "rotation": around z, then x, then y."""
    x, y, z = point
    x, y = _turned(x, y, roll)
    y, z = _turned(y, z, pitch)
    z, x = _turned(z, x, yaw)
    return x, y, z


def together(solids):
    return sum(solids, Solid())


def circle(radius, y=0, sides=20):
    """Returns a ring of points, counterclockwise as seen from above. With radius 0 it is a single point."""
    return [(x, y, z) for x, z in (_turned(radius, 0, 360 * side / sides) for side in range(sides if radius else 1))]


def rounded_rectangle(across, deep, corner, y=0):
    """Returns a ring. Very small corners are cut instead of rounded."""
    steps = (0, 30, 60, 90) if corner > 0.03 else (0, 90)
    corner = min(corner, across / 2, deep / 2)
    return [(right * (across / 2 - corner) + x, y, away * (deep / 2 - corner) + z)
            for quarter, (right, away) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1)))
            for x, z in (_turned(corner, 0, 90 * quarter + degrees) for degrees in steps)]


def skin(rings, colour):
    """Returns a smooth surface through rings of points. All rings have the same number of points, or a single point.
    The surface faces outwards if the next ring is higher, and upwards if it is smaller."""
    sides = max(map(len, rings))
    triangles, first = [], 0
    for lower, upper in zip(rings, rings[1:]):
        for side in range(sides):
            a, b = (first + (side + step) % len(lower) for step in (0, 1))
            c, d = (first + len(lower) + (side + step) % len(upper) for step in (0, 1))
            triangles += [triangle for triangle in ((a, c, d), (a, d, b)) if len(set(triangle)) == 3]
        first += len(lower)
    positions = tuple(point for ring in rings for point in ring)
    return Solid(positions, (colour,) * len(positions), tuple(triangles))


def _middle(ring):
    return [tuple(sum(axis) / len(ring) for axis in zip(*ring))]


def lid(ring, colour):
    """A flat surface that faces up."""
    return skin([ring, _middle(ring)], colour)


def closed(rings, colour):
    """A skin with a flat bottom and a flat top."""
    return (skin([_middle(rings[0]), rings[0]], colour) + skin(rings, colour) + lid(rings[-1], colour)).lit()


def lathe(profile, colour, sides=20):
    """`profile` contains (radius, y) from the bottom to the top."""
    return closed([circle(radius, y, sides) for radius, y in profile], colour)


def box(across, tall, deep, colour, corner=0.02, top=None):
    """The vertical edges are rounded. `top` is the width and depth of the top if they differ from the bottom."""
    return closed([rounded_rectangle(across, deep, corner), rounded_rectangle(*(top or (across, deep)), corner, tall)],
                  colour)


def cylinder(radius, tall, colour, top=None, sides=16):
    return lathe([(radius, 0), (top or radius, tall)], colour, sides)


def cone(radius, tall, colour, sides=16):
    """The tip is blunt."""
    return lathe([(radius, 0), (radius * 0.12, tall * 0.95), (0, tall)], colour, sides)


def sphere(radius, colour, sides=14):
    steps = sides // 2
    between = (_turned(0, -radius, 180 * step / steps) for step in range(1, steps))
    return skin([circle(across, y, sides) for across, y in ((0, -radius), *between, (0, radius))], colour).lit()


def arch(across, tall, thick, colour):
    """A door or a window with a round top that faces south. It extends by `thick` to both sides of its plane."""
    bow = [_turned(across / 2, 0, degrees) for degrees in range(0, 181, 30)]
    outline = [(across / 2, 0), *((x, tall - across / 2 + y) for x, y in bow), (-across / 2, 0)]
    return closed([[(x, y, z) for x, z in outline] for y in (-thick, thick)], colour).turned(pitch=-90)
