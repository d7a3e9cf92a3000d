"""Draws all soldiers. A soldier is about 100 units tall, with the feet at the origin."""
from .body import bones, figure, standing
from .poses import FRAMES, pose_of
from .roster import Facing, Level, Soldier, State

__all__ = ["FRAMES", "Facing", "Level", "Soldier", "State", "bones", "figure", "pose_of", "standing"]
