"""The hats. Each is a function of the sketch and the brow, which is the centre of the lower edge of the hat."""
from ..palette import AMBER, WHITE
from .roster import Level
from .sketch import SIDES, VIEW_FROM_ABOVE, Point

BEHIND_HAT, HAT, RIM, ON_HAT = 13, 14, 15, 16
RADIUS = 22


def pot(sketch, brow):
    root, end = sketch.point(-14, 74, -14), sketch.point(-31, 78, -31)
    sketch.line(HAT + 0.1 if end.nearness > 1 else BEHIND_HAT, f"M{root} L{end}", sketch.camp.dark, 6)
    sketch.fill(HAT, f"M{brow.moved(-22, 0)} l3,-20 q19,-7 38,0 l3,20 a22,7 0 0 1 -44,0 Z", sketch.camp.main)
    _rim(sketch, brow)


def helmet(sketch, brow):
    _dome(sketch, brow)
    _rim(sketch, brow)
    sketch.oval(ON_HAT, brow.moved(0, -23), 5, 5, _trim(sketch))


def straw(sketch, brow):
    sketch.fill(HAT, f"M{brow.moved(-33, 1)} q21,-15 33,-30 q12,15 33,30 a33,10 0 0 1 -66,0 Z", sketch.camp.main)
    sketch.line(RIM, f"M{brow.moved(-14, -12)} q14,6 28,0", _trim(sketch), 4.5)


def hood(sketch, brow):
    tip = sketch.point(0, 84, -24)
    peak = f"M{brow.moved(-18, -10)} Q{brow.moved(0, -30)} {tip} Q{brow.moved(12, -10)} {brow.moved(18, -6)} Z"
    sketch.fill(HAT, peak, sketch.camp.main)
    _dome(sketch, brow)
    _rim(sketch, brow)
    quill, end = sketch.point(-17, 68, 4), sketch.point(-27, 96, -12)
    bend = Point(quill.x + (end.x - quill.x) * 0.1, end.y + 6)
    sketch.line(ON_HAT if quill.nearness > 0 else BEHIND_HAT, f"M{quill} Q{bend} {end}", AMBER, 6.5)


def wizard(sketch, brow):
    tip = sketch.point(0, 104, -16)
    cone = f"M{brow.moved(-19, 0)} Q{brow.moved(-10, -24)} {tip} Q{brow.moved(14, -26)} {brow.moved(19, 0)}"
    sketch.oval(HAT, brow, 31, 10, sketch.camp.dark)
    sketch.fill(HAT, f"{cone} a19,6 0 0 1 -38,0 Z", sketch.camp.main)
    _rim(sketch, brow.moved(0, -1), radius=19)


def crest(sketch, brow):
    _dome(sketch, brow)
    _rim(sketch, brow)
    front, top, back = sketch.point(0, 86, 13), sketch.point(0, 112, -4), sketch.point(0, 76, -31)
    colour = WHITE if sketch.soldier.level is Level.PLAIN else _trim(sketch)
    for drop in 14, 7, 0:
        sketch.line(ON_HAT, f"M{front} Q{top.moved(0, drop)} {back}", colour, 9)


def horns(sketch, brow):
    _dome(sketch, brow)
    _rim(sketch, brow)
    for side in SIDES:
        root, bend, tip = (sketch.point(out * side, up, 0) for out, up in ((18, 70), (34, 72), (32, 92)))
        sketch.line(HAT + 0.5 if root.nearness > 1 else BEHIND_HAT, f"M{root} Q{bend} {tip}", WHITE, 8)


def headband(sketch, brow):
    _dome(sketch, brow, radius=21.5, height=20.4, colour=sketch.camp.fur)
    _rim(sketch, brow.moved(0, -1), radius=21.5, width=8, colour=sketch.camp.main)
    knot, end = sketch.point(0, 64, -20), sketch.point(8, 52, -40)
    behind_head = 9
    sketch.line(behind_head if knot.nearness < 0 else ON_HAT, f"M{knot} L{end}", sketch.camp.main, 7)


def goggles(sketch, brow):
    _dome(sketch, brow)
    _rim(sketch, brow.moved(0, -1), width=6, colour=sketch.camp.dark)
    for side in SIDES:
        lens = sketch.point(8 * side, 68, 20)
        if lens.nearness > 2:
            sketch.oval(ON_HAT, lens, 7.5, 7.5, AMBER)
            sketch.oval(ON_HAT + 0.1, lens, 4.5, 4.5, "#BFEFFF")


def bucket(sketch, brow):
    sketch.fill(HAT, f"M{brow.moved(-22, 0)} v-18 a22,7 0 0 1 44,0 v18 a22,7 0 0 1 -44,0 Z", sketch.camp.main)
    _rim(sketch, brow)


def crown(sketch, brow):
    seat = brow.moved(0, -2)
    sketch.fill(HAT, f"M{seat.moved(-20, 0)} l-3,-24 12,10 11,-16 11,16 12,-10 -3,24 a20,6 0 0 1 -40,0 Z", AMBER)
    _rim(sketch, seat, radius=20, width=6, colour=sketch.camp.main)


def _trim(sketch):
    return {Level.PLAIN: sketch.camp.pale, Level.SILVER: WHITE, Level.GOLD: AMBER}[sketch.soldier.level]


def _front_of_ring(centre, radius):
    return f"M{centre.moved(-radius, 0)} a{radius},{radius * VIEW_FROM_ABOVE:.1f} 0 0 0 {2 * radius},0"


def _rim(sketch, centre, radius=RADIUS, width=5, colour=None):
    sketch.line(RIM, _front_of_ring(centre, radius), colour or _trim(sketch), width)


def _dome(sketch, brow, radius=RADIUS, height=RADIUS, colour=None):
    outline = f"{_front_of_ring(brow, radius)} a{radius},{height} 0 0 0 {-2 * radius},0 Z"
    sketch.fill(HAT, outline, colour or sketch.camp.main)
