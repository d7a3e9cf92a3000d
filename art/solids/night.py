"""The hamlet for a scene with nightfall: the ground has the night colour, and windows and lanterns light up."""
import json

from . import buildings, hamlet
from .colours import LAMPLIGHT

FOLDER = "Assets/Tools/Night"
# Each light switches after a random delay of up to 1.4 s, before the end of the scene's change of colours.
_SLOWEST = {"m_LightOnRandomTime": 1.4}


def _painted(name, material):
    return {"name": name, "components": {"MeshRenderer": {"material": f"{FOLDER}/{material}.mat"}}}


def _window(number, window):
    pane = {"mesh": f"{FOLDER}/pane.mesh", "material": f"{FOLDER}/Pane.mat", "castsShadow": False}
    return {"name": f"Window{number}", "position": window.place(), "rotation": (0, window.yaw, 0),
            "components": {"MeshRenderer": pane, "NightMesh": _SLOWEST}}


def files():
    lamp = {"include": f"{FOLDER}/Lamp.prefab", "position": (0, buildings.LAMP_HEIGHT, 0)}
    changes = [_painted("Shallows", "Ground"), _painted("Ground", "Ground"), _painted("Statue", "Statue"),
               *({"name": name, "children": [_window(*each) for each in enumerate(building.windows, 1)]}
                 for name, building, *_ in hamlet.BUILDINGS),
               *({"name": f"Lantern{number}", "children": [lamp]} for number, _ in enumerate(hamlet.LANTERNS, 1))]
    yield f"{FOLDER}/pane.mesh", buildings.pane(LAMPLIGHT).scaled(1.1, 1.04, 1.3).file()
    yield f"{FOLDER}/Hamlet.prefab", json.dumps(
        {"name": "Hamlet", "include": f"{hamlet.FOLDER}/Hamlet.prefab", "children": changes}, indent=1)
