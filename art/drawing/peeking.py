"""Monkeys that look over the upper edge of a card. The head is a picture behind the card, so that it can move up and
down; the paws are a picture in front of the card. In both pictures the card's edge is at the pivot."""
from kinds import Kind

from . import svg
from .palette import PLAYER
from .soldier import Level, Soldier, figure

MONKEYS = {
    "pot": Soldier(Kind.PAN),
    "helmet": Soldier(Kind.BUCKLER),
    "straw": Soldier(Kind.POKER),
    "wizard": Soldier(Kind.SIZZLE),
    "band": Soldier(Kind.SNIP),
    "goggles": Soldier(Kind.BOOM),
    "king": Soldier(Kind.KING_NANA, level=Level.GOLD),
}
SCALE = 1.9
HIDDEN_HEIGHT = 42  # The height of the part of the figure that the card hides, measured from the feet.


def head(soldier):
    width, height = 192, 136
    body = svg.placed(width / 2, height + HIDDEN_HEIGHT * SCALE, SCALE, figure(soldier))
    return svg.document(width, height, body, data_pivot="0.5 0")


def paws():
    width, height = 140, 40
    pair = (svg.ellipse(x, 2, 7.5, 6, PLAYER.fur, stroke=PLAYER.contour, stroke_width=2.4) for x in (-27, 27))
    return svg.document(width, height, svg.placed(width / 2, height / 2, SCALE, *pair))
