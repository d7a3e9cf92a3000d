"""The quiet world behind the soldiers: no contours, pale colours. Plants stand on (x, y)."""
from . import svg
from .palette import GROUND_SHADOW, WHITE, mix


def land(outline, colour, haze=0.22):
    """A layer of ground, paler along its upper edge."""
    return svg.path(outline, svg.gradient(mix(colour, "#F2FBE6", haze), colour, reach=55))


def sun(x, y):
    return (svg.circle(x, y, 150, "#FFF6D2", opacity=0.3) + svg.circle(x, y, 100, "#FFF6D2", opacity=0.5)
            + svg.circle(x, y, 62, "#FFF8DC"))


def cloud(x, y, scale, opacity):
    base, top = svg.rectangle(-60, -16, 120, 32, WHITE, corner=16), svg.rectangle(-28, -38, 62, 46, WHITE, corner=23)
    return svg.placed(x, y, scale, base, top, opacity=opacity)


def dust(x, y, scale, opacity):
    """What a runner leaves behind."""
    balls = (svg.circle(*ball, WHITE) for ball in ((-13, 0, 9), (0, -6, 12), (13, 0, 8), (2, 3, 9)))
    return svg.placed(x, y, scale, *balls, opacity=opacity)


def fir(x, y, scale, colour):
    trunk = svg.rectangle(-5, -28, 10, 30, mix("#9A7358", colour, 0.25), corner=4)
    lower = "M0,-58 Q4,-58 30,-24 Q32,-16 24,-15 L-24,-15 Q-32,-16 -30,-24 Q-4,-58 0,-58 Z"
    upper = "M0,-98 Q4,-98 24,-54 Q26,-46 19,-45 L-19,-45 Q-26,-46 -24,-54 Q-4,-98 0,-98 Z"
    return svg.placed(x, y, scale, _plant_shadow(), trunk, _foliage(lower, upper, colour))


def bush(x, y, scale, colour):
    behind, in_front = svg.oval_outline(-14, -9, 20, 15), svg.oval_outline(10, -13, 22, 19)
    return svg.placed(x, y, scale, _plant_shadow(), _foliage(behind, in_front, colour))


def _plant_shadow():
    return svg.ellipse(0, 0, 30, 9, GROUND_SHADOW, opacity=0.2)


def _foliage(behind, in_front, colour):
    return svg.path(behind, svg.lit(mix(colour, "#2B6E74", 0.22))) + svg.path(in_front, svg.lit(colour))
