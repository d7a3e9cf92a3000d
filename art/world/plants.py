"""The plants and rocks of the land. A tree of size 1 is one unit tall; all others are drawn in proportion."""
import json
import random
from typing import NamedTuple

from drawing import landscape, svg

from .geography import Land
from .map_file import PITCH

FOLDER = "Assets/Res/Map/Plants"
_PIXELS_PER_UNIT = 100
_BELOW_FOOT = 24


class Plant(NamedTuple):
    name: str
    # The size of the picture in units of the drawing.
    across: int
    tall: int
    drawing: str
    # The radius in which the plant is an obstacle, at size 1.
    solid: float = 0
    # The folder of the picture, if it is not one of the map's own.
    folder: str = None

    @property
    def template(self):
        return f"{FOLDER}/{self.name}.prefab"

    def footprint(self, size):
        """Returns minimum x and z and maximum x and z of the ground that the picture covers, relative to its foot."""
        half, foot = self.across / 2 * size / _PIXELS_PER_UNIT, _BELOW_FOOT * size / _PIXELS_PER_UNIT
        return -half, -1.5 * foot, half, 1.5 * (self.tall * size / _PIXELS_PER_UNIT - foot)


class Flora(NamedTuple):
    trees: tuple
    groves: tuple
    litter: tuple
    hill: Plant
    peak: Plant


def _grove(name, shapes, colour, seed):
    chance = random.Random(seed)
    places = ((-46, -40), (8, -46), (56, -34), (-72, -14), (-18, -16), (34, -6), (76, -8), (-38, 8), (12, 10))
    trees = (chance.choice(shapes)(x + chance.uniform(-7, 7), y, chance.uniform(0.78, 1.02), colour)
             for x, y in places if chance.random() < 0.8)
    return Plant(name, 240, 176, "".join(trees))


def _flora(name, shapes, foliage, litter, hill, peak):
    trees = tuple(Plant(f"{name}_{shape.__name__}", 72, 128, shape(0, 0, 1, foliage)) for shape in dict.fromkeys(shapes))
    groves = tuple(_grove(f"{name}_grove{seed}", shapes, foliage, seed) for seed in (1, 2, 3))
    return Flora(trees, groves, litter, Plant(f"{name}_hill", 196, 92, landscape.hill(0, 0, 1, hill), solid=0.7),
                 Plant(f"{name}_peak", 168, 132, landscape.peak(0, 0, 1, peak)))


def _rock(name, colour):
    return Plant(name, 64, 56, landscape.rock(0, 0, 0.75, colour), solid=0.2)


_BUSH = Plant("bush", 80, 64, landscape.bush(0, 0, 1, "#6DB997"))
ROCK = _rock("rock", "#C3CFD4")
_TUFT = Plant("tuft", 32, 44, landscape.tuft(0, 0, 1, "#8FCB93"))
_DAISIES = Plant("daisies", 48, 48, landscape.daisies(0, 0, 1))
_GREEN = _flora("green", (landscape.fir, landscape.fir, landscape.tree), "#6DB997",
                (_BUSH, _BUSH, ROCK, _TUFT, _TUFT, _DAISIES), "#A5DDA6", "#8FB4BC")
FLORA = {
    Land.MEADOW: _GREEN,
    Land.FOREST: _GREEN,
    Land.DESERT: _flora("dry", (landscape.cactus,), "#7DAF86", (_rock("sandstone", "#E3C597"), ROCK), "#E0C793",
                        "#C99F78"),
    Land.SNOW: _flora("cold", (landscape.fir,), "#8FBFC4", (_rock("drift", "#F4F9FC"), ROCK), "#DCEBF3", "#9DB6C6"),
}
# Suits both sides of a border between two lands.
EVERYWHERE = (ROCK, ROCK, _BUSH)

# The map shows templates with "mountain" in their name even if their tile is slightly outside the view.
MOUNTAIN = Plant("mountain", 560, 400, landscape.peak(0, -30, 3.2, "#8FB4BC"))

ALL = (*dict.fromkeys(plant for flora in FLORA.values()
                      for plant in (*flora.trees, *flora.groves, *flora.litter, flora.hill, flora.peak)), MOUNTAIN)


def _picture_stem(plant):
    """Large and rare pictures are not in the atlas, so that it fits on one page. With two pages, neighbouring trees
    would often need separate draw calls."""
    if plant.folder:
        return f"{plant.folder}/{plant.name}"
    is_rare = plant.name.startswith(("mountain", "tunnel"))
    return f"Assets/Res/Map/Landmarks/{plant.name}" if is_rare else f"{FOLDER}/{plant.name}"


def renderer(plant):
    return {"SpriteRenderer": {"sprite": f"{_picture_stem(plant)}.png"}}


def picture(plant, sharpness):
    """Returns the path and the text of the plant's drawing."""
    return f"{_picture_stem(plant)}.svg", svg.document(
        plant.across, plant.tall, svg.placed(plant.across / 2, plant.tall - _BELOW_FOOT, 1, plant.drawing),
        data_scale=sharpness, data_pivot=f"0.5 {_BELOW_FOOT / plant.tall:.4f}", data_pixels_per_unit=_PIXELS_PER_UNIT)


def standing(plant, x, z, size, **fields):
    """Returns a part of a template without rotation. `fields` are additional fields of its renderer."""
    return {"name": f"{plant.name} {x:g}", "position": [x, 0, z], "rotation": [PITCH, 0, 0], "scale": [size] * 3,
            "components": {"SpriteRenderer": renderer(plant)["SpriteRenderer"] | fields}}


def files():
    """Yields (asset path, text): an atlas, and a picture and a template for each plant."""
    yield f"{FOLDER}/Plants.spriteatlas", "{}"
    for plant in ALL:
        yield picture(plant, 1.75)
        yield plant.template, json.dumps({"name": plant.name, "components": renderer(plant)})
