"""The properties by which pictures of soldiers differ."""
from enum import Enum, IntEnum
from typing import NamedTuple

from ..palette import PLAYER, Camp


class Facing(IntEnum):
    """The angle between the soldier's front and the viewer, in degrees. The other facings are mirror images."""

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
    kind: "Kind"  # Of kinds.py.
    camp: Camp = PLAYER
    facing: Facing = Facing.DOWN
    state: State = State.IDLE
    level: Level = Level.PLAIN
    frame: int = 0
