"""Assets of the scene "Widgets": the emoji and the animated monkeys of its rich texts, and a gem."""
import json
import math

from drawing import emoji, svg
from drawing.mesh import mesh_file
from drawing.soldier import FRAMES, Facing, Level, Soldier, State, figure
from kinds import Kind

FOLDER = "Assets/Tools/Widgets"
CELL = 100
COLUMNS = 6
MONKEYS = {
    "march": Soldier(Kind.PAN, facing=Facing.LEFT_DOWN, state=State.MOVE),
    "magic": Soldier(Kind.SIZZLE, facing=Facing.LEFT_DOWN, state=State.MOVE),
    "king": Soldier(Kind.KING_NANA, level=Level.GOLD, state=State.MOVE),
}


def _sprite_set(name, set_id, cells, size, moves):
    """`cells` maps each tag to its frames. A tag with several frames must fill a whole row."""
    rows = math.ceil(sum(map(len, cells.values())) / COLUMNS)
    drawn, groups = [], []
    for tag, frames in cells.items():
        row, column = divmod(len(drawn), COLUMNS)
        corners = [[(column + x) / COLUMNS, 1 - (row + y) / rows] for x, y in ((0, 0), (1, 0), (1, 1), (0, 1))]
        groups.append({"Tag": tag, "Size": size, "ListSpriteInfor": [{"Uv": corners}]})
        drawn += [svg.placed((column + step + 0.5) * CELL, (row + 0.5) * CELL, 1, frame)
                  for step, frame in enumerate(frames)]
    yield f"{FOLDER}/{name}.svg", svg.document(COLUMNS * CELL, rows * CELL, *drawn)
    fields = {"Id": set_id, "IsStatic": not moves, "TexSource": f"{FOLDER}/{name}.png", "ListSpriteGroup": groups}
    yield f"{FOLDER}/{name}.asset", json.dumps({"type": "QeltSpriteAsset", "fields": fields})


def _frames_of(monkey):
    return [svg.placed(0, 44, 0.68, figure(monkey._replace(frame=step % FRAMES[monkey.state])))
            for step in range(COLUMNS)]


def _gem():
    girdle = ((0.6, 0, 0), (0, 0, -0.6), (-0.6, 0, 0), (0, 0, 0.6))
    corners = [corner for a, b in zip(girdle, girdle[1:] + girdle[:1])
               for corner in ((0, 0.8, 0), a, b, (0, -0.8, 0), b, a)]
    return mesh_file(corners, [range(first, first + 3) for first in range(0, len(corners), 3)], lit=True)


def pictures():
    yield f"{FOLDER}/gem.mesh", _gem()
    yield from _sprite_set("emoji", 0, {key: [picture] for key, picture in emoji.PICTURES.items()}, 54, moves=False)
    yield from _sprite_set("monkeys", 1, {tag: _frames_of(monkey) for tag, monkey in MONKEYS.items()}, 96, moves=True)
