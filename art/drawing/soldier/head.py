"""The monkey's head and its facial expressions."""
from ..palette import INK
from .roster import State
from .sketch import SIDES

HEAD, FACE, FEATURES = 10, 11, 12


def centre(sketch):
    return sketch.point(0, 57, 0)


def draw(sketch):
    sketch.oval(HEAD, centre(sketch), 22, 21, sketch.camp.fur)
    for side in SIDES:
        _ear(sketch, side)
    if sketch.shows_face:
        _face(sketch)


def _ear(sketch, side):
    ear = sketch.point(22 * side, 54, -1)
    layer = HEAD - 0.1 + ear.nearness * 0.2
    sketch.oval(layer, ear, 8 * max(0.75, abs(sketch.frontal)), 8, sketch.camp.fur)
    sketch.oval(layer, ear, 4.5 * max(0.6, abs(sketch.frontal)), 4.5, sketch.camp.skin)


def _face(sketch):
    narrowing = max(0.5, sketch.frontal)
    muzzle = sketch.point(0, 46, 16)
    for side in SIDES:
        sketch.oval(FACE, sketch.point(7 * side, 55, 14), 9.5 * narrowing, 10, sketch.camp.skin)
        _eye(sketch, side)
    sketch.oval(FACE, muzzle, 13 * max(0.62, sketch.frontal), 8.5, sketch.camp.skin)
    _mouth(sketch, muzzle.moved(-2 * sketch.sideways, 2), narrowing)


def _eye(sketch, side):
    eye = sketch.point(7.5 * side, 54.5, 18)
    if eye.nearness < 4:
        return
    if sketch.soldier.state is State.CHEER:
        sketch.line(FEATURES, f"M{eye.moved(-3, 1.5)} q3,-5 6,0", INK, 2.4)
    else:
        sketch.oval(FEATURES, eye, 3.1 * max(0.8, sketch.frontal), 4.3, INK)
    if sketch.soldier.state is State.FIGHT:
        _frown(sketch, eye, side)


def _frown(sketch, eye, side):
    slant = side * sketch.frontal
    fall = 4 * slant if sketch.frontal > 0.3 else 3
    sketch.line(FEATURES + 0.1, f"M{eye.moved(-4, -5 - 2 * slant)} l8,{fall:.1f}", INK, 2.4)


def _mouth(sketch, middle, narrowing):
    if sketch.soldier.state in (State.CHEER, State.FIGHT):
        sketch.oval(FEATURES, middle, 4.5 * narrowing, 3.4, "#8E2F3F")
    else:
        left, right = middle.moved(-4 * narrowing, 0), middle.moved(4 * narrowing, 0)
        sketch.line(FEATURES, f"M{left} Q{middle.moved(0, 3.5)} {right}", "#8E4A3F", 2)
