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
# The zoom at which each level begins.
_NEAR_ZOOMS, _FAR_ZOOMS = (0, 3, 4), (5, 5.6, 6.3, 7.1)


def peak_and_range(name, draw, colour, folder=None):
    """The two pictures of a ring, from a drawing like `landscape.peak`."""
    summits = ((-78, -10, 0.85), (4, -8, 1.1), (88, 0, 0.72), (-34, 6, 0.6))
    return (plants.Plant(f"{name}_peak", 168, 132, draw(0, 0, 1, colour), folder=folder),
            plants.Plant(f"{name}_range", 300, 148, "".join(draw(*summit, colour) for summit in summits),
                         folder=folder))


def levels(stem, peak, chain):
    """Yields the paths and texts of those pictures, and of a piece's template for each level."""
    def one(plant, size, **fields):
        return [plants.standing(plant, 0, 0, size, **fields)]

    def two_chains(size):
        """So that the ring is closed both where it runs across the screen and where it runs up it."""
        return [plants.standing(chain, side * 0.55 * size, side * 0.7 * size, size) for side in (1, -1)]

    # Over the ring as it looked from nearer. In an order of their own, these cost one draw call together.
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
    """Answers its files, its templates and its layer."""
    peak, chain = peak_and_range("border", landscape.peak, _ROCK)
    files = [*levels(_STEM, peak, chain), (_FADING, json.dumps({"shader": "Map/Crossfade"}))]
    zooms = _NEAR_ZOOMS + _FAR_ZOOMS
    number = next(numbers)
    template = map_file.varied_template(number, _STEM, len(zooms), peak.footprint(17))
    return files, [template], map_file.border_layer(numbers, geography.SIZE, number, _pieces(), zooms, len(_NEAR_ZOOMS))
