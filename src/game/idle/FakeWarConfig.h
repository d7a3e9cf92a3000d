#pragma once

#include <array>

#include "engine/maths/Vector3.h"

namespace Game::Level {

/// Settings of the idle battle on the home screen, and of the idle reward. Soldiers are identified by their ids in the
/// army table. Positions are in world space.
struct FakeWarConfig {
    static constexpr std::array SELF_FAKE_WAR_FRONT{1, 5};
    static constexpr int SELF_FAKE_WAR_BACK = 2;
    static constexpr std::array ENEMY_FAKE_WAR_ARMY_CACHE_INFO{3, 4};

    static constexpr std::array SELF_FAKE_WAR_FRONT_POS{Vector3{2.02f, 0.8f, 98.68f}, Vector3{2.19f, 0.8f, 96.67f},
                                                        Vector3{3.82f, 0.8f, 98.27f}};
    static constexpr std::array SELF_FAKE_WAR_BACK_POS{Vector3{1.7f, 0.8f, 99.58f}, Vector3{1.1f, 0.8f, 99.75f},
                                                       Vector3{0.46f, 0.8f, 99.95f}};
    static constexpr std::array ENEMY_FAKE_WAR_ARMY_POS{Vector3{9.95f, 0.8f, 93.2f}, Vector3{9.95f, 0.8f, 92.8f},
                                                        Vector3{9.95f, 0.8f, 92.2f}, Vector3{9.95f, 0.8f, 91.8f},
                                                        Vector3{9.95f, 0.8f, 91.3f}};

    /// Opposite corners of the area that the player's soldiers guard.
    static constexpr std::array FakeWarAreaPos{Vector3{-0.5f, 0, 99.49f}, Vector3{3.71f, 0, 96.92f}};
    /// The front soldiers walk around this point while no enemy is near.
    static constexpr Vector3 FakeIdleAreaPos{1.91f, 0, 97.6f};
    static constexpr float IdleMoveSpeed = 0.8f;
    static constexpr float MoveAttackSpeed = 1.3f;

    /// The reward table states the gold for this many seconds.
    static constexpr int FakeWarRewardTime = 3600;
    /// Seconds after which the reward stops growing.
    static constexpr int FakeWarRewardFullTime = 21600;
};

}  // namespace Game::Level
