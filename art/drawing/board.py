"""The board, seen from above. 100 units are one world unit, so a cell is 120 wide."""
from . import svg
from .palette import AMBER, INK, PLAYER, WHITE

CELL = 120
TILE = 114
CORNER = 25
DENSITY = 1.5


def _picture(*shapes, size=CELL + 16):
    """Returns a square picture of shapes that are drawn around the origin."""
    return svg.document(size, size, svg.placed(size / 2, size / 2, 1, *shapes), data_scale=DENSITY)


def _square(fill, inset=0, down=0, **attributes):
    side = TILE - 2 * inset
    return svg.element("rect", x=-side / 2, y=-side / 2 + down, width=side, height=side, rx=CORNER - inset, fill=fill,
                       **attributes)


def _padlock(colour):
    shackle = svg.path("M-7,-4 L-7,-9 Q-7,-16 0,-16 Q7,-16 7,-9 L7,-4", "none", stroke=colour, stroke_width=4.5,
                       **svg.ROUND_ENDS)
    return svg.placed(0, 0, 1.12, svg.rectangle(-12, -4, 24, 19, colour, corner=5), shackle)


def open_tile():
    return _picture(_square("#7FC39B", down=7), _square("#ECF8E4"))


def locked_tile():
    face = svg.rectangle(-TILE / 2, -TILE / 2 + 6, TILE, TILE - 6, "#9AD3AC", corner=CORNER)
    return _picture(_square("#8DC9A2"), face, _padlock("#6DB08A"))


def next_tile():
    dashes = _square("none", inset=5, stroke=WHITE, stroke_width=6, stroke_dasharray="16 15.2", stroke_linecap="round")
    badge = svg.circle(0, 0, 34, svg.lit(AMBER), stroke=WHITE, stroke_width=5)
    return _picture(_square("#A9DDB4"), dashes, badge, _padlock(INK))


def plus():
    cross = svg.path("M-11.5,0 H11.5 M0,-11.5 V11.5", "none", stroke="#A9D3B0", stroke_width=8, **svg.ROUND_ENDS)
    return _picture(cross, size=40)


def _framed(fill, frame):
    return _picture(_square(fill, inset=1, stroke=frame, stroke_width=9))


def picked_tile():
    return _framed("#CFE3FF", PLAYER.main)


def twin_tile():
    return _framed("#FFE9AE", AMBER)


def merge_ring():
    return _picture(svg.circle(0, 0, 64, "none", stroke=WHITE, stroke_width=11), size=144)


def merge_puffs():
    balls = [svg.circle(x, y, radius, WHITE) for x, y, radius in ((-13, 0, 9), (0, -6, 12), (13, 0, 8), (2, 3, 9))]
    places = ((60, 0), (30, 42), (-30, 42), (-60, 0), (-30, -42), (30, -42))
    return _picture(*(svg.placed(x, y, 1.05, *balls) for x, y in places), size=172)


def tray():
    """The tray that holds the 49 tiles, with its edge and shadow."""
    side = 7 * CELL + 30
    layers = (("#1D4A4A", 24, 0.12), ("#6FB894", 16, 1), ("#86C79F", 0, 1))
    plates = (svg.element("rect", x=-side / 2, y=-side / 2 + down, width=side, height=side, rx=42, fill=fill,
                          opacity=opacity) for fill, down, opacity in layers)
    return svg.document(side, side + 48, svg.placed(side / 2, side / 2 + 24, 1, *plates), data_scale=1)
