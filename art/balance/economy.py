"""What the player earns and can buy, and the strength that results from it."""
import functools
import math

from kinds import Kind

from . import parameters
from .armies import army_id, worth

BOARD_SIDE = 7
FIRST_ARMIES = 3
SUPER_PACK_PRICE = 200  # In gems. Must match `HeroGameData::kDiamondDrawCost`.
LEVEL_FOR_ALL_BEYOND = 495  # Levels without a row of their own get the gems and the army of this row.
RARE_KINDS = [kind for kind in Kind if kind.rarity >= 4]
# The price and the kinds in packs change at these levels.
BRACKETS = sorted({kind.arrives for kind in Kind} | {*parameters.CARD_STAGES, *range(100, 501, 50)})


def price(level):
    bracket = max(first for first in BRACKETS if first <= level)
    return round(parameters.FIRST_PRICE + parameters.PRICE_PER_LEVEL * (bracket - 1), -1)


def card_level(level):
    return sum(first <= level for first in parameters.CARD_STAGES)


def gold_for(level):
    """Returns the reward for a victory: the price of some packs at the next level, where the player buys them."""
    first, last = parameters.PACKS_FOR_VICTORY
    packs = first + (last - first) * (level % 10 - 1) / 8 if level % 10 else parameters.PACKS_FOR_EVENT
    return int(packs * price(level + 1) / 10) * 10


def gems_for(level):
    return 0 if level % 5 else parameters.GEMS_FOR_FIFTH_LEVEL


def gift_for(level):
    """Returns the kind and the army level of the reward, or None. If packs contain a new kind from this level, it is
    the reward."""
    if level % 10 and level != LEVEL_FOR_ALL_BEYOND:
        return None
    arrivals = [kind for kind in Kind if kind.arrives == level]
    kinds = arrivals or RARE_KINDS
    return kinds[level // 10 % len(kinds)], card_level(level) + parameters.GIFT_ABOVE_CARDS


def strength_at(level):
    """The expected strength of a player who spends all gold and merges all armies, in common armies of level 1."""
    kinds = len(_arrived(level))
    return kinds * (_cards_before(level) / kinds) ** math.log2(parameters.GROWTH_BY_MERGE)


@functools.cache
def _cards_before(level):
    """Returns the value of all cards up to this level, in common cards of level 1. For level 1 the player cannot buy
    cards, because the tutorial starts the fight immediately."""
    if level == 1:
        return FIRST_ARMIES
    won = level - 1
    packs = (gold_for(won) + (parameters.FIRST_GOLD if won == 1 else 0)) / price(level)
    cards = packs * (1 + 2 / parameters.DRAWS_IN_CYCLE) * _mean_card(_arrived(level), card_level(level))
    super_cards = gems_for(won) / SUPER_PACK_PRICE * _mean_card(RARE_KINDS, parameters.SUPER_PACK_LEVEL)
    gift = gift_for(won)
    return _cards_before(won) + cards + super_cards + (_mean_card([gift[0]], gift[1]) if gift else 0)


def _mean_card(kinds, army_level):
    weights = {kind: parameters.WEIGHT[kind.rarity] for kind in kinds}
    return 2 ** (army_level - 1) * sum(worth(kind) * weight for kind, weight in weights.items()) / sum(weights.values())


def tables():
    rows = list(enumerate(BRACKETS, 1))
    yield "fightcardCfg", [{"id": row, "Stage": level, "Cost": price(level), **_pack(level, parameters.WEIGHT)}
                           for row, level in rows]
    yield "GoldCardCfg", [{"id": row, "Cost": price(level), **_pack(level, parameters.WEIGHT_AMONG_THREE)}
                          for row, level in rows]
    yield "CashCardCfg", [{"id": 1, "NumCha": 3, **_pool(RARE_KINDS, parameters.SUPER_PACK_LEVEL, parameters.WEIGHT),
                           **_pool(RARE_KINDS, parameters.SUPER_PACK_LEVEL, parameters.WEIGHT_AMONG_THREE, column=2)}]
    yield "FakeWarRewardCfg", [{"id": row, "Level": end, "Gold": parameters.IDLE_PACKS_AN_HOUR * price(level), "Dia": 0}
                               for (row, level), end in zip(rows, [*BRACKETS[1:], 2 * BRACKETS[-1]])]
    yield "ShopCfg", [{"id": row, "ShopType": "Gold", "Name": name, "img": f"icon_shop_gold{row}",
                       "amount": gold, "price": gems}
                      for row, (name, (gems, gold)) in enumerate(parameters.EXCHANGE.items(), 1)]
    yield "ConfigCfg", [_setting(1, "Seconds until the battle camera can be dragged", 3),
                        _setting(2, "Spawn: army, seconds to recharge, most charges", *parameters.SPAWN),
                        _setting(3, "Adverts: diamonds, number a day, seconds between", *parameters.ADVERT),
                        _setting(4, "Gold draws in a cycle", parameters.DRAWS_IN_CYCLE),
                        _setting(5, "Gold of a new player", parameters.FIRST_GOLD)]
    yield "FormationCfg", _cell_openings()


def _arrived(level):
    return [kind for kind in Kind if kind.arrives <= level]


def _pack(level, weight_of_rarity):
    return _pool(_arrived(level), card_level(level), weight_of_rarity)


def _pool(kinds, army_level, weight_of_rarity, column=1):
    """Makes the sum of the weights odd. With an even sum, even and odd results would alternate, because the lowest bit
    of the game's random numbers alternates."""
    weights = [weight_of_rarity[kind.rarity] for kind in kinds]
    weights[0] += 1 - sum(weights) % 2
    return {f"Card{column}": [army_id(kind, army_level) for kind in kinds], f"Weights{column}": weights}


def _setting(row, meaning, *numbers):
    return {"Id": row, **{f"K{column}": value for column, value in enumerate((*numbers, 0, 0, 0, 0, 0)[:6], 1)},
            "K7": meaning}


def _cell_openings():
    """The board grows from the middle of the front row: first by one cell per level, then more and more slowly."""
    cells = sorted(((row, column) for row in range(BOARD_SIDE) for column in range(BOARD_SIDE)),
                   key=lambda cell: math.hypot(cell[0], 1.45 * (cell[1] - BOARD_SIDE // 2)))
    locked = cells[parameters.OPEN_CELLS:]
    slowing = parameters.LAST_CELL_OPENS - 1 - len(locked)
    opens = {cell: 1 + place + round(slowing * (place / len(locked)) ** 3) for place, cell in enumerate(locked, 1)}
    return [{"Id": row + 1, **{f"K{column + 1}": opens.get((row, column), 1) for column in range(BOARD_SIDE)}}
            for row in range(BOARD_SIDE)]
