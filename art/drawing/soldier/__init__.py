"""The one figure that draws every soldier: 100 units tall, its feet at the origin."""
from .body import bones, figure, standing
from .poses import FRAMES, pose_of
from .roster import Facing, Level, Soldier, State

__all__ = ["FRAMES", "Facing", "Level", "Soldier", "State", "bones", "figure", "pose_of", "standing"]
