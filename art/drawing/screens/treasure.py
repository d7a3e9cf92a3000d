"""Coins, gems and the blue chest. The chest's bottom is at the origin."""
from .. import svg
from ..palette import AMBER, BLUE, INK, VIOLET, WHITE, mix
from .parts import line

DEEP_BLUE = mix(BLUE, INK, 0.28)


def pictures():
    """The chest is split into layers of the same size, so that its lid can move."""
    layers = {"chest_inside": _shadow() + _inside(), "chest_coins": _few_coins(), "chest_lid": _lid(),
              "chest_front": _front(), "chest_full": full_chest()}
    return {name: svg.document(140, 120, svg.placed(70, 103, 1, layer), data_scale=2.5)
            for name, layer in layers.items()}


def coin(x, y, radius):
    return svg.placed(x, y, radius / 16, svg.circle(0, 0, 16, "#D98200"), svg.circle(0, -1.2, 14.6, svg.lit(AMBER)),
                      svg.circle(0, -1.2, 10.6, "#FFC84F"), line("M-5,-5.5 Q-5.5,3 5.5,3", "#FFF6D8", 5),
                      line("M-5,-7.6 L-4.4,-10", "#C87A00", 2.6))


def gem(x, y, radius):
    stone = svg.path("M-9,-13 L9,-13 16,-3 0,15 -16,-3 Z", svg.lit(VIOLET), stroke=VIOLET, stroke_width=2,
                     **svg.ROUND_ENDS)
    return svg.placed(x, y, radius / 16, stone, svg.path("M-9,-13 L-6,-3 0,-13 6,-3 9,-13 Z", "#C9B8FF"),
                      svg.path("M-6,-3 L6,-3 0,15 Z", "#AE93FF"))


def full_chest():
    lid = svg.path("M-52,-46 L-46,-84 Q-44,-92 -36,-92 L36,-92 Q44,-92 46,-84 L52,-46 Z", svg.lit(DEEP_BLUE))
    hollow = svg.path("M-42,-50 L-38,-78 Q-37,-82 -33,-82 L33,-82 Q37,-82 38,-78 L42,-50 Z", mix(DEEP_BLUE, INK, 0.4))
    heap = ((-32, -48, 13), (32, -48, 13), (-10, -55, 15), (17, -57, 15), (2, -68, 14), (-24, -62, 11), (30, -64, 10))
    return _shadow() + lid + hollow + "".join(coin(*place) for place in heap) + _front()


def _shadow():
    return svg.ellipse(0, 2, 64, 13, "#1D3A5A", opacity=0.24)


def _inside():
    return svg.rectangle(-47, -80, 94, 42, mix(DEEP_BLUE, INK, 0.45), corner=14)


def _few_coins():
    return "".join(coin(x, -50, radius) for x, radius in ((-33, 10), (-14, 11), (6, 11), (25, 11), (39, 7)))


def _lid():
    return (svg.path("M-54,-44 L-54,-56 Q-54,-84 -26,-84 L26,-84 Q54,-84 54,-56 L54,-44 Z", svg.lit(BLUE))
            + svg.path("M-35,-83 L-22,-84 -22,-44 -35,-44 Z M35,-83 L22,-84 22,-44 35,-44 Z", mix(BLUE, WHITE, 0.45))
            + svg.rectangle(-54, -49, 108, 6, mix(DEEP_BLUE, INK, 0.2), corner=3))


def _front():
    return (svg.path("M-54,-46 L54,-46 51,-6 Q50,0 44,0 L-44,0 Q-50,0 -51,-6 Z", svg.lit(DEEP_BLUE))
            + svg.path("M-35,-46 L-22,-46 -22,0 -34,0 Z M35,-46 L22,-46 22,0 34,0 Z", mix(BLUE, WHITE, 0.25))
            + svg.rectangle(-13, -53, 26, 27, svg.lit(AMBER), corner=8) + svg.circle(0, -42, 4.5, INK)
            + svg.rectangle(-2, -42, 4, 9, INK, corner=2))
