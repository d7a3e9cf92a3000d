"""The plants around the battlefields. There are none on the lawn where armies walk."""
import json
import math
import random

from . import landscape, svg

FOLDER = "Assets/Battlefield"
PIXELS_PER_UNIT = 80
FOLIAGE = "#6DB997"

# Minimum x and z, maximum x and z, in world units. Must match the lawn in Lawn.mat.
LAWN = (-7.8, -7.8, 21, 7.8)

FACING_THE_CAMERA = [45, 45, 0]

# The point at which the idle battle's camera looks, and the plants at the edge of its picture: (picture, distance to
# the right of the centre, distance above it, size).
IDLE_MIDDLE = (2.62, 98.07)
IDLE_PLANTS = (("fir", -3.05, 1.1, 0.55), ("fir", -2.45, 1.32, 0.45), ("tree", -0.35, 1.42, 0.45),
               ("tree", 2.0, 1.4, 0.45), ("fir", 2.5, 1.12, 0.5), ("fir", 3.1, 0.92, 0.6), ("bush", 2.65, -1.55, 0.45),
               ("bush", 3.1, -1.48, 0.55), ("rock", 1.35, -1.38, 0.45), ("daisies", -1.0, -1.3, 0.7),
               ("tuft", 0.2, -1.48, 0.7), ("tuft", -1.5, 1.3, 0.7))


def pictures():
    """Yields (asset path, SVG text)."""
    plants = {
        "fir": (72, 116, landscape.fir(0, 0, 1, FOLIAGE)),
        "tree": (72, 108, landscape.tree(0, 0, 1, FOLIAGE)),
        "bush": (80, 48, landscape.bush(0, 0, 1, FOLIAGE)),
        "rock": (72, 48, landscape.rock(0, 0, 1, "#B5D2C8")),
        "cactus": (72, 108, landscape.cactus(0, 0, 1, "#7DAF86")),
        "sandstone": (72, 48, landscape.rock(0, 0, 1, "#EBD0A4")),
        "tuft": (32, 32, landscape.tuft(0, 0, 1, "#9BD39B")),
        "daisies": (48, 36, landscape.daisies(0, 0, 1)),
    }
    below_foot = 12
    for name, (width, height, plant) in plants.items():
        yield f"{FOLDER}/{name}.svg", svg.document(
            width, height, svg.placed(width / 2, height - below_foot, 1, plant), data_scale=2,
            data_pivot=f"0.5 {below_foot / height:.4f}", data_pixels_per_unit=PIXELS_PER_UNIT)


def templates():
    """Yields (asset path, template). The plants and their positions are the same in each run."""
    groups = {"Wood": _round_the_lawn(("fir", "fir", "fir", "tree", "tree", "bush", "bush", "rock"), spacing=1.7),
              "Cacti": _round_the_lawn(("cactus", "cactus", "cactus", "sandstone"), spacing=2.3),
              "IdlePlants": [standing(picture, _seen_at(right, up), size) for picture, right, up, size in IDLE_PLANTS]}
    for name, plants in groups.items():
        yield f"{FOLDER}/{name}.prefab", json.dumps({"name": name, "children": plants}, indent=1)


def _round_the_lawn(kinds, spacing):
    chance = random.Random(4)
    places = scatter(chance, _grown(LAWN, 9), spacing, keep_off=_grown(LAWN, 0.6, near_side=1.3))
    return [standing(chance.choice(kinds), place, chance.uniform(0.85, 1.25)) for place in places]


def _seen_at(right, up):
    """Returns the point on the ground that the idle battle's camera shows at this distance from the centre of its
    picture."""
    x, z = IDLE_MIDDLE
    return x + up + right / math.sqrt(2), z + up - right / math.sqrt(2)


def standing(picture, place, size, rotation=FACING_THE_CAMERA):
    x, z = place
    return {"name": picture, "position": [round(x, 2), 0, round(z, 2)], "rotation": rotation,
            "scale": [round(size, 2)] * 3,
            "components": {"SpriteRenderer": {"sprite": f"{FOLDER}/{picture}.png", "inCrowd": True}}}


def _grown(area, margin, near_side=0):
    """`near_side` is an additional margin on the camera's side, where plants would cover the lawn and its bank."""
    x1, z1, x2, z2 = area
    return x1 - margin - near_side, z1 - margin - near_side, x2 + margin, z2 + margin


def scatter(chance, area, spacing, keep_off):
    x1, z1, x2, z2 = area
    places = []
    for _ in range(round((x2 - x1) * (z2 - z1) / spacing ** 2 * 3)):
        x, z = chance.uniform(x1, x2), chance.uniform(z1, z2)
        is_kept_off = keep_off[0] < x < keep_off[2] and keep_off[1] < z < keep_off[3]
        if not is_kept_off and all(math.dist((x, z), other) > spacing for other in places):
            places.append((x, z))
    return places
