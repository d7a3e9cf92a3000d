"""The board's tiles and markers, and the two characters who speak in the tutorial."""
from drawing import board, svg
from drawing.palette import ENEMY
from drawing.soldier import Facing, Level, Soldier, State, standing
from kinds import Kind

ROOT = "Assets/Vt6/Vt6Demo/ResourceRoot"
TILES = (board.open_tile, board.locked_tile, board.next_tile, board.plus, board.picked_tile, board.twin_tile,
         board.merge_ring, board.merge_puffs, board.tray)


def speaker(soldier, mirrored):
    """The pivot is at the feet."""
    width, height, below_feet = 600, 560, 40
    body = standing(soldier, width / 2, height - below_feet, 4.3, mirrored=mirrored)
    return svg.document(width, height, body, data_pivot=f"0.5 {svg.number(below_feet / height)}", data_scale=1.5)


def pictures():
    for draw in TILES:
        yield f"{ROOT}/Prefab/Formation/Terrain/{draw.__name__}.svg", draw()
    hero = Soldier(Kind.BUCKLER, facing=Facing.LEFT_DOWN, state=State.CHEER, level=Level.SILVER)
    thief = Soldier(Kind.CHOP, camp=ENEMY, facing=Facing.LEFT_DOWN, state=State.IDLE, level=Level.SILVER)
    yield f"{ROOT}/UI/Prefab/Tutorial/hero.svg", speaker(hero, mirrored=True)
    yield f"{ROOT}/UI/Prefab/Tutorial/thief.svg", speaker(thief, mirrored=False)
