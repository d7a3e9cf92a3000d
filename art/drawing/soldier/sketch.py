"""Converts points of the figure to the page, depending on its facing, and sorts its flat shapes from back to front."""
import math
from typing import NamedTuple, Optional

from .. import svg
from .poses import pose_of

CONTOUR_WIDTH = 2.2
SIDES = -1, 1
HIPS = -12  # The height of the point around which the figure sways.
VIEW_FROM_ABOVE = 0.3  # How far a point moves down on the page for each unit towards the viewer.
AIM_FROM_ABOVE = 0.55  # For directions. Closer to the battle camera's view, so that weapons hit the enemy.


class Point(NamedTuple):
    """A point on the page and its nearness to the viewer. Formats as "x,y" for the outline of a path."""

    x: float
    y: float
    nearness: float = 0

    def moved(self, x, y):
        return Point(self.x + x, self.y + y, self.nearness)

    def __str__(self):
        return f"{svg.number(self.x)},{svg.number(self.y)}"


class Shape(NamedTuple):
    """A filled outline, or a line if it has a width. Shapes with an opacity are glows behind the figure."""

    outline: str
    colour: str
    line_width: float = 0
    transform: Optional[str] = None
    opacity: Optional[float] = None


class Sketch:
    """Higher layers cover lower ones: the trunk is on layer 0, the head on 10, the hat on about 14, near arms on
    about 30."""

    def __init__(self, soldier):
        self.soldier = soldier
        self.pose = pose_of(soldier)
        self.camp = soldier.camp
        self.sideways = math.sin(math.radians(soldier.facing))  # 1 in profile
        self.frontal = math.cos(math.radians(soldier.facing))  # 1 from the front, -1 from behind
        self._layers = []

    @property
    def shows_face(self):
        return self.frontal > -0.1

    def point(self, right, up, front):
        """Converts a point of the figure, given relative to its own facing, to the page."""
        front += self.pose.lean * up / 60
        x, nearness = self._turned(right, front)
        lunge_x, lunge_nearness = self._turned(0, self.pose.lunge)
        return Point(x + lunge_x, -up - self.pose.hop + VIEW_FROM_ABOVE * (nearness + lunge_nearness), nearness)

    def heading(self, right, up, front):
        """Converts a direction of the figure to an angle on the page, in degrees clockwise from the top."""
        x, nearness = self._turned(right, front)
        return math.degrees(math.atan2(x, up - AIM_FROM_ABOVE * nearness))

    def _turned(self, right, front):
        return -right * self.frontal - front * self.sideways, front * self.frontal - right * self.sideways

    def add(self, layer, shape):
        """Within a layer, later shapes cover earlier ones."""
        self._layers.append((layer, shape))

    def fill(self, layer, outline, colour):
        self.add(layer, Shape(outline, colour))

    def line(self, layer, outline, colour, width):
        self.add(layer, Shape(outline, colour, width))

    def oval(self, layer, centre, radius_x, radius_y, colour):
        self.fill(layer, svg.oval_outline(centre.x, centre.y, radius_x, radius_y), colour)

    @property
    def _sway(self):
        return self.pose.sway * (1 if abs(self.frontal) > 0.5 else 0.5)

    def as_finished(self, point):
        """Returns the position of a point after the figure was stretched and swayed."""
        x, y = point.x * self.pose.stretch ** -0.5, point.y * self.pose.stretch - HIPS
        cos, sin = math.cos(math.radians(self._sway)), math.sin(math.radians(self._sway))
        return Point(x * cos - y * sin, x * sin + y * cos + HIPS)

    def finished(self):
        """Returns a dark silhouette of all shapes, with the shapes on top."""
        shapes = [shape for _, shape in sorted(self._layers, key=lambda entry: entry[0])]
        gleams = [shape for shape in shapes if shape.opacity]
        solid = [shape for shape in shapes if not shape.opacity]
        contour, height = self.camp.contour, self.pose.stretch
        return svg.group(*map(_gleam, gleams),
                         svg.group(*map(_silhouette, solid), fill=contour, stroke=contour, **svg.ROUND_ENDS),
                         svg.group(*map(_coloured, solid), stroke_linecap="round"),
                         transform=f"rotate({self._sway:.1f} 0 {HIPS}) scale({height ** -0.5:.3f} {height:.3f})")


def _gleam(shape):
    return svg.path(shape.outline, shape.colour, fill_opacity=shape.opacity, transform=shape.transform)


def _silhouette(shape):
    return svg.path(shape.outline, "none" if shape.line_width else None,
                    stroke_width=shape.line_width + 2 * CONTOUR_WIDTH, transform=shape.transform)


def _coloured(shape):
    if not shape.line_width:
        return svg.path(shape.outline, svg.lit(shape.colour), transform=shape.transform)
    return svg.path(shape.outline, "none", stroke=shape.colour, stroke_width=shape.line_width,
                    transform=shape.transform)
