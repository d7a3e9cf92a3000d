"""The ground of the test scenes, and the marching soldiers that their second camera shows."""
from kinds import Kind

from . import loading, svg
from .soldier import FRAMES, Facing, Level, Soldier, State, standing

MARCHERS = Soldier(Kind.PAN), Soldier(Kind.SIZZLE), Soldier(Kind.BUCKLER), Soldier(Kind.KING_NANA, level=Level.GOLD)
STEPS = FRAMES[State.MOVE]


def meadow():
    return svg.document(loading.WIDTH, loading.HEIGHT, loading.scenery(), data_scale=loading.DENSITY)


def marchers(frame):
    """The soldiers march to the right, with alternating steps. The pivot is between their feet."""
    spacing, height, ground = 170, 230, 205
    line = (standing(soldier._replace(facing=Facing.LEFT_DOWN, state=State.MOVE, frame=(frame + 3 * place) % STEPS),
                     spacing * (place + 0.75), ground, 1.35, mirrored=True) for place, soldier in enumerate(MARCHERS))
    return svg.document(spacing * (len(MARCHERS) + 0.5), height, *line, data_pivot=f"0.5 {1 - ground / height:.3f}")
