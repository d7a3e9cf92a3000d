"""The soldiers of the battle. Creates a drawing with all frames and a template for each kind, camp and look."""
import json

from drawing import svg
from drawing.palette import ENEMY, PLAYER
from drawing.soldier import FRAMES, Facing, Level, Soldier, State, figure, pose_of
from kinds import Kind

FOLDER = "Assets/Soldiers"
CAMPS = {"blue": PLAYER, "red": ENEMY}
DIRECTIONS = {Facing.DOWN: "down", Facing.LEFT_DOWN: "leftdown", Facing.LEFT: "left", Facing.LEFT_UP: "leftup",
              Facing.UP: "up"}
RATES = {"ANIM_STAND": 4, "ANIM_MOVE": 15, "ANIM_SWING": 9}  # Frames per second.

UNITS_IN_WORLD_UNIT = 176
PIXELS_IN_WORLD_UNIT = 120  # Sharp at the nearest camera position on a screen 1080 pixels wide.
CANVAS, FEET = 280, 200
# A soldier's object is 0.27 above the ground. The tilted battle camera shows this height foreshortened.
PIVOT_ABOVE_FEET = 0.27 * 0.707


def pictures():
    for kind in Kind:
        for camp_name, camp in CAMPS.items():
            for look in Level:
                name = f"{kind.name}_{camp_name}_{look.name}".lower()
                yield f"{FOLDER}/{name}.frames.svg", _frames(name, Soldier(kind, camp, level=look))
                yield f"{FOLDER}/{name}.prefab", _template(name, kind)


def _frames(name, soldier):
    """The frames named "left" show soldiers that face right. The game mirrors them for soldiers that face left."""
    frames, first_with = [], {}
    for state in State:
        for facing, direction in DIRECTIONS.items():
            for frame in range(FRAMES[state]):
                posed = soldier._replace(state=state, facing=facing, frame=frame)
                frame_name = f"{name}_{state.value}_{direction}_{frame + 1}"
                original = first_with.setdefault((state, facing, pose_of(posed)), frame_name)
                if original == frame_name:
                    frames.append(svg.placed(CANVAS / 2, FEET, 1, figure(posed), mirrored="left" in direction,
                                             id=frame_name))
                else:
                    frames.append(svg.element("use", id=frame_name, href=f"#{original}"))
    units = UNITS_IN_WORLD_UNIT / soldier.kind.size
    pivot = (CANVAS - FEET + PIVOT_ABOVE_FEET * units) / CANVAS
    return svg.document(CANVAS, CANVAS, *frames, data_scale=PIXELS_IN_WORLD_UNIT / units, data_pixels_per_unit=units,
                        data_pivot=f"0.5 {pivot:.4f}")


def _template(name, kind):
    rates = {**RATES, "ANIM_ATTACK": kind.attack.rate}
    animator = {"frames": f"{FOLDER}/{name}.spriteatlas", "m_arrFPSKey": [*rates], "m_arrFPSValue": [*rates.values()]}
    children = [{"name": "Anim", "components": {"AutoAnimator": animator}},
                {"name": "shadow", "scale": [kind.size] * 3}]
    if kind is Kind.BONK:  # In the game, only this kind teleports, with a flash.
        children.append({"name": "SoliderEff", "include": "Assets/Effects/Flash.prefab"})
    return json.dumps({"name": name, "include": f"{FOLDER}/Soldier.prefab", "children": children}, indent=1)
