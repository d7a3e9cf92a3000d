"""The home screen: the meadow, the road through ten levels, and the sprites that the code uses by name."""
from .. import svg
from ..landscape import bush, cloud, fir, land, tree
from ..palette import BLUE, GROUND_SHADOW, MINT, PLAYER, WHITE, lightened
from .parts import PAPER, border, centred, line, sliced
from .treasure import coin, gem

SKY = svg.gradient("#9FD8EE", "#E9F4E2")
FOLIAGE = "#72BD99"
# The positions of the level discs in the picture of the road.
STOPS = [(78, 48), (219, 60), (360, 40), (501, 56), (642, 44),
         (642, 254), (501, 240), (360, 260), (219, 242), (78, 248)]


def pictures():
    return {
        "cloud": svg.document(120, 56, cloud(60, 39, 1, 0.7)),
        "fir": svg.document(68, 112, fir(34, 101, 1, FOLIAGE)),
        "tree": svg.document(68, 112, tree(34, 101, 1, FOLIAGE)),
        "bush": svg.document(72, 48, bush(37, 37, 1, FOLIAGE)),
        "window_frame": _window_frame(),
    }


def named_sprites():
    return {
        "icon_gold": svg.document(64, 64, coin(32, 32, 30), data_scale=2.5),
        "icon_crystal": svg.document(64, 64, gem(32, 31, 28), data_scale=2.5),
        "menu_img_2": _disc(46, svg.lit(BLUE), PLAYER.dark, "#A1C4FB", svg.ellipse(0, 4, 66, 58, WHITE, opacity=0.55)),
        "menu_img_4": _disc(35, WHITE, lightened(MINT), "#DFF5EA"),
        "menu_img_5": sliced(22, PAPER),
        "menu_btn_3": sliced(28, "#E3EEFF"),
        "menu_btn_4": sliced(28, "none"),
    }


def meadow():
    """The picture is stretched over the whole screen, so it contains only shapes that may be distorted."""
    hills = ((420, 30, "#A6D5C4"), (486, 22, "#BFE8AE"), (768, 26, "#A9DFA8"), (950, 24, "#8FD0A0"),
             (1090, 18, "#7CC29A"))
    layers = (land(f"M0,{y} Q180,{y - rise} 374,{y + rise * 0.3} T720,{y - rise * 0.4} V1280 H0 Z", colour, 0.3)
              for y, rise, colour in hills)
    return svg.document(720, 1280, svg.rectangle(0, 0, 720, 500, SKY), *layers, data_scale=1)


def road():
    """On tall screens, the middle of the bend is stretched."""
    outline = "M{},{}".format(*STOPS[0])
    for (x, y), (next_x, next_y) in zip(STOPS, STOPS[1:]):
        halfway = (x + next_x) / 2
        handles = f"718,{y + 20} 718,{next_y - 20}" if x == next_x else f"{halfway},{y} {halfway},{next_y}"
        outline += f" C{handles} {next_x},{next_y}"
    shadow = line(outline, "#5E9F82", 30, opacity=0.4, transform="translate(0 7)")
    return svg.document(720, 296, shadow, line(outline, "#F6F1DC", 26), data_border="0 0 148 144", data_scale=1.5)


def _disc(radius, face, lip, ring, behind=""):
    depth = radius * 0.88
    return centred(2 * radius + 44, 2 * radius + 36, behind, svg.ellipse(0, 9, radius, depth, lip),
                   svg.ellipse(0, 0, radius, depth, face),
                   svg.ellipse(0, 0, radius - 5, depth - 5, "none", stroke=ring, stroke_width=3.4))


def _window_frame():
    """Covers the corners of the idle battle's picture."""
    def edge(inset, corner, colour, width, **attributes):
        side = 84 - 2 * inset
        return svg.element("rect", x=inset, y=inset, width=side, height=side, rx=corner, fill="none", stroke=colour,
                           stroke_width=width, **attributes)

    return svg.document(84, 84, edge(5.5, 30.5, WHITE, 11), edge(11, 25, GROUND_SHADOW, 2, opacity=0.14),
                        data_border=border(40))
