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

/// The endless skirmish behind the home screen: six of the player's soldiers guard a small area, and five enemies keep
/// walking into it. It is only looked at: the idle gold comes from time alone.
class FakeWarManage : public THelper::Ins<FakeWarManage> {
public:
    /// Makes what is not there yet and sets all soldiers going.
    void InitFakeWar();
    void InitFakeWarArea();
    void StartFakeWar();
    /// For another save record: there is no reward until the next `InitFakeWar`. The skirmish goes on.
    void DropReward() { fakeWarReward = nullptr; }
    /// Ends skirmish and reward, until the next `InitFakeWar`.
    void Dispose();

    /// Only the player's soldiers do harm.
    static std::shared_ptr<TActor> CreateSoldier(Vector3 position, Data::ArmyRow army, Level::FakeTypeEnum fakeType,
                                                 SpriteCampEnum camp, Level::FakeSoliderTypeEnum role);
    bool IsInFakeWarArea(const TActor& actor) const;
    /// `dis` is a squared distance on the ground.
    static bool IsInTargetPosRange(const TActor& actor, Vector3 position, float dis);
    /// Throws coins, and brings the enemy back after a while.
    void OnEnemyFell(TActor& enemy);

    // Null until `InitFakeWar`.
    std::unique_ptr<Level::FakeWarSelf> fakeWarSelf;
    std::unique_ptr<Level::FakeWarEnemy> fakeWarEnemy;
    std::unique_ptr<Level::FakeWarReward> fakeWarReward;
    std::unique_ptr<Level::FakeWarDiaCoin> fakeWarDiaCoin;
    Rectangle warArea;
    /// While set, the idle battle is heard in place of the real one. Nothing sets it.
    bool isStartFake = false;
};

}  // namespace Game::Sprite::FakeWar
