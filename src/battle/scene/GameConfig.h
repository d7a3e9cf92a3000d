#pragma once

#include "engine/maths/Vector3.h"
#include "engine/maths/Vector4.h"

namespace Game::Config {

/// The constants of the battle. Times are in seconds, distances in world units.
class GameConfig {
public:
    static constexpr float GAME_TIME_MILLISECOND_TO_SECOND = 0.001f;
    static constexpr float CHECK_ATTACK_INTERAL_TIME = 0.2f;
    static constexpr float UPDATE_TARGET_POS_INTERAL_TIME = 0.5f;
    static constexpr float SPRITE_DIE_TIME = 0.1f;
    static constexpr float FIGHT_END_DELAY_SHOW_EFFECT_TIME = 2;
    static constexpr float PRE_WAR_AI_CHECK_ARRIVE_TARGET_DIS = 1;
    static constexpr float FIND_NEW_TARGET_INTERAL_TIME = 3;
    static constexpr float PRE_WAR_FIND_NEW_TARGET_INTERAL_TIME = 10;

    static constexpr int MAX_LEVEL_CONFIG = 200;
    static constexpr int LEVEL_LOOP_INDEX = 150;
    static constexpr int LEVEL_LOOP_COUNT = 50;
    /// Returns the number of the level file for `level`. Beyond the last file, the files 150 to 199 are repeated.
    static constexpr int LoopedLevel(int level) {
        return level <= MAX_LEVEL_CONFIG ? level : level % LEVEL_LOOP_COUNT + LEVEL_LOOP_INDEX;
    }

    static constexpr int AGENT_AVOIDANCE_PRIORITY_DEFAULT = 50;
    static constexpr int AGENT_AVOIDANCE_PRIORITY_MOVE_MIN = 10;
    static constexpr int AGENT_AVOIDANCE_PRIORITY_MOVE_MAX = 40;
    static constexpr int AGENT_AVOIDANCE_PRIORITY_ATTACK = 5;
    /// A squared distance.
    static constexpr float AGENT_AVOIDANCE_PRIORITY_DIS_MAX = 40;

    static constexpr int FIGHT_CARD_MONEY = 1000;
    static constexpr int DRAD_CARD_BY_GOLD = 200;
    static constexpr int ORANGE_CARD_RARITY = 5;

    /// The camera's local position in the battle of the current level.
    static Vector3 MAIN_CAMERA_DEFAULT_POS();
    static constexpr Vector3 BattlePoseAt(int level) {
        if (level < 20) return {7.47f, -3, 1.6f};
        return {6.32f, level < 30 ? -2.0f : -1.0f, 0.6f};
    }
    static constexpr Vector3 MAIN_CAMERA_DEFAULT_EULER{45, 45, 0};
    static constexpr Vector3 MAIN_CAMERA_FORMATION_POS{7.1f, 1.65f, 7};
    static constexpr Vector3 MAIN_CAMERA_FORMATION_EULER{90, 90, 0};
    /// The limits for dragging the camera: minimum sideways, maximum forward, maximum sideways, minimum forward.
    static constexpr Vector4 BATTLE_CAMERA_DRAG_SCREEN_BORDER{-8, 8, 10, -4};

    /// The maximum number of times that the same sound of the battle plays at once.
    static constexpr int BATTLE_SOUND_FX_SOURCE_PLAYING_MAX_INS = 2;
    static constexpr Vector3 BATTLE_SPAWN_FLAG_INIT_POS{4.5f, 0.55f, -3};
    static constexpr Vector3 TUTOR_SWAPN_FLAG_POS{4.5f, 0.55f, -3};
};

}  // namespace Game::Config
