"""The railway layer. At the near level a rail consists of segments. At the far level its first segment draws the whole
rail."""
import json
import math
import random

from drawing import svg
from drawing.mesh import mesh_file

from . import geography, map_file, plants
from .geography import CENTRE, RAIL_LENGTH, RAILS

_FOLDER = "Assets/Res/Map/MapRail"
_RAIL, _RAIL_MATERIAL, _BRIDGE_MATERIAL = (f"{_FOLDER}/{name}" for name in ("Rail", "Rail.mat", "Bridge.mat"))
_BRIDGE_ORDER, _RAIL_ORDER = -60, -50
_SEGMENT = 20
# The far level starts at the lower end of the band in config/keep_rail_size.asset.
_ZOOMS = (0, 1.6)
_TUNNELS_APART = 110
_TUNNEL_SIZE = 1.5
# For each direction of the rail: its distance behind the hill's foot, the positions of the portals, and their visible
# width.
_TUNNELS = ((0.12, ((-1.05, -0.04), (1.05, -0.04)), 0.5), (0.38, ((0.51, -0.15),), 1), (0, ((0, -0.17),), 1),
            (0.38, ((-0.51, -0.15),), 1))


def _variants(stem, *looks):
    return [(map_file.variant(stem, level), json.dumps({"name": stem.rpartition("/")[2], **look}))
            for level, look in enumerate(looks)]


def _track(segments):
    """u is the distance from the start; v runs across the rail from 1 to -1."""
    corners = [(number * _SEGMENT, side) for number in range(segments + 1) for side in (1, -1)]
    return mesh_file([(out, 0, side * RAILS[0].width / 2) for out, side in corners], map_file.strip(segments + 1),
                     uvs=corners)


def _bridge(length, angle):
    """Returns a mesh of flat slabs, from bottom to top. The slabs below the deck are shifted towards the viewer, which
    makes the bridge look high."""
    half = length / 2
    slabs = ((half - 0.3, 0.46, 0, 0.42, (61, 127, 158, 90)), (half, 0.48, 0, 0.2, (181, 174, 159, 255)),
             (half, 0.48, 0, 0, (233, 226, 210, 255)),
             *((half, 0.06, side, drop, colour) for side in (0.43, -0.43)
               for drop, colour in ((0, (196, 189, 174, 255)), (-0.08, (250, 246, 235, 255)))))
    positions, colours, uvs, triangles = [], [], [], []
    for long, wide, aside, drop, colour in slabs:
        triangles += ([len(positions) + corner for corner in triangle] for triangle in map_file.strip(2))
        for u, v in ((-1, 1), (-1, -1), (1, 1), (1, -1)):
            positions.append((u * long - drop * math.sin(angle), 0, v * wide + aside - drop * math.cos(angle)))
            colours.append(colour)
            uvs.append((u, v))
    return mesh_file(positions, triangles, colours, uvs)


def _arch(half, height):
    return f"M{-half},3 V-16 Q{-half},{-height} 0,{-height} Q{half},{-height} {half},-16 V3 Z"


_PORTAL = plants.Plant("portal", 52, 66, svg.path(_arch(23, 39), svg.lit("#DCD6C8")) + svg.path(_arch(16, 31), "#3A4866"))


def _tunnel(hill, rail):
    """Returns the parts of a hill with portals where the rail passes through it."""
    behind, portals, width = _TUNNELS[rail % len(_TUNNELS)]
    return [plants.standing(hill, 0, -behind, _TUNNEL_SIZE),
            *(plants.standing(_PORTAL, x, z - behind, 1) | {"scale": [width * _TUNNEL_SIZE, _TUNNEL_SIZE, 1]}
              for x, z in portals)]


def _tunnel_places():
    """Yields (rail, x, z) away from the rivers, one of them close to the player's city."""
    chance = random.Random(5)
    for rail in range(len(RAILS)):
        for out in range(_TUNNELS_APART, RAIL_LENGTH - _TUNNELS_APART, _TUNNELS_APART):
            place = geography.on_rail(rail, out + chance.uniform(-40, 40))
            if all(math.dist(place, other[:2]) > 30 for other in (*geography.BRIDGES, geography.HOME)):
                yield rail, *place
    yield geography.HOME_RAIL, *geography.on_rail(geography.HOME_RAIL, math.dist(CENTRE, geography.HOME) + 8)


def build(numbers):
    """Returns the layer's files, its templates and the layer itself."""
    segments = RAIL_LENGTH // _SEGMENT
    files = [(_RAIL_MATERIAL, json.dumps({"shader": "Map/Rail"})), (_BRIDGE_MATERIAL, json.dumps({"shader": "Map/Bridge"})),
             (f"{_RAIL}_0.mesh", _track(1)), (f"{_RAIL}_1.mesh", _track(segments))]
    files += _variants(_RAIL, *({"components": map_file.lying(f"{_RAIL}_{level}.mesh", _RAIL_MATERIAL, _RAIL_ORDER)}
                                for level in range(len(_ZOOMS))))
    templates = []

    def add_template(stem, footprint):
        number = next(numbers)
        templates.append(map_file.varied_template(number, stem, len(_ZOOMS), footprint))
        return number

    track = add_template(_RAIL, (0, -RAILS[0].width / 2, _SEGMENT, RAILS[0].width / 2))
    records = [map_file.RailObject(track, *geography.on_rail(rail, segment * _SEGMENT), geography.rail_angle(rail), rail,
                                   segment) for rail in range(len(RAILS)) for segment in range(segments)]

    # A bridge is stretched with its rail. The shader fades it out before this becomes visible.
    for number, (x, z, rail, length) in enumerate(geography.BRIDGES):
        stem = f"{_FOLDER}/Bridge{number}"
        look = {"components": map_file.lying(f"{stem}.mesh", _BRIDGE_MATERIAL, _BRIDGE_ORDER)}
        files += [(f"{stem}.mesh", _bridge(length, geography.rail_angle(rail))), *_variants(stem, look, look)]
        records.append(map_file.RailObject(add_template(stem, (-length / 2, -1, length / 2, 1)), x, z,
                                           geography.rail_angle(rail), rail))

    files.append(plants.picture(_PORTAL, 2))
    tunnels = {}
    for rail, x, z in _tunnel_places():
        hill = plants.FLORA[geography.land_at(x, z)].hill
        stem = f"{_FOLDER}/Tunnel_{hill.name}{rail % len(_TUNNELS)}"
        if stem not in tunnels:
            files += _variants(stem, {"children": _tunnel(hill, rail)}, {})
            tunnels[stem] = add_template(stem, hill.footprint(_TUNNEL_SIZE))
        records.append(map_file.RailObject(tunnels[stem], x, z, 0, rail))

    return files, templates, map_file.railway_layer(numbers, geography.SIZE, records, _ZOOMS, len(RAILS), RAILS[0].width,
                                                    RAIL_LENGTH, _SEGMENT)
