"""What grows on the battlefield: a wood round the lawn, never on it, and on the lawn only what an army can walk over."""
import json
import math
import random

from . import landscape, svg

FOLDER = "Assets/Battlefield"
PIXELS_PER_UNIT = 80
FOLIAGE = "#6DB997"

# Least x, least z, greatest x, greatest z, in units of the world. The lawn is that of Lawn.mat.
LAWN = (-7.8, -8.6, 21, 7)

FACING_THE_CAMERA = [45, 45, 0]
BELOW_THE_SOLDIERS = -90


def pictures():
    """Yields (asset path, SVG text)."""
    plants = {
        "fir": (72, 116, landscape.fir(0, 0, 1, FOLIAGE)),
        "tree": (72, 108, landscape.tree(0, 0, 1, FOLIAGE)),
        "bush": (80, 48, landscape.bush(0, 0, 1, FOLIAGE)),
        "rock": (72, 48, landscape.rock(0, 0, 1, "#B5D2C8")),
        "tuft": (32, 32, landscape.tuft(0, 0, 1, "#9BD39B")),
        "daisies": (48, 36, landscape.daisies(0, 0, 1)),
    }
    below_foot = 12
    for name, (width, height, plant) in plants.items():
        yield f"{FOLDER}/{name}.svg", svg.document(
            width, height, svg.placed(width / 2, height - below_foot, 1, plant), data_scale=2,
            data_pivot=f"0.5 {below_foot / height:.4f}", data_pixels_per_unit=PIXELS_PER_UNIT)


def plants_template():
    """The same plants in the same places at every run."""
    chance = random.Random(4)
    wood = [_plant(chance.choice(("fir", "fir", "fir", "tree", "tree", "bush", "bush", "rock")), place,
                   chance.uniform(0.85, 1.25))
            for place in _scatter(chance, _grown(LAWN, 5.5), spacing=1.15, keep_off=_grown(LAWN, 0.5, near_side=1.2))]
    meadow = [_plant(chance.choice(("tuft", "tuft", "daisies")), place, chance.uniform(0.85, 1.1), BELOW_THE_SOLDIERS)
              for place in _scatter(chance, _grown(LAWN, -0.5), spacing=2.2)]
    return json.dumps({"name": "Plants", "children": wood + meadow}, indent=1)


def _plant(picture, place, size, sorting_order=0):
    x, z = place
    return {"name": picture, "position": [round(x, 2), 0, round(z, 2)], "rotation": FACING_THE_CAMERA,
            "scale": [round(size, 2)] * 3,
            "components": {"SpriteRenderer": {"sprite": f"{FOLDER}/{picture}.png", "sortingOrder": sorting_order}}}


def _grown(area, margin, near_side=0):
    """`near_side` is added where the bank is, and where a tree would stand in front of the lawn."""
    x1, z1, x2, z2 = area
    return x1 - margin - near_side, z1 - margin - near_side, x2 + margin, z2 + margin


def _scatter(chance, area, spacing, keep_off=(0, 0, 0, 0)):
    x1, z1, x2, z2 = area
    places = []
    for _ in range(round((x2 - x1) * (z2 - z1) / spacing ** 2 * 3)):
        x, z = chance.uniform(x1, x2), chance.uniform(z1, z2)
        is_kept_off = keep_off[0] < x < keep_off[2] and keep_off[1] < z < keep_off[3]
        if not is_kept_off and all(math.dist((x, z), other) > spacing for other in places):
            places.append((x, z))
    return places
