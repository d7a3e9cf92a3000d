"""The kinds of soldiers, with one record each. The drawings, cards, texts and tables of the kinds and the enemies of
the levels are created from these records. content/README.md explains how to add a kind."""
from enum import Enum, IntEnum
from typing import Callable, NamedTuple, Optional, Union

from balance.formations import FAR, FRONT, KING, RAIDER, SECOND
from drawing.soldier import gear, hats, poses
from drawing.soldier.poses import Arm, Attack


class Opening(IntEnum):
    """The place to which a soldier walks at the start of a fight. The same as `SoliderPrewarBehaviorEnum` in C++."""

    NEAREST = 1
    FARTHEST = 2
    FRONT = 3
    MIDDLE = 4
    BACK = 5
    FLANK = 6
    REAR = 7


class Shot(NamedTuple):
    """A projectile. Has either a speed or a fixed flight time."""

    number: int  # The row in BulletCfg.
    effect: str  # A template in Assets/Effects/Shots.
    height: float = 0  # The start height, relative to the soldier's middle.
    speed: float = 0
    seconds: float = 0  # The flight time.


class Area(NamedTuple):
    """The area in which an attack hits several soldiers. AROUND_TARGET is a square; AHEAD is `side` deep and twice as
    wide."""

    where: int  # AHEAD or AROUND_TARGET.
    side: int  # In world units.
    most: int  # The maximum number of soldiers.


AHEAD, AROUND_TARGET = 1, 2


class Skill(NamedTuple):
    name: str
    shot: Optional[Shot]
    time: float  # Seconds until the projectile starts, or until the hit if there is none. Usually the fourth frame.
    hit: str = ""  # A template in Assets/Effects/Hits.
    sound: str = ""  # Played after `time`. Both sounds are file names from AudioCfg.
    hit_sound: str = ""
    area: Optional[Area] = None
    second_blow: float = 0  # Only without a projectile: seconds between the first and the second blow.
    show: int = 1  # If too many hit effects are visible, those with higher priorities are kept.


class Record(NamedTuple):
    """Health, damage and defence are those of one soldier at army level 1."""

    number: int  # The column `ArmyType`. It is also part of the army ids in save records.
    english: tuple  # The name and the description in the collection.
    chinese: tuple
    rarity: int  # From 2 (most common) to 6.

    hat: Callable
    height: int  # Including the hat.
    weapon: gear.Weapon
    attack: Attack
    skill: Skill

    arrives: int  # The game level from which packs contain this kind.
    count: int  # 1, 3, 5, 7 or 9.
    health: int
    damage: int
    defence: int
    cool_down: float  # Seconds between two attacks. At least the duration of the attack's animation.
    reach: float
    speed: float
    opening: Opening

    other_hand: Union[gear.Weapon, gear.Shield, None] = None
    special: Optional[Skill] = None  # Replaces the skill in every fourth attack.
    is_ranged: bool = False  # Attacks from a distance. Must match `SpriteConfig::IsLongRangeSprite`.
    size: float = 1
    radius: float = 0.18
    enemy_turns: tuple = ()  # (role in a formation, turn). The kinds with the same role take turns from level to level.


_BLOW = Shot(1, "Blow", speed=12)
_GUARD = Arm(75, reach=3)


class Kind(Record, Enum):
    """Each kind has the fields of its record."""

    PAN = Record(
        1, ("Pan", "Came straight from the kitchen. Hits whatever is nearest."),
        ("锅锅", "刚从厨房赶来，谁离得近就拍谁。"), rarity=2,
        hat=hats.pot, height=92, weapon=gear.SWORD,
        attack=Attack.of(12, *poses.cut(Arm(160, -26, 25), Arm(66, 104, -22), weight=0.3)),
        skill=Skill("Slash", _BLOW, 0.25, hit="Slash", hit_sound="slash"),
        arrives=1, count=9, health=160, damage=14, defence=1, cool_down=0.7, reach=0.6, speed=1.4,
        opening=Opening.NEAREST, enemy_turns=((FRONT, 2), (SECOND, 2)))

    BUCKLER = Record(
        2, ("Buckler", "Stands in front and takes the knocks. Somebody has to."),
        ("盾盾", "站在最前面挨打。这活儿总得有人干。"), rarity=2,
        hat=hats.helmet, height=94, weapon=gear.SWORD, other_hand=gear.SHIELD,
        attack=Attack.of(8, *poses.cut(Arm(172, -20), Arm(72, 96), weight=0.55, other=_GUARD)),
        skill=Skill("Blow", _BLOW, 0.38, hit="Thump", hit_sound="thump"),
        arrives=1, count=5, health=440, damage=21, defence=4, cool_down=0.95, reach=0.6, speed=1.3,
        opening=Opening.FRONT, enemy_turns=((FRONT, 1), (SECOND, 5)))

    POKER = Record(
        3, ("Poker", "Believes that every problem is one long stick away."),
        ("戳戳", "他相信，没有什么是一根长棍戳不到的。"), rarity=3,
        hat=hats.straw, height=97, weapon=gear.SPEAR, attack=Attack.of(10, *poses.thrust(), portrait_frame=5),
        skill=Skill("Thrust", Shot(2, "Thrust", speed=8), 0.29, hit="Prick", hit_sound="poke", area=Area(AHEAD, 1, 2)),
        arrives=2, count=7, health=190, damage=15, defence=1, cool_down=0.8, reach=0.95, speed=1.2,
        opening=Opening.FRONT, enemy_turns=((SECOND, 1), (SECOND, 4)))

    TWANG = Record(
        4, ("Twang", "Shoots from the back rows, and mostly forwards."),
        ("嗖嗖", "在后排放箭，多数时候是朝前放的。"), rarity=3,
        hat=hats.hood, height=100, weapon=gear.BOW, attack=Attack.of(10, *poses.shot(), portrait_frame=2),
        skill=Skill("Arrow", Shot(4, "Arrow", height=0.1, speed=7), 0.29, hit="Tick",
                    sound="bowstring", hit_sound="arrow_hit"),
        arrives=3, count=7, health=85, damage=19, defence=1, cool_down=1.4, reach=4.5, speed=1.1, is_ranged=True,
        opening=Opening.NEAREST, enemy_turns=((FAR, 1), (FAR, 3), (FAR, 6)))

    SIZZLE = Record(
        5, ("Sizzle", "Found the matches. Lost his eyebrows. His fireballs fly over the first rows."),
        ("滋滋", "找到了火柴，弄丢了眉毛。他的火球能飞过前排。"), rarity=4,
        hat=hats.wizard, height=106, weapon=gear.FIRE_STAFF, attack=Attack.of(9, *poses.fireball()),
        skill=Skill("Fireball", Shot(5, "Fireball", height=0.3, speed=4.6), 0.33, hit="Splash",
                    sound="fire_cast", hit_sound="fire_hit", area=Area(AROUND_TARGET, 1, 3), show=2),
        arrives=10, count=3, health=200, damage=56, defence=2, cool_down=2.2, reach=4.2, speed=1, is_ranged=True,
        opening=Opening.MIDDLE, enemy_turns=((FAR, 2),))

    BONK = Record(
        6, ("Bonk", "Turns up behind the enemy with a hammer. Nobody knows how."),
        ("咚咚", "总能扛着锤子出现在敌人背后，谁也不知道怎么去的。"), rarity=5,
        hat=hats.crest, height=102, weapon=gear.HAMMER,
        attack=Attack.of(8, *poses.cut(Arm(180, -32), Arm(62, 112), weight=1.5, other=Arm(90))),
        skill=Skill("Hammer", _BLOW, 0.38, hit="Knock", hit_sound="bonk"),
        special=Skill("Smash", _BLOW, 0.38, hit="Smash", hit_sound="smash", area=Area(AROUND_TARGET, 1, 4), show=3),
        arrives=20, count=3, health=680, damage=44, defence=4, cool_down=0.95, reach=0.6, speed=1.2,
        opening=Opening.REAR, enemy_turns=((RAIDER, 2),))

    CHOP = Record(
        7, ("Chop", "One swing, several complaints."),
        ("劈劈", "一斧头下去，好几个人喊疼。"), rarity=4,
        hat=hats.horns, height=97, weapon=gear.AXE, other_hand=gear.SHIELD,
        attack=Attack.of(10, *poses.cut(Arm(150, -34, 45), Arm(70, 102, -30), weight=0.8, other=_GUARD)),
        skill=Skill("Axe", _BLOW, 0.29, hit="Cut", hit_sound="chop"),
        special=Skill("Circling axe", Shot(10, "Whirl", height=-0.27, speed=18), 0.29, sound="whirl", hit_sound="chop",
                      area=Area(AROUND_TARGET, 2, 4)),
        arrives=15, count=5, health=420, damage=30, defence=2, cool_down=0.8, reach=0.6, speed=1.3,
        opening=Opening.FRONT, enemy_turns=((FRONT, 3), (SECOND, 3)))

    SNIP = Record(
        8, ("Snip", "Two swords and no patience. Runs round the flank."),
        ("嚓嚓", "两把剑，零耐心，专从侧翼冲进去。"), rarity=2,
        hat=hats.headband, height=86, weapon=gear.SWORD, other_hand=gear.SWORD,
        attack=Attack.of(15, *poses.snips(), portrait_frame=3),
        skill=Skill("Two swords", None, 0.12, hit_sound="snip", second_blow=0.17),
        arrives=6, count=7, health=150, damage=15, defence=1, cool_down=0.58, reach=0.6, speed=2.3,
        opening=Opening.FLANK, enemy_turns=((RAIDER, 1),))

    BOOM = Record(
        9, ("Boom", "Throws first and counts later. Best against crowds."),
        ("轰轰", "先扔再数数。敌人越挤越好用。"), rarity=4,
        hat=hats.goggles, height=90, weapon=gear.BOMB, attack=Attack.of(9, *poses.throw(), portrait_frame=2),
        skill=Skill("Bomb", Shot(6, "Bomb", height=0.3, speed=4), 0.33, hit="Blast", hit_sound="blast",
                    area=Area(AROUND_TARGET, 2, 6), show=3),
        arrives=30, count=3, health=170, damage=29, defence=2, cool_down=3.4, reach=5, speed=1, is_ranged=True,
        opening=Opening.BACK, enemy_turns=((FAR, 4),))

    CLICK = Record(
        10, ("Click", "Slow to load, hard to miss. Wears the bucket by choice."),
        ("咔咔", "装箭很慢，射得很准。头上的桶是自愿戴的。"), rarity=3,
        hat=hats.bucket, height=91, weapon=gear.CROSSBOW, attack=Attack.of(9, *poses.bolt()),
        skill=Skill("Bolt", Shot(7, "Bolt", height=0.1, speed=13), 0.33, hit="Pierce",
                    sound="crossbow", hit_sound="thump"),
        arrives=40, count=5, health=220, damage=58, defence=2, cool_down=2.4, reach=6, speed=1, is_ranged=True,
        opening=Opening.FLANK, enemy_turns=((FAR, 7),))

    BRRR = Record(
        11, ("Brrr", "Drops hail on whole squads. Always has a cold."),
        ("冰冰", "能把冰雹砸向整支队伍，自己却总在感冒。"), rarity=5,
        hat=hats.wizard, height=106, weapon=gear.ICE_STAFF, attack=Attack.of(9, *poses.ray(), portrait_frame=2),
        skill=Skill("Ray of frost", Shot(8, "Ray", height=0.15, speed=1), 0.33, sound="frost"),
        special=Skill("Hail", Shot(9, "Hail", height=0.3, speed=1), 0.33, sound="hail", area=Area(AROUND_TARGET, 2, 6)),
        arrives=50, count=3, health=360, damage=58, defence=3, cool_down=1.8, reach=4, speed=1, is_ranged=True,
        opening=Opening.MIDDLE, enemy_turns=((FAR, 5),))

    KING_NANA = Record(
        12, ("King Nana", "Rules with a firm banana. Long may he eat."),
        ("香蕉王", "手握香蕉，号令全军。愿吾王胃口常开。"), rarity=6,
        hat=hats.crown, height=97, weapon=gear.BANANA, size=1.7, radius=0.3,
        attack=Attack.of(8, *poses.cut(Arm(135, 4, 70, reach=4), Arm(80, 98, -45), weight=0.6)),
        skill=Skill("Sweep", Shot(3, "Sweep", height=0.05, speed=7), 0.38, hit="Swat", hit_sound="bonk",
                    area=Area(AHEAD, 1, 3), show=2),
        special=Skill("Banana", Shot(11, "Banana", height=0.2, seconds=0.7), 0.38, hit="Boing",
                      hit_sound="banana", show=3),
        arrives=60, count=1, health=4400, damage=105, defence=5, cool_down=0.95, reach=0.85, speed=1.2,
        opening=Opening.NEAREST, enemy_turns=((KING, 1),))
