"""The symbols of the battle screen, and the pictures for victory and defeat."""
from kinds import Kind

from .. import svg
from ..landscape import cloud, land
from ..palette import ENEMY, GROUND_SHADOW, INK, PLAYER, WHITE, WOOD
from ..soldier import Facing, Level, Soldier, State, figure
from .parts import centred, clipped, line


def pictures():
    return {"camp_blue": _camp(PLAYER), "camp_red": _camp(ENEMY), "merge_all": _merge_all()}


def victory():
    """Three cheering soldiers behind the card with the rewards. The card's edge is at the lower edge of the picture."""
    def cheering(kind, level, facing, frame):
        return figure(Soldier(kind, facing=facing, state=State.CHEER, level=level, frame=frame))

    return svg.document(
        640, 380, svg.placed(146, 374, 2, cheering(Kind.TWANG, Level.SILVER, Facing.LEFT_DOWN, 0), mirrored=True),
        svg.placed(494, 374, 2, cheering(Kind.BONK, Level.SILVER, Facing.LEFT_DOWN, 0)),
        svg.placed(320, 400, 3.2, cheering(Kind.KING_NANA, Level.GOLD, Facing.DOWN, 0)), data_scale=1.5)


def defeat():
    """A monkey in the rain, with a white flag and a half-eaten banana."""
    drops = (line(f"M{drop * 67 % 420 - 210},{drop * 97 % 330 - 190} l-8,34", "#8FB9E6", 6) for drop in range(22))
    ground = land("M-360,170 Q-180,130 0,170 T360,156 V380 H-360 Z", "#A9CFC9")
    weather = clipped(svg.circle(0, 0, 276, "none"), ground, *drops)
    return centred(640, 680, svg.circle(0, 0, 316, "#C9DCF2", opacity=0.3), svg.circle(0, 0, 276, "#DCEAF8"), weather,
                   cloud(0, -220, 2.9, 1), svg.placed(-148, 204, 1.5, _white_flag()), _shadow(8, 208, 92, 22),
                   svg.placed(8, 208, 3.2, _sad_monkey()), svg.placed(160, 206, 1.15, _peel()), data_scale=1.5)


def _camp(camp):
    soldier = svg.placed(0, 48, 0.86, figure(Soldier(Kind.BUCKLER, camp)))
    return centred(66, 66, svg.circle(0, 0, 33, camp.pale), clipped(svg.circle(0, 0, 33, "none"), soldier))


def _merge_all():
    def card(x, turn, colour):
        return svg.group(svg.rectangle(x - 13, -17, 26, 34, colour, corner=7), transform=f"rotate({turn} {x} 0)")

    star = svg.path("M0,-15 L4.6,-5 15,-4 7,3.4 9.4,14 0,8.4 -9.4,14 -7,3.4 -15,-4 -4.6,-5 Z", "#DC8300")
    return centred(184, 48, card(-72, -8, "#9CC2FF"), card(-44, 6, WHITE),
                   line("M-14,0 H20 M10,-10 L21,0 10,10", WHITE, 6.4),
                   svg.placed(68, 0, 1.22, card(0, 0, "#FFE3A3"), svg.placed(0, 0, 0.64, star)))


def _shadow(x, y, radius_x, radius_y):
    return svg.ellipse(x, y, radius_x, radius_y, GROUND_SHADOW, opacity=0.28)


def _white_flag():
    cloth = "M-16,-84 Q4,-90 18,-80 T50,-80 L42,-56 Q26,-54 14,-58 T-11,-58 Z"
    pole = line("M0,0 L-16,-84", "#B98A67", 6)
    return _shadow(0, 0, 16, 5) + pole + svg.path(cloth, WHITE, stroke="#B9CBE0", stroke_width=2)


def _sad_monkey():
    mouth = svg.ellipse(0, -39.4, 7.5, 5, PLAYER.skin) + line("M-5,-36.5 Q0,-42.5 5,-36.5", "#8E4A3F", 2.6)
    tear = svg.path("M12,-45 Q17,-37 12,-34.5 Q7,-37 12,-45 Z", "#7CC8F5", stroke=WHITE, stroke_width=1)
    return figure(Soldier(Kind.PAN)) + mouth + line("M-13,-55 L-5,-58 M13,-55 L5,-58", INK, 2.4) + tear


def _peel():
    skin = "M-42,0 Q-30,-22 -4,-20 Q-4,-44 8,-50 Q12,-40 10,-22 Q34,-20 46,-2 Q30,2 14,-8 Q4,4 -6,-8 Q-22,4 -42,0 Z"
    return _shadow(0, 2, 52, 9) + svg.path(skin, svg.lit("#FFD23F")) + line("M6,-50 l5,-1", WOOD, 6)
