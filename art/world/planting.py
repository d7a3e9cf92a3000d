"""The positions of the plants. From greater heights the map shows fewer, larger plants, so that trees stay visible."""
import itertools
import math
import random
from typing import NamedTuple

from . import geography, obstacles, plants
from .geography import CELL, Land

# The tags with which the front layer selects the behaviour of a tile's children.
FIXED, GIVES_WAY, GIVES_WAY_AND_GROWS, SWITCHES_AT_ONCE = "", "decoration", "decoration_scale", "change_lod_now"
# The height of a tree at each level of a tile.
_TREE_SIZES = (1.05, 2.1, 5.8, 15)
_VARIANTS = 12


class Planted(NamedTuple):
    plant: plants.Plant
    x: float
    z: float
    size: float
    tag: str = FIXED


class Tile(NamedTuple):
    name: str
    # A list of `Planted` for each level, relative to the tile's corner. The last list is empty.
    levels: tuple


def _scatter(chance, count, spacing, margin=0):
    places = []
    for _ in range(count * 4):
        place = chance.uniform(margin, CELL - margin), chance.uniform(margin, CELL - margin)
        if len(places) < count and all(math.dist(place, other) > spacing for other in places):
            places.append(place)
    return places


def _tile(land, variant):
    """Later variants of a land have more trees."""
    chance = random.Random(f"{land.value}{variant}")
    flora = plants.FLORA[land]
    wooded = variant / (_VARIANTS - 1) * {Land.FOREST: 1, Land.MEADOW: 0.7}.get(land, 0.5) + 0.45 * (land == Land.FOREST)
    near, middle, high, highest = levels = [], [], [], []

    def plant(level, choices, place, tag, size=1):
        size *= _TREE_SIZES[level] * chance.uniform(0.85, 1.15)
        levels[level].append(Planted(chance.choice(choices), *place, size, tag))

    def beside(place, reach):
        return tuple(min(max(part + chance.uniform(-reach, reach), 0.5), CELL - 0.5) for part in place)

    woods = _scatter(chance, round(4 * wooded), 17, margin=6)
    is_rocky = variant % 3 == 0
    knoll = next((place for place in _scatter(chance, 9, 1, margin=8)
                  if all(math.dist(place, wood) > 15 for wood in woods)), None) if is_rocky else None
    for place in _scatter(chance, 125, 3.9):
        in_wood = any(math.dist(place, wood) < 10 for wood in woods)
        if knoll and math.dist(place, knoll) < 7:
            plant(0, (flora.hill,), place, FIXED, size=1.4)
            if chance.random() < 0.6:
                plant(1, (flora.hill,), place, FIXED, size=1.2)
        elif in_wood or chance.random() < 0.62:
            for _ in range(2 if in_wood else chance.randint(1, 4)):
                plant(0, flora.groves if in_wood else flora.trees, beside(place, 1.6 if in_wood else 1),
                      GIVES_WAY_AND_GROWS)
            if chance.random() < (0.75 if in_wood else 0.5):
                plant(1, flora.groves if in_wood else flora.trees, place, GIVES_WAY_AND_GROWS)
    for place in _scatter(chance, 170, 2):
        plant(0, flora.litter, place, GIVES_WAY)

    for wood in woods:
        plant(2, flora.groves, wood, GIVES_WAY_AND_GROWS)
    if variant % 2:
        plant(2, flora.trees, beside((CELL / 2, CELL / 2), CELL / 2), GIVES_WAY_AND_GROWS)
    if knoll:
        plant(2, (flora.hill,), knoll, SWITCHES_AT_ONCE, size=1.3)
    if len(woods) >= (3 if land == Land.FOREST else 2) and variant % 4 != 1:
        # The positions in successive variants are far apart; otherwise the groves of a forest would form rows.
        plant(3, flora.groves, (variant * 0.618 % 1 * CELL, variant * 0.41 % 1 * CELL), GIVES_WAY_AND_GROWS)
    elif knoll and variant == 3:
        plant(3, (flora.peak,), knoll, SWITCHES_AT_ONCE, size=1.7)
    return Tile(f"{land.value}{variant}", (near, middle, high, highest, []))


def _border_tile(variant):
    chance = random.Random(variant)
    near = [Planted(chance.choice(plants.EVERYWHERE), *place, chance.uniform(0.9, 1.5), GIVES_WAY)
            for place in _scatter(chance, 200, 2)]
    return Tile(f"border{variant}", (near, [thing._replace(size=2.6) for thing in near[:14]], [], [], []))


def _mountain_tile():
    """Moves the picture towards the viewer from the tile's centre, because its foot is at the near edge of the
    mountain."""
    foot = CELL / 2, CELL / 2 - geography.MOUNTAIN_RADIUS
    rocks = [Planted(plants.ROCK, x, z, 2, GIVES_WAY) for x, z in ((5, 4), (9, 6), (52, 5), (31, 3))]
    peak = Planted(plants.MOUNTAIN, *foot, 10)
    return Tile("mountain", ([peak, *rocks], [peak], [peak], [peak._replace(size=14)], []))


class Planting:
    """`tiles` contains the templates, and `cells` the tile of each (column, row). A cell with a clearing has its own
    tile, whose nearest level is empty. At that level, `decorations` replace the plants of the tile."""

    def __init__(self, clearings, clusters):
        self._by_land = {land: [_tile(land, variant) for variant in range(_VARIANTS)] for land in Land}
        self._borders = [_border_tile(variant) for variant in range(3)]
        self._chance = random.Random(11)
        mountain = _mountain_tile()
        self.tiles = [tile for tiles in (*self._by_land.values(), self._borders, [mountain]) for tile in tiles]
        self.cells = {}
        self.decorations = []

        settled = {geography.cell_of(*city) for cluster in clusters for city in cluster}
        count = geography.SIZE // CELL
        corners = [[geography.land_at(x * CELL, z * CELL) for x in range(count + 1)] for z in range(count + 1)]
        for column, row in ((column, row) for row in range(count) for column in range(count)):
            lands = {*corners[row][column:column + 2], *corners[row + 1][column:column + 2]}
            if None in lands:
                continue
            x, z = column * CELL, row * CELL
            if (column, row) in settled:
                wood = self._tile_for(lands, 0.95)
                self._decorate(wood.levels[0] + self._tile_for(lands, 0.2).levels[0][::2], x, z, clearings)
                self._thin_out(wood, column, row, clearings)
            elif (column, row) in clearings.cells:
                tile = self._tile_for(lands, geography.woodedness(x, z))
                # Uses only every fourth plant, because rivers and rails cross thousands of cells.
                self._decorate(tile.levels[0][::4], x, z, clearings)
                self._thin_out(tile, column, row, clearings)
            else:
                self.cells[column, row] = self._tile_for(lands, geography.woodedness(x, z))
        self.cells.update((geography.cell_of(*place), mountain) for place in geography.MOUNTAINS)
        for x, z in (ford for river in geography.RIVERS for ford in obstacles.fords(river)):
            self.decorations += (Planted(plants.ROCK, x + 0.12 * (step % 2), z + 0.42 * step - 0.1, 0.95) for step in range(-2, 3))

    def _tile_for(self, lands, wooded):
        if lands == {Land.MEADOW, Land.FOREST}:
            lands = {Land.MEADOW}
        if len(lands) > 1:
            return self._chance.choice(self._borders)
        variant = round((0.5 + (wooded - 0.5) * 1.7) * _VARIANTS + self._chance.uniform(-3, 3))
        return self._by_land[next(iter(lands))][min(max(variant, 0), _VARIANTS - 1)]

    def _decorate(self, things, x, z, clearings):
        # Slightly larger than the trees of a tile, because they do not grow with the camera's height.
        self.decorations += (Planted(thing.plant, x + thing.x, z + thing.z, thing.size * 1.12) for thing in things
                             if not clearings.covers(x + thing.x, z + thing.z))

    def _thin_out(self, tile, column, row, clearings):
        """Creates a tile for the cell. Its distant levels are those of `tile`, without the objects in clearings."""
        def is_free(thing):
            left, near, right, _ = thing.plant.footprint(thing.size)
            x, z = column * CELL + thing.x, row * CELL + thing.z
            return not any(clearings.covers(*spot) for spot in itertools.product(
                range(round(x + left), round(x + right) + 1), range(round(z + near), round(z) + 1)))

        levels = [[thing for thing in level if is_free(thing)] for level in tile.levels[1:]]
        self.cells[column, row] = Tile(f"cleared{column}_{row}", ([], *levels))
        self.tiles.append(self.cells[column, row])


def from_afar(size):
    """Returns the woods, hills and mountains of the whole land for a height at which trees are drawn `size` tall."""
    chance = random.Random(size)
    step = round(size * 2.5)
    grain = size / 4
    crossed = {(x // grain, z // grain) for way in geography.RIVERS + geography.RAILS for x, z in way.places}

    def stands_on_a_way(thing):
        """Checks only the foot of the plant, not the ground behind its crown."""
        left, near, right, far = thing.plant.footprint(thing.size)
        columns = range(int((thing.x + left) // grain), int((thing.x + right) // grain) + 1)
        rows = range(int((thing.z + near) // grain), int((thing.z + far / 2) // grain) + 1)
        return not crossed.isdisjoint(itertools.product(columns, rows))

    for row, z in enumerate(range(0, geography.SIZE, step)):
        for x in range(row % 2 * step // 2, geography.SIZE, step):
            place = x + chance.uniform(-0.4, 0.4) * step, z + chance.uniform(-0.4, 0.4) * step
            land = geography.land_at(*place)
            if not land or math.dist(place, geography.CENTRE) > geography.RADIUS - 1.6 * size:
                continue
            flora = plants.FLORA[land]
            wooded = geography.woodedness(*place) + chance.uniform(-0.12, 0.12) + 0.22 * (land == Land.FOREST)
            if wooded > 0.6:
                plant, stretch = chance.choice(flora.groves), 1
            elif wooded < 0.36:
                plant, stretch = chance.choice((flora.peak, flora.peak, flora.hill)), 1.6
            elif chance.random() < 0.12:
                plant, stretch = chance.choice(flora.trees), 1
            else:
                continue
            thing = Planted(plant, *place, size * stretch * chance.uniform(0.85, 1.15))
            if not stands_on_a_way(thing):
                yield thing
