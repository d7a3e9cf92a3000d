"""The positions of lands, rivers, rails and cities. Positions are (x, z) in world units; z points away from the
viewer."""
import enum
import math
import random

SIZE = 7200
CENTRE = (SIZE / 2, SIZE / 2)
RADIUS = 3560
# The radius of the ring of mountains around the land.
RING_RADIUS = 3500
# The size of a tile of the front layer.
CELL = 60
HOME = (5160, 2045)
CITY_RADIUS = 2.4
# The positions, each in the middle of a tile. Above the first mountain, the camera moves up.
MOUNTAINS = ((5730, 2490), (2610, 5850), (3330, 6330), (2790, 1230), (1530, 3930), (4650, 5310))
MOUNTAIN_RADIUS = 22


class Land(enum.Enum):
    MEADOW = "meadow"
    FOREST = "forest"
    DESERT = "desert"
    SNOW = "snow"


# Three circles (x, z, radius) per land, whose edges `_bent` makes irregular. Earlier lands cover later ones.
REGIONS = {
    Land.SNOW: ((3190, 6150, 1500), (1670, 5030, 900), (2500, 5600, 900)),
    Land.DESERT: ((3400, 950, 1250), (5820, 1500, 520), (1900, 2600, 850)),
    Land.FOREST: ((3750, 3900, 820), (5050, 4850, 720), (6200, 3350, 480)),
}


def wave(turns):
    """Similar to a sine, but much cheaper in a shader."""
    along = turns % 1 * 2 - 1
    return 4 * along * (1 - abs(along))


def _bent(x, z):
    """Distorts a position to make the borders of the lands irregular. Map/Ground.shader uses the same distortion and an
    additional smaller one, which is not needed for plants."""
    return (x + 150 * wave(z / 1700) + 45 * wave((z + 0.6 * x) / 410),
            z + 150 * wave(x / 1900) + 45 * wave((x - 0.6 * z) / 370))


def land_at(x, z):
    """Returns None for the sea."""
    if math.dist((x, z), CENTRE) > RADIUS:
        return None
    place = _bent(x, z)
    return next((land for land, circles in REGIONS.items()
                 if any(math.dist(place, circle[:2]) < circle[2] for circle in circles)), Land.MEADOW)


def woodedness(x, z):
    """Returns how densely trees grow, from 0 (open ground) to 1 (forest)."""
    return 0.5 + 0.3 * wave(x / 830 + 0.3 * wave(z / 610)) * wave(z / 770 + 0.3 * wave(x / 530)) \
        + 0.2 * wave((x + z) / 390) * wave((x - z) / 430)


class Way:
    """A river or a rail: a line of points that are a few units apart."""

    def __init__(self, width, places):
        self.width = width
        self.places = [place for place in places if math.dist(place, CENTRE) <= RADIUS]


def _river(z_at):
    return Way(1.4, ((x, z_at(x)) for x in range(0, SIZE, 2)))


def rail_angle(rail):
    """Returns the angle from +x towards +z. The railway layer expects the rails at these angles."""
    return math.pi - rail * math.pi / 4


def on_rail(rail, out):
    return CENTRE[0] + out * math.cos(rail_angle(rail)), CENTRE[1] + out * math.sin(rail_angle(rail))


def _bridges():
    for rail in range(len(RAILS)):
        heading = math.cos(rail_angle(rail)), math.sin(rail_angle(rail))
        for river in RIVERS:
            asides = [(z - CENTRE[1]) * heading[0] - (x - CENTRE[0]) * heading[1] for x, z in river.places]
            for first, second, before, after in zip(river.places, river.places[1:], asides, asides[1:]):
                if (before < 0) == (after < 0):
                    continue
                x, z = (one + (other - one) * before / (before - after) for one, other in zip(first, second))
                if (x - CENTRE[0]) * heading[0] + (z - CENTRE[1]) * heading[1] > 0:
                    # The bridge is longer if the rail crosses the river at a small angle.
                    yield x, z, rail, (river.width + 1) * math.dist(first, second) / abs(before - after) + 0.6


def _from_home(x):
    return x - HOME[0]


RIVERS = (_river(lambda x: HOME[1] + 6.5 + 170 * math.sin(_from_home(x) / 520) - 0.12 * _from_home(x)
                 + 2.5 * math.sin(_from_home(x) / 11)),
          _river(lambda x: 4500 + 210 * math.sin(x / 610) + 0.16 * (x - 3600) + 3 * math.sin(x / 14)))
RAIL_LENGTH = RING_RADIUS
RAILS = tuple(Way(0.5, (on_rail(rail, out) for out in range(0, RAIL_LENGTH, 2))) for rail in range(8))
# The rail that passes in front of the player's city.
HOME_RAIL = 5
# (x, z, rail, length) for each point where a rail crosses a river.
BRIDGES = tuple(_bridges())


def cell_of(x, z):
    return int(x // CELL), int(z // CELL)


class Clearings:
    """The ground that must stay free of plants, along rivers and rails and in cities."""

    def __init__(self):
        self.cells = set()
        self._spots = set()

    def add(self, places, radius):
        reach = range(-math.ceil(radius), math.ceil(radius) + 1)
        disc = [(right, up) for right in reach for up in reach if math.hypot(right, up) <= radius]
        for x, z in places:
            column, row = round(x), round(z)
            self._spots.update((column + right, row + up) for right, up in disc)
            self.cells.update(cell_of(x + right, z + up) for right in (-radius, radius) for up in (-radius, radius))

    def covers(self, x, z):
        return (round(x), round(z)) in self._spots


_CLUSTER_REACH = 32
# Relative to HOME: the objects that the first view and the view from the middle height show.
_HOME_NEIGHBOURS = ((7.6, -18), (-7.8, -14), (-8, 16), (9, 24))
_HOME_SPOTS = ((2.5, 4.2), (-6.5, -5.5), (6, -2.5), (0, -15), (1, 16))


def settle():
    """Returns the clearings, and the cities in clusters. A cluster starts with its main city, the first cluster with
    HOME."""
    clearings = Clearings()
    for way in RIVERS + RAILS:
        clearings.add(way.places, way.width / 2 + 1.1)

    chance = random.Random(7)
    middles = [HOME]
    while len(middles) < 24:
        middle = tuple(CELL * chance.randrange(SIZE // CELL) for _ in "xz")
        if math.dist(middle, CENTRE) < RADIUS - 400 and not clearings.covers(*middle) \
                and all(math.dist(middle, other) > 800 for other in middles + [CENTRE]):
            middles.append(middle)
    clusters = [_cluster(chance, middle, clearings) for middle in middles]
    for cluster in clusters:
        clearings.add(cluster, CITY_RADIUS + 0.8)
    return clearings, clusters


def _cluster(chance, middle, clearings):
    cities = [middle, *map(_by_home, _HOME_NEIGHBOURS)] if middle == HOME else [middle]
    while len(cities) < 16:
        city = _free_place(chance, middle, 3, clearings)
        if all(math.dist(city, other) > 12 for other in cities):
            cities.append(city)
    return cities


def clear_spots(clusters, clearings):
    """Returns the positions of fields, wood yards and quarries among the cities, and adds them to the clearings."""
    chance = random.Random(3)
    spots = []
    for cluster in clusters:
        among = list(map(_by_home, _HOME_SPOTS)) if cluster[0] == HOME else []
        while len(among) < 21:
            spot = _free_place(chance, cluster[0], 1.5, clearings)
            if all(math.dist(spot, other) > 6.5 for other in cluster + among):
                among.append(spot)
        spots += among
    clearings.add(spots, 2)
    return spots


def gate_of(city):
    """Returns the point where marches start and end, just outside the wall."""
    return city[0], city[1] - CITY_RADIUS - 0.15


def _by_home(offset):
    return HOME[0] + offset[0], HOME[1] + offset[1]


def _free_place(chance, middle, room, clearings):
    while True:
        x, z = (round(part + chance.uniform(-_CLUSTER_REACH, _CLUSTER_REACH), 1) for part in middle)
        if not any(clearings.covers(x + right, z + up) for right in (-room, 0, room) for up in (-room, 0, room)):
            return x, z
