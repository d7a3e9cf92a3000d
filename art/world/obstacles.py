"""The meshes of the obstacles, where soldiers cannot walk and nothing can be built, and the nav mesh between them."""
import bisect
import itertools
import json
import math

from . import geography
from .geography import CELL, CENTRE, HOME, MOUNTAIN_RADIUS, MOUNTAINS, RADIUS, RIVERS

_FORDS_APART = 420
_CROSSING_WIDTH, _HALF_LANE = 3, 0.3
# The lines of the nav mesh's grid are close together near the player's city. Elsewhere they are far apart, because a
# nav mesh can have at most 10,000 vertices.
_CLOSE_LINES, _CLOSE_STEP, _FAR_STEP = 25, 2, 165


class Mesh:
    """Triangles are clockwise as seen from above. Otherwise the game would not detect a circle inside a triangle."""

    def __init__(self):
        self.vertices = []
        self.indices = []

    def add_polygon(self, corners):
        first = len(self.vertices)
        self.vertices += ((x, 0, z) for x, z in corners)
        for corner in range(first + 1, len(self.vertices) - 1):
            self.indices += first, corner, corner + 1

    def add_disc(self, x, z, radius, sides):
        self.add_polygon((x + radius * math.sin(turn), z + radius * math.cos(turn))
                         for turn in (side * 2 * math.pi / sides for side in range(sides)))


def of_tile(tile):
    mesh = Mesh()
    for thing in tile.levels[0]:
        if thing.plant.solid:
            radius = min(thing.plant.solid * thing.size, thing.x, thing.z, CELL - thing.x, CELL - thing.z)
            mesh.add_disc(thing.x, thing.z, radius, sides=6)
    return mesh


def bridges(river):
    """Returns the x at which rails cross a river."""
    return [x for x, z, *_ in geography.BRIDGES if any(math.dist((x, z), place) < 3 for place in river.places)]


def fords(river):
    """Returns the positions of a river's fords. One is visible from the player's city."""
    return [min(river.places, key=lambda place: abs(place[0] - x))
            for x in range((HOME[0] + 12) % _FORDS_APART, geography.SIZE, _FORDS_APART)
            if river.places[0][0] < x < river.places[-1][0]]


def _crossings(river):
    return [*bridges(river), *(x for x, _ in fords(river))]


def of_land():
    mesh = Mesh()
    for river in RIVERS:
        crossings = _crossings(river)
        half = river.width / 2
        for is_open, stretch in itertools.groupby(
                river.places, lambda place: any(abs(place[0] - x) < _CROSSING_WIDTH / 2 for x in crossings)):
            places = list(stretch)
            ends = [] if is_open else places[:-1:3] + places[-1:]
            for (x1, z1), (x2, z2) in zip(ends, ends[1:]):
                mesh.add_polygon(((x1, z1 - half), (x1, z1 + half), (x2, z2 + half), (x2, z2 - half)))
    for mountain in MOUNTAINS:
        mesh.add_disc(*mountain, MOUNTAIN_RADIUS, sides=10)
    return mesh


def camera_collider():
    """A cone above the first mountain."""
    mesh = Mesh()
    mesh.add_disc(*MOUNTAINS[0], MOUNTAIN_RADIUS, sides=10)
    sides = len(mesh.vertices)
    mesh.vertices.append((MOUNTAINS[0][0], MOUNTAIN_RADIUS, MOUNTAINS[0][1]))
    mesh.indices = [index for side in range(sides) for index in (side, (side + 1) % sides, sides)]
    return mesh


def _lines(middle):
    close = [middle + line * _CLOSE_STEP for line in range(-_CLOSE_LINES, _CLOSE_LINES + 1)]
    return [*reversed(range(close[0] - _FAR_STEP, 0, -_FAR_STEP)), *close,
            *range(close[-1] + _FAR_STEP, geography.SIZE, _FAR_STEP)]


def nav_mesh(home_cluster):
    """Returns the nav mesh as an asset: a grid without the cells that touch the sea, a river, a mountain, or a city of
    the player's cluster."""
    # A line along the front of each city keeps the ground before its gate walkable.
    fronts = {math.floor((z - geography.CITY_RADIUS) * 10) / 10 for _, z in home_cluster}
    # A narrow column at each nearby crossing keeps the squads out of the water.
    edges = {round(x + side * _HALF_LANE, 1) for river in RIVERS for x in _crossings(river) for side in (-1, 1)
             if abs(x - HOME[0]) < _CLOSE_LINES * _CLOSE_STEP}
    xs, zs = sorted({*_lines(HOME[0]), *edges}), sorted({*_lines(HOME[1]), *fronts})

    def between(lines, least, greatest):
        return range(bisect.bisect_right(lines, least) - 1, bisect.bisect_left(lines, greatest))

    def touched_by(x, z, radius):
        return {(column, row) for column in between(xs, x - radius, x + radius) for row in between(zs, z - radius, z + radius)
                if math.hypot(max(xs[column] - x, 0, x - xs[column + 1]), max(zs[row] - z, 0, z - zs[row + 1])) < radius}

    blocked = set()
    for river in RIVERS:
        open_columns = {column for x in _crossings(river) for column in between(xs, x - _HALF_LANE / 2, x + _HALF_LANE / 2)}
        for (x1, z1), (x2, z2) in zip(river.places, river.places[1:]):
            rows = between(zs, min(z1, z2) - river.width / 2, max(z1, z2) + river.width / 2)
            blocked.update(itertools.product(set(between(xs, x1, x2)) - open_columns, rows))
    for mountain in MOUNTAINS:
        blocked |= touched_by(*mountain, MOUNTAIN_RADIUS)
    for city in home_cluster:
        blocked |= touched_by(*city, geography.CITY_RADIUS)

    numbers = {}
    indices = []
    for row, column in itertools.product(range(len(zs) - 1), range(len(xs) - 1)):
        corners = [(xs[column + right], zs[row + up]) for right, up in ((0, 0), (0, 1), (1, 1), (1, 0))]
        if (column, row) not in blocked and all(math.dist(corner, CENTRE) < RADIUS for corner in corners):
            a, b, c, d = (numbers.setdefault(corner, len(numbers)) for corner in corners)
            indices += a, b, c, a, c, d
    mesh = {"vertices": [(x, 0, z) for x, z in numbers], "triangles": indices}
    return json.dumps({"type": "PathMgr", "fields": {"mesh": mesh}}, separators=(",", ":"))
