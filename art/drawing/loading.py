"""The loading screen. Soldiers on the lawn form the name of the game. One position in the letter R is empty. The handle
of the progress bar is the missing monkey, who runs to this position."""
import math
from typing import NamedTuple

from kinds import Kind

from . import landscape, svg
from .palette import AMBER
from .soldier import FRAMES, Facing, Level, Soldier, State, standing
from .strokes import Stroke

# The background is centred and covers all screens. The name is always inside the middle 720 x 1000 units.
WIDTH, HEIGHT = 960, 1600
EXTRA_HEIGHT = 120  # Above and below, for phones up to 9:23.
SKY, LAWN = "#8FCFEA", "#8FD0A0"
DENSITY = 1.5  # Matches the highest render quality.

# The kind that forms each letter, and the letter's strokes in a box 172 wide and 236 high.
LETTERS = {
    "M": (Kind.CLICK, [Stroke((0, 236)).line((0, 0), (86, 128), (172, 0), (172, 236))]),
    "U": (Kind.BUCKLER, [Stroke((4, 0)).line((4, 142)).curve((4, 266), (168, 266), (168, 142)).line((168, 0))]),
    "S": (Kind.SIZZLE, [Stroke((158, 34)).curve((132, -14), (8, -16), (10, 62))
                        .curve((12, 130), (164, 100), (164, 176)).curve((164, 256), (28, 252), (6, 196))]),
    "T": (Kind.POKER, [Stroke((0, 0)).line((172, 0)), Stroke((86, 36)).line((86, 236))]),
    "E": (Kind.BONK, [Stroke((158, 0)).line((8, 0), (8, 236), (158, 236)), Stroke((46, 118)).line((134, 118))]),
    "R": (Kind.PAN, [Stroke((8, 236)).line((8, 0), (92, 0)).curve((186, 0), (186, 128), (92, 128)).line((46, 128)),
                     Stroke((104, 154)).line((166, 236))]),
}
LETTERS_IN_A_ROW = 3
SOLDIER_SPACING = 33
SOLDIER_SCALE = 0.56
LOOKING_DISTANCE = 90  # Soldiers within this distance of the empty place look at it.

LATE_MONKEY = Soldier(Kind.PAN, facing=Facing.LEFT, state=State.MOVE)
KING = Soldier(Kind.KING_NANA, facing=Facing.UP, state=State.CHEER, level=Level.GOLD)


class Place(NamedTuple):
    """`y` is the first field, so that `sorted` returns the soldiers from the back of the lawn to the front."""

    y: float
    x: float
    kind: Kind


def background(scale):
    """`scale` is the number of pixels per unit."""
    return _tall_document(scale, scenery(), _name(), standing(KING, 480, 1112, 1.2))


def beside():
    """The landscape at both sides of the background, for wide windows. It is a mirror image of the background, so that
    the edges match."""
    land = _sky() + _hills() + _lawn()
    return _tall_document(0.75, svg.placed(WIDTH, 0, 1, land, mirrored=True))


def scenery():
    return _sky(landscape.sun(480, 352)) + _hills() + _lawn()


def late_monkey_frames():
    """The monkey runs to the right. The pivot is at the end of the bar's fill, at half the height of the bar."""
    width, height, handle_x, handle_y = 170, 104, 116, 100
    for frame in range(FRAMES[LATE_MONKEY.state]):
        drift = 4 * (frame % 3)
        yield svg.document(
            width, height,
            landscape.dust(handle_x - 58 - drift, handle_y - 28, 0.8, 0.95),
            landscape.dust(handle_x - 96 - drift, handle_y - 26, 0.5, 0.8),
            standing(LATE_MONKEY._replace(frame=frame), handle_x - 4, handle_y - 8, 0.9, mirrored=True),
            data_pivot=f"{handle_x / width:.3f} {1 - handle_y / height:.3f}")


def _tall_document(scale, *drawing):
    more = EXTRA_HEIGHT
    above, below = svg.rectangle(0, 0, WIDTH, more, SKY), svg.rectangle(0, more + HEIGHT, WIDTH, more, LAWN)
    return svg.document(WIDTH, HEIGHT + 2 * more, above, svg.placed(0, more, 1, *drawing), below, data_scale=scale)


def _sky(sun=""):
    clouds = (230, 240, 1, 0.85), (760, 300, 0.8, 0.75), (520, 120, 0.9, 0.6), (120, 90, 0.7, 0.5), (860, 130, 0.6, 0.5)
    return svg.group(svg.rectangle(0, 0, WIDTH, 620, svg.gradient(SKY, "#F6F6E2")), sun,
                     *(landscape.cloud(*cloud) for cloud in clouds))


def _hills():
    firs = ((36, 430, 0.7), (84, 438, 0.9), (150, 428, 0.6), (196, 432, 0.7), (300, 424, 0.5),
            (652, 426, 0.55), (700, 430, 0.66), (790, 430, 0.7), (850, 438, 0.9), (918, 432, 0.8))
    return svg.group(
        landscape.land("M0,392 Q140,310 280,384 Q470,300 640,386 Q800,316 960,380 V700 H0 Z", "#BFE0DA"),
        landscape.land("M0,420 Q200,364 400,414 Q620,360 800,416 Q900,392 960,408 V700 H0 Z", "#A6D5C4"),
        *(landscape.fir(*fir, "#86C3AE") for fir in firs))


def _lawn():
    bushes = (150, 1196, 1), (196, 1210, 0.7), (826, 1176, 0.8), (176, 1392, 0.8), (764, 1420, 1), (818, 1434, 0.7)
    firs = (60, 1240, 1.3), (906, 1220, 1.3)
    return svg.group(
        landscape.land("M0,452 Q260,408 520,440 Q760,424 960,450 V1600 H0 Z", "#BFE8AE"),
        landscape.land("M0,1120 Q300,1064 560,1106 Q780,1136 960,1084 V1600 H0 Z", "#A5DDA6", haze=0.3),
        landscape.land("M0,1300 Q260,1250 520,1296 Q760,1330 960,1270 V1600 H0 Z", LAWN, haze=0.3),
        *(landscape.bush(*bush, "#7CC29A") for bush in bushes),
        *(landscape.fir(*fir, "#7CC29A") for fir in firs))


def _name():
    chalk, places = [], []
    for index, (kind, strokes) in enumerate(LETTERS.values()):
        for stroke in strokes:
            chalk.append(_chalk_line([_on_lawn(index, point) for point in stroke.points]))
            spots = (_on_lawn(index, point) for point in stroke.evenly_spaced(SOLDIER_SPACING))
            places += (Place(y, x, kind) for x, y in spots)
    empty = places.pop()
    ring = svg.ellipse(empty.x, empty.y - 2, 20, 13, "none", stroke=AMBER, stroke_width=5.5, stroke_dasharray="10.5 7")
    return svg.group(*chalk, ring, *(_soldier_at(place, empty) for place in sorted(places)))


def _on_lawn(letter_index, point):
    row, column = divmod(letter_index, LETTERS_IN_A_ROW)
    return round(167 + 231 * column + 0.95 * point[0], 2), round(474 + 296 * row + 0.91 * point[1], 2)


def _chalk_line(points):
    """Draws the line slightly above the soldiers' feet, through the middle of their bodies."""
    outline = "M" + " ".join(f"{svg.number(x)},{svg.number(y - 19)}" for x, y in points)
    return svg.path(outline, "none", stroke="#EDF9DF", stroke_width=56, **svg.ROUND_ENDS)


def _soldier_at(place, empty):
    notices = math.dist((place.x, place.y), (empty.x, empty.y)) < LOOKING_DISTANCE
    soldier = Soldier(place.kind, facing=Facing.LEFT_DOWN if notices else Facing.DOWN)
    return standing(soldier, place.x, place.y, SOLDIER_SCALE, mirrored=notices and place.x < empty.x)
