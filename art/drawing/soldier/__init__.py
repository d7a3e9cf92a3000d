"""The one figure that draws every soldier: 100 units tall, its feet at the origin."""
from .body import bones, figure, standing
from .poses import ATTACKS, FRAMES, pose_of
from .roster import Facing, Kind, Level, Soldier, State

__all__ = ["ATTACKS", "FRAMES", "Facing", "Kind", "Level", "Soldier", "State", "bones", "figure", "pose_of",
           "standing"]
