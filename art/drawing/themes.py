"""A small landscape for the pictures on cards: the lawn in summer and with frost."""
import random
from typing import NamedTuple

from . import svg
from .landscape import cloud, fir, land
from .palette import WHITE

# Horizontal position relative to the picture's width, and size.
FIRS = ((0.07, 0.62), (0.16, 0.8), (0.28, 0.5), (0.74, 0.54), (0.86, 0.84), (0.95, 0.64))


class Theme(NamedTuple):
    sky: str
    sun: str
    far: str
    middle: str
    near: str
    trees: str
    snows: bool = False


LAWN = Theme("#BDE6F2", "#FFF6D2", "#A6D5C4", "#BFE8AE", "#A5DDA6", "#66B48F")
FROST = Theme("#C9DCF3", WHITE, "#B4CDE6", "#EEF5FB", "#DCE9F5", "#86AFCB", snows=True)


def picture(theme, width, height, *soldiers):
    """Returns the landscape with rounded corners and the soldiers in front of it."""

    def hill(colour, haze, *crest):
        """The crest is a smooth curve through four points, relative to the picture's size."""
        start, pull, middle, end = (f"{svg.number(x * width)},{svg.number(y * height)}" for x, y in crest)
        return land(f"M{start} Q{pull} {middle} T{end} L{width},{height} 0,{height} Z", colour, haze)

    scenery = (
        svg.rectangle(0, 0, width, height, theme.sky),
        *(svg.circle(width / 2, height * 0.56, height * size, theme.sun, opacity=glow)
          for size, glow in ((0.44, 0.35), (0.3, 0.7))),
        cloud(width * 0.7, height * 0.15, 0.5, 0.8), cloud(width * 0.9, height * 0.33, 0.36, 0.7),
        hill(theme.far, 0.22, (0, 0.56), (0.25, 0.43), (0.5, 0.56), (1, 0.52)),
        *(fir(width * across, height * 0.63, size * height / 230, theme.trees) for across, size in FIRS),
        hill(theme.middle, 0.5, (0, 0.62), (0.3, 0.54), (0.6, 0.62), (1, 0.59)),
        hill(theme.near, 0.5, (0, 0.82), (0.3, 0.74), (0.6, 0.81), (1, 0.78)),
        *(_snow(width, height) if theme.snows else ()),
    )
    frame = svg.element("clipPath", svg.rectangle(0, 0, width, height, "none", corner=35), id="frame")
    return svg.document(width, height, frame, svg.group(*scenery, clip_path="url(#frame)"), *soldiers)


def _snow(width, height):
    chance = random.Random(width + height)
    for _ in range(width * height // 3000):
        yield svg.circle(chance.uniform(0, width), chance.uniform(0, height), chance.uniform(1.6, 4), WHITE, opacity=0.9)
