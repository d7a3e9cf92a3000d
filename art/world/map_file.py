"""Writes the map file and its terrain LOD file in the format that src/map/file reads."""
import gzip
import math
import struct
from typing import NamedTuple

_MAJOR, _MINOR = 1, 17
_GRID_LAYER, _MODEL_LAYER, _TERRAIN_LAYER, _LOD_LAYER, _COMPLEX_GRID_LAYER = 1, 2, 6, 9, 15
_RAILWAY_LAYER, _BORDER_LAYER, _RIVER_LAYER = 8, 10, 13
_FULL_TILE = 15
# When the zoom increases, a level starts at its own zoom plus this threshold. When the zoom decreases, the level ends
# at its own zoom.
_THRESHOLD = 0.02
PITCH = 45
_FACING_THE_CAMERA = (math.sin(math.radians(PITCH / 2)), 0, 0, math.cos(math.radians(PITCH / 2)))
_DECORATION = struct.Struct("<i3f?4f?3fiB")


def _pack(form, *values):
    return struct.pack("<" + form, *values)


def _text(text):
    return _pack("i", len(text.encode())) + text.encode()


def _list(items):
    items = list(items)
    return _pack("i", len(items)) + b"".join(items)


_NONE = _list(())


def template(number, path, footprint, levels=None, variants=()):
    """With `levels` the template is a tile: a list of `Planted` for each level."""
    x1, z1, x2, z2 = footprint
    children = _list(_list(map(_child, level)) for level in levels) if levels else b""
    return (_pack("i6f", number, x1, 0, z1, x2, 0, z2) + _text(path) + _pack("?", bool(levels)) + children
            + _list(map(_text, variants)) + _list(_pack("i", level) for level in range(len(variants)))
            + _pack("?", False))


def variant(stem, level):
    return f"{stem}_lod{level}.prefab"


def varied_template(number, stem, levels, footprint):
    """Returns a template with a `variant` for each level."""
    return template(number, variant(stem, 0), footprint, variants=[variant(stem, level) for level in range(levels)])


def lying(mesh, material, order):
    """Returns the components of a flat object."""
    return {"MeshRenderer": {"mesh": mesh, "material": material, "sortingOrder": order}}


def strip(sections):
    """Returns the triangles of a ribbon that has a left and a right corner at each section."""
    return [triangle for left in range(0, 2 * sections - 2, 2)
            for triangle in ((left, left + 2, left + 1), (left + 1, left + 2, left + 3))]


def _child(thing):
    x1, z1, x2, z2 = thing.plant.footprint(thing.size)
    return (_text(thing.plant.template) + _pack("4f", thing.x + x1, thing.z + z1, thing.x + x2, thing.z + z2)
            + _text(thing.tag) + _pack("10f", thing.x, 0, thing.z, *[thing.size] * 3, *_FACING_THE_CAMERA))


def _layer(kind, number, name, body, zooms, corner=0, hidden_from=math.inf, details=None):
    levels = _list(_pack("2f?i", zoom, _THRESHOLD if zoom else 0, zoom >= hidden_from, details[zoom] if details else 0)
                   for zoom in zooms)
    return _pack("2i", kind, number) + _text(name) + _pack("3f", corner, 0, corner) + body + levels


def _grid(count, size):
    return _pack("2i2f", count, count, size, size)


def _cells(count):
    return ((column, row) for row in range(count) for column in range(count))


def ground_layer(numbers, corner, count, size, zooms):
    tiles = b"".join(_pack("4i", next(numbers), 0, 0, _FULL_TILE) for _ in _cells(count))
    return _layer(_TERRAIN_LAYER, next(numbers), "LayerGround", _grid(count, size) + tiles, zooms, corner)


def front_layer(numbers, count, size, templates_by_cell, zooms):
    def tile(cell):
        if cell not in templates_by_cell:
            return _pack("i", 0)
        x, z = ((part + 0.5) * size for part in cell)
        return _pack("i3f3?i", next(numbers), x, 0, z, True, True, True, templates_by_cell[cell])

    rectangles = _pack("i", 0)
    return _layer(_GRID_LAYER, next(numbers), "LayerFront",
                  _grid(count, size) + rectangles + b"".join(map(tile, _cells(count))), zooms)


def decoration_layer(numbers, count, size, things, templates_by_name, hidden_from):
    records = _list(_DECORATION.pack(next(numbers), x, 0, z, False, *_FACING_THE_CAMERA, False, scale, scale, scale,
                                     templates_by_name[plant.name], 1) for plant, x, z, scale, _ in things)
    return _layer(_COMPLEX_GRID_LAYER, next(numbers), "LayerDecoration", _grid(count, size) + records, (0, hidden_from),
                  hidden_from=hidden_from)


def river_layer(numbers, size, pieces, details):
    """A piece is (x, z, template). `details` maps the zoom at which each level starts to the shader's detail."""
    records = _list(_pack("i3fi", next(numbers), x, 0, z, number) for x, z, number in pieces)
    return _layer(_RIVER_LAYER, next(numbers), "LayerRiver", _pack("2f", size, size) + records, details, details=details)


def _model(number, template_number, x, z, angle=0, scale=1):
    """`angle` rotates the model from +x towards +z."""
    return _pack("i3f?4f?3fi", number, x, 0, z, False, 0, -math.sin(angle / 2), 0, math.cos(angle / 2), False,
                 *[scale] * 3, template_number)


class RailObject(NamedTuple):
    template: int
    x: float
    z: float
    angle: float
    rail: int
    # An object without a segment, such as a bridge, has the type "tunnel" and is always visible.
    segment: int = -1


def railway_layer(numbers, size, objects, zooms, rails, width, length, segment_length):
    """At the last level, the first segment of each rail represents the whole rail."""
    groups = [next(numbers) for _ in range(rails)]
    numbered = [(next(numbers), thing) for thing in objects]
    records = _list(_model(number, *thing[:4]) + _pack("i?3i", thing.segment < 0, thing.segment == 0,
                                                       groups[thing.rail] if thing.segment >= 0 else 0, *thing[4:])
                    for number, thing in numbered)
    leaders = _list(_pack("i?2i", groups[thing.rail], True, number, len(zooms) - 1)
                    for number, thing in numbered if thing.segment == 0)
    return (_layer(_RAILWAY_LAYER, next(numbers), "LayerRailway", _pack("2f", size, size) + records, zooms) + leaders
            + _pack("i6f", rails, width, length, size / 2, 0, size / 2, segment_length))


def border_layer(numbers, size, template_number, pieces, zooms, first_far_level):
    """A piece is (x, z, scale, whether it is drawn at the far levels)."""
    records = _list(_model(next(numbers), template_number, x, z, scale=scale) + _pack("?", is_far)
                    for x, z, scale, is_far in pieces)
    return (_layer(_BORDER_LAYER, next(numbers), "LayerCircleBorder", _pack("2f", size, size) + records, zooms)
            + _pack("i", first_far_level))


def dynamic_layer(numbers, size, zooms):
    return _layer(_MODEL_LAYER, next(numbers), "LayerDynamicObject", _pack("2f", size, size) + _NONE, zooms)


def lod_layer(numbers, size, zooms):
    return _layer(_LOD_LAYER, next(numbers), "LayerLOD", _pack("2f", size, size), zooms)


def _mesh(mesh):
    return _list(_pack("3f", *vertex) for vertex in mesh.vertices) + _list(_pack("i", index) for index in mesh.indices)


def obstacles(count, size, templates_by_cell, meshes_by_template, land, camera_collider):
    default_material = _text("")
    return b"".join((_pack("2f", size, size), _list(_pack("i", templates_by_cell.get(cell, 0)) for cell in _cells(count)),
                     _list(_pack("i", number) + _mesh(mesh) for number, mesh in meshes_by_template.items()),
                     default_material, default_material, _mesh(land), _pack("?", True), _mesh(camera_collider)))


def whole(size, heights, border_height, data_folder, templates, ground_tile, layers, in_the_way):
    """`heights` are the camera heights at the zooms 0, 1, 2 and so on; the last one is the maximum height."""
    ground_types = _list([_list(map(_text, [""] * _FULL_TILE + [ground_tile]))])
    camera = _pack("7f?2f", 0, heights[0], 0, *_FACING_THE_CAMERA, False, 0, 30)
    plain = b"".join((
        _pack("2i2f", _MAJOR, _MINOR, heights[0], heights[-1]), _text(data_folder), _list(templates), ground_types,
        camera, _pack("3f?", size, size, border_height, True), _list(layers),
        _list(_pack("f", height) for height in heights[:-1]), in_the_way))
    packed = gzip.compress(plain, compresslevel=4, mtime=0)
    return _text("comp") + _pack("2i", len(plain), len(packed)) + packed


def far_levels(levels):
    """A level is (minimum camera height, tiles per side of a block, blocks). The blocks are rows of (x, z, template
    path)."""
    paths = list(dict.fromkeys(path for *_, rows in levels for row in rows for *_, path in row))
    grids = (_pack("2i", len(rows), len(rows[0]))
             + b"".join(_pack("3fi", x, 0, z, paths.index(path)) for row in rows for x, z, path in row)
             for *_, rows in levels)
    below = [1] + [tiles for _, tiles, _ in levels]
    settings = (_pack("f2i", height, tiles // finer, tiles) for (height, tiles, _), finer in zip(levels, below))
    return _list(map(_text, paths)) + _list(grids) + _list(settings)
