"""Assets of the scene "MaterialEffects": the meadow's meshes, the river's water, the soldiers and a sheet of digits."""
from drawing import svg
from drawing.palette import ENEMY, WHITE
from drawing.soldier import Facing, Level, Soldier, State, figure, standing
from kinds import Kind
from solids import pond

FOLDER = "Assets/Tools/Materials"
FOES = {"pan": Kind.PAN, "bonk": Kind.BONK, "poker": Kind.POKER}
# Strokes in a box 30 wide and 56 high: the digits, then the percent sign.
GLYPHS = (
    "M15,0 C-4,0 -4,56 15,56 C34,56 34,0 15,0 Z",
    "M6,11 L19,0 V56",
    "M1,12 C4,-5 30,-4 29,15 C28,29 8,38 1,56 H30",
    "M2,7 C12,-6 30,1 27,15 C26,22 20,26 13,26 C34,26 34,56 14,56 C8,56 4,54 1,50",
    "M23,56 V0 L0,39 H31",
    "M27,0 H5 L3,25 C34,13 38,56 14,56 C8,56 4,54 1,50",
    "M25,2 C8,-5 0,14 0,36 C0,63 30,62 30,39 C30,20 4,19 1,37",
    "M0,0 H30 L10,56",
    "M15,26 C-2,24 -2,0 15,0 C32,0 32,24 15,26 C-5,28 -5,56 15,56 C35,56 35,28 15,26 Z",
    "M5,54 C22,61 30,42 30,20 C30,-7 0,-6 0,17 C0,36 26,37 29,19",
    "M27,2 L3,54 M2,6 V11 M28,45 V50",
)
COLUMNS, ROWS, CELL_WIDTH, CELL_HEIGHT = 4, 3, 56, 84


def _digits():
    def glyph(index, outline):
        row, column = divmod(index, COLUMNS)
        strokes = (svg.path(outline, "none", stroke=colour, stroke_width=width, **svg.ROUND_ENDS)
                   for colour, width in ((WHITE, 22), ("#000000", 12.5)))
        return svg.placed(column * CELL_WIDTH + 13, row * CELL_HEIGHT + 14, 1, *strokes)

    return svg.document(COLUMNS * CELL_WIDTH, ROWS * CELL_HEIGHT, *(glyph(*entry) for entry in enumerate(GLYPHS)))


def _river():
    """A piece of water three times as long as wide, flowing to the right. It can be repeated without a visible edge."""
    width, length = 128, 384
    bands = (svg.rectangle(0, margin, length, width - 2 * margin, colour)
             for margin, colour in ((3, "#EAF3D2"), (16, "#8CCBE8"), (36, "#A5DAF0")))
    ripples = (svg.path(f"M{x},{y} q11,-6 22,0 t22,0", "none", stroke=WHITE, stroke_width=3.5, opacity=0.85,
                        **svg.ROUND_ENDS)
               for x, y in ((8, 44), (46, 78), (104, 58), (150, 94), (186, 36), (232, 68), (290, 88), (326, 52)))
    return svg.document(length, width, *bands, *ripples, data_scale=1.5)


def pictures():
    for name, solid in ("land", pond.land()), ("bed", pond.bed()), ("water", pond.water()):
        yield f"{FOLDER}/{name}.mesh", solid.file()
    yield f"{FOLDER}/river.mesh", pond.river_file()
    yield f"{FOLDER}/river.svg", _river()
    yield f"{FOLDER}/digits.svg", _digits()

    yield f"{FOLDER}/Soldiers.spriteatlas", "{}"
    hero = Soldier(Kind.SIZZLE, level=Level.GOLD, facing=Facing.LEFT_DOWN, state=State.FIGHT, frame=1)
    yield f"{FOLDER}/Soldiers/hero.svg", svg.document(200, 230, svg.placed(114, 208, 1.75, figure(hero)),
                                                      data_scale=1.5)
    for name, kind in FOES.items():
        yield f"{FOLDER}/Soldiers/{name}.svg", svg.document(150, 150, standing(Soldier(kind, ENEMY), 75, 135, 1),
                                                            data_pivot="0.5 0.1", data_pixels_per_unit=80)
