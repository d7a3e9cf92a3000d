"""The enemies of each level and their strength."""
import functools
import math

from kinds import Kind

from . import economy, parameters
from . import formations as shapes
from .armies import army_id, growth, worth

FILES, ROWS = 200, 500
EVERYDAY = (shapes.wall, shapes.wedge, shapes.columns, shapes.pincer, shapes.ring, shapes.waves, shapes.diamond,
            shapes.horseshoe, shapes.squares, shapes.wedge, shapes.wall, shapes.ring, shapes.pincer)
EVENTS = (shapes.royal_guard, shapes.BANANA, shapes.MONKEY, shapes.three_kings, shapes.HEART)
MET_BEFORE_OWNED = 0.8  # Enemies use a kind slightly earlier than packs contain it: from this share of that level.


def file_of(level):
    return level if level <= FILES else 150 + level % 50


def pressure(level):
    before = max(point for point in parameters.PRESSURE if point <= level)
    after = min(point for point in parameters.PRESSURE if point >= level)
    low, high = parameters.PRESSURE[before], parameters.PRESSURE[after]
    even = low + (high - low) * (level - before) / max(1, after - before)
    return even * parameters.RHYTHM[level % 10]


def tables(corrections):
    yield "LevelRewardCfg", [_reward(level, corrections.get(file_of(level), 1)) for level in range(1, ROWS + 1)]
    yield "DifficultyCfg", [{"Id": row, "Stage": level, "DifficultyKey": factor}
                            for row, (level, factor) in enumerate(parameters.STRENGTH_BEYOND_TABLE.items(), 1)]


def grids():
    """Yields (path below the tables' folder, rows of numbers)."""
    third, side = shapes.SIDE // 3, range(shapes.SIDE)
    yield "Formation/Formation.bytes", [[1 + 2 * (row // third) + (2 * column > shapes.SIDE) for column in side]
                                        for row in side]
    for file in range(1, FILES + 1):
        enemies = [[kind.number if kind else 0 for kind in line] for line in _enemies(file)]
        yield f"Level/level{file}.bytes", [[_army_level(file)], *enemies]


def _reward(level, correction):
    file, gift = file_of(level), economy.gift_for(level)
    factor = _growth_needed(level) / growth(_army_level(file)) * correction
    return {"Id": level, "Reward": economy.gold_for(level), "DifficultyNum": round(factor, 3),
            "RewardGem": economy.gems_for(level), "RewardArmy": army_id(*gift) if gift else 0}


def _growth_needed(level):
    soldiers = (kind for line in _enemies(file_of(level)) for kind in line if kind)
    return pressure(level) * economy.strength_at(level) / sum(worth(kind) / kind.count for kind in soldiers)


def _army_level(file):
    """Returns the army level that is nearest to the required strength, so that enemies look as strong as they are.
    Every tenth level uses a higher one."""
    return max(1, 1 + round(math.log(_growth_needed(file), parameters.GROWTH_BY_MERGE))) + (0 if file % 10 else 2)


@functools.cache
def _enemies(file):
    events, beyond_event = divmod(file, 10)
    formation = EVERYDAY[(file - 1 - events) % len(EVERYDAY)] if beyond_event else EVENTS[(events - 1) % len(EVENTS)]
    kinds = {role: _cast(role, file) for role in shapes.ROLES}
    lines = shapes.laid_out(formation, parameters.enemies_at(file))
    depth = max(len(line.rstrip(shapes.NOBODY)) for line in lines)
    while not lines[0].strip(shapes.NOBODY):  # The game removes only the empty rows at the end.
        lines = lines[1:-1] if not lines[-1].strip(shapes.NOBODY) else lines[1:]
    return [[kinds.get(role, 0) for role in line[:depth]] for line in lines]


def _cast(role, file):
    """Returns the kind for a role. The kinds that enemies use by this level take turns. Pan replaces missing kinds."""
    cast = sorted((turn, kind.number, kind) for kind in Kind for place, turn in kind.enemy_turns if place == role)
    met = [kind for *_, kind in cast if role == shapes.KING or kind.arrives * MET_BEFORE_OWNED <= file]
    return met[file % len(met)] if met else Kind.PAN
