"""The border layer: a ring of peaks. Its pieces share one template and are not turned, as their sprites face the eye."""
import json
import math
import random

from drawing import landscape

from . import geography, map_file, plants

_FOLDER = "Assets/Res/Map/MapBorder"
_STEM, _FADING = f"{_FOLDER}/Border", f"{_FOLDER}/Border.mat"
_PIECES = 2400
# Every so many pieces, one also stands for its neighbours from afar; and of those, every few are tall.
_FAR_EVERY, _TALL_EVERY = 10, 3
_ROCK = "#8FB4BC"
_PEAK = plants.Plant("border_peak", 168, 132, landscape.peak(0, 0, 1, _ROCK))
_RANGE = plants.Plant("border_range", 300, 148, landscape.peak(-78, -10, 0.85, _ROCK) + landscape.peak(4, -8, 1.1, _ROCK)
                      + landscape.peak(88, 0, 0.72, _ROCK) + landscape.peak(-34, 6, 0.6, _ROCK))


def _ranges(size):
    """Two, so that the ring is closed both where it runs across the screen and where it runs up it."""
    return [plants.standing(_RANGE, side * 0.55 * size, side * 0.7 * size, size) for side in (1, -1)]


def _range(size, **fields):
    return [plants.standing(_RANGE, 0, 0, size, **fields)]


def _peak(size):
    return [plants.standing(_PEAK, 0, 0, size)]


def _fading_in(size):
    """Over the ring as it looked from nearer. In an order of their own, these cost one draw call together."""
    near = {"name": "Near", "components": {"HideLastLOD": {}}, "children": _ranges(25)}
    return [near, *_range(size, material=_FADING, sortingOrder=1)]


# The zoom at which each level begins, and what a piece is made of there.
_NEAR = ((0, _ranges(3.4)), (3, _peak(9)), (4, _peak(17)))
_FAR = ((5, _fading_in(52)), (5.6, _range(76)), (6.3, _peak(170)), (7.1, _peak(300)))


def _pieces():
    chance = random.Random(3)
    for number in range(_PIECES):
        angle = 2 * math.pi * number / _PIECES
        radius = geography.RING_RADIUS + chance.uniform(-1.5, 1.5)
        if number % _FAR_EVERY:
            scale = chance.uniform(0.75, 1.2)
        else:
            scale = chance.uniform(0.62, 0.8) if number // _FAR_EVERY % _TALL_EVERY else chance.uniform(0.95, 1.3)
        yield (geography.CENTRE[0] + radius * math.cos(angle), geography.CENTRE[1] + radius * math.sin(angle), scale,
               number % _FAR_EVERY == 0)


def build(numbers):
    """Answers its files, its templates and its layer."""
    zooms, looks = zip(*_NEAR, *_FAR)
    files = [plants.picture(_PEAK, 2), plants.picture(_RANGE, 2), (_FADING, json.dumps({"shader": "Map/Crossfade"}))]
    files += ((map_file.variant(_STEM, level), json.dumps({"name": "Border", "children": children}))
              for level, children in enumerate(looks))
    number = next(numbers)
    template = map_file.varied_template(number, _STEM, len(zooms), _PEAK.footprint(17))
    return files, [template], map_file.border_layer(numbers, geography.SIZE, number, _pieces(), zooms, len(_NEAR))
