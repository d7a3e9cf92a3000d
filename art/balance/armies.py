"""The tables of armies, and of the levels at which they can be merged."""
from drawing.palette import ENEMY, PLAYER
from kinds import Kind, Opening

from . import parameters
from .skills import special_id

TOP_LEVEL = 200
ROUND_THE_FLANK = (Opening.FLANK, Opening.REAR)  # Enemies use only these openings, the player's soldiers use all.
# The kind and camp of the rows 1 to 5, for the idle battle on the home screen. These soldiers die after a few hits.
IDLE_BATTLE = ((Kind.PAN, "blue"), (Kind.TWANG, "blue"), (Kind.PAN, "red"), (Kind.POKER, "red"), (Kind.BUCKLER, "blue"))
IDLE_VALUES = {"ArmyCount": 1, "MaxHp": 50, "Atk": 20, "Def": 0, "BeginTarget": 0, "LevelUpId": 0}


def army_id(kind, level):
    return 100000 + 1000 * kind.number + level


def growth(level):
    beyond = max(0, level - parameters.LAST_LEVEL_IN_PLAY)
    return parameters.GROWTH_BY_MERGE ** (level - beyond - 1) * parameters.GROWTH_BEYOND_PLAY ** beyond


def worth(kind):
    return parameters.WORTH[kind.rarity]


def tables():
    skirmishers = [{**_army(kind, 1, camp), **IDLE_VALUES, "id": row}
                   for row, (kind, camp) in enumerate(IDLE_BATTLE, 1)]
    levels = range(1, TOP_LEVEL + 1)
    yield "ArmyCfg", skirmishers + [_army(kind, level) for kind in Kind for level in levels]
    yield "ArmyLvUpCfg", [{"id": level, "Stage": _merge_stage(level)} for level in levels]


def _merge_stage(level):
    beyond = max(0, level - len(parameters.MERGE_STAGES))
    return parameters.MERGE_STAGES[level - beyond - 1] + beyond * parameters.STAGES_APART_BEYOND_PLAY


def _army(kind, level, own_camp="blue"):
    name, grown = kind.name.lower(), growth(level)
    look = parameters.LOOKS[max(first for first in parameters.LOOKS if first <= level)]
    speed = round(kind.speed * 20)
    return {
        "id": army_id(kind, level), "Name": f"army_name_{name}", "Desc": f"army_desc_{name}",
        "LockDesc": "army_locked", "UnlockDesc": "army_unlocked", "RndStage": kind.arrives, "ArmyType": kind.number,
        "Rarity": kind.rarity, "Quality": level, "ArmyCount": kind.count,
        "CombatPoints": round(100 * worth(kind) * grown), "MaxHp": round(kind.health * grown),
        "Atk": round(kind.damage * grown), "Def": round(kind.defence * grown),
        "ShootSpeed": round(kind.cool_down * 1000), "AtkRangeMax": 2 * kind.reach,
        "AtkRangeMin": kind.reach - 0.2 if kind.is_ranged else 0, "BeginSpeed": speed, "MidSpeed": speed,
        "CollisionR": kind.radius, "RndMoveType": 1, "BeginTarget": kind.opening.value,
        "BeginAi": int(kind.opening in ROUND_THE_FLANK),
        "LevelUpId": army_id(kind, level + 1) if level < TOP_LEVEL else 0, "Common": kind.number,
        "Skill": special_id(kind), "PerSkill": parameters.ATTACKS_BEFORE_SPECIAL if kind.special else 0,
        "selfColor": f"{PLAYER.main[1:]}FF", "enemyColor": f"{ENEMY.main[1:]}FF", "Icon": f"{name}_{look}",
        "selfPrefab": f"Assets/Soldiers/{name}_{own_camp}_{look}.prefab",
        "enemyPrefab": f"Assets/Soldiers/{name}_red_{look}.prefab",
        "Image": f"{name}_{look}", "portraitImage": name, "RecycleMoney": 0,
    }
