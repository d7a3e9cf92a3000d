"""The formations of the enemies.

A formation is a function or a text. The function returns the role of the soldier `x` cells to the side of the middle
line and `y` cells behind the front; `size` is the number of cells on each side of the middle line. A text has a fixed
size, and its last line is the front."""
import math

ROLES = FRONT, SECOND, FAR, RAIDER, KING = "#+o>K"
NOBODY = "."
SIDE = 21
SIZES = range(1, SIDE // 2 + 1)


def wall(x, y, size):
    thickness = max(1, size - 4, size // 2)
    if y < thickness:
        return FRONT if 2 * y < thickness else SECOND
    return FAR if thickness < y <= 2 * thickness and x < size else NOBODY


def wedge(x, y, size):
    inside = y * (0.6 if size > 7 else 1) - x
    if inside < 0 or y > size * (2 if size > 7 else 1):
        return NOBODY
    return FRONT if inside < 1 + size // 5 else SECOND if inside < size / 2 else FAR


def pincer(x, y, size):
    behind = y - (size - x)
    if not 0 <= behind <= max(1, size - 1):
        return NOBODY
    return RAIDER if x >= size - size // 5 else FRONT if behind < size / 2 else FAR


def ring(x, y, size):
    inside = size + 0.4 - math.hypot(x, y - size)
    if inside < 0:
        return NOBODY
    if inside < 1 + size / 4:
        return FRONT if inside < 1.5 else SECOND
    return FAR if inside > 2 + size / 3 else NOBODY


def columns(x, y, size):
    is_lane = x % 4 == 2 if size < 7 else x in (3, 4) or x > 9
    if is_lane or y > 2 * size:
        return NOBODY
    return FRONT if y < size * 0.7 else SECOND if y < size * 1.3 else FAR


def squares(x, y, size):
    across, along = (x + 1) // 3, y // 3
    if (across + along) % 2 or across > (size - 1) // 3 or along > size * 2 // 3:
        return NOBODY
    return FRONT if along < 1 + size // 6 else SECOND if along < size // 3 else FAR


def waves(x, y, size):
    thickness = max(1, (size + 1) // 2)
    wave, place = divmod(y - round(size / 10 * (1 - math.cos(x * 0.8))), thickness + 1 + size // 7)
    return (FRONT, SECOND, FAR)[wave] if 0 <= wave < 3 and place < thickness else NOBODY


def diamond(x, y, size):
    inside = size - x - abs(y - size)
    if inside < 0:
        return NOBODY
    return RAIDER if x > size * 0.7 else FAR if y > size and inside > 0 else FRONT if inside < 2 else SECOND


def horseshoe(x, y, size):
    thickness = max(1, size * 2 // 5)
    if y > size * 1.8:
        return NOBODY
    if x > size - thickness:
        return RAIDER if y < size // 4 else FRONT
    return NOBODY if y < size else SECOND if y < size * 1.3 else FAR


def royal_guard(x, y, size):
    distance = math.hypot(x, y - size)
    if distance < 1.5:
        return NOBODY if distance else KING
    if distance > size + 0.4 or 3.5 < distance < 4.6:
        return NOBODY
    return FAR if y > size + 3 else FRONT if distance < 3.5 or distance > size - 1.5 else SECOND


def three_kings(x, y, size):
    from_king = max(min(x, abs(x - size * 2 // 3)), abs(y - size // 2 - 1))
    if from_king < 2:
        return NOBODY if from_king else KING
    return FRONT if y <= size // 2 else SECOND if y <= size else FAR if size + 1 < y < size * 1.6 else NOBODY


BANANA = """
    ................oo...
    ................oo...
    ...............###...
    ...............####..
    ..............##+##..
    .............##++##..
    .o..........##+++##..
    .###......###++++##..
    .##########+++++##...
    ..##+++++++++++###...
    ...###+++++++####....
    ....###########......
    ......#######........"""

MONKEY = """
    .......#######.......
    .....###########.....
    ....#############....
    ...###....#....###...
    .++##...........##++.
    +++##..oo...oo..##+++
    +++##..oo...oo..##+++
    .++##..oo...oo..##++.
    ...###.........###...
    ...##....o.o....##...
    ...##...........##...
    ...##..o.....o..##...
    ....##..ooooo..##....
    .....##.......##.....
    ......#########......"""

HEART = """
    ...####...####...
    ..#++++#.#++++#..
    .#++oo++#++oo++#.
    .#+oooo+++oooo+#.
    .#+ooooooooooo+#.
    .#++ooooooooo++#.
    ..#++ooooooo++#..
    ...#++ooooo++#...
    ....#++ooo++#....
    .....#++o++#.....
    ......#+++#......
    .......#+#.......
    ........#........"""


def laid_out(formation, wanted):
    """Returns the rows of a level file, with about `wanted` soldiers. The first role in each row is at the front."""
    if isinstance(formation, str):
        lines = formation.split()
        for line in lines:
            if len(line) < max(map(len, lines)) or set(line) - {NOBODY, *ROLES}:
                raise SystemExit(f"art/balance/formations.py: the line {line} is too short or contains other "
                                 f"characters than {NOBODY}{ROLES}")
        return ["".join(line) for line in zip(*reversed(lines))]
    sized = (["".join(formation(abs(x), y, size) for y in range(SIDE)) for x in range(-size, size + 1)]
             for size in SIZES)
    return min(sized, key=lambda lines: abs(sum(role != NOBODY for line in lines for role in line) - wanted))
