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

    @property
    def rarity(self):
        """From 2, the most common, to 6."""
        return (2, 2, 3, 3, 4, 5, 4, 2, 4, 3, 5, 6)[self - 1]


class Facing(IntEnum):
    """Degrees turned away from the viewer. The others are their mirror images."""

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


class Soldier(NamedTuple):
    kind: Kind
    camp: Camp = PLAYER
    facing: Facing = Facing.DOWN
    state: State = State.IDLE
    level: Level = Level.PLAIN
    frame: int = 0
