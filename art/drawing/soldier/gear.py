"""What soldiers hold. Each thing draws itself into a hand: thing.draw(sketch, layer, hand, side, tilt)."""
import math

from ..palette import AMBER, STEEL, WHITE, WOOD
from ..svg import oval_outline
from .roster import State
from .sketch import Shape


class Weapon:
    """Its shapes are drawn upright, the grip at the origin."""

    def __init__(self, *shapes):
        self.shapes = shapes

    def draw(self, sketch, layer, hand, side, tilt):
        transform = f"translate({hand}) {self.turn(sketch, side, tilt)}"
        for shape in self.shapes:
            sketch.add(layer + 0.2, shape._replace(transform=transform))

    def turn(self, sketch, side, tilt):
        """Points a little away from the body, so that it shows from the front too."""
        grip = sketch.point(0, 0, 0)
        tip = sketch.point(0.35 * side, math.cos(math.radians(tilt)), math.sin(math.radians(tilt)))
        return f"rotate({math.degrees(math.atan2(tip.x - grip.x, grip.y - tip.y)):.0f})"


class Staff(Weapon):
    """Only nods where a blade would strike."""

    def turn(self, sketch, side, tilt):
        return super().turn(sketch, side, 34 if tilt > 40 else tilt)


class Bow(Weapon):
    """Stays upright, and looks narrow unless seen from the side."""

    def turn(self, sketch, side, tilt):
        in_profile = sketch.sideways > 0.5
        angle = (-14 if in_profile else 0) + (-20 if sketch.soldier.state is State.CHEER else 0)
        return f"rotate({angle}) scale({1 if in_profile else 0.75} 1)"


class Shield:
    """Covers the hand that holds it."""

    def draw(self, sketch, layer, hand, side, tilt):
        half_width = 16 * max(0.45, abs(sketch.frontal))
        for share, half_height, colour in (1, 17, WHITE), (0.74, 12.5, sketch.camp.main), (0.25, 4.5, AMBER):
            sketch.oval(layer + 0.5, hand, half_width * share, half_height, colour)


_STAFF_SHAFT = Shape("M0,26 V-34", WOOD, 5)

SHIELD = Shield()
SWORD = Weapon(Shape("M-4,-8 L-4.5,-36 0,-43 4.5,-36 4,-8 Z", STEEL),
               Shape("M-8,-7 H8", AMBER, 5),
               Shape("M0,-4 V5", WOOD, 5))
SPEAR = Weapon(Shape("M0,24 V-42", WOOD, 4.5),
               Shape("M0,-62 Q9,-48 6,-40 H-6 Q-9,-48 0,-62 Z", STEEL))
HAMMER = Weapon(Shape("M0,10 V-30", WOOD, 5),
                Shape("M-15,-46 q0,-2 2,-2 H13 q2,0 2,2 V-30 q0,2 -2,2 H-13 q-2,0 -2,-2 Z", STEEL))
AXE = Weapon(Shape("M0,12 V-42", WOOD, 5),
             Shape("M0,-43 Q-12,-50 -20,-44 Q-24,-32 -17,-22 Q-10,-28 0,-28 Z", STEEL))
BOW = Bow(Shape("M5,-27 V27", WHITE, 1.6),
          Shape("M6,-28 Q-17,0 6,28", WOOD, 5.5),
          Shape("M16,0 H-18", WOOD, 2.4),
          Shape("M-25,0 L-16,-5 V5 Z", STEEL))
CROSSBOW = Weapon(Shape("M0,12 V-26", WOOD, 7),
                  Shape("M-19,-10 Q0,-34 19,-10", STEEL, 5),
                  Shape("M0,-42 L-5,-31 H5 Z", STEEL))
FIRE_STAFF = Staff(_STAFF_SHAFT,
                   Shape("M0,-62 Q14,-48 10,-38 Q6,-31 0,-31 Q-6,-31 -10,-38 Q-12,-46 -5,-50 Q0,-53 0,-62 Z",
                         "#FF7A2F"),
                   Shape(oval_outline(0, -39, 5, 5), "#FFE08A"))
ICE_STAFF = Staff(_STAFF_SHAFT,
                  Shape("M0,-62 L10,-47 0,-32 -10,-47 Z", "#9BE8F5"))
BOMB = Weapon(Shape("M0,-20 Q3,-30 10,-29", WOOD, 3.5),
              Shape(oval_outline(0, -9, 13, 13), "#3A4866"),
              Shape(oval_outline(-4, -14, 3, 3), "#8795B5"),
              Shape(oval_outline(11, -29, 4, 4), AMBER))
BANANA = Weapon(Shape("M-3,4 Q-16,-22 6,-48 L11,-46 Q3,-22 8,2 Q4,8 -3,4 Z", "#FFD23F"),
                Shape("M8,-46 L10,-51", WOOD, 5))
