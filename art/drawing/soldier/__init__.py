"""The one figure that draws every soldier: 100 units tall, its feet at the origin."""
from .body import figure, standing
from .roster import POSES, Facing, Kind, Level, Soldier, State

__all__ = ["POSES", "Facing", "Kind", "Level", "Soldier", "State", "figure", "standing"]
