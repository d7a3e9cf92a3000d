"""The border layer: a ring of mountains around the land. All pieces use the same template without a rotation, because
sprites face the viewer."""
import json
import math
import random

from drawing import landscape

from . import geography, map_file, plants

_FOLDER = "Assets/Res/Map/MapBorder"
_STEM, _FADING = f"{_FOLDER}/Border", f"{_FOLDER}/Border.mat"
_PIECES = 2400
# Every `_FAR_EVERY`-th piece also represents its neighbours from greater heights. Of these, every `_TALL_EVERY`-th is
# tall.
_FAR_EVERY, _TALL_EVERY = 10, 3
_ROCK = "#8FB4BC"
# The zoom at which each level starts.
_NEAR_ZOOMS, _FAR_ZOOMS = (0, 3, 4), (5, 5.6, 6.3, 7.1)


def peak_and_range(name, draw, colour, folder=None):
    """Returns the two pictures of a ring, from a drawing function like `landscape.peak`."""
    summits = ((-78, -10, 0.85), (4, -8, 1.1), (88, 0, 0.72), (-34, 6, 0.6))
    return (plants.Plant(f"{name}_peak", 168, 132, draw(0, 0, 1, colour), folder=folder),
            plants.Plant(f"{name}_range", 300, 148, "".join(draw(*summit, colour) for summit in summits),
                         folder=folder))


def levels(stem, peak, chain):
    """Yields the paths and texts of the two pictures, and of a template for each level of a piece."""
    def one(plant, size, **fields):
        return [plants.standing(plant, 0, 0, size, **fields)]

    def two_chains(size):
        """Two chains, so that there are no gaps, neither where the ring is horizontal on the screen nor where it is
        vertical."""
        return [plants.standing(chain, side * 0.55 * size, side * 0.7 * size, size) for side in (1, -1)]

    # Drawn over the previous level while fading in. The sorting order groups all pieces, which then need one draw call.
    fading_in = [{"name": "Near", "components": {"HideLastLOD": {}}, "children": two_chains(25)},
                 *one(chain, 52, material=_FADING, sortingOrder=1)]
    near = (two_chains(3.4), one(peak, 9), one(peak, 17))
    far = (fading_in, one(chain, 76), one(peak, 170), one(peak, 300))
    yield from (plants.picture(plant, 2) for plant in (peak, chain))
    for level, children in enumerate(near + far):
        yield map_file.variant(stem, level), json.dumps({"name": "Border", "children": children})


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
    """Returns the layer's files, its templates and the layer itself."""
    peak, chain = peak_and_range("border", landscape.peak, _ROCK)
    files = [*levels(_STEM, peak, chain), (_FADING, json.dumps({"shader": "Map/Crossfade"}))]
    zooms = _NEAR_ZOOMS + _FAR_ZOOMS
    number = next(numbers)
    template = map_file.varied_template(number, _STEM, len(zooms), peak.footprint(17))
    return files, [template], map_file.border_layer(numbers, geography.SIZE, number, _pieces(), zooms, len(_NEAR_ZOOMS))
