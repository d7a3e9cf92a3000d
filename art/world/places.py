"""The list of cities, resource spots, signs and marches for the scene "WorldMap", and all assets that they use."""
import itertools
import json
import math
import random

from . import buildings, geography, settlements, squads
from .geography import CITY_RADIUS
from .settlements import template_of

# The zooms at which the levels of the dynamic layer start: whole squads, only their leaders, signs instead of cities.
ENTITY_ZOOMS = (0, 2, 5)
# The colours of the player's city and its nearest neighbours, and the marches between them: (from, to, distance already
# walked). Cities are given by their index in the first cluster.
_HOME_COLOURS = ("blue", "red", "grey", "blue", "grey")
_HOME_MARCHES = ((0, 2, 2.4), (1, 0, 19.6), (0, 3, 15), (4, 1, 12))
_LONG_MARCHES, _MARCHES = 13, 50
_LONGEST_LOCAL_WAY = 100
# Draws the signs in front of woods and mountains.
_SIGN_ORDER = 5


def files(clusters, clearings, list_path):
    """Yields (asset path, text). Adds the ways of marches and the resource spots to the clearings, so call this before
    planting."""
    chance = random.Random(5)
    colours = {city: chance.choice(("blue", "red", "grey")) for cluster in clusters for city in cluster}
    colours.update(zip(clusters[0], _HOME_COLOURS))
    routes = _routes(chance, clusters, colours)
    for start, end, _ in routes:
        _clear_way(clearings, geography.gate_of(start), geography.gate_of(end))
    spots = geography.clear_spots(clusters, clearings)
    kinds = itertools.cycle(settlements.SPOTS)
    leaders = itertools.cycle(squads.KINDS)
    yield list_path, json.dumps({
        "cityRadius": CITY_RADIUS,
        "cities": [_place(template_of(f"city_{colour}"), city) for city, colour in colours.items()],
        "spots": [_place(template_of(next(kinds)), spot) for spot in spots],
        "signs": [_place(_variant("crown", 0), geography.CENTRE),
                  *(_place(_variant(f"sign_{colours[chief]}", 0), chief) for chief, *_ in clusters)],
        "marches": [_march(next(leaders), colours[start], start, end, walked) for start, end, walked in routes]})

    make = settlements.Templates()
    yield from settlements.files(make)
    yield from _entities(make)
    yield from (picture.file() for picture in make.pictures.values())
    yield squads.frames()


def _place(template, place):
    return {"prefab": template, "position": _point(place)}


def _point(place):
    return [round(place[0], 2), 0, round(place[1], 2)]


def _variant(name, level):
    return template_of(f"{name}_lod{level}")


def _entities(make):
    def marker(picture):
        badge = make.standing("Badge", picture, size=0.9)
        badge["components"]["SpriteRenderer"] |= {"sortingOrder": _SIGN_ORDER, "castsShadow": False}
        return json.dumps({"name": picture.name, "children": [badge]})

    nothing = json.dumps({"name": "Nothing"})
    variants = {"crown": [marker(buildings.CROWN)] * 3}
    variants |= {f"sign_{colour}": (nothing, nothing, marker(buildings.sign(colour))) for colour in buildings.COLOURS}
    variants |= {_squad_name(leader, camp): (squads.squad(leader, camp, is_whole=True),
                                             squads.squad(leader, camp, is_whole=False), nothing)
                 for leader in squads.KINDS for camp in squads.CAMPS}
    return ((_variant(name, level), text) for name, texts in variants.items() for level, text in enumerate(texts))


def _squad_name(leader, camp):
    return f"squad_{leader.name.lower()}_{camp}"


def _march(leader, colour, start, end, walked):
    camp = colour if colour in squads.CAMPS else "red"
    return {"prefab": _variant(_squad_name(leader, camp), 0), "color": squads.CAMPS[camp].main,
            "from": _point(geography.gate_of(start)), "to": _point(geography.gate_of(end)), "walked": round(walked, 1)}


def _routes(chance, clusters, colours):
    """Returns the marches as (city, city, distance already walked). Far from HOME the nav mesh has no holes for cities,
    so marches there only connect cities without another city on the straight line between their gates."""
    def between(starts, ends):
        pairs = ((start, end) for start in starts for end in ends if start != end and colours[start] != "grey")
        return ((start, end, chance.uniform(0, 0.4) * math.dist(start, end)) for start, end in pairs
                if not any(_passes(geography.gate_of(start), geography.gate_of(end), city) for city in starts + ends))

    home = clusters[0]
    others = [cluster for cluster in clusters[1:] if not _is_by_a_river(cluster[0])]
    routes = [(home[start], home[end], walked) for start, end, walked in _HOME_MARCHES]
    unvisited = [home, *others]
    while len(routes) < len(_HOME_MARCHES) + _LONG_MARCHES and len(unvisited) > 1:
        cluster = unvisited.pop(0)
        neighbour = min(unvisited, key=lambda other: math.dist(other[0], cluster[0]))
        routes += itertools.islice(between(cluster, neighbour), 1)
    local = zip(*(itertools.islice(between(cluster, cluster), 0, None, 4) for cluster in others))
    return routes + list(itertools.islice(itertools.chain.from_iterable(local), _MARCHES - len(routes)))


def _is_by_a_river(place):
    """True if the nav mesh has no path to the place, because its large cells touch the river."""
    return any(math.dist(place, water) < 190 for river in geography.RIVERS for water in river.places[::20])


def _clear_way(clearings, start, end):
    """Clears the way of a short march. Squads hide the trees of tiles, but not the decorations between the cities."""
    steps = math.ceil(math.dist(start, end))
    if steps < _LONGEST_LOCAL_WAY:
        clearings.add(([one + (other - one) * step / steps for one, other in zip(start, end)] for step in range(steps)), 1)


def _passes(start, end, city):
    way, to_city = complex(*end) - complex(*start), complex(*city) - complex(*start)
    along = min(max((to_city / way).real, 0), 1)
    return abs(to_city - along * way) < CITY_RADIUS
