"""A walled hamlet on an island, about 9 units wide. The ground is the plane y = 0. A sentry walks around the statue at
the origin, at a distance of 1.15."""
import json
import math
import random

from drawing.palette import WHITE, mix

from . import buildings, nature, props
from .colours import BANK, BLUE_ROOF, LAWN, MEADOW, PATH, SAND, SEA, SLATE
from .shapes import circle, lid, rounded_rectangle, skin, together

FOLDER = "Assets/Tools/Hamlet"
WALL_RADIUS = 3.25
# Name, building, x, z and yaw.
BUILDINGS = (
    ("Hall", buildings.hall(), 0.3, 2.3, 6),
    ("Keep", buildings.keep(), -0.88, 2.2, -8),
    ("Bakery", buildings.house(SLATE), -1.95, 1.25, -38),
    ("Inn", buildings.house(BLUE_ROOF, storeys=2), 2.0, 1.15, 36),
    ("Smithy", buildings.house(BLUE_ROOF), -2.3, -0.3, -48),
    ("Dairy", buildings.house(SLATE), 2.3, -0.4, 44),
    ("Cottage", buildings.house(BLUE_ROOF), -1.35, -1.85, -18),
    ("WestTower", buildings.tower(0.85), -2.72, -1.78, 0),
    ("EastTower", buildings.tower(0.85), 2.72, -1.78, 0),
    ("Windmill", buildings.mill(), 2.15, 4.75, 18),
)
LANTERNS = ((-0.62, -3.85), (0.62, -3.85), (-0.5, -1.5), (1.35, -0.75), (-1.15, 1.05), (1.15, 1.15), (0.55, -2.3))
# Each plant with its positions and sizes (x, z, size).
PLANTS = (
    (nature.fir, ((-2.7, 4.1, 1.5), (-1.9, 5.1, 1.7), (-3.4, 3.0, 1.2), (-0.9, 5.9, 1.3), (3.75, 2.5, 1.3),
                  (-2.75, -3.55, 1.2), (3.9, 1.4, 1))),
    (nature.tree, ((-1.6, 4.0, 1.15), (0.2, 5.5, 1.2), (-3.85, 1.6, 1.1), (1.6, -1.75, 1), (2.65, -3.45, 1.15),
                   (-2.0, -4.15, 0.95), (3.25, -2.6, 0.9))),
    (nature.bush, ((-1.4, -4.5, 1.1), (-3.85, -0.6, 1.1), (3.85, -0.3, 1), (1.2, -2.3, 0.9),
                   (3.05, 3.9, 1.1), (-3.4, -2.5, 0.9))),
    (nature.rock, ((-0.75, -4.8, 1), (-0.52, -4.92, 0.6), (-3.95, 0.4, 0.9), (1.1, 6.2, 1.1))),
)


def _shore(beyond, y):
    """Returns a ring of points at a distance of `beyond` outside the lawn's edge."""

    def point(x, _, z):
        angle = math.atan2(z, x)
        wave = 1 + 0.022 * math.sin(5 * angle + 1) + 0.016 * math.sin(8 * angle)
        return x * (4.3 * wave + beyond), y, 0.8 + z * (6.1 * wave + beyond)

    return [point(*direction) for direction in circle(1, sides=72)]


def _ground():
    """The layers have slightly different heights, all below y = 0, where the shadows are."""
    lawn = lid(_shore(0, -0.012), LAWN) + skin([_shore(0.04, -0.2), _shore(0, -0.012)], BANK)
    patches = (lid(circle(size, -0.009, 24), MEADOW).scaled(1, 1, 0.8).at(x, 0, z)
               for x, z, size in ((-1.9, 4.3, 1.3), (-2.3, -3.4, 0.8), (2.0, 4.5, 1)))
    yard = lid(circle(WALL_RADIUS, -0.006, 56), SAND)
    paths = (skin([circle(1.38, -0.003, 40), circle(0.92, -0.003, 40)], PATH)
             + lid(rounded_rectangle(0.5, 3.9, 0.25, -0.003), PATH).at(0, 0, -3.05)
             + lid(rounded_rectangle(0.5, 0.9, 0.1, -0.003), PATH).at(0.26, 0, 1.6))
    return lawn + together(patches) + yard + paths


def _shallows():
    """Rings of shallow water around the island. The open sea is the camera's background colour. The outermost ring has
    the same colour and receives shadows."""
    bands = ((0, WHITE, 0.75), (0.16, WHITE, 0.32), (0.55, WHITE, 0.15), (1.15, WHITE, 0), (4, WHITE, 0))
    return together(skin([_shore(outer, -0.2), _shore(inner, -0.2)], mix(SEA, tint, share))
                    for (inner, tint, share), (outer, _, _) in zip(bands, bands[1:]))


def _plants():
    chance = random.Random(1)
    return nature.wheat().turned(yaw=-18).at(1.6, 0, -4.2) + together(
        plant().scaled(size).turned(yaw=chance.uniform(-40, 40)).at(x, 0, z)
        for plant, places in PLANTS for x, z, size in places)


def _thing(name, position=(0, 0, 0), yaw=0, mesh=None, children=(), **components):
    renderer = {"mesh": f"{FOLDER}/{(mesh or name).lower()}.mesh", "material": f"{FOLDER}/Solid.mat"}
    return {"name": name, "position": position, "rotation": (0, yaw, 0),
            "components": {"MeshRenderer": renderer, **components}, "children": children}


def _flat(name):
    thing = _thing(name)
    thing["components"]["MeshRenderer"]["castsShadow"] = False
    return thing


def _template():
    mill_parts = [_thing("Sails", buildings.MILL_HUB, Rotator={"speed": 30}),
                  _thing("Vane", (0, buildings.MILL_CAP_HEIGHT - 0.02, 0), Rotate={})]
    houses = [_thing(name, (x, 0, z), yaw, children=mill_parts if name == "Windmill" else [])
              for name, _, x, z, yaw in BUILDINGS]
    lanterns = [_thing(f"Lantern{number}", (x, 0, z), mesh="Lantern") for number, (x, z) in enumerate(LANTERNS, 1)]
    things = [_flat("Shallows"), _flat("Ground"), _thing("Wall"), _thing("Plants"), _thing("Statue"), *houses, *lanterns]
    return json.dumps({"name": "Hamlet", "children": things}, indent=1)


def files():
    meshes = {"shallows": _shallows(), "ground": _ground(), "wall": buildings.wall(WALL_RADIUS), "plants": _plants(),
              "statue": props.statue(), "sails": buildings.sails(), "vane": buildings.vane(),
              "lantern": buildings.lantern(), **{name.lower(): building.solid() for name, building, *_ in BUILDINGS}}
    for name, solid in meshes.items():
        yield f"{FOLDER}/{name}.mesh", solid.file()
    yield f"{FOLDER}/Hamlet.prefab", _template()
