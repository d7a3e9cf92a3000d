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
    /// Creates soldiers, coins and reward if they do not exist, and starts the soldiers.
    void InitFakeWar();
    void InitFakeWarArea();
    void StartFakeWar();
    /// Removes the reward, which belongs to the old save record, until the next `InitFakeWar`. The battle continues.
    void DropReward() { fakeWarReward = nullptr; }
    /// Removes soldiers, coins and reward, until the next `InitFakeWar`.
    void Dispose();

    /// Enemies are created with an attack of 0.
    static std::shared_ptr<TActor> CreateSoldier(Vector3 position, Data::ArmyRow army, Level::FakeTypeEnum fakeType,
                                                 SpriteCampEnum camp, Level::FakeSoliderTypeEnum role);
    bool IsInFakeWarArea(const TActor& actor) const;
    /// `dis` is a squared distance on the ground.
    static bool IsInTargetPosRange(const TActor& actor, Vector3 position, float dis);
    /// Plays the coin effect and revives the enemy after a delay.
    void OnEnemyFell(TActor& enemy);

    // These four are null before `InitFakeWar` and after `Dispose`. `DropReward` sets `fakeWarReward` to null.

    std::unique_ptr<Level::FakeWarSelf> fakeWarSelf;
    std::unique_ptr<Level::FakeWarEnemy> fakeWarEnemy;
    std::unique_ptr<Level::FakeWarReward> fakeWarReward;
    std::unique_ptr<Level::FakeWarDiaCoin> fakeWarDiaCoin;

    Rectangle warArea;
    /// If true, the sounds of the idle battle play instead of those of the real battle. Never set to true.
    bool isStartFake = false;
};

}  // namespace Game::Sprite::FakeWar
