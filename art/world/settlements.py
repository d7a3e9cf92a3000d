"""The templates of cities and resource spots, which use the components of src/map/buildings."""
import json
import math

from . import buildings
from .buildings import COLOURS, FOLDER, WALL_PIECES, WALL_RADIUS
from .map_file import PITCH

# The camera heights between which buildings grow or are hidden. Must match "building_lod_scale" in the camera settings.
_BAND = {"cameraFovWhenScaleIsOne": 30, "cameraHeightWhenScaleIsBaseScale": 15, "minimumCameraHeight": 15,
         "maximumCameraHeight": 120}
# The lines of marches have the order -20: a city's square covers them, but the ground of a resource spot does not.
_SQUARE_ORDER, _PATCH_ORDER = -15, -30

# x and z relative to the radius of the wall, number of storeys, and the additional space that the house needs at the
# maximum height of the band. Houses are hidden from the last to the first.
_HOUSES = ((-0.66, 0.20, 1, 0), (0.66, 0.20, 1, 0.03), (-0.45, -0.50, 1, 0.01), (0.45, -0.50, 1, 0.04),
           (0.37, 0.60, 2, 0.58), (-0.38, 0.58, 1, 0.8), (0.20, -0.68, 1, 0.2), (-0.20, -0.68, 1, 0.5),
           (0.76, -0.16, 1, 0.2), (-0.76, -0.16, 1, 0.35), (0.50, -0.12, 2, 0), (-0.50, -0.12, 2, 0.1))
_GARDEN_TREES = ((-0.22, -0.34), (0.22, -0.35), (-0.68, -0.42), (0.68, -0.43), (-0.13, 0.72), (0.14, 0.76),
                 (-0.62, 0.52), (0.63, 0.54))
_TOWER_ANGLES = (18, 52, 128, 162)
# The ground, the main building and the objects around it.
SPOTS = {"field": (buildings.FURROWS, buildings.MILL, buildings.HAYSTACK),
         "wood_yard": (buildings.SAWDUST, buildings.LODGE, buildings.LOG_PILE),
         "quarry": (buildings.GRAVEL, buildings.PIT, buildings.BLOCKS)}


class Templates:
    """Creates the objects of templates and collects the pictures that they use."""

    def __init__(self):
        self.pictures = {}

    def standing(self, name, picture, x=0, z=0, size=1, **components):
        return self._showing(name, picture, (x, z), PITCH, size, {}, components)

    def lying(self, name, picture, x=0, z=0, **renderer):
        return self._showing(name, picture, (x, z), 90, 1, renderer, {})

    def _showing(self, name, picture, place, pitch, size, renderer, components):
        self.pictures[picture.name] = picture
        return {"name": name, "position": [round(place[0], 3), 0, round(place[1], 3)], "rotation": [pitch, 0, 0],
                "scale": [size] * 3, "components": {"SpriteRenderer": {"sprite": picture.sprite, **renderer}, **components}}


def files(make):
    yield f"{FOLDER}/Places.spriteatlas", "{}"
    yield f"{FOLDER}/Band.asset", json.dumps({"type": "KeepScaleConfig", "fields": _BAND})
    yield f"{FOLDER}/Fade.asset", json.dumps({"type": "FadeConfig", "fields": {"minCameraHeight": 60, "maxCameraHeight": 115}})
    yield f"{FOLDER}/Fading.mat", json.dumps({"shader": "Map/Fading"})
    yield from ((template_of(f"city_{colour}"), json.dumps(_city(make, colour))) for colour in COLOURS)
    yield from ((template_of(kind), json.dumps(_spot(make, kind))) for kind in SPOTS)


def template_of(name):
    return f"{FOLDER}/{name}.prefab"


def _control(priority, radius, growth, more_room=0):
    """`growth` is the size at the maximum height of the band."""
    return {"config": f"{FOLDER}/Band.asset", "hidePriority": priority, "colliderRadius": radius,
            "increasedColliderRadius": more_room, "objectResourceRadius": radius, "objectGridCount": 2 * radius,
            "objectMaxSizeInGameRadius": radius * growth}


def _city(make, colour):
    houses = (house(make, buildings.house("grey" if number % 3 == 2 and number > 3 else colour, storeys), number,
                    x * WALL_RADIUS, z * WALL_RADIUS, more_room)
              for number, (x, z, storeys, more_room) in enumerate(_HOUSES))
    return {"name": f"city_{colour}", "components": {"CityLODManager": {}},
            "children": [palace(make, colour), *houses, wall(make, colour),
                         {"name": "Trees", "children": garden_trees(make)}, streets(make)]}


def palace(make, colour):
    return make.standing("Palace", buildings.palace(colour), z=0.05, size=1.08,
                         BuildingLODControl=_control(0, 0.42, growth=3.7, more_room=0.4))


def house(make, picture, number, x, z, more_room):
    """Houses with higher numbers are hidden earlier."""
    return make.standing(f"House {number}", picture, x, z, size=0.92,
                         BuildingLODControl=_control(2 + number, 0.22, growth=3, more_room=more_room))


def garden_trees(make):
    return [make.standing(f"Tree {number}", buildings.GARDEN_TREE, x * WALL_RADIUS, z * WALL_RADIUS)
            for number, (x, z) in enumerate(_GARDEN_TREES)]


def streets(make):
    return make.lying("Streets", buildings.STREETS, sortingOrder=_SQUARE_ORDER + 1)


def _on_wall(angle, beyond=0):
    return (WALL_RADIUS + beyond) * math.cos(math.radians(angle)), -(WALL_RADIUS + beyond) * math.sin(math.radians(angle))


def wall(make, colour):
    parts = [make.lying("Shadow", buildings.WALL_SHADOW, sortingOrder=_SQUARE_ORDER - 1),
             {**make.lying("Square", buildings.SQUARE, sortingOrder=_SQUARE_ORDER), "tag": "wall_ground"},
             make.standing("Gate", buildings.gate(colour), *_on_wall(90, beyond=0.05), size=0.9)]
    parts += (make.standing(f"Tower {angle}", buildings.tower(colour), *_on_wall(angle, beyond=0.02), size=0.94)
              for angle in _TOWER_ANGLES)
    for piece in range(WALL_PIECES):
        angle = buildings.wall_angle(piece)
        x, z = _on_wall(angle)
        parts.append(make.lying(f"Piece {piece}", buildings.wall(piece), x, z))
        parts.append({"name": f"Box {piece}", "tag": "wall_collider", "position": [round(x, 3), 0, round(z, 3)],
                      "rotation": [0, angle, 0],
                      "components": {"BoxCollider": {"size": [0.2, 0.6, round(math.tau * WALL_RADIUS / WALL_PIECES, 3)]}}})
    return {"name": "Wall", "components": {"CityWall": {"hidePriority": 1}}, "children": parts}


def _spot(make, kind):
    def control(priority, radius):
        # Limits the growth. Otherwise these buildings would become larger than the palaces.
        return {"config": f"{FOLDER}/Band.asset", "hidePriority": priority, "colliderRadius": radius,
                "mUseDeltaScale": True, "maxDeltaScale": -0.62}

    patch, main, heap = SPOTS[kind]
    ground = make.lying("Ground", patch, sortingOrder=_PATCH_ORDER, material=f"{FOLDER}/Fading.mat")
    ground["components"]["LODFade"] = {"config": f"{FOLDER}/Fade.asset"}
    heaps = (make.standing(f"Heap {number}", heap, x, z, ResourceBuildingLODControl=control(1 + number, 0.17))
             for number, (x, z) in enumerate(((-0.72, -0.55), (0.7, -0.5), (-0.5, 0.42))))
    return {"name": kind, "components": {"ResourceBuildingLODManager": {}},
            "children": [ground, make.standing("mainBuilding", main, 0.25, 0.4, ResourceBuildingLODControl=control(0, 0.3)),
                         *heaps]}
