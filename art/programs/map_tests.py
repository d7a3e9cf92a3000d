"""The parts of the city in CityLODTest. They use pictures of the world map."""
import json

from world import buildings, settlements
from world.buildings import WALL_RADIUS

WALL = "Assets/Vt6/Res/Map/Building/WallCity/Wall_test.prefab"
BUILDING = "Assets/Res/map/world_map/building/building_{0}/building_{0}_rescale.prefab"

# For each house number: the picture, and the additional space that the house needs at the greatest camera height of the
# city. Later houses are hidden first.
_HOUSES = {16: (buildings.house("red"), 0), 17: (buildings.house("red", 2), 0.2), 18: (buildings.house("grey"), 0.5),
           19: (buildings.MILL, 0.8)}
_MAIN_BUILDING = 10
# Relative to the radius of the wall.
_PLOTS = ((-0.66, 0.16), (0.42, 0.56), (-0.42, 0.56), (-0.52, -0.36), (0.66, 0.16), (0.54, -0.36), (0.24, -0.66))
_PALACE_PLOT = (0, 0.12)


def pictures():
    make = settlements.Templates()
    yield WALL, json.dumps(_wall(make))
    yield BUILDING.format(_MAIN_BUILDING), json.dumps(settlements.palace(make, "red"))
    for order, (number, (picture, more_room)) in enumerate(_HOUSES.items()):
        yield BUILDING.format(number), json.dumps(settlements.house(make, picture, order, 0, 0, more_room))


def _wall(make):
    def marker(name, plot):
        return {"name": name, "position": [round(plot[0] * WALL_RADIUS, 3), 0, round(plot[1] * WALL_RADIUS, 3)]}

    markers = [marker("startPos", _PALACE_PLOT), *(marker(f"building{number}", plot) for number, plot in enumerate(_PLOTS))]
    wall = settlements.wall(make, "red")
    wall["children"] += [{"name": "Helper", "children": markers},
                         {"name": "Decoration", "children": [*settlements.garden_trees(make), settlements.streets(make)]}]
    return wall
