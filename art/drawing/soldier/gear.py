"""The objects that soldiers hold. Each has a method that draws it into a hand: draw(sketch, layer, hand, arm,
heading)."""
from ..palette import AMBER, STEEL, WHITE, WOOD
from ..svg import oval_outline
from .roster import State
from .sketch import Shape


class Weapon:
    """The shapes are drawn upright, with the grip at the origin. `length` is the distance from the grip to the tip.
    `carried` is the number of degrees by which a standing or walking soldier lowers the weapon. `room` is the width
    that cards need for it beside the body."""

    def __init__(self, *shapes, length=0, carried=0, room=4):
        self.shapes, self.length, self.carried, self.room = shapes, length, carried, room

    def draw(self, sketch, layer, hand, arm, heading):
        transform = f"translate({hand}) {self.turn(sketch, heading)}"
        for shape in self.shapes_in(arm):
            sketch.add(layer + 0.2, shape._replace(transform=f"{transform} {shape.transform or ''}".strip()))

    def shapes_in(self, arm):
        return self.shapes

    def turn(self, sketch, heading):
        return f"rotate({heading:.0f})"


class Staff(Weapon):
    """The upper end becomes larger and glows with the power of the spell."""

    def __init__(self, gleam, *head):
        super().__init__(*head, room=12)
        self.gleam = gleam

    def shapes_in(self, arm):
        grown = f"translate(0 -32) scale({1 + 0.45 * arm.power:.2f}) translate(0 32)"
        halo = [Shape(oval_outline(0, -45, 19, 19), self.gleam, opacity=0.7)] if arm.power > 0.5 else []
        return [Shape("M0,26 V-34", WOOD, 5), *(shape._replace(transform=grown) for shape in (*halo, *self.shapes))]


class Bow(Weapon):
    """Except in a fight, the bow is upright. It is drawn narrower unless seen from the side."""

    def shapes_in(self, arm):
        pull = 15 * arm.power
        end_x, end_y = 6 + pull / 4, 28 - pull / 4
        bow = [Shape(f"M{end_x - 1},{1 - end_y} L{5 + pull},0", WHITE, 1.6),
               Shape(f"M{end_x - 1},{end_y - 1} L{5 + pull},0", WHITE, 1.6),
               Shape(f"M{end_x},{-end_y} Q{-11 - end_x},0 {end_x},{end_y}", WOOD, 5.5)]
        drawn = f"translate({pull / 3} 0)"
        arrow = [Shape("M16,0 H-18", WOOD, 2.4, drawn), Shape("M-25,0 L-16,-5 V5 Z", STEEL, transform=drawn)]
        return bow if arm.spent else bow + arrow

    def turn(self, sketch, heading):
        if sketch.soldier.state is State.FIGHT:
            return f"rotate({heading + 90:.0f})"
        in_profile = sketch.sideways > 0.5
        angle = (-14 if in_profile else 0) + (-20 if sketch.soldier.state is State.CHEER else 0)
        return f"rotate({angle}) scale({1 if in_profile else 0.75} 1)"


class Crossbow(Weapon):
    def shapes_in(self, arm):
        stock = Shape("M0,12 V-26", WOOD, 7)
        if not arm.spent:
            return [stock, Shape("M-19,-10 Q0,-34 19,-10", STEEL, 5), Shape("M0,-42 L-5,-31 H5 Z", STEEL)]
        snap = Shape("M0,-32 L-13,-45 -4,-42 0,-56 4,-42 13,-45 Z", WHITE, opacity=0.9)
        return [stock, Shape("M-21,-19 Q0,-27 21,-19", STEEL, 5), *([snap] if arm.power else [])]


class Bomb(Weapon):
    def shapes_in(self, arm):
        spark = 4 + 3 * arm.power
        return [] if arm.spent else [*self.shapes, Shape(oval_outline(11, -29, spark, spark), AMBER)]


class Shield:
    """Covers the hand that holds it."""

    def draw(self, sketch, layer, hand, arm, heading):
        half_width = 16 * max(0.45, abs(sketch.frontal))
        for share, half_height, colour in (1, 17, WHITE), (0.74, 12.5, sketch.camp.main), (0.25, 4.5, AMBER):
            sketch.oval(layer + 0.5, hand, half_width * share, half_height, colour)


SHIELD = Shield()
SWORD = Weapon(Shape("M-4,-8 L-4.5,-36 0,-43 4.5,-36 4,-8 Z", STEEL),
               Shape("M-8,-7 H8", AMBER, 5),
               Shape("M0,-4 V5", WOOD, 5), length=43)
SPEAR = Weapon(Shape("M0,24 V-42", WOOD, 4.5),
               Shape("M0,-62 Q9,-48 6,-40 H-6 Q-9,-48 0,-62 Z", STEEL), room=16)
HAMMER = Weapon(Shape("M0,10 V-30", WOOD, 5),
                Shape("M-15,-46 q0,-2 2,-2 H13 q2,0 2,2 V-30 q0,2 -2,2 H-13 q-2,0 -2,-2 Z", STEEL), length=48, room=22)
AXE = Weapon(Shape("M0,12 V-42", WOOD, 5),
             Shape("M0,-43 Q-12,-50 -20,-44 Q-24,-32 -17,-22 Q-10,-28 0,-28 Z", STEEL), length=46, room=22)
BOW = Bow()
CROSSBOW = Crossbow(carried=30, room=12)
FIRE_STAFF = Staff("#FFE9A0",
                   Shape("M0,-62 Q14,-48 10,-38 Q6,-31 0,-31 Q-6,-31 -10,-38 Q-12,-46 -5,-50 Q0,-53 0,-62 Z",
                         "#FF7A2F"),
                   Shape(oval_outline(0, -39, 5, 5), "#FFE08A"))
ICE_STAFF = Staff(WHITE, Shape("M0,-62 L10,-47 0,-32 -10,-47 Z", "#9BE8F5"))
BOMB = Bomb(Shape("M0,-20 Q3,-30 10,-29", WOOD, 3.5),
            Shape(oval_outline(0, -9, 13, 13), "#3A4866"),
            Shape(oval_outline(-4, -14, 3, 3), "#8795B5"))
BANANA = Weapon(Shape("M-3,4 Q-16,-22 6,-48 L11,-46 Q3,-22 8,2 Q4,8 -3,4 Z", "#FFD23F"),
                Shape("M8,-46 L10,-51", WOOD, 5), length=50)
