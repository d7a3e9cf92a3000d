"""The collection's cards, and the backgrounds on which a soldier is shown."""
from .. import svg
from ..palette import BLUE, INK, WHITE, mix
from .parts import centred, clipped, line, rays
from .shop import monkey_sign


def pictures():
    return {
        "monkey_sign": centred(48, 32, monkey_sign(0, 0, 1.05, BLUE, WHITE)),
        "card_mat": _card_mat(),
        "card_window": svg.document(148, 146, line(_rounded(4, 4, 140, 138, 23), WHITE, 1.5)),
        "arrow": centred(72, 82, svg.circle(0, 5, 36, mix(WHITE, INK, 0.3)), svg.circle(0, 0, 36, WHITE),
                         line("M-6,-12 L6,0 -6,12", INK, 8.5)),
    }


def stage(colour):
    scenery = (svg.rectangle(-308, -256, 616, 512, svg.lit(mix(colour, WHITE, 0.55))),
               rays(640, 16, WHITE, opacity=0.3), svg.circle(0, 10, 186, WHITE, opacity=0.4),
               svg.ellipse(0, 238, 420, 74, mix(colour, WHITE, 0.3)))
    return centred(616, 512, clipped(svg.rectangle(-308, -256, 616, 512, "none", corner=38), *scenery), data_scale=1)


def _card_mat():
    """A frame of paper that covers the edge of the picture."""
    return svg.document(148, 184, svg.path(_rounded(0, 0, 148, 184, 27) + _rounded(4, 4, 140, 138, 23), WHITE,
                                           fill_rule="evenodd"))


def _rounded(x, y, width, height, corner):
    across, down, arc = width - 2 * corner, height - 2 * corner, f"a{corner},{corner} 0 0 1"
    return (f"M{x + corner},{y} h{across} {arc} {corner},{corner} v{down} {arc} {-corner},{corner} "
            f"h{-across} {arc} {-corner},{-corner} v{-down} {arc} {corner},{-corner} Z ")
