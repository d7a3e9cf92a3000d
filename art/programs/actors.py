"""The soldiers as models for actors. Each model has large frames, a template, and a clip for each state, which shows
the frames and moves the bones with them. The blue soldiers are drawn facing +x, the red ones facing -x."""
import json
import math

from drawing import svg
from drawing.palette import ENEMY, PLAYER
from drawing.soldier import FRAMES, Facing, Soldier, State, bones, figure
from kinds import Kind

from .soldiers import CANVAS, FEET, RATES, UNITS_IN_WORLD_UNIT

FOLDER = "Assets/Res/Combat/Models"
CAMPS = {"Blue": PLAYER, "Red": ENEMY}
CAST = {"Blue": (Kind.BUCKLER, Kind.POKER, Kind.TWANG, Kind.SIZZLE, Kind.BRRR, Kind.BONK),
        "Red": (Kind.CHOP, Kind.BOOM, Kind.BRRR)}

PIXELS_IN_WORLD_UNIT = 270
LEAN = 45  # The angle in degrees by which Soldier.prefab tilts the figure back.
CHEERS = 3
JUST_BEFORE = 0.001


def pictures():
    for camp_name, kinds in CAST.items():
        for kind in kinds:
            yield from _model(f"{kind.name.title()}{camp_name}", Soldier(kind, CAMPS[camp_name], Facing.LEFT_DOWN))


def _model(name, soldier):
    folder = f"{FOLDER}/{name}"
    yield f"{folder}/{name}.frames.svg", _frames(soldier)
    states = {}
    for state in State:
        clip, path = _clip(soldier._replace(state=state), f"{folder}/{name}.spriteatlas"), f"{folder}/{state.value}.clip"
        states[state.value] = {"clip": path, "next": "" if clip["loop"] else State.IDLE.value}
        yield path, json.dumps(clip)
    yield f"{folder}/{name}.states", json.dumps({"layers": [{"start": State.IDLE.value, "states": states}]}, indent=1)
    body = {"name": "Body", "components": {"FlatBody": {"drawnSide": 1 if _is_mirrored(soldier) else -1}}}
    yield f"{folder}.prefab", json.dumps({"name": name, "include": f"{FOLDER}/Soldier.prefab", "children": [body],
                                          "components": {"StateAnimator": {"states": f"{folder}/{name}.states"}}})


def _is_mirrored(soldier):
    return soldier.camp is PLAYER


def _frame_name(soldier):
    return f"{soldier.state.value}_{soldier.frame + 1}"


def _frames(soldier):
    posed = (soldier._replace(state=state, frame=frame) for state in State for frame in range(FRAMES[state]))
    frames = (svg.placed(CANVAS / 2, FEET, 1, figure(each), mirrored=_is_mirrored(soldier), id=_frame_name(each))
              for each in posed)
    return svg.document(CANVAS, CANVAS, *frames, data_scale=PIXELS_IN_WORLD_UNIT / UNITS_IN_WORLD_UNIT,
                        data_pixels_per_unit=UNITS_IN_WORLD_UNIT, data_pivot=f"0.5 {1 - FEET / CANVAS:.4f}")


def _clip(soldier, atlas):
    """The clips for standing and walking are loops; those for attacking and cheering end."""
    rate, rounds = {State.IDLE: (RATES["ANIM_STAND"], 1), State.MOVE: (RATES["ANIM_MOVE"], 1),
                    State.FIGHT: (soldier.kind.attack.rate, 1),
                    State.CHEER: (RATES["ANIM_SWING"], CHEERS)}[soldier.state]
    posed = [soldier._replace(frame=frame) for frame in range(FRAMES[soldier.state])] * rounds
    tracks = [{"path": "Body/Figure", "property": "Sprite", "atlas": atlas, "frames": [*map(_frame_name, posed)]}]
    for bone in bones(soldier):
        places = [_in_model(bones(each)[bone], soldier) for each in posed]
        tracks += [{"path": f"Body/{bone}", "property": axis, "keys": _steps(values, rate)}
                   for axis, values in zip("XYZ", zip(*places))]
    return {"length": len(posed) / rate, "loop": soldier.state in (State.IDLE, State.MOVE), "tracks": tracks}


def _in_model(point, soldier):
    """Converts a point on the page to a point on the tilted figure."""
    right, up = point.x / UNITS_IN_WORLD_UNIT, -point.y / UNITS_IN_WORLD_UNIT
    return (-right if _is_mirrored(soldier) else right, up * math.cos(math.radians(LEAN)),
            up * math.sin(math.radians(LEAN)))


def _steps(values, rate):
    """Returns keys that hold each value while its frame is shown."""
    return [[round(time, 4), round(value, 4)] for frame, value in enumerate(values)
            for time in (frame / rate, (frame + 1) / rate - JUST_BEFORE)]
