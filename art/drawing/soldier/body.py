"""Puts a soldier together. All have the same body: a hat and what the hands hold make the kind."""
import math
from typing import Callable, NamedTuple, Union

from .. import svg
from ..palette import AMBER, GROUND_SHADOW, STEEL
from . import gear, hats, head
from .roster import Kind, Level, State
from .sketch import SIDES, Point, Sketch

FAR_ARM, LEGS, TRUNK, NEAR_ARM = -10, -5, 0, 30


class Outfit(NamedTuple):
    hat: Callable
    weapon: gear.Weapon
    other_hand: Union[gear.Weapon, gear.Shield, None] = None


OUTFITS = {
    Kind.PAN: Outfit(hats.pot, gear.SWORD),
    Kind.BUCKLER: Outfit(hats.helmet, gear.SWORD, gear.SHIELD),
    Kind.POKER: Outfit(hats.straw, gear.SPEAR),
    Kind.TWANG: Outfit(hats.hood, gear.BOW),
    Kind.SIZZLE: Outfit(hats.wizard, gear.FIRE_STAFF),
    Kind.BONK: Outfit(hats.crest, gear.HAMMER),
    Kind.CHOP: Outfit(hats.horns, gear.AXE, gear.SHIELD),
    Kind.SNIP: Outfit(hats.headband, gear.SWORD, gear.SWORD),
    Kind.BOOM: Outfit(hats.goggles, gear.BOMB),
    Kind.CLICK: Outfit(hats.bucket, gear.CROSSBOW),
    Kind.BRRR: Outfit(hats.wizard, gear.ICE_STAFF),
    Kind.KING_NANA: Outfit(hats.crown, gear.BANANA),
}


def figure(soldier):
    """The soldier alone, the feet at the origin."""
    sketch, outfit = Sketch(soldier), OUTFITS[soldier.kind]
    _legs(sketch)
    _tail(sketch)
    _trunk(sketch)
    if soldier.level is Level.GOLD:
        _cape(sketch)
    _arms(sketch, outfit)
    head.draw(sketch)
    outfit.hat(sketch, sketch.point(0, 65, -1))
    return sketch.finished()


def standing(soldier, x, y, scale, mirrored=False):
    """The soldier on its shadow, the feet at (x, y)."""
    shadow = svg.ellipse(0, 0, 23, 8, GROUND_SHADOW, opacity=0.28)
    return svg.placed(x, y, scale, shadow, figure(soldier), mirrored=mirrored)


def _legs(sketch):
    pose = sketch.soldier.pose
    for side in SIDES:
        stride = side * pose.step
        hip = sketch.point(7 * side, 12, 0)
        foot = sketch.point(8 * side, 3 + (max(0, stride) - pose.hop) / 2, stride)
        sketch.line(LEGS + hip.nearness * 0.1, f"M{hip} L{foot}", sketch.camp.fur, 10)


def _tail(sketch):
    root, bend, tip = sketch.point(0, 15, -12), sketch.point(-10, 9, -33), sketch.point(-16, 38, -27)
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
    collar, hem = sketch.point(0, 38, -8), sketch.point(0, 8, -20 - sketch.soldier.pose.step * 0.4)
    outline = f"M{collar.moved(-11, 0)} h22 L{hem.moved(17, 0)} q-17,7 -34,0 Z"
    sketch.fill(collar.nearness * 1.2, outline, sketch.camp.pale)


def _arms(sketch, outfit):
    """The weapon changes hands with the facing, so that it always leads on the page."""
    state, pose = sketch.soldier.state, sketch.soldier.pose
    leading = 1 if sketch.frontal > 0.5 or (sketch.shows_face and state is State.CHEER) else -1
    tilt = pose.weapon + (12 * sketch.sideways if state is State.IDLE else 0)
    _arm(sketch, leading, pose.arm, outfit.weapon, tilt, reach=12 * sketch.sideways)
    _arm(sketch, -leading, pose.other_arm, outfit.other_hand, pose.weapon + 15, reach=0)


def _arm(sketch, side, angle, held, tilt, reach):
    spread = 24 if angle > 120 else 19  # A raised arm has to get past the head.
    shoulder = sketch.point(14 * side, 35, 0)
    radians = math.radians(angle)
    hand = sketch.point(spread * side, 35 - 17 * math.cos(radians), 17 * math.sin(radians) + reach)
    layer = hand.nearness + (NEAR_ARM if hand.nearness >= -1 else FAR_ARM)
    sketch.line(layer, f"M{shoulder} L{hand}", sketch.camp.dark, 9)
    if sketch.soldier.level is not Level.PLAIN:
        sketch.oval(layer + 0.1, shoulder, 7.5, 6.5, AMBER if sketch.soldier.level is Level.GOLD else STEEL)
    if held:
        held.draw(sketch, layer, hand, side, tilt)
    sketch.oval(layer + 0.4, hand, 5.5, 5.5, sketch.camp.fur)
