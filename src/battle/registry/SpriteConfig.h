#pragma once

/// The numbers of the kinds of soldiers and of their attributes.
class SpriteConfig {
public:
    // The column `ArmyType`.
    static constexpr int SPRITE_TYPE_NONE = 0;
    static constexpr int SPRITE_TYPE_ORC = 1;
    static constexpr int SPRITE_TYPE_DWARF = 2;
    static constexpr int SPRITE_TYPE_OGRE = 3;
    static constexpr int SPRITE_TYPE_GOBLINS = 4;
    static constexpr int SPRITE_TYPE_FIRE_MASTER = 5;
    static constexpr int SPRITE_TYPE_ASSASSIN = 6;
    static constexpr int SPRITE_TYPE_PALADIN = 7;
    static constexpr int SPRITE_TYPE_WOLF_KNIGHT = 8;
    static constexpr int SPRITE_TYPE_ARCHER = 9;
    static constexpr int SPRITE_TYPE_ICE_MASTER = 10;
    static constexpr int SPRITE_TYPE_TOU_SHI_CHE = 11;
    static constexpr int SPRITE_TYPE_GIANT = 12;

    static constexpr bool IsLongRangeSprite(int type) {
        return type == SPRITE_TYPE_GOBLINS || type == SPRITE_TYPE_FIRE_MASTER || type == SPRITE_TYPE_ARCHER ||
               type == SPRITE_TYPE_ICE_MASTER || type == SPRITE_TYPE_TOU_SHI_CHE;
    }
    static constexpr bool IsShortRangeSprite(int type) { return !IsLongRangeSprite(type); }

    static constexpr int SPRITE_CURR_HP = 101;
    static constexpr int SPRITE_MAX_HP = 102;
    static constexpr int SPRITE_ATK = 103;
    /// Twice the reach.
    static constexpr int SPRITE_MAX_ATK_RANGE = 104;
    /// Milliseconds between two attacks.
    static constexpr int SPRITE_SHOOT_SPEED = 105;
    static constexpr int SPRITE_DEF = 106;
    // Twentieths of a unit a second.
    static constexpr int SPRITE_PREWAR_MOVE_SPEED = 107;
    static constexpr int SPRITE_WAR_MOVE_SPEED = 108;
    /// A far fighter stops walking at this distance from his target. It is not halved.
    static constexpr int SPRITE_MIN_ATK_RANGE = 109;
    /// One of the two values below.
    static constexpr int SPRITE_MIN_ATK_RANGE_RANDOM_MOVE_TYPE = 120;
    static constexpr int SPRITE_TARGET_AROUND_RANDOM_MOVE = 1;
    static constexpr int SPRITE_SELF_AROUND_RANDOM_MOVE = 2;

    // Seconds. The battle times its attacks by their frames instead.
    static constexpr float SPRITE_INFANTRY_COMMON_ATTACK_TIME = 0.9f;
    static constexpr float SPRITE_INFANTRY_SKILL_ATTACK_TIME = 1;
    static constexpr float SPRITE_ARCHER_COMMON_ATTACK_TIME = 0.31f;
    static constexpr float SPRITE_ARCHER_SKILL_ATTACK_TIME = 1;
    static constexpr float SPRITE_OGRE_COMMON_ATTACK_TIME = 3;
    static constexpr float SPRITE_OGRE_SKILL_ATTACK_TIME = 1;
    static constexpr float SPRITE_DEMON_COMMON_ATTACK_TIME = 1.5f;
    static constexpr float SPRITE_DEMON_SKILL_ATTACK_TIME = 1;
};
