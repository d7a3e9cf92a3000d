"""Turns points of the figure towards its facing and stacks its flat parts from the back to the front."""
import math
from typing import NamedTuple, Optional

from .. import svg

CONTOUR_WIDTH = 2.2
SIDES = -1, 1
VIEW_FROM_ABOVE = 0.3  # How far down the page a point moves for each unit that it comes nearer.


class Point(NamedTuple):
    """A place on the page, and how near to the viewer it is. Formats as "x,y" for the outline of a path."""

    x: float
    y: float
    nearness: float = 0

    def moved(self, x, y):
        return Point(self.x + x, self.y + y, self.nearness)

    def __str__(self):
        return f"{svg.number(self.x)},{svg.number(self.y)}"


class Shape(NamedTuple):
    """A filled outline, or a line when it has a width."""

    outline: str
    colour: str
    line_width: float = 0
    transform: Optional[str] = None


class Sketch:
    """Higher layers cover lower ones: the trunk lies at 0, the head at 10, the hat about 14, near arms about 30."""

    def __init__(self, soldier):
        self.soldier = soldier
        self.camp = soldier.camp
        self.sideways = math.sin(math.radians(soldier.facing))  # 1 in profile
        self.frontal = math.cos(math.radians(soldier.facing))  # 1 from the front, -1 from behind
        self._layers = []

    @property
    def shows_face(self):
        return self.frontal > -0.1

    def point(self, right, up, front):
        """Where a point of the figure, given from its own view, lies on the page."""
        pose = self.soldier.pose
        front += pose.lean * up / 60
        nearness = front * self.frontal - right * self.sideways
        x = -right * self.frontal - front * self.sideways
        return Point(x, -up - pose.hop + VIEW_FROM_ABOVE * nearness, nearness)

    def add(self, layer, shape):
        """Within a layer, later shapes cover earlier ones."""
        self._layers.append((layer, shape))

    def fill(self, layer, outline, colour):
        self.add(layer, Shape(outline, colour))

    def line(self, layer, outline, colour, width):
        self.add(layer, Shape(outline, colour, width))

    def oval(self, layer, centre, radius_x, radius_y, colour):
        self.fill(layer, svg.oval_outline(centre.x, centre.y, radius_x, radius_y), colour)

    def finished(self):
        """One dark silhouette of all shapes, and the shapes on it."""
        shapes = [shape for _, shape in sorted(self._layers, key=lambda entry: entry[0])]
        contour = self.camp.contour
        return (svg.group(*map(_silhouette, shapes), fill=contour, stroke=contour, **svg.ROUND_ENDS)
                + svg.group(*map(_coloured, shapes), stroke_linecap="round"))


def _silhouette(shape):
    return svg.path(shape.outline, "none" if shape.line_width else None,
                    stroke_width=shape.line_width + 2 * CONTOUR_WIDTH, transform=shape.transform)


def _coloured(shape):
    if not shape.line_width:
        return svg.path(shape.outline, svg.lit(shape.colour), transform=shape.transform)
    return svg.path(shape.outline, "none", stroke=shape.colour, stroke_width=shape.line_width,
                    transform=shape.transform)
