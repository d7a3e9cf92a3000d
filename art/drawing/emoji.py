"""Small pictures for texts, by emoji key. Each is drawn around the origin with a radius of about 45."""
import math

from . import svg
from .palette import AMBER, ENEMY, INK, PLAYER, RARITIES, STEEL, WHITE, WOOD

RED, BLUE, GREEN = ENEMY.main, PLAYER.main, RARITIES[2]
YELLOW = "#FFD34E"


def _line(outline, colour=INK, width=6):
    return svg.path(outline, "none", stroke=colour, stroke_width=width, **svg.ROUND_ENDS)


def _shape(outline, colour):
    return svg.path(outline, svg.lit(colour), stroke=svg.lit(colour), stroke_width=6, **svg.ROUND_ENDS)


def _heart(x, y, scale):
    return svg.placed(x, y, scale, _shape("M0,36 C-62,-4 -30,-54 0,-20 C30,-54 62,-4 0,36 Z", RED))


def _star(points, outer, inner, colour):
    corners = ((outer if step % 2 == 0 else inner, step * math.pi / points) for step in range(2 * points))
    return _shape("M" + " L".join(f"{r * math.sin(a):.1f},{-r * math.cos(a):.1f}" for r, a in corners) + " Z", colour)


def _face(*features, colour=YELLOW):
    return svg.circle(0, 0, 43, svg.lit(colour)) + "".join(features)


def _both(feature):
    return feature + svg.placed(0, 0, 1, feature, mirrored=True)


EYE = svg.ellipse(15, -9, 5, 7.5, INK)
EYES = _both(EYE)
LAUGHING_EYES = _both(_line("M8,-8 Q16,-20 24,-8"))
SMILE = _line("M-18,13 Q0,30 18,13")
GRIN = svg.path("M-24,9 H24 A24,23 0 0 1 -24,9 Z", INK) + svg.rectangle(-18, 11, 36, 6, WHITE, corner=3)
FROWN = _line("M-15,24 Q0,10 15,24")
TEAR = svg.path("M0,-12 Q12,6 0,10 Q-12,6 0,-12 Z", BLUE)
SWORD = _line("M-22,22 L34,-34", STEEL, 11) + _line("M-32,10 L-10,32", AMBER, 8) + _line("M-24,24 L-35,35", WOOD, 9)

PICTURES = {
    "1F600": _face(EYES, GRIN),
    "1F602": _face(LAUGHING_EYES, GRIN, _both(svg.placed(36, 6, 1, TEAR))),
    "1F609": _face(EYE, _line("M-23,-8 H-8"), SMILE),
    "1F60A": _face(LAUGHING_EYES, SMILE, _both(svg.circle(28, 8, 7, ENEMY.pale))),
    "1F60D": _face(_both(_heart(17, -10, 0.32)), GRIN),
    "1F60E": _face(_both(svg.path("M0,-20 H36 Q36,4 19,4 Q4,4 0,-12 Z", INK)), SMILE),
    "1F61B": _face(EYES, svg.rectangle(-10, 13, 20, 24, RED, corner=9), _line("M-19,14 H19")),
    "1F620": _face(EYES, _both(_line("M7,-16 L25,-25")), FROWN, colour="#FF8A5B"),
    "1F622": _face(EYES, FROWN, svg.placed(-25, 12, 1, TEAR)),
    "1F62E": _face(EYES, svg.ellipse(0, 19, 9, 12, INK)),
    "1F634": _face(_both(_line("M8,-6 Q16,3 24,-6")), svg.circle(0, 21, 6, INK), _line("M22,-41 H40 L22,-23 H40", BLUE)),
    "1F435": _both(svg.circle(33, 0, 12, PLAYER.fur)) + svg.circle(0, 0, 37, svg.lit(PLAYER.fur))
    + _both(svg.circle(12, -7, 16, PLAYER.skin)) + svg.ellipse(0, 13, 25, 18, PLAYER.skin)
    + svg.placed(0, 0, 0.8, EYES, SMILE),
    "2764": _heart(0, 2, 1.05),
    "2B50": _star(5, 41, 20, AMBER),
    "1F4A5": _star(8, 42, 22, RED) + _star(8, 21, 11, YELLOW),
    "2744": "".join(svg.group(_line("M0,-40 V40 M-11,-34 L0,-23 L11,-34 M-11,34 L0,23 L11,34", PLAYER.pale),
                              transform=f"rotate({turn})") for turn in (0, 60, 120)),
    "26A1": _shape("M12,-41 L-24,6 H-2 L-12,41 L24,-8 H2 Z", YELLOW),
    "1F525": _shape("M2,-41 C6,-18 32,-12 30,14 A30,27 0 0 1 -30,14 Q-30,-4 -18,-16 Q-14,-4 -8,-4 Q-12,-26 2,-41 Z",
                    "#FF7A33") + _shape("M0,6 Q22,32 0,35 Q-22,32 0,6 Z", YELLOW),
    "1F34C": _shape("M26,-32 C48,18 2,50 -39,22 C-4,24 22,6 20,-30 Z", YELLOW) + _line("M23,-31 L21,-39", WOOD, 9),
    "1F451": _shape("M-32,28 L-40,-22 L-18,-2 L0,-32 L18,-2 L40,-22 L32,28 Z", AMBER) + svg.circle(0, 12, 7, RED),
    "1F4A3": _line("M14,-16 Q22,-36 32,-30", WOOD) + svg.circle(-6, 10, 32, svg.lit("#6A7A97"))
    + svg.placed(33, -31, 0.28, _star(6, 40, 18, AMBER)),
    "2694": _both(SWORD),
    "1F6E1": _shape("M0,-39 L33,-28 Q35,22 0,40 Q-35,22 -33,-28 Z", BLUE) + svg.circle(0, -3, 11, AMBER),
    "2705": svg.rectangle(-40, -40, 80, 80, svg.lit(GREEN), corner=18) + _line("M-20,2 L-6,17 L21,-16", WHITE, 11),
}
