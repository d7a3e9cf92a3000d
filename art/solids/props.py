"""A statue and a gun cart."""
from drawing.palette import AMBER, INK, PLAYER, WHITE, WOOD, mix

from .colours import DOOR, GRANITE, IRON, TIMBER, WALL
from .shapes import box, cone, cylinder, lathe, sphere, together

_MARBLE = "#F1F0EC"


def _monkey_king():
    """The statue faces south and raises its sword."""
    carved = mix(GRANITE, INK, 0.45)

    def side(sign):
        return (sphere(0.09, _MARBLE).scaled(1, 0.7, 1.35).at(sign * 0.11, 0.04, -0.04)
                + sphere(0.1, _MARBLE).scaled(1, 1, 0.55).at(sign * 0.31, 0.72, 0)
                + sphere(0.125, WHITE).scaled(1, 1.1, 0.7).at(sign * 0.085, 0.78, -0.17)
                + sphere(0.03, carved, 8).scaled(1, 1.3, 0.6).at(sign * 0.09, 0.815, -0.255))

    body = sphere(0.21, _MARBLE, 20).scaled(1, 1.25, 0.9).at(0, 0.28, 0)
    head = (sphere(0.28, _MARBLE, 24).scaled(1.06, 0.92, 0.9).at(0, 0.72, 0)
            + sphere(0.15, WHITE, 16).scaled(1.1, 0.7, 0.8).at(0, 0.67, -0.19)
            + sphere(0.05, carved, 8).scaled(1, 0.35, 0.4).at(0, 0.68, -0.305))
    crown = cylinder(0.13, 0.08, _MARBLE, top=0.15) + together(
        cone(0.05, 0.11, _MARBLE, 8).at(0, 0.07, -0.11).turned(yaw=72 * point) for point in range(5))
    arm = cylinder(0.055, 0.3, _MARBLE, sides=10) + sphere(0.07, _MARBLE).at(0, 0.3, 0)
    sword = (box(0.2, 0.04, 0.06, _MARBLE) + box(0.09, 0.42, 0.035, _MARBLE) + cone(0.045, 0.09, _MARBLE, 8).at(0, 0.42, 0))
    shield = sphere(0.17, _MARBLE, 16).scaled(1, 1, 0.3) + sphere(0.05, _MARBLE, 10).at(0, 0, -0.04)
    return together((body, head, side(-1), side(1), crown.at(0, 0.94, 0.02),
                     arm.turned(roll=65).at(-0.14, 0.38, -0.06), sword.turned(roll=12).at(-0.43, 0.57, -0.08),
                     shield.turned(pitch=15, yaw=-25).at(0.2, 0.3, -0.17)))


def statue():
    plinth = (cylinder(0.62, 0.09, WALL, sides=28) + cylinder(0.42, 0.26, _MARBLE, top=0.38, sides=28).at(0, 0.09, 0)
              + cylinder(0.46, 0.06, _MARBLE, sides=28).at(0, 0.35, 0))
    return plinth + _monkey_king().turned(pitch=8).at(0, 0.41, 0)


def cart():
    """Faces along z. As high as a soldier's chest."""
    wheel = (cylinder(0.15, 0.06, DOOR) + cylinder(0.11, 0.08, TIMBER).at(0, -0.01, 0)
             + cylinder(0.04, 0.12, AMBER, sides=8).at(0, -0.03, 0)).at(0, -0.03, 0).turned(roll=90)
    return (box(0.44, 0.12, 0.7, WOOD, corner=0.06).at(0, 0.13, 0) + cylinder(0.17, 0.05, PLAYER.dark).at(0, 0.25, 0)
            + box(0.3, 0.1, 0.1, PLAYER.main, corner=0.04).at(0, 0.15, 0.36)
            + together(wheel.at(right, 0.15, away) for right in (-0.26, 0.26) for away in (-0.21, 0.21)))


def gun():
    """Aims along z. The origin is the point around which the gun rotates."""
    barrel = (sphere(0.125, PLAYER.main) + lathe([(0.125, 0), (0.085, 0.4)], PLAYER.main, 14)
              + cylinder(0.105, 0.06, AMBER).at(0, 0.38, 0) + cylinder(0.065, 0.005, INK).at(0, 0.44, 0)
              + sphere(0.04, AMBER, 8).at(0, -0.14, 0))
    return barrel.turned(pitch=78).at(0, 0.04, -0.04) + box(0.3, 0.12, 0.12, IRON, corner=0.04).at(0, -0.07, 0)
