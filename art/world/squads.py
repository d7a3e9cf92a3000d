"""The soldiers who march on the map. Their frames are in a separate small atlas."""
import json

from drawing import svg
from drawing.palette import ENEMY, GROUND_SHADOW, PLAYER
from drawing.soldier import FRAMES, Facing, Soldier, State, figure
from kinds import Kind

from .map_file import PITCH

_ATLAS = "Assets/Res/Map/Squads/Marching"
CAMPS = {"blue": PLAYER, "red": ENEMY}
KINDS = (Kind.BUCKLER, Kind.TWANG, Kind.BONK, Kind.POKER)
_DIRECTIONS = {Facing.LEFT_DOWN: "leftdown", Facing.LEFT_UP: "leftup"}
_CANVAS, _FEET, _UNITS_IN_WORLD_UNIT = 220, 180, 180
# The first position is the leader's.
_RANKS = ((0.12, -0.17), (-0.2, -0.15), (0.32, 0.14), (0, 0.18), (-0.32, 0.16))


def _character(kind, camp):
    return f"marching_{kind.name.lower()}_{camp}"


def frames():
    """The frames have the same names and mirroring as those of the battle."""
    shadow = svg.ellipse(0, 0, 30, 10, GROUND_SHADOW, opacity=0.22)
    drawn = (svg.placed(_CANVAS / 2, _FEET, 1, shadow, figure(Soldier(kind, colours, facing, State.MOVE, frame=frame)),
                        mirrored=True, id=f"{_character(kind, camp)}_move_{direction}_{frame + 1}")
             for kind in KINDS for camp, colours in CAMPS.items() for facing, direction in _DIRECTIONS.items()
             for frame in range(FRAMES[State.MOVE]))
    return f"{_ATLAS}.frames.svg", svg.document(_CANVAS, _CANVAS, *drawn, data_scale=0.9, data_pivot=f"0.5 {1 - _FEET / _CANVAS:.4f}",
                                                data_pixels_per_unit=_UNITS_IN_WORLD_UNIT)


def _soldier(number, kind, camp, x=0, z=0):
    # Different frame rates, so that the soldiers do not move in step.
    animator = {"frames": f"{_ATLAS}.spriteatlas", "m_arrFPSKey": ["ANIM_MOVE"], "m_arrFPSValue": [13 - number]}
    picture = {"name": "Anim", "rotation": [PITCH, 0, 0], "components": {"SpriteRenderer": {}, "AutoAnimator": animator}}
    return {"name": f"Soldier {number}", "position": [x, 0, z],
            "children": [{"name": _character(kind, camp), "children": [picture]}]}


def squad(leader, camp, is_whole):
    """Returns the template of five soldiers, or only of their leader."""
    first = KINDS.index(leader)
    soldiers = [_soldier(number, KINDS[(first + number) % len(KINDS)], camp, *place) for number, place in enumerate(_RANKS)]
    return json.dumps({"name": "Squad", "components": {"SquadFigures": {}},
                       "children": soldiers if is_whole else [_soldier(0, leader, camp)]})
