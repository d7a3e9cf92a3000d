"""The poses of soldiers. All kinds breathe, walk and cheer in the same way, but each has its own attack."""
import math
from typing import NamedTuple, Optional

from .roster import State


class Arm(NamedTuple):
    """One arm and the object in its hand."""

    angle: float  # Degrees: 0 down, 90 forward, 180 up.
    tilt: float = 0  # Degrees of the weapon: 0 upright, 90 forward.
    yaw: float = 0  # Degrees by which arm and weapon are turned outwards.
    reach: float = 0  # Units by which the hand is moved forward.
    power: float = 0  # How far a bowstring is drawn, from 0 to 1, or how much a flame has grown (negative: shrunk).
    spent: bool = False  # The arrow, bolt or bomb has been released.
    swung_from: Optional["Arm"] = None  # If set, the blade leaves a streak from this pose to the current one.

    def swung_to(self, *arguments, **named):
        return Arm(*arguments, **named, swung_from=self)


class Pose(NamedTuple):
    """Lengths are units of the figure."""

    arm: Arm
    other_arm: Arm
    step: float = 0  # One foot is this far forward, the other one this far back.
    knee: float = 0  # Lifts one foot, or the other one if negative.
    lean: float = 0
    lunge: float = 0
    hop: float = 0
    stretch: float = 1
    sway: float = 0  # Degrees to the side.
    wag: float = 0  # Movement of the tail and the cape, from -1 to 1.


class Attack(NamedTuple):
    """The game starts an attack with the second frame and shows the first frame last. The fourth frame is the hit."""

    rate: int  # Frames per second.
    poses: tuple
    portrait_frame: int  # The index of the frame for the portrait.

    @staticmethod
    def of(rate, *poses, portrait_frame=1):
        return Attack(rate, (poses[-1], *poses), portrait_frame)


def _breath(depth):
    return Pose(Arm(35 + 7 * depth, 8 + 4 * depth), Arm(20 + 8 * depth, 23), stretch=0.985 + 0.04 * depth,
                wag=0.7 * depth - 0.3)


def _stride(phase):
    ahead, passing, bounce = math.sin(phase), math.cos(phase), math.cos(2 * phase - 0.5)
    return Pose(Arm(40 - 22 * ahead, 18 - 9 * ahead), Arm(8 + 48 * ahead, 30 + 9 * ahead), step=11.5 * ahead,
                knee=7 * math.cos(phase - 0.4), lean=6, hop=2.2 + 2.2 * bounce, stretch=1 + 0.025 * bounce,
                sway=3.5 * ahead, wag=-passing)


def cut(raised, landed, weight, other=Arm(35, 20)):
    """A blow from `raised` to `landed`. With a larger `weight` the whole body moves more."""
    return (Pose(Arm(120, -5, raised.yaw / 2), other, step=-3, lean=-3, stretch=1 - 0.06 * weight, wag=0.5),
            Pose(raised, other, step=-6, knee=4, lean=-8, lunge=-3, hop=9 * weight, stretch=1.05, wag=1),
            Pose(raised.swung_to(*landed[:4]), other._replace(angle=other.angle - 30), step=10, lean=12, lunge=9,
                 stretch=1 - 0.09 * weight, wag=-1),
            Pose(landed._replace(angle=landed.angle - 14, tilt=landed.tilt + 10),
                 other._replace(angle=other.angle - 20), step=9, lean=9, lunge=8, stretch=1 - 0.04 * weight, wag=-0.6),
            Pose(Arm(52, 42), other, step=4, lean=3, lunge=3))


def thrust():
    return (Pose(Arm(30, 66, reach=-6), Arm(60), step=-3, lean=-3),
            Pose(Arm(-10, 84, reach=-12), Arm(80), step=-7, lean=-8, lunge=-5, stretch=0.95, wag=1),
            Pose(Arm(84, 90, reach=12), Arm(-40), step=12, lean=13, lunge=13, stretch=0.96, wag=-1),
            Pose(Arm(78, 88, reach=7), Arm(-25), step=10, lean=9, lunge=10, wag=-0.6),
            Pose(Arm(48, 58), Arm(25), step=4, lean=3, lunge=3))


def snips():
    high, low = Arm(160, -22, 20), Arm(58, 112, -25)
    swing = high.swung_to(*low[:3])
    return (Pose(high, Arm(50, 40), step=-5, lean=-5, stretch=0.95, wag=1),
            Pose(swing, Arm(130, -10, 20), step=10, lean=11, lunge=8, sway=-4, wag=-1),
            Pose(Arm(30, 80), high, knee=5, lean=2, lunge=6, hop=5, stretch=1.04, wag=0.6),
            Pose(Arm(10, 50), swing, step=-10, lean=13, lunge=11, stretch=0.95, sway=4, wag=-1),
            Pose(Arm(50, 40), Arm(50, 55), step=-3, lean=4, lunge=4))


def shot():
    return (Pose(Arm(80, 70, reach=5, power=0.35), Arm(80), step=4, lean=-1),
            Pose(Arm(98, 66, reach=11, power=1), Arm(105, reach=-14), step=7, lean=-7, stretch=1.03, wag=1),
            Pose(Arm(96, 70, reach=11, spent=True), Arm(-80), step=7, lean=6, lunge=2, stretch=0.96, wag=-1),
            Pose(Arm(84, 76, reach=7, spent=True), Arm(-45), step=6, lean=3, wag=-0.5),
            Pose(Arm(58, 84, reach=3, spent=True), Arm(15), step=3, lean=1))


def bolt():
    return (Pose(Arm(70, 68), Arm(65), step=4, lean=2),
            Pose(Arm(88, 88, reach=4), Arm(88, reach=3), step=8, lean=8, stretch=0.93, wag=0.6),
            Pose(Arm(112, 58, reach=-3, power=1, spent=True), Arm(110), step=5, knee=6, lean=-10, lunge=-7, hop=4,
                 stretch=1.04, wag=-1),
            Pose(Arm(96, 46, spent=True), Arm(70), step=5, lean=-5, lunge=-6, stretch=0.96, wag=-0.5),
            Pose(Arm(55, 56, spent=True), Arm(45), step=3, lunge=-2))


def fireball():
    return (Pose(Arm(105, 0, power=0.4), Arm(70), lean=-3, stretch=0.95),
            Pose(Arm(150, -14, power=1), Arm(140), step=-4, lean=-8, hop=6, stretch=1.05, wag=1),
            Pose(Arm(92, 58, reach=4, power=0.7), Arm(-35), step=9, lean=11, lunge=6, stretch=0.95, wag=-1),
            Pose(Arm(76, 50, power=-0.4), Arm(-15), step=8, lean=7, lunge=5, wag=-0.5),
            Pose(Arm(48, 24, power=-0.2), Arm(20), step=3, lean=2, lunge=2))


def ray():
    """Points the staff at the enemy and shivers."""
    return (Pose(Arm(60, 4, reach=-4, power=0.3), Arm(70), lean=-3, stretch=0.94),
            Pose(Arm(95, 26, power=0.7), Arm(95), step=-3, lean=-6, stretch=1.04, wag=1),
            Pose(Arm(86, 74, reach=5, power=1), Arm(85), step=8, lean=9, lunge=3, sway=2.5, wag=-1),
            Pose(Arm(88, 70, reach=3, power=0.8), Arm(88), step=8, lean=7, lunge=1, sway=-2.5, wag=-0.3),
            Pose(Arm(70, 52, power=0.3), Arm(55), step=5, lean=4, sway=1))


def throw():
    return (Pose(Arm(70, 0, reach=3, power=0.5), Arm(80, reach=6), step=-3, lean=-2, stretch=0.93, wag=0.5),
            Pose(Arm(168, 4, reach=13, power=1), Arm(95), step=-7, knee=6, lean=-12, lunge=-4, stretch=1.04, wag=1),
            Pose(Arm(128, reach=6, spent=True), Arm(-45), step=10, lean=13, lunge=7, hop=5, stretch=1.03, wag=-1),
            Pose(Arm(60, reach=3, spent=True), Arm(-25), step=9, lean=11, lunge=7, stretch=0.93, wag=-0.6),
            Pose(Arm(150, spent=True), Arm(150), lean=-2, lunge=2, stretch=0.96))  # The soldier covers its ears.


_SHARED = {
    State.IDLE: tuple(_breath(depth) for depth in (0.5, 1, 0.5, 0)),
    State.MOVE: tuple(_stride(math.tau * (frame + 1) / 6) for frame in range(6)),
    State.CHEER: (Pose(Arm(172, -6, power=0.4), Arm(172, 9), step=4, knee=4, hop=14, stretch=1.02, wag=1),
                  Pose(Arm(158, 8), Arm(158, 20), hop=7, sway=3, wag=0.2),
                  Pose(Arm(95, 16, 35), Arm(95, 25, 35), stretch=0.9, wag=-1),
                  Pose(Arm(165, 0, power=0.2), Arm(165, 12), hop=8, stretch=1.07, sway=-3, wag=-0.2)),
}
FRAMES = {State.FIGHT: 6, **{state: len(poses) for state, poses in _SHARED.items()}}


def pose_of(soldier):
    return _SHARED.get(soldier.state, soldier.kind.attack.poses)[soldier.frame]
