"""The pictures of the box that presents an item: a small lawn, and what stands on it."""
from . import svg
from .landscape import cloud, fir, land
from .soldier import Kind, Level, Soldier, State, standing

WIDTH, HEIGHT = 556, 392
HORIZON = 220
FIRS = ((39, 1.06), (89, 1.36), (156, 0.85), (411, 0.92), (478, 1.43), (528, 1.09))  # x and scale


def stage():
    sun = (svg.circle(WIDTH / 2, HORIZON, radius, "#FFF6D2", opacity=glow) for radius, glow in ((172, 0.35), (118, 0.7)))
    scenery = (
        svg.rectangle(0, 0, WIDTH, HEIGHT, "#BDE6F2"), *sun, cloud(389, 59, 0.5, 0.8), cloud(500, 129, 0.36, 0.7),
        _hill("M0,220 Q139,169 278,220 T556,204", "#A6D5C4", haze=0.22),
        *(fir(x, HORIZON + 27, scale, "#66B48F") for x, scale in FIRS),
        _hill("M0,243 Q167,212 334,243 T556,231", "#BFE8AE", haze=0.5),
        _hill("M0,321 Q167,290 334,318 T556,306", "#A5DDA6", haze=0.5),
    )
    frame = svg.element("clipPath", svg.rectangle(0, 0, WIDTH, HEIGHT, "none", corner=36), id="frame")
    return svg.document(WIDTH, HEIGHT, frame, svg.group(*scenery, clip_path="url(#frame)"))


def king():
    soldier = Soldier(Kind.KING_NANA, state=State.CHEER, level=Level.GOLD)
    return svg.document(360, 360, standing(soldier, 180, 314, 2.5))


def _hill(crest, colour, haze):
    return land(f"{crest} L{WIDTH},{HEIGHT} 0,{HEIGHT} Z", colour, haze)
