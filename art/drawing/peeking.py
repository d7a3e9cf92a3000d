"""Monkeys that look over the upper edge of a card. The edge runs through the pivot, at the middle of the paws."""
from . import svg
from .soldier import Kind, Level, Soldier, figure

MONKEYS = {
    "pot": Soldier(Kind.PAN),
    "helmet": Soldier(Kind.BUCKLER),
    "straw": Soldier(Kind.POKER),
    "wizard": Soldier(Kind.SIZZLE),
    "band": Soldier(Kind.SNIP),
    "goggles": Soldier(Kind.BOOM),
    "king": Soldier(Kind.KING_NANA, level=Level.GOLD),
}
WIDTH, HEIGHT, EDGE = 160, 128, 112
SCALE = 1.6
HIDDEN_HEIGHT = 42  # So much of the figure, from the feet up, is behind the card.


def picture(soldier):
    above_edge = svg.element("clipPath", svg.rectangle(0, 0, WIDTH, EDGE, fill=None), id="above-edge")
    body = svg.placed(WIDTH / 2, EDGE + HIDDEN_HEIGHT * SCALE, SCALE, figure(soldier))
    paws = (svg.ellipse(x, 2, 7.5, 6, soldier.camp.fur, stroke=soldier.camp.contour, stroke_width=2.4)
            for x in (-27, 27))
    return svg.document(WIDTH, HEIGHT, above_edge, svg.group(body, clip_path="url(#above-edge)"),
                        svg.placed(WIDTH / 2, EDGE, SCALE, *paws), data_pivot=f"0.5 {1 - EDGE / HEIGHT}")
