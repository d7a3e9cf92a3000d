"""The pictures of the player's own panels: themes, the two speakers for the languages, and the characters' heads."""
from drawing import svg, themes
from drawing.palette import ENEMY, INK, PLAYER
from drawing.soldier import Facing, Level, Soldier, State, standing
from kinds import Kind

FOLDER = "Assets/Vt6/Vt6Demo/ResourceRoot/UI"
ATLAS = "SettingSpriteBGAtlas"
FACE = "#FFE3C6"


def pictures():
    yield f"{FOLDER}/Texture/theme_plain.svg", _duel(themes.LAWN, Kind.BUCKLER, Kind.BONK)
    yield f"{FOLDER}/Texture/theme_frost.svg", _duel(themes.FROST, Kind.BRRR, Kind.SIZZLE)
    yield f"{FOLDER}/Atlas/{ATLAS}.spriteatlas", "{}"
    yield f"{FOLDER}/Atlas/{ATLAS}/BG_detail02.svg", _cheer(themes.FROST, Kind.BRRR, Kind.CHOP)
    yield f"{FOLDER}/Atlas/{ATLAS}/BG_detail03.svg", _cheer(themes.LAWN, Kind.TWANG, Kind.BUCKLER)
    yield f"{FOLDER}/Texture/speaker_english.svg", _speaker(Kind.CLICK)
    yield f"{FOLDER}/Texture/speaker_chinese.svg", _speaker(Kind.POKER)
    yield "Assets/UI/Kit/head_blue.svg", _head(PLAYER.main)
    yield "Assets/UI/Kit/head_grey.svg", _head("#9FB4D2")


def _duel(theme, ours, theirs):
    left, right = (Soldier(kind, camp, Facing.LEFT_DOWN, State.FIGHT)
                   for kind, camp in ((ours, PLAYER), (theirs, ENEMY)))
    return themes.picture(theme, 576, 420, standing(left, 172, 352, 1.75, mirrored=True),
                          standing(right, 404, 352, 1.75))


def _cheer(theme, *companions):
    left, right = (Soldier(kind, PLAYER, Facing.LEFT_DOWN, State.CHEER, Level.SILVER) for kind in companions)
    king = Soldier(Kind.KING_NANA, state=State.CHEER, level=Level.GOLD)
    return themes.picture(theme, 576, 490, standing(left, 150, 400, 1.7, mirrored=True), standing(right, 424, 400, 1.7),
                          standing(king, 288, 430, 2.1))


def _speaker(kind):
    return svg.document(240, 210, standing(Soldier(kind, facing=Facing.LEFT_DOWN), 120, 194, 1.5, mirrored=True))


def _head(colour):
    """The monkey's head as a flat symbol on a disc."""
    ears = (svg.circle(x, 1, 6, FACE) for x in (-15, 15))
    eyes = (svg.ellipse(x, -1, 2.3, 3.2, INK) for x in (-5, 5))
    smile = svg.path("M-5,6 Q0,10 5,6", "none", stroke=INK, stroke_width=2.4, **svg.ROUND_ENDS)
    face = svg.placed(38, 38, 1.45, *ears, svg.circle(0, 0, 14, FACE), *eyes, smile)
    return svg.document(76, 76, svg.circle(38, 38, 38, svg.lit(colour)), face)
