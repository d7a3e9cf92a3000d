"""The pictures for the box that shows one item on a small lawn."""
from kinds import Kind

from . import svg, themes
from .soldier import Level, Soldier, State, standing


def stage():
    return themes.picture(themes.LAWN, 556, 392)


def king():
    soldier = Soldier(Kind.KING_NANA, state=State.CHEER, level=Level.GOLD)
    return svg.document(360, 360, standing(soldier, 180, 314, 2.5))
