#pragma once

#include <memory>

#include "battle/units/SpriteEnums.h"
#include "foundation/geometry/Rectangle.h"
#include "foundation/singletons/Ins.h"
#include "game/armies/Solider.h"
#include "game/idle/FakeWarDiaCoin.h"
#include "game/idle/FakeWarReward.h"
#include "game/idle/FakeWarSides.h"

namespace Game::Sprite::FakeWar {

/// The endless idle battle on the home screen: six soldiers on the player's side defend a small area against five
/// enemies, who are revived after each death. The fights do not affect the idle reward.
class FakeWarManage : public THelper::Ins<FakeWarManage> {
public:
    /// Creates the soldiers, the coin effect and the reward if they do not exist, and starts the soldiers.
    void InitFakeWar();
    void InitFakeWarArea();
    void StartFakeWar();
    /// Destroys the reward of the old save record. The next `InitFakeWar` creates a new reward. The battle continues.
    void DropReward() { fakeWarReward = nullptr; }
    /// Destroys the soldiers, the coin effect and the reward.
    void Dispose();

    /// Enemies are created with an attack of 0.
    static std::shared_ptr<TActor> CreateSoldier(Vector3 position, Data::ArmyRow army, Level::FakeTypeEnum fakeType,
                                                 SpriteCampEnum camp, Level::FakeSoliderTypeEnum role);
    bool IsInFakeWarArea(const TActor& actor) const;
    /// `dis` is a squared distance on the ground.
    static bool IsInTargetPosRange(const TActor& actor, Vector3 position, float dis);
    /// Plays the coin effect and revives the enemy after a delay.
    void OnEnemyFell(TActor& enemy);

    // The following pointers are null before `InitFakeWar` and after `Dispose`. `fakeWarReward` is also null after
    // `DropReward`.

    std::unique_ptr<Level::FakeWarSelf> fakeWarSelf;
    std::unique_ptr<Level::FakeWarEnemy> fakeWarEnemy;
    std::unique_ptr<Level::FakeWarReward> fakeWarReward;
    std::unique_ptr<Level::FakeWarDiaCoin> fakeWarDiaCoin;

    Rectangle warArea;
    /// True if only the idle battle has sounds, false if only the real battle has sounds. Always false in this game.
    bool isStartFake = false;
};

}  // namespace Game::Sprite::FakeWar
