"""The pictures of soldiers on cards: a card and a square card for each kind and look, and a portrait for each kind."""
import math

from drawing import svg
from drawing.palette import RARITIES, WHITE, mix
from drawing.soldier import Facing, Level, Soldier, State, figure, standing
from kinds import Kind

FOLDER = "Assets/Vt6/Vt6Demo/ResourceRoot/UI"
CARDS, SQUARE_CARDS = "SoldiersCardAtlas", "SoldiersCardSquareAtlas"


def pictures():
    for atlas, picture in (CARDS, _card), (SQUARE_CARDS, _square_card):
        yield f"{FOLDER}/Atlas/{atlas}.spriteatlas", "{}"
        for kind in Kind:
            for look in Level:
                name = f"{kind.name}_{look.name}".lower()
                yield f"{FOLDER}/Atlas/{atlas}/{name}.svg", picture(Soldier(kind, level=look))
    for kind in Kind:
        yield f"{FOLDER}/AtlasTexture/SoldiersPortrait/{kind.name.lower()}.svg", _portrait(kind)


def _card(soldier):
    width, height = 300, 408
    colour = RARITIES[soldier.kind.rarity]
    paper = mix(colour, WHITE, 0.66)
    room = soldier.kind.weapon.room
    scale = min(height * 0.79 / soldier.kind.height, width / (86 + room))
    return _rounded(width, height, 39, paper, _rays(width / 2, height / 2, height),
                    svg.ellipse(width / 2, height * 0.93, width * 0.62, height * 0.17, mix(paper, colour, 0.35)),
                    standing(soldier, width / 2 + room * scale / 2, height * 0.87, scale),
                    data_scale=1.1)


def _square_card(soldier):
    """Head and shoulders, as large as the hat and the frame allow."""
    side, hidden = 128, 20
    top = soldier.kind.height
    scale = min(side * 0.92 / (top - hidden), side / 62)
    return _rounded(side, side, 26, mix(RARITIES[soldier.kind.rarity], WHITE, 0.68),
                    svg.circle(side / 2, side / 2, side * 0.43, WHITE, opacity=0.38),
                    svg.placed(side / 2, side * 0.07 + top * scale, scale, figure(soldier)), data_scale=1.5)


def _portrait(kind):
    soldier = Soldier(kind, facing=Facing.LEFT_DOWN, state=State.FIGHT, frame=kind.attack.portrait_frame)
    return svg.document(616, 512, standing(soldier, 340, 466, 3.5), data_scale=1.5)


def _rounded(width, height, corner, paper, *content, **attributes):
    edge = svg.element("clipPath", svg.rectangle(0, 0, width, height, "none", corner), id="edge")
    face = svg.group(svg.rectangle(0, 0, width, height, svg.lit(paper)), *content, clip_path="url(#edge)")
    return svg.document(width, height, edge, face, **attributes)


def _rays(x, y, length, count=14):
    def end(angle):
        return f"{x + length * math.cos(angle):.0f},{y + length * math.sin(angle):.0f}"

    angles = (math.tau * ray / count + 0.13 for ray in range(count))
    return svg.path("".join(f"M{x},{y} L{end(a - 0.11)} {end(a + 0.11)} Z" for a in angles), WHITE, opacity=0.28)
