#pragma once

/// The ids of the kinds of soldiers and of their attributes.
class SpriteConfig {
public:
    // Values of the column `ArmyType` in the army table. The names of the constants do not match the soldiers, who are
    // all monkeys. The comments contain the soldiers' names in the game.

    static constexpr int SPRITE_TYPE_NONE = 0;
    static constexpr int SPRITE_TYPE_ORC = 1;           // Pan, with the pot on his head
    static constexpr int SPRITE_TYPE_DWARF = 2;         // Buckler, with the shield
    static constexpr int SPRITE_TYPE_OGRE = 3;          // Poker, with the spear
    static constexpr int SPRITE_TYPE_GOBLINS = 4;       // Twang, with the bow
    static constexpr int SPRITE_TYPE_FIRE_MASTER = 5;   // Sizzle, with the fireballs
    static constexpr int SPRITE_TYPE_ASSASSIN = 6;      // Bonk, with the hammer
    static constexpr int SPRITE_TYPE_PALADIN = 7;       // Chop, with the axe
    static constexpr int SPRITE_TYPE_WOLF_KNIGHT = 8;   // Snip, with the two swords
    static constexpr int SPRITE_TYPE_ARCHER = 9;        // Boom, with the bombs
    static constexpr int SPRITE_TYPE_ICE_MASTER = 10;   // Click, with the crossbow
    static constexpr int SPRITE_TYPE_TOU_SHI_CHE = 11;  // Brrr, with the ray of frost
    static constexpr int SPRITE_TYPE_GIANT = 12;        // King Nana

    /// True for soldiers that attack from a distance. The content packer checks that exactly these kinds have an
    /// `AtkRangeMin` above 0 in the army table.
    static constexpr bool IsLongRangeSprite(int type) {
        return type == SPRITE_TYPE_GOBLINS || type == SPRITE_TYPE_FIRE_MASTER || type == SPRITE_TYPE_ARCHER ||
               type == SPRITE_TYPE_ICE_MASTER || type == SPRITE_TYPE_TOU_SHI_CHE;
    }
    static constexpr bool IsShortRangeSprite(int type) { return !IsLongRangeSprite(type); }

    // The ids of the attributes.

    static constexpr int SPRITE_CURR_HP = 101;
    static constexpr int SPRITE_MAX_HP = 102;
    static constexpr int SPRITE_ATK = 103;
    /// The value is twice the distance at which the unit can attack.
    static constexpr int SPRITE_MAX_ATK_RANGE = 104;
    /// The value is the time between two attacks in milliseconds.
    static constexpr int SPRITE_SHOOT_SPEED = 105;
    static constexpr int SPRITE_DEF = 106;
    /// The value is in twentieths of a world unit per second: 20 is one unit per second.
    static constexpr int SPRITE_PREWAR_MOVE_SPEED = 107;
    /// The value is in twentieths of a world unit per second: 20 is one unit per second.
    static constexpr int SPRITE_WAR_MOVE_SPEED = 108;
    /// A long-range unit stops at this distance from its target. Not doubled, unlike the value of
    /// `SPRITE_MAX_ATK_RANGE`.
    static constexpr int SPRITE_MIN_ATK_RANGE = 109;
    /// The value is `SPRITE_TARGET_AROUND_RANDOM_MOVE` or `SPRITE_SELF_AROUND_RANDOM_MOVE`. Not used by the battle.
    static constexpr int SPRITE_MIN_ATK_RANGE_RANDOM_MOVE_TYPE = 120;
    static constexpr int SPRITE_TARGET_AROUND_RANDOM_MOVE = 1;
    static constexpr int SPRITE_SELF_AROUND_RANDOM_MOVE = 2;

    // In seconds. Not used by the battle, where an attack lasts as long as its animation.

    static constexpr float SPRITE_INFANTRY_COMMON_ATTACK_TIME = 0.9f;
    static constexpr float SPRITE_INFANTRY_SKILL_ATTACK_TIME = 1;
    static constexpr float SPRITE_ARCHER_COMMON_ATTACK_TIME = 0.31f;
    static constexpr float SPRITE_ARCHER_SKILL_ATTACK_TIME = 1;
    static constexpr float SPRITE_OGRE_COMMON_ATTACK_TIME = 3;
    static constexpr float SPRITE_OGRE_SKILL_ATTACK_TIME = 1;
    static constexpr float SPRITE_DEMON_COMMON_ATTACK_TIME = 1.5f;
    static constexpr float SPRITE_DEMON_SKILL_ATTACK_TIME = 1;
};
