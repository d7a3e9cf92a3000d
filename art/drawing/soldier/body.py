"""Draws a whole soldier. All have the same body; the hat and the objects in the hands depend on the kind."""
from .. import svg
from ..palette import AMBER, GROUND_SHADOW
from . import arms, head
from .roster import Level
from .sketch import SIDES, Point, Sketch

LEGS, TRUNK = -5, 0


def figure(soldier):
    """Returns only the soldier, with the feet at the origin."""
    sketch = Sketch(soldier)
    _legs(sketch)
    _tail(sketch)
    _trunk(sketch)
    if soldier.level is Level.GOLD:
        _cape(sketch)
    arms.draw(sketch, soldier.kind.weapon, soldier.kind.other_hand)
    head.draw(sketch)
    soldier.kind.hat(sketch, sketch.point(0, 65, -1))
    return sketch.finished()


def bones(soldier):
    """Returns the positions of the weapon hand, the head and the feet in the drawing of `figure`."""
    sketch = Sketch(soldier)
    points = {"Hand": arms.weapon_hand(sketch), "Head": head.centre(sketch), "Feet": sketch.point(0, 0, 0)}
    return {name: sketch.as_finished(point) for name, point in points.items()}


def standing(soldier, x, y, scale, mirrored=False):
    """Returns the soldier with a shadow, with the feet at (x, y)."""
    shadow = svg.ellipse(0, 0, 23, 8, GROUND_SHADOW, opacity=0.28)
    return svg.placed(x, y, scale, shadow, figure(soldier), mirrored=mirrored)


def _legs(sketch):
    pose = sketch.pose
    for side in SIDES:
        hip = sketch.point(7 * side, 12, 0)
        foot = sketch.point(8 * side, 3 + max(0, side * pose.knee) - min(pose.hop, 6) / 2, side * pose.step)
        sketch.line(LEGS + hip.nearness * 0.1, f"M{hip} L{foot}", sketch.camp.fur, 10)


def _tail(sketch):
    wag = sketch.pose.wag
    root, bend = sketch.point(0, 15, -12), sketch.point(-10 - 3 * wag, 9, -33)
    tip = sketch.point(-16 - 7 * wag, 38 - 3 * wag, -27 - 6 * wag)
    sketch.line(root.nearness, f"M{root} Q{bend} {tip}", sketch.camp.fur, 5)


def _trunk(sketch):
    ground = sketch.point(0, 0, 0)
    neck = Point(sketch.point(0, 38, 0).x, ground.y - 40)
    tunic = (f"M{neck.moved(-12, 0)} Q{ground.moved(-18, -24)} {ground.moved(-17, -13)} q17,10 34,0 "
             f"Q{ground.moved(18, -24)} {neck.moved(12, 0)} Z")
    belt_colour = sketch.camp.dark if sketch.soldier.level is Level.PLAIN else AMBER
    sketch.fill(TRUNK, tunic, sketch.camp.main)
    sketch.line(TRUNK + 0.1, f"M{ground.moved(-15.5, -19)} q15.5,8 31,0", belt_colour, 5)


def _cape(sketch):
    flutter = max(0, sketch.pose.lean / 2 + sketch.pose.hop / 3 + 2 * sketch.pose.wag)
    collar, hem = sketch.point(0, 38, -8), sketch.point(-2 * sketch.pose.wag, 8 + flutter, -20 - flutter)
    outline = f"M{collar.moved(-11, 0)} h22 L{hem.moved(17, 0)} q-17,7 -34,0 Z"
    sketch.fill(collar.nearness * 1.2, outline, sketch.camp.pale)
