"""The river layer. Its records cannot be rotated or scaled, so each piece is a separate template."""
import json
import math

from drawing.mesh import mesh_file

from . import geography, map_file

_FOLDER = "Assets/Res/Map/MapRiver"
_MATERIAL = f"{_FOLDER}/River.mat"
_ORDER = -80
_PLACES_IN_A_PIECE = 120
# For each level: its zoom, the shader's detail, half the ribbon's width, and the number of river points per section of
# the ribbon. The shader draws the water wider from greater heights, and the ribbon must be wide enough for it.
_LEVELS = ((0, 300, 1.2, 1), (3, 100, 4.6, 2), (5, 100, 13, 3), (6, 100, 70, 30))
# The shader's ripples repeat after this length.
_RIPPLES_REPEAT = 64


def _sections(river, step):
    """Returns the cross-sections of a river by the index of the point: the point, the direction to the left, and the
    distance from the start."""
    places = river.places
    numbers = sorted({*range(0, len(places), step), len(places) - 1})
    sections, along = {}, 0
    for before, number, after in zip([0] + numbers, numbers, numbers[1:] + numbers[-1:]):
        along += math.dist(places[before], places[number])
        (x1, z1), (x2, z2) = places[before], places[after]
        length = math.dist((x1, z1), (x2, z2))
        sections[number] = places[number], ((z1 - z2) / length, (x2 - x1) / length), along
    return sections


def _ribbon(sections, origin, half):
    """u runs along the ribbon and v across it, both in world units."""
    start = sections[0][2] // _RIPPLES_REPEAT * _RIPPLES_REPEAT
    corners = [((x + left_x * side - origin[0], 0, z + left_z * side - origin[1]), (along - start, side))
               for (x, z), (left_x, left_z), along in sections for side in (half, -half)]
    positions, uvs = zip(*corners)
    return mesh_file(positions, map_file.strip(len(sections)), uvs=uvs)


def build(numbers):
    """Returns the layer's files, its templates and the layer itself."""
    files = [(_MATERIAL, json.dumps({"shader": "Map/River", "floats": {"_Width": geography.RIVERS[0].width}}))]
    templates, records = [], []
    for river in geography.RIVERS:
        levels = [(_sections(river, step), half) for *_, half, step in _LEVELS]
        for first in range(0, len(river.places) - 1, _PLACES_IN_A_PIECE):
            span = range(first, first + _PLACES_IN_A_PIECE + 1)
            stem = f"{_FOLDER}/River{len(records)}"
            origin = tuple(map(round, river.places[first]))
            for level, (sections, half) in enumerate(levels):
                mesh = f"{stem}_{level}.mesh"
                files.append((mesh, _ribbon([sections[number] for number in span if number in sections], origin, half)))
                files.append((map_file.variant(stem, level),
                              json.dumps({"name": "River", "components": map_file.lying(mesh, _MATERIAL, _ORDER)})))

            xs, zs = zip(*((x - origin[0], z - origin[1]) for x, z in river.places[span.start:span.stop]))
            reach = _LEVELS[-1][2]
            number = next(numbers)
            templates.append(map_file.varied_template(
                number, stem, len(_LEVELS), (min(xs) - reach, min(zs) - reach, max(xs) + reach, max(zs) + reach)))
            records.append((*origin, number))
    return files, templates, map_file.river_layer(numbers, geography.SIZE, records, dict(level[:2] for level in _LEVELS))
