#pragma once

enum class SpriteCampEnum { CAMP_NONE, CAMP_SELF, CAMP_ENEMY };

/// The areas of one camp: front (1, 2), middle (3, 4) and back (5, 6). The odd areas are on one side of the battlefield
/// (left or right), and the even areas are on the other side. The sides are the same for both camps.
enum class SoliderAreaEnum {
    SOLIDER_AREA_NONE,
    SOLIDER_AREA_1,
    SOLIDER_AREA_2,
    SOLIDER_AREA_3,
    SOLIDER_AREA_4,
    SOLIDER_AREA_5,
    SOLIDER_AREA_6,
};

enum class FindAreaTargetTypeEnum { FIND_TARGET_NEAREST, FIND_TARGET_FARTHEST, FIND_TARGET_RANDOM };

namespace Game::Level {

/// The side of a unit in the idle battle on the home screen. `NONE` for units of the real battle.
enum class FakeTypeEnum { NONE, SELF_FAKE, ENEMY_FAKE };
enum class FakeSoliderTypeEnum { SELF_FAKE_FRONT, SELF_FAKE_BACK, ENEMY_FAKE, NONE };

}  // namespace Game::Level
