"""The template of the clouds, and of their shadows: the shader draws a cloud near the ground as a shadow."""
import json

from drawing import svg
from drawing.palette import WHITE

from .map_file import PITCH

_FOLDER = "Assets/Res/Map/MapCloud"
# Each shape consists of rounded bars: left, top, width and height.
_SHAPES = (((-60, -16, 120, 32), (-28, -38, 62, 46)),
           ((-72, -14, 144, 30), (-48, -30, 46, 36), (-16, -42, 60, 50)),
           ((-44, -12, 88, 28), (-26, -30, 46, 38)),
           ((-76, -10, 124, 26), (-52, -34, 56, 44), (-10, -22, 40, 30), (56, -2, 24, 18)))


def files():
    yield f"{_FOLDER}/Clouds.spriteatlas", "{}"
    for number, bars in enumerate(_SHAPES):
        drawing = (svg.rectangle(*bar, WHITE, corner=bar[3] / 2) for bar in bars)
        yield f"{_FOLDER}/cloud{number}.svg", svg.document(168, 68, svg.placed(82, 47, 1, *drawing), data_scale=2.5,
                                                           data_pixels_per_unit=54)
    yield f"{_FOLDER}/Cloud.mat", json.dumps({"shader": "Map/Cloud"})
    life = {"FadeInTime": 1.2, "DurationTimeRandom": [3, 6], "FadeOutTime": 1.5, "MoveSpeedRandom": [0.08, 0.2],
            "SpriteList": [f"{_FOLDER}/cloud{number}.png" for number in range(len(_SHAPES))]}
    yield f"{_FOLDER}/cloud_a.prefab", json.dumps({"name": "Cloud", "rotation": [PITCH, 0, 0], "components": {
        "SpriteRenderer": {"material": f"{_FOLDER}/Cloud.mat", "color": "#FFFFFF00", "castsShadow": False},
        "MapCloud": life}})
