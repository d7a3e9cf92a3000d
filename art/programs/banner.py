"""The banner of the scene "ActStage": its pole, its cloth, and the cloth's movement, baked for
"Shaders/Act/Baked.shader"."""
import json
import math

from drawing import svg
from drawing.mesh import mesh_file
from drawing.palette import AMBER, PLAYER, WHITE, WOOD
from solids.colours import GRANITE
from solids.shapes import cylinder, sphere

FOLDER = "Assets/Tools/Stage"
POLE, WIDTH, HEIGHT = 1.5, 0.68, 0.62
COLUMNS, ROWS, FRAMES = 17, 5, 24
FRAMES_A_SECOND = 16
REACH = 0.1  # The maximum movement of a vertex along an axis.


def pictures():
    yield f"{FOLDER}/pole.mesh", _pole().file()
    yield f"{FOLDER}/cloth.mesh", _cloth()
    yield f"{FOLDER}/cloth.svg", _emblem()
    yield f"{FOLDER}/waving.svg", _baked()
    yield f"{FOLDER}/Cloth.mat", json.dumps({
        "shader": "Act/Baked", "textures": {"_MainTex": f"{FOLDER}/cloth.png", "_Frames": f"{FOLDER}/waving.png"},
        "floats": {"_Reach": REACH, "_Folds": 0.2}, "vectors": {"_Grid": [COLUMNS, ROWS, 0, 0]}})
    yield f"{FOLDER}/Banner.prefab", json.dumps(_template(), indent=1)


def _template():
    def solid(mesh, material):
        return {"MeshRenderer": {"mesh": f"{FOLDER}/{mesh}.mesh", "material": material}}

    waving = {"speed": FRAMES_A_SECOND, "anim": {"datas": [{"name": "cast_hit", "index": 0, "length": FRAMES}]}}
    return {"name": "Banner", "components": solid("pole", "Assets/Tools/Hamlet/Solid.mat"), "children": [
        {"name": "Cloth", "position": [0.02, POLE - HEIGHT - 0.05, 0],
         "components": {**solid("cloth", f"{FOLDER}/Cloth.mat"), "BakeAnim": waving}},
        {"name": "Shadow", "position": [0, 0.01, -0.02], "rotation": [90, 0, 0], "scale": [1.4, 2.6, 1],
         "components": {"SpriteRenderer": {"sprite": "Assets/Soldiers/shadow.png", "sortingOrder": -10}}}]}


def _pole():
    return (cylinder(0.14, 0.08, GRANITE, top=0.11, sides=24) + cylinder(0.024, POLE, WOOD, sides=10)
            + sphere(0.052, AMBER).at(0, POLE + 0.03, 0))


def _grid():
    """Returns the uv coordinates of the cloth's vertices, row by row from the bottom."""
    return [(column / (COLUMNS - 1), row / (ROWS - 1)) for row in range(ROWS) for column in range(COLUMNS)]


def _cloth():
    corners = (row * COLUMNS + column for row in range(ROWS - 1) for column in range(COLUMNS - 1))
    triangles = [triangle for corner in corners for triangle in ((corner, corner + COLUMNS, corner + COLUMNS + 1),
                                                                 (corner, corner + COLUMNS + 1, corner + 1))]
    return mesh_file([(u * WIDTH, v * HEIGHT, 0) for u, v in _grid()], triangles, uvs=_grid())


def _emblem():
    """A crown on a flag with two tips. Has the proportions of the foreshortened cloth on the screen, so that the crown
    is not distorted there."""
    return svg.document(
        120, 78,
        svg.path("M0,2 H115 Q119,2 116,6 L96,39 L116,72 Q119,76 115,76 H0 Z", svg.lit(PLAYER.main)),
        svg.rectangle(0, 2, 9, 74, WHITE),
        svg.path("M31,54 L27,26 L41,37 L52,20 L63,37 L77,26 L73,54 Z", svg.lit(AMBER), stroke=svg.lit(AMBER),
                 stroke_width=4, stroke_linejoin="round"),
        data_scale=2)


def _offset(u, v, phase):
    """A wave that moves from the pole to the tip and becomes larger on its way."""
    wave, freedom = phase - 1.35 * math.tau * u + 0.9 * v, u ** 0.7
    return (-0.02 * u * (1 + math.cos(2 * wave)), 0.02 * freedom * math.sin(wave + 1) - 0.05 * u * u,
            0.075 * freedom * math.sin(wave))


def _baked():
    def texel(frame, index, u, v):
        channels = (round(128 + 127 * way / REACH) for way in _offset(u, v, math.tau * frame / FRAMES))
        row, column = divmod(index, COLUMNS)
        return svg.rectangle(column, (FRAMES - frame) * ROWS - 1 - row, 1, 1, "#{:02X}{:02X}{:02X}".format(*channels))

    texels = (texel(frame, index, *uv) for frame in range(FRAMES) for index, uv in enumerate(_grid()))
    return svg.document(COLUMNS, FRAMES * ROWS, *texels, data_scale=1)
