"""The landscape behind the soldiers, in pale colours without outlines. Plants have their foot at (x, y)."""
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
    """The dust behind a running soldier."""
    balls = (svg.circle(*ball, WHITE) for ball in ((-13, 0, 9), (0, -6, 12), (13, 0, 8), (2, 3, 9)))
    return svg.placed(x, y, scale, *balls, opacity=opacity)


def fir(x, y, scale, colour):
    lower = "M0,-58 Q4,-58 30,-24 Q32,-16 24,-15 L-24,-15 Q-32,-16 -30,-24 Q-4,-58 0,-58 Z"
    upper = "M0,-98 Q4,-98 24,-54 Q26,-46 19,-45 L-19,-45 Q-26,-46 -24,-54 Q-4,-98 0,-98 Z"
    return svg.placed(x, y, scale, _plant_shadow(), _trunk(colour), _foliage(lower, upper, colour))


def tree(x, y, scale, colour):
    behind, in_front = svg.oval_outline(0, -58, 30, 33), svg.oval_outline(-3, -64, 23, 24)
    return svg.placed(x, y, scale, _plant_shadow(), _trunk(colour), _foliage(behind, in_front, colour))


def bush(x, y, scale, colour):
    behind, in_front = svg.oval_outline(-14, -9, 20, 15), svg.oval_outline(10, -13, 22, 19)
    return svg.placed(x, y, scale, _plant_shadow(), _foliage(behind, in_front, colour))


def cactus(x, y, scale, colour):
    arms = svg.path("M-22,-60 V-44 Q-22,-34 -12,-34 H0 M22,-68 V-54 Q22,-44 12,-44 H0", "none",
                    stroke=mix(colour, "#2B6E74", 0.1), stroke_width=13, **svg.ROUND_ENDS)
    return svg.placed(x, y, scale, _plant_shadow(), arms, svg.rectangle(-10, -86, 20, 88, svg.lit(colour), corner=10))


def rock(x, y, scale, colour):
    body = svg.path("M-26,0 Q-30,-14 -16,-24 Q-4,-32 8,-24 Q26,-18 27,-2 Q27,3 0,4 Q-26,4 -26,0 Z", svg.lit(colour))
    top = svg.path("M-16,-22 Q-4,-31 8,-24 Q4,-15 -6,-16 Q-13,-16 -16,-22 Z", mix(colour, WHITE, 0.5))
    return svg.placed(x, y, scale, _plant_shadow(), body, top)


def hill(x, y, scale, colour):
    body = svg.path("M-88,4 Q-70,-52 -20,-58 Q4,-60 22,-42 Q44,-66 62,-30 Q80,-14 90,4 Q0,18 -88,4 Z",
                    svg.lit(mix(colour, "#2B6E74", 0.16)))
    top = svg.path("M-62,-18 Q-46,-54 -20,-58 Q4,-60 22,-42 Q6,-24 -22,-26 Q-48,-26 -62,-18 Z", mix(colour, WHITE, 0.3))
    return svg.placed(x, y, scale, svg.ellipse(0, 2, 92, 17, GROUND_SHADOW, opacity=0.14), body, top)


def peak(x, y, scale, colour):
    body = svg.path("M-72,4 L-16,-96 Q-8,-106 2,-94 L22,-62 L34,-74 Q40,-80 46,-70 L78,4 Q0,18 -72,4 Z", svg.lit(colour))
    snow = svg.path("M-36,-60 L-16,-96 Q-8,-106 2,-94 L18,-68 L6,-58 L-6,-68 L-18,-54 Z"
                    " M28,-67 L34,-74 Q40,-80 46,-70 L54,-52 L44,-56 L36,-50 Z", WHITE)
    return svg.placed(x, y, scale, svg.ellipse(0, 2, 74, 15, GROUND_SHADOW, opacity=0.16), body, snow)


def tuft(x, y, scale, colour):
    blades = "M-5,0 Q-6,-6 -10,-10 M0,0 Q0,-8 1,-15 M5,0 Q7,-6 11,-9"
    return svg.placed(x, y, scale, svg.path(blades, "none", stroke=colour, stroke_width=3.4, **svg.ROUND_ENDS))


def daisies(x, y, scale):
    petals = [svg.circle(*place, 2.7, WHITE) for place in ((0, -3.8), (3.6, -1.2), (2.2, 3.1), (-2.2, 3.1), (-3.6, -1.2))]
    flowers = (svg.placed(*place, *petals, svg.circle(0, 0, 2.2, "#FFDD8E"))
               for place in ((-11, -4, 1), (6, -13, 0.85), (13, 2, 0.7)))
    return svg.placed(x, y, scale, *flowers, opacity=0.9)


def _trunk(colour):
    return svg.rectangle(-5, -28, 10, 30, mix("#9A7358", colour, 0.25), corner=4)


def _plant_shadow():
    return svg.ellipse(0, 0, 30, 9, GROUND_SHADOW, opacity=0.2)


def _foliage(behind, in_front, colour):
    return svg.path(behind, svg.lit(mix(colour, "#2B6E74", 0.22))) + svg.path(in_front, svg.lit(colour))
