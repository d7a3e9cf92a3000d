"""Small shapes that several screens use. Templates set the colour of the white ones."""
import math

from .. import svg
from ..palette import WHITE

PAPER = svg.gradient(WHITE, "#F3F7FB")


def pictures():
    return {
        "round": sliced(30, WHITE),
        "round_lit": sliced(30, svg.gradient(WHITE, "#D3DBE6")),
        "paper": sliced(30, PAPER),
        "disc": centred(160, 160, svg.circle(0, 0, 79.5, WHITE)),
        "ring": centred(144, 144, svg.circle(0, 0, 67, "none", stroke=WHITE, stroke_width=9)),
        "tail": svg.document(32, 18, svg.path("M0,0 H32 L18,16 Q16,18 14,16 Z", WHITE)),
        "rays": centred(512, 512, rays(256, 14, WHITE)),
        "rays_soft": _fading_rays(),
        "halo": _halo(),
        "sparkle": centred(52, 52, svg.path("M0,-26 Q4,-4 26,0 Q4,4 0,26 Q-4,4 -26,0 Q-4,-4 0,-26 Z", WHITE)),
        "confetti": svg.document(14, 8, svg.rectangle(0, 0, 14, 8, WHITE, corner=3)),
    }


def centred(width, height, *children, **attributes):
    """Returns a picture of shapes that are drawn around the origin."""
    return svg.document(width, height, svg.placed(width / 2, height / 2, 1, *children), **attributes)


def sliced(corner, fill):
    side = 2 * corner + 4
    return svg.document(side, side, svg.rectangle(0, 0, side, side, fill, corner), data_border=border(corner))


def border(width):
    return " ".join([str(width)] * 4)


def line(outline, colour, width, **attributes):
    return svg.path(outline, "none", stroke=colour, stroke_width=width, **svg.ROUND_ENDS, **attributes)


def clipped(shape, *children):
    """Can be used only once per picture."""
    return svg.element("clipPath", shape, id="edge") + svg.group(*children, clip_path="url(#edge)")


def rays(length, count, fill, **attributes):
    """Rays that start at the origin."""
    def end(angle):
        return f"{length * math.cos(angle):.1f},{length * math.sin(angle):.1f}"

    angles = (math.tau * ray / count + 0.13 for ray in range(count))
    return svg.path("".join(f"M0,0 L{end(a - 0.11)} {end(a + 0.11)} Z" for a in angles), fill, **attributes)


def _radial(*stops, **attributes):
    steps = (svg.element("stop", offset=at, stop_color=colour, stop_opacity=opacity) for at, colour, opacity in stops)
    return svg.element("radialGradient", *steps, id="radial", **attributes)


def _fading_rays():
    light = _radial((0.7, WHITE, 1), (1, WHITE, 0), gradientUnits="userSpaceOnUse", cx=0, cy=0, r=100)
    return centred(200, 200, light, rays(100, 12, "url(#radial)"))


def _halo():
    light = _radial((0, "#FFE9AE", 0.95), (0.5, "#FFD56B", 0.5), (1, "#FFD56B", 0))
    return centred(128, 128, light, svg.circle(0, 0, 64, "url(#radial)"))
