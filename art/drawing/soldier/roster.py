"""What can differ between two pictures of a soldier."""
from enum import Enum, IntEnum
from typing import NamedTuple

from ..palette import PLAYER, Camp


class Kind(IntEnum):
    PAN = 1
    BUCKLER = 2
    POKER = 3
    TWANG = 4
    SIZZLE = 5
    BONK = 6
    CHOP = 7
    SNIP = 8
    BOOM = 9
    CLICK = 10
    BRRR = 11
    KING_NANA = 12


class Facing(IntEnum):
    """Degrees turned away from the viewer. The game mirrors the left ones to face right."""

    DOWN = 0
    LEFT_DOWN = 45
    LEFT = 90
    LEFT_UP = 135
    UP = 180


class State(Enum):
    IDLE = "idle"
    MOVE = "move"
    FIGHT = "fight"
    CHEER = "cheer"


class Level(IntEnum):
    PLAIN = 1
    SILVER = 2
    GOLD = 3


class Pose(NamedTuple):
    """Arms in degrees: 0 down, 90 forward, 180 up. The weapon: 0 upright, 90 forward. The rest in units."""

    arm: float
    weapon: float
    other_arm: float
    step: float = 0
    lean: float = 0
    hop: float = 0


POSES = {
    State.IDLE: (Pose(35, 8, 20), Pose(38, 10, 24, hop=-1)),
    State.MOVE: (Pose(55, 25, -40, step=9, lean=5, hop=2), Pose(20, 10, 45, step=-9, lean=5, hop=2)),
    State.FIGHT: (Pose(82, 74, 60, step=7, lean=9), Pose(165, -25, 30, step=-5, lean=-5, hop=1)),
    State.CHEER: (Pose(172, -6, 172, hop=11), Pose(160, 8, 160)),
}


class Soldier(NamedTuple):
    kind: Kind
    camp: Camp = PLAYER
    facing: Facing = Facing.DOWN
    state: State = State.IDLE
    level: Level = Level.PLAIN
    frame: int = 0

    @property
    def pose(self):
        return POSES[self.state][self.frame]
