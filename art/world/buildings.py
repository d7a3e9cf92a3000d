"""The pictures of cities, resource spots and far signs. Upright objects have their foot at the origin. Flat ones are
drawn as seen from above, with y towards the viewer."""
import math
from typing import NamedTuple

from drawing import landscape, svg
from drawing.palette import AMBER, ENEMY, GROUND_SHADOW, INK, PLAYER, WHITE, WOOD, mix
from drawing.screens.shop import monkey_sign

from . import plants
from .geography import CITY_RADIUS

FOLDER = "Assets/Res/Map/Places"
PIXELS_PER_UNIT = 100
# The main colour and the darker one.
COLOURS = {"blue": (PLAYER.main, PLAYER.dark), "red": (ENEMY.main, ENEMY.dark), "grey": ("#A9B9C9", "#8496AA")}
WALL_RADIUS = CITY_RADIUS - 0.07
WALL_PIECES = 12

_PLASTER, _STONE, _PALE_STONE, _GLASS, _DOOR = "#FBF3E2", "#E9E2D2", "#EFEADD", "#8FC4E8", mix(WOOD, INK, 0.15)
_STRAW, _TIMBER, _CUT_WOOD, _GRANITE = "#EFCB6B", "#B08463", "#F0D9AE", "#B4C2CB"


class Picture(NamedTuple):
    name: str
    # Left, top, right and bottom, relative to the point that is placed on the map.
    box: tuple
    drawing: str
    pixels: float = 1.75
    # Objects among the trees use the atlas of the trees. Otherwise each house would need its own draw call. All other
    # pictures are in `FOLDER`, because the atlas of the trees must fit on one page.
    folder: str = plants.FOLDER

    @property
    def sprite(self):
        return f"{self.folder}/{self.name}.png"

    def file(self):
        left, top, right, bottom = self.box
        across, tall = right - left, bottom - top
        return f"{self.folder}/{self.name}.svg", svg.document(
            across, tall, svg.placed(-left, -top, 1, self.drawing), data_scale=self.pixels,
            data_pivot=f"{-left / across:.4f} {bottom / tall:.4f}", data_pixels_per_unit=PIXELS_PER_UNIT)


def _shadow(across, deep):
    return svg.ellipse(0, 1, across, deep, GROUND_SHADOW, opacity=0.2)


def _stroke(outline, colour, width, **attributes):
    return svg.path(outline, "none", stroke=colour, stroke_width=width, **svg.ROUND_ENDS, **attributes)


def _arch(half, tall, colour):
    return svg.path(f"M{-half},3 V{half - tall} Q{-half},{-tall} 0,{-tall} Q{half},{-tall} {half},{half - tall} V3 Z", colour)


def _house(roof, tall=30, walls=_PLASTER):
    eaves, ridge = 3 - tall, -26 - tall
    windows = (svg.rectangle(x, 11 - tall, 8, 9, _GLASS, corner=3) for x in (-16, 8) if tall > 30)
    return "".join((
        _shadow(29, 7), svg.rectangle(-21, -tall, 42, tall + 2, svg.lit(walls), corner=5),
        svg.path(f"M-27,{eaves} L-17,{ridge + 4} Q-15,{ridge} -11,{ridge} H11 Q15,{ridge} 17,{ridge + 4} L27,{eaves}"
                 f" Q0,{eaves + 5} -27,{eaves} Z", svg.lit(roof)),
        svg.rectangle(-6, -17, 12, 19, _DOOR, corner=6), *windows))


def _tower(roof):
    return "".join((_shadow(20, 6), svg.path("M-15,-56 H15 L16,0 Q0,7 -16,0 Z", svg.lit(_STONE)),
                    svg.path("M-21,-54 L-2,-92 Q0,-95 2,-92 L21,-54 Q0,-46 -21,-54 Z", svg.lit(roof)),
                    svg.rectangle(-4, -40, 8, 13, "#7C8CA4", corner=4)))


def house(colour, storeys=1):
    return Picture(f"house{storeys}_{colour}", (-32, -70, 32, 10), _house(COLOURS[colour][0], 21 + 9 * storeys))


def tower(colour):
    return Picture(f"tower_{colour}", (-24, -98, 24, 10), _tower(COLOURS[colour][0]))


def palace(colour):
    main, dark = COLOURS[colour]
    return Picture(f"palace_{colour}", (-76, -144, 76, 18), "".join((
        _shadow(74, 14), *(svg.placed(x, -4, 0.92, _tower(main)) for x in (-46, 46)),
        svg.rectangle(-42, -62, 84, 66, svg.lit(_PLASTER), corner=8), _stroke("M0,-94 V-138", "#B98A67", 5),
        svg.path("M-50,-58 L-30,-92 Q-28,-96 -22,-96 H22 Q28,-96 30,-92 L50,-58 Q0,-48 -50,-58 Z", svg.lit(main)),
        _arch(13, 34, _DOOR), *(svg.rectangle(x, -44, 12, 15, _GLASS, corner=5) for x in (-32, 20)),
        svg.path("M2,-136 Q18,-142 30,-135 T56,-135 L48,-122 L56,-108 Q42,-103 30,-109 T2,-109 Z", svg.lit(main)),
        monkey_sign(26, -122, 0.58, WHITE, dark))))


def gate(colour):
    return Picture(f"gate_{colour}", (-40, -74, 40, 6), "".join((
        *(svg.rectangle(x, -72, 15, 20, _PALE_STONE, corner=4) for x in (-38, -19, 4, 23)),
        svg.rectangle(-38, -62, 76, 65, svg.lit(_PALE_STONE), corner=8), _arch(20, 40, _DOOR),
        monkey_sign(0, -52, 0.56, COLOURS[colour][0], WHITE))))


def wall_angle(piece):
    """Returns the angle of a piece's middle, in degrees from the right towards the viewer."""
    return (piece + 0.5) * 360 / WALL_PIECES


def wall(piece):
    """A piece of the round wall. It lies flat on the ground but is drawn with its height, so that the pieces fit
    together. Each piece is sorted among the houses and trees by its own position."""
    outer, thickness, height = WALL_RADIUS * PIXELS_PER_UNIT, 13, 40
    middle, half = wall_angle(piece), 180 / WALL_PIECES

    def at(turn, radius, lift):
        angle, foot = math.radians(middle + turn), math.radians(middle)
        return radius * math.cos(angle) - outer * math.cos(foot), radius * math.sin(angle) - outer * math.sin(foot) - lift

    def curve(radius, lift):
        return [at((half + 0.4) * step / 6, radius, lift) for step in range(-6, 7)]

    def band(one, other, colour):
        return svg.path("M" + " L".join(f"{x:.1f},{y:.1f}" for x, y in one + other[::-1]) + " Z", colour)

    is_front = middle < 180
    face = outer if is_front else outer - thickness
    foot, upper, top = ("#C9C4BA", "#D8D2C5", _STONE) if is_front else ("#B3B0AB", "#BFBBB4", "#D6D2C8")
    teeth = sorted((at(half * step / 4, outer - 5, height) for step in (-3, -1, 1, 3)), key=lambda tooth: tooth[1])
    xs, ys = zip(*curve(outer, 0), *curve(outer - thickness, 0))
    box = math.floor(min(xs)) - 4, math.floor(min(ys)) - height - 16, math.ceil(max(xs)) + 4, math.ceil(max(ys)) + 2
    return Picture(f"wall{piece}", box, "".join((
        band(curve(face, 0), curve(face, height), foot), band(curve(face, 12), curve(face, height + 1), upper),
        band(curve(outer, height), curve(outer - thickness, height), top),
        *(svg.rectangle(x - 5.5, y - 13, 11, 17, "#F6F2E8" if is_front else top, corner=3) for x, y in teeth))))


def _round(name, radius, drawing, pixels):
    return Picture(name, (-radius, -radius, radius, radius), drawing, pixels, FOLDER)


WALL_SHADOW = _round("wall_shadow", 272, svg.circle(0, 10, 256, GROUND_SHADOW, opacity=0.13), pixels=0.5)
SQUARE = _round("square", 232, svg.circle(0, 0, 229, "#E4D9BB") + svg.circle(0, 0, 221, "#F0E7CF"), pixels=1)
STREETS = _round("streets", 224, _stroke("M0,210 V0 M-170,44 Q-80,94 0,60 T170,44 M-134,-88 Q0,-30 134,-88",
                                         "#E0D3B2", 24), pixels=0.8)
GARDEN_TREE = Picture("garden_tree", (-16, -42, 16, 6), landscape.tree(0, 0, 0.4, "#72BD99"))


def _badge(name, *emblem):
    return Picture(name, (-28, -54, 28, 12), "".join((
        svg.ellipse(0, 2, 21, 8, GROUND_SHADOW, opacity=0.24), svg.circle(0, -26, 26, WHITE), *emblem)), folder=FOLDER)


def sign(colour):
    main, dark = COLOURS[colour]
    return _badge(f"sign_{colour}", svg.circle(0, -26, 21.5, svg.lit(main)), monkey_sign(0, -26, 0.86, WHITE, dark))


CROWN = _badge("crown", svg.placed(0, -26, 0.8, svg.path("M-17,12 L-19,-10 L-8,-1 L0,-16 L8,-1 L19,-10 L17,12 Z", AMBER,
                                                        stroke=AMBER, stroke_width=4, **svg.ROUND_ENDS),
                                   _stroke("M-11,7 H11", WHITE, 3.6)))


def _patch(name, earth, *marks):
    drawing = svg.rectangle(-98, -82, 196, 164, earth, corner=46) + "".join(marks)
    return Picture(name, (-100, -84, 100, 84), drawing, folder=FOLDER)


def _logs(rows):
    ends = (((place - (count - 1) / 2) * 13, -6 - 11 * (rows - count))
            for count in range(rows, 0, -1) for place in range(count))
    return "".join(svg.circle(*end, 7, _TIMBER) + svg.circle(*end, 4.6, _CUT_WOOD) for end in ends)


def _block(x, y):
    return svg.rectangle(x - 9, y - 14, 18, 15, svg.lit(_GRANITE), corner=3) \
        + svg.rectangle(x - 9, y - 16, 18, 6, mix(_GRANITE, WHITE, 0.55), corner=3)


_SAILS = svg.group(*(svg.group(svg.rectangle(1, -33, 10, 25, WHITE, corner=2), _stroke("M0,0 V-33", _TIMBER, 2.6),
                               transform=f"rotate({25 + 90 * quarter})") for quarter in range(4)),
                   svg.circle(0, 0, 3.6, _DOOR), transform="translate(0 -46)")
FURROWS = _patch("furrows", "#D3E3A0", *(svg.rectangle(-80, -62 + row * 27, 160, 16, ("#EBD184", "#B5D483")[row % 2],
                                                        corner=8) for row in range(5)))
MILL = Picture("mill", (-38, -84, 38, 10), "".join((
    _shadow(25, 7), svg.path("M-13,-44 H13 L19,0 Q0,7 -19,0 Z", svg.lit(_PLASTER)),
    svg.path("M-17,-42 Q0,-78 17,-42 Q0,-36 -17,-42 Z", svg.lit("#D98F62")), _arch(5, 14, _DOOR), _SAILS)))
HAYSTACK = Picture("haystack", (-20, -32, 20, 8), "".join((
    _shadow(18, 5), svg.path("M-15,0 Q-16,-26 0,-29 Q16,-26 15,0 Q0,5 -15,0 Z", svg.lit(_STRAW)),
    _stroke("M-13,-12 Q0,-7 13,-12", mix(_STRAW, WOOD, 0.5), 2))))

SAWDUST = _patch("sawdust", "#DDDBA9", *(svg.circle(x, y, 12, _TIMBER) + svg.circle(x, y - 5, 11, _CUT_WOOD)
                                         for x, y in ((-66, -40), (8, 56), (-30, 30), (70, -48))))
LODGE = Picture("lodge", (-36, -60, 44, 10), _house("#7FA88B", walls="#D9B184") + svg.placed(27, 4, 0.9, _logs(2)))
LOG_PILE = Picture("log_pile", (-26, -38, 26, 8), _shadow(24, 5) + _logs(3))

GRAVEL = _patch("gravel", "#D5DDD2", *(svg.circle(x, y, radius, "#BFCACB") for x, y, radius in (
    (-70, -36, 8), (-54, -52, 5), (12, 58, 7), (-8, 44, 4), (-26, 60, 5), (72, -40, 6), (60, -56, 4))))
PIT = Picture("pit", (-48, -52, 48, 16), landscape.rock(0, 0, 1.5, _GRANITE) + _arch(13, 26, _TIMBER) + _arch(9, 21, "#3A4866"))
BLOCKS = Picture("blocks", (-26, -32, 26, 8), _shadow(24, 5) + _block(-10, 0) + _block(10, 0) + _block(0, -13))
