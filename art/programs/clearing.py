"""The forest clearing of the scene "ActStage"."""
import json
import random

from drawing import battlefield, svg

FOLDER = "Assets/Tools/Stage"
FACING_THE_CAMERA = [45, 0, 0]

# In world units; the centre of the lawn is the origin.
SQUARE = 0.64
COLUMNS, ROWS = 6, 7
BANK = 0.2
FLOWERS = (("daisies", -0.35, 1.75), ("tuft", 0.55, 1.95), ("tuft", -1.7, 0.1), ("daisies", 1.6, 0.05),
           ("tuft", -0.6, -1.9), ("daisies", -1.55, -1.95))


def pictures():
    yield f"{FOLDER}/lawn.svg", _lawn()
    yield f"{FOLDER}/Clearing.prefab", json.dumps({"name": "Clearing", "children": _scenery()}, indent=1)


def _lawn():
    pixels = 100
    side, bank = SQUARE * pixels, BANK * pixels
    width, height = COLUMNS * side, ROWS * side
    shape = f'width="{width}" height="{height}" rx="{side * 0.6}"'
    dark_squares = "".join(f"M{column * side},{row * side}h{side}v{side}h{-side}z"
                           for column in range(COLUMNS) for row in range(ROWS) if (column + row) % 2)
    body = (f'<clipPath id="lawn"><rect {shape}/></clipPath>'
            f'<rect {shape} y="{bank}" fill="#5FA98A"/><rect {shape} y="{bank * 0.42}" fill="#82C098"/>'
            f'<rect {shape} fill="#C3EAB2"/><path d="{dark_squares}" fill="#B7E3AA" clip-path="url(#lawn)"/>')
    return svg.document(width, height + bank, body, data_scale=2, data_pixels_per_unit=pixels,
                        data_pivot=f"0.5 {(height / 2 + bank) / (height + bank):.4f}")


def _scenery():
    chance = random.Random(7)
    right, back = COLUMNS * SQUARE / 2, ROWS * SQUARE / 2
    # Large enough for all screen shapes. No trees in front of the lawn, because they would cover it.
    wood = battlefield.scatter(chance, (-3.8, -8.5, 3.8, 6), spacing=0.62,
                               keep_off=(-right - 0.3, -back - 1.5, right + 0.3, back + 0.15))
    kinds = ("fir", "fir", "fir", "tree", "tree", "bush", "bush", "rock")
    plants = [(chance.choice(kinds), place, chance.uniform(0.6, 0.85)) for place in wood]
    plants += [(picture, (x, z), 0.5) for picture, x, z in FLOWERS]
    lawn = {"name": "Lawn", "rotation": [90, 0, 0],
            "components": {"SpriteRenderer": {"sprite": f"{FOLDER}/lawn.png", "sortingOrder": -100}}}
    return [lawn] + [battlefield.standing(*plant, FACING_THE_CAMERA) for plant in plants]
