"""The arms, the objects in the hands, and the streak behind a swung blade."""
import math

from ..palette import AMBER, STEEL, WHITE
from .poses import Arm
from .roster import Level, State
from .sketch import Shape

FAR_ARM, NEAR_ARM = -10, 30
STREAK_POINTS = 9


def draw(sketch, weapon, other_hand):
    state, arm = sketch.soldier.state, sketch.pose.arm
    leading, lead = _leading(sketch)
    carried = weapon.carried + 12 * sketch.sideways * (state is State.IDLE) if state in (State.IDLE, State.MOVE) else 0
    _arm(sketch, leading, arm._replace(tilt=arm.tilt + carried), weapon, lead)
    _arm(sketch, -leading, sketch.pose.other_arm, other_hand, lead=0)


def weapon_hand(sketch):
    side, lead = _leading(sketch)
    return _hand(sketch, side, sketch.pose.arm, lead)


def _leading(sketch):
    """Returns the side of the weapon (1 is right, -1 is left), and how far it is held forward. The side depends on the
    facing, so that the body does not hide the weapon."""
    is_right = sketch.frontal > 0.5 or (sketch.shows_face and sketch.soldier.state is State.CHEER)
    return 1 if is_right else -1, 12 * sketch.sideways


def _arm(sketch, side, arm, held, lead):
    shoulder, hand = sketch.point(14 * side, 35, 0), _hand(sketch, side, arm, lead)
    layer = hand.nearness + (NEAR_ARM if hand.nearness >= -1 else FAR_ARM)
    sketch.line(layer, f"M{shoulder} L{hand}", sketch.camp.dark, 9)
    if sketch.soldier.level is not Level.PLAIN:
        sketch.oval(layer + 0.1, shoulder, 7.5, 6.5, AMBER if sketch.soldier.level is Level.GOLD else STEEL)
    if arm.swung_from:
        sketch.add(layer, _streak(sketch, side, arm, lead, held.length))
    if held:
        held.draw(sketch, layer, hand, arm, _heading(sketch, side, arm))
    sketch.oval(layer + 0.4, hand, 5.5, 5.5, sketch.camp.fur)


def _hand(sketch, side, arm, lead):
    spread = 19 + 6 * min(1, max(0, (arm.angle - 90) / 50))  # A raised arm must not cross the head.
    angle, yaw = math.radians(arm.angle), math.radians(arm.yaw)
    out = 17 * math.sin(angle)
    return sketch.point((spread + out * math.sin(yaw) / 2) * side, 35 - 17 * math.cos(angle),
                        out * math.cos(yaw) + arm.reach + lead)


def _heading(sketch, side, arm):
    """A weapon points slightly outwards, so that it is visible from the front."""
    tilt, yaw = math.radians(arm.tilt), math.radians(arm.yaw)
    level = math.sin(tilt)
    away = 0.35
    if sketch.sideways > 0.5:  # Seen from the side, a horizontal weapon points exactly at the enemy.
        away -= 0.2 * max(0, level) ** 4 - abs(level) * math.sin(yaw) / 2
    return sketch.heading(away * side, math.cos(tilt), level * math.cos(yaw))


def _streak(sketch, side, arm, lead, length):
    """Returns the area that the blade passes, which becomes wider towards the blade's current position."""
    start, end = (_heading(sketch, side, pose) for pose in (arm.swung_from, arm))
    outer, inner = [], []
    for point in range(STREAK_POINTS):
        share = point / (STREAK_POINTS - 1)
        between = Arm(*(old + (new - old) * share for old, new in zip(arm.swung_from[:4], arm[:4])))
        hand, heading = _hand(sketch, side, between, lead), math.radians(start + (end - start) * share)
        for edge, distance in (outer, length + 3), (inner, (length + 3) * (1 - 0.6 * share ** 1.5)):
            edge.append(hand.moved(distance * math.sin(heading), -distance * math.cos(heading)))
    return Shape("M" + " ".join(map(str, outer + inner[::-1])) + "Z", WHITE, opacity=0.85)
