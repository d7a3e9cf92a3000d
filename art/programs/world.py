"""The world map: the map file, the far levels of the ground, and all assets that they use."""
import collections
import itertools
import json

from drawing.mesh import mesh_file
from world import clouds, geography, map_file, obstacles, places, planting, plants, railway, ring, rivers
from world.geography import CELL, SIZE

FOLDER = "Assets/Res/Map"
DATA = f"{FOLDER}/MapData"
GROUND = f"{FOLDER}/MapGround"

# The camera heights at the zooms 0, 1, 2 and so on. The first and the last must match the minimum and the maximum in
# the camera settings.
HEIGHTS = (10, 20, 40, 60, 170, 480, 1400, 3400, 6500)
FRONT_ZOOMS = (0, 3, 4, 5, 6)
DECORATIONS_END_AT = 3
# Zoom, ground tiles per side of a block, and height of the drawn trees.
FAR_LEVELS = ((6, 4, 62), (7, 8, 170))

# The ground is larger than the map, so that it includes the shallow water.
TILE, MARGIN = 180, 720
TILES = (SIZE + 2 * MARGIN) // TILE
GROUND_ORDER = -100
DECORATION_CELL = 20


def pictures():
    clearings, clusters = geography.settle()
    yield from places.files(clusters, clearings, f"{DATA}/places.bytes")
    yield from plants.files()
    yield from _ground()
    yield from _far_levels()
    yield f"{DATA}/navMesh.asset", obstacles.nav_mesh(clusters[0])
    yield from clouds.files()
    yield from _map(planting.Planting(clearings, clusters))


def _map(planted):
    numbers = itertools.count(1)
    plant_numbers = {plant.name: next(numbers) for plant in plants.ALL}
    tile_numbers = {tile.name: next(numbers) for tile in planted.tiles}
    templates = [map_file.template(plant_numbers[plant.name], plant.template, plant.footprint(1)) for plant in plants.ALL]
    templates += (map_file.template(tile_numbers[tile.name], f"{FOLDER}/Tiles/{tile.name}.prefab",
                                    (-CELL / 2, -CELL / 2, CELL / 2, CELL / 2), tile.levels) for tile in planted.tiles)
    cells = {cell: tile_numbers[tile.name] for cell, tile in planted.cells.items()}
    layers = [
        map_file.ground_layer(numbers, -MARGIN, TILES, TILE, (0, *(zoom for zoom, *_ in FAR_LEVELS))),
        map_file.front_layer(numbers, SIZE // CELL, CELL, cells, FRONT_ZOOMS),
        map_file.dynamic_layer(numbers, SIZE, places.ENTITY_ZOOMS),
        map_file.lod_layer(numbers, SIZE, range(len(HEIGHTS) - 1)),
        map_file.decoration_layer(numbers, SIZE // DECORATION_CELL, DECORATION_CELL, planted.decorations, plant_numbers,
                                  DECORATIONS_END_AT)]
    in_the_way = map_file.obstacles(SIZE // CELL, CELL, cells,
                                    {tile_numbers[tile.name]: obstacles.of_tile(tile) for tile in planted.tiles},
                                    obstacles.of_land(), obstacles.camera_collider())
    for files, more_templates, layer in (part.build(numbers) for part in (rivers, railway, ring)):
        yield from files
        templates += more_templates
        layers.append(layer)
    yield f"{DATA}/mapData.bytes", map_file.whole(SIZE, HEIGHTS, 8, DATA, templates, f"{GROUND}/Tile.prefab", layers,
                                                  in_the_way)


def _square(name, least, greatest):
    """Returns the path and the bytes of a mesh for `_lying`."""
    corners = [(least, 0, least), (least, 0, greatest), (greatest, 0, greatest), (greatest, 0, least)]
    return f"{GROUND}/{name}.mesh", mesh_file(corners, ((0, 1, 2), (0, 2, 3)))


def _lying(name):
    return map_file.lying(f"{GROUND}/{name}.mesh", f"{GROUND}/Ground.mat", GROUND_ORDER)


def _ground():
    vectors = {"_Island": (*geography.CENTRE, geography.RADIUS, 0)}
    for land, circles in geography.REGIONS.items():
        for part, values in zip(("X", "Z", "Radius"), zip(*circles)):
            vectors[f"_{land.value.title()}{part}"] = (*values, 0)
    yield f"{GROUND}/Ground.mat", json.dumps({"shader": "Map/Ground", "vectors": vectors})
    yield _square("Tile", 0, TILE)
    yield f"{GROUND}/Tile.prefab", json.dumps({"name": "Tile", "components": _lying("Tile")})


def _far_levels():
    levels = []
    for zoom, tiles, tree_size in FAR_LEVELS:
        name, side = f"Block{tiles}", tiles * TILE
        standing = collections.defaultdict(list)
        for thing in planting.from_afar(tree_size):
            standing[(thing.x + MARGIN) // side, (thing.z + MARGIN) // side].append(thing)

        yield _square(name, -side / 2, side / 2)
        blocks = {}
        rows = [[] for _ in range(TILES // tiles)]
        for row, column in itertools.product(range(len(rows)), repeat=2):
            x, z = (column + 0.5) * side - MARGIN, (row + 0.5) * side - MARGIN
            things = standing[column, row]
            path = f"{GROUND}/{name}_{column}_{row}.prefab" if things else f"{GROUND}/{name}.prefab"
            blocks[path] = {"name": name, "components": _lying(name),
                            "children": [_on_block(number, thing, x, z) for number, thing in enumerate(things)]}
            rows[row].append((x, z, path))
        yield from ((path, json.dumps(block)) for path, block in blocks.items())
        levels.append((HEIGHTS[zoom], tiles, rows))
    yield f"{DATA}/Res/terrain_lod_data.bytes", map_file.far_levels(levels)


def _on_block(number, thing, x, z):
    """The layer rotates each block by 180 degrees, so the objects on it are placed and rotated the opposite way."""
    return {"name": f"{thing.plant.name} {number}", "position": [round(x - thing.x), 0, round(z - thing.z)],
            "rotation": [map_file.PITCH, 180, 0], "scale": [round(thing.size)] * 3,
            "components": plants.renderer(thing.plant)}
