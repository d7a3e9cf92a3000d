"""The stall and its goods."""
from .. import peeking, svg
from ..landscape import fir, land, tree
from ..palette import BLUE, PLAYER, VIOLET, WHITE, WOOD, mix
from ..soldier import figure
from .home import FOLIAGE
from .parts import PAPER, centred, line
from .treasure import coin, full_chest, gem


def named_sprites():
    return {
        "icon_shop_card0": _pack(BLUE, PLAYER.dark, WHITE),
        "icon_shop_card1": _pack(VIOLET, "#6A45DB", "#FFE3A3"),
        "icon_shop_card2": svg.document(84, 84, svg.rectangle(0, 0, 84, 84, "#EDE7FF", corner=24), gem(42, 32, 22),
                                        svg.rectangle(6, 54, 72, 30, VIOLET, corner=15)),
        "icon_shop_gold1": _heap(23, (-20, 14), (18, 14), (0, -8)),
        "icon_shop_gold2": _heap(21, (-34, 26), (0, 28), (34, 26), (-18, 4), (18, 4), (0, -18)),
        "icon_shop_gold3": _on_plate(svg.placed(0, 52, 0.98, full_chest())),
        "icon_play": _present(),
        "btn_xiangqing": centred(48, 48, svg.circle(0, 0, 24, PAPER), svg.circle(0, 0, 16.5, BLUE),
                                 svg.circle(0, -7.4, 2.7, WHITE), line("M0,-1 V8.3", WHITE, 4.6)),
    }


def hill():
    """Stretched to the width of the screen, behind the stall and the collection's tabs."""
    return svg.document(720, 140, land("M0,30 Q180,0 360,30 T720,16 V140 H0 Z", "#BFE8AE"), data_scale=1)


def stall():
    plants = (plant(x, 262, scale, FOLIAGE)
              for plant, x, scale in ((fir, 58, 0.8), (fir, 112, 0.62), (fir, 604, 0.6), (tree, 668, 0.84)))
    posts = (svg.rectangle(x, 130, 10, 160, "#B98A67", corner=5) for x in (184, 530))
    counter = (svg.rectangle(150, 250, 420, 44, WOOD, corner=14)
               + svg.rectangle(150, 244, 420, 38, svg.lit("#CF9A6C"), corner=14))
    wares = coin(212, 238, 16), coin(240, 238, 16), coin(226, 216, 16), gem(500, 226, 19)
    keeper = svg.placed(360, 246 + peeking.HIDDEN_HEIGHT * 1.3, 1.3, figure(peeking.MONKEYS["goggles"]))
    behind_counter = svg.element("clipPath", svg.rectangle(0, 0, 720, 250, "none"), id="counter")
    paws = (svg.ellipse(360 + x, 249, 9.8, 7.8, PLAYER.fur, stroke=PLAYER.contour, stroke_width=3.1) for x in (-35, 35))
    scene = (*plants, *posts, svg.rectangle(194, 110, 336, 150, "#F6EBD8"), behind_counter,
             svg.group(keeper, clip_path="url(#counter)"), counter, *paws, *wares, *map(_awning_stripe, range(8)))
    return svg.document(720, 200, svg.placed(0, -100, 1, *scene), data_scale=1.5)


def monkey_sign(x, y, scale, colour, eyes):
    ears = (svg.circle(side, 1, 6, colour) for side in (-15, 15))
    pupils = (svg.ellipse(side, -1, 2.3, 3.2, eyes) for side in (-5, 5))
    return svg.placed(x, y, scale, *ears, svg.circle(0, 0, 14, colour), *pupils, line("M-5,6 Q0,10 5,6", eyes, 2.4))


def _awning_stripe(index):
    left, right = 146 + index * 53.6, 146 + (index + 1) * 53.6
    top = f"M{left + (8 if index == 0 else 0):.1f},106 H{right - (8 if index == 7 else 0):.1f}"
    return svg.path(f"{top} L{right:.1f},150 A26.8,22 0 0 1 {left:.1f},150 Z", svg.lit(WHITE if index % 2 else BLUE))


def _pack(colour, deep, seal):
    fanned = (svg.group(svg.rectangle(-46, -70, 92, 130, mix(colour, WHITE, paleness), corner=14),
                        transform=f"rotate({turn} 0 60)") for turn, paleness in ((-13, 0.6), (11, 0.4)))
    wrapper = (svg.rectangle(-50, -66, 100, 132, deep, corner=14),
               svg.rectangle(-50, -70, 100, 130, svg.lit(colour), corner=14),
               svg.rectangle(-50, -24, 100, 30, mix(colour, WHITE, 0.35)))
    return centred(160, 160, svg.ellipse(0, 66, 74, 12, "#1D3A5A", opacity=0.2), *fanned, *wrapper,
                   svg.circle(0, -9, 32, deep), svg.circle(0, -11, 32, seal), monkey_sign(0, -12, 1.25, deep, seal))


def _on_plate(*goods):
    return centred(140, 140, svg.circle(0, 0, 68, "#FFF3D3"), *goods)


def _heap(radius, *places):
    return _on_plate(svg.ellipse(0, 50, 58, 9, "#1D3A5A", opacity=0.16), *(coin(x, y + 12, radius) for x, y in places))


def _present():
    """The symbol on the button for free gems. It is a present, because the player gets the gems without an advert."""
    boxes = (svg.rectangle(x, y, width, height, WHITE, corner=2.5) for x, y, width, height in
             ((-16, -8, 14.2, 9), (1.8, -8, 14.2, 9), (-13.5, 3.5, 11.7, 13), (1.8, 3.5, 11.7, 13)))
    return centred(40, 40, *boxes, line("M0,-10 C-4,-21 -14,-15 -8,-11 M0,-10 C4,-21 14,-15 8,-11", WHITE, 3.4))
