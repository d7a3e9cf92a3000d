"""The tables that say what an army is and when it may merge."""
from drawing.palette import ENEMY, PLAYER
from drawing.soldier import Kind as DrawnKind

from . import parameters
from .parameters import KINDS

TOP_LEVEL = 200
FAR_REACH = 4
ROUND_THE_FLANK = (6, 7)  # Openings that enemies use too.
# The skirmish of the home screen: kind and camp of the rows 1 to 5. Everybody there falls after a few blows.
IDLE_BATTLE = ((1, "blue"), (4, "blue"), (1, "red"), (3, "red"), (2, "blue"))
IDLE_VALUES = {"ArmyCount": 1, "MaxHp": 50, "Atk": 20, "Def": 0, "BeginTarget": 0, "LevelUpId": 0}


def army_id(kind, level):
    return 100000 + 1000 * kind + level


def rarity(kind):
    return DrawnKind(kind).rarity


def growth(level):
    beyond = max(0, level - parameters.LAST_LEVEL_IN_PLAY)
    return parameters.GROWTH_BY_MERGE ** (level - beyond - 1) * parameters.GROWTH_BEYOND_PLAY ** beyond


def worth(kind):
    return parameters.WORTH[rarity(kind)]


def tables():
    skirmishers = [{**_army(kind, 1, camp), **IDLE_VALUES, "id": row}
                   for row, (kind, camp) in enumerate(IDLE_BATTLE, 1)]
    levels = range(1, TOP_LEVEL + 1)
    yield "ArmyCfg", skirmishers + [_army(kind, level) for kind in KINDS for level in levels]
    yield "ArmyLvUpCfg", [{"id": level, "Stage": _merge_stage(level)} for level in levels]


def _merge_stage(level):
    beyond = max(0, level - len(parameters.MERGE_STAGES))
    return parameters.MERGE_STAGES[level - beyond - 1] + beyond * parameters.STAGES_APART_BEYOND_PLAY


def _army(number, level, own_camp="blue"):
    kind, grown = KINDS[number], growth(level)
    look = parameters.LOOKS[max(first for first in parameters.LOOKS if first <= level)]
    speed = round(kind.speed * 20)
    return {
        "id": army_id(number, level), "Name": f"army_name_{kind.name}", "Desc": f"army_desc_{kind.name}",
        "LockDesc": "army_locked", "UnlockDesc": "army_unlocked", "RndStage": kind.arrives, "ArmyType": number,
        "Rarity": rarity(number), "Quality": level, "ArmyCount": kind.count,
        "CombatPoints": round(100 * worth(number) * grown), "MaxHp": round(kind.health * grown),
        "Atk": round(kind.attack * grown), "Def": round(kind.defence * grown),
        "ShootSpeed": round(kind.cool_down * 1000), "AtkRangeMax": 2 * kind.reach,
        "AtkRangeMin": kind.reach - 0.2 if kind.reach >= FAR_REACH else 0, "BeginSpeed": speed, "MidSpeed": speed,
        "CollisionR": kind.radius, "RndMoveType": 1, "BeginTarget": kind.opening,
        "BeginAi": int(kind.opening in ROUND_THE_FLANK),
        "LevelUpId": army_id(number, level + 1) if level < TOP_LEVEL else 0, "Common": number, "Skill": kind.special,
        "PerSkill": parameters.ATTACKS_BEFORE_SPECIAL if kind.special else 0,
        "selfColor": f"{PLAYER.main[1:]}FF", "enemyColor": f"{ENEMY.main[1:]}FF", "Icon": f"{kind.name}_{look}",
        "selfPrefab": f"Assets/Soldiers/{kind.name}_{own_camp}_{look}.prefab",
        "enemyPrefab": f"Assets/Soldiers/{kind.name}_red_{look}.prefab",
        "Image": f"{kind.name}_{look}", "portraitImage": kind.name, "RecycleMoney": 0,
    }
