/*
 * Owns both sides of the idle battle, the coin effect and the reward, and connects them.
 * `InitFakeWar` creates what is missing and puts the soldiers into the idle state, from which
 * their states drive the fight. Both sides build their soldiers with `CreateSoldier`.
 * `OnEnemyFell` takes a dead enemy off the list, plays the coins and schedules the revival.
 */
#include "game/idle/FakeWarManage.h"

#include "battle/registry/SpriteFactory.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/maths/Random.h"
#include "engine/scene/Layers.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/frame/NTimer.h"
#include "foundation/geometry/DrawRect.h"
#include "game/idle/FakeWarConfig.h"

using Game::Config::GameInstance;
using Game::Level::FakeTypeEnum;
using Game::Level::FakeWarConfig;

namespace Game::Sprite::FakeWar {
namespace {

constexpr float kReturnSeconds = 2.5f;
/// Larger than on the battlefield, because the home screen shows the idle battle in a small picture.
constexpr float kSoldierScale = 1.3f;

// Replaces each 'x' with a random hexadecimal digit. The result is the key of an enemy in
// `GetEnemys`, so it must differ between enemies; 30 random digits make a repeat very unlikely.
std::string NewFakeFlag() {
    std::string flag = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& place : flag) {
        if (place == 'x') place = "0123456789abcdef"[Random::Range(0, 16)];
    }
    return flag;
}

}  // namespace

void FakeWarManage::InitFakeWar() {
    InitFakeWarArea();
    if (!fakeWarSelf) (fakeWarSelf = std::make_unique<Level::FakeWarSelf>())->InitFakeFormation();
    if (!fakeWarEnemy) (fakeWarEnemy = std::make_unique<Level::FakeWarEnemy>())->RandomCreatFakeWarEnemy();
    if (!fakeWarDiaCoin) (fakeWarDiaCoin = std::make_unique<Level::FakeWarDiaCoin>())->InitFakeWarCoin();
    // After `DropReward` only this pointer is null, so the next call replaces the reward and keeps
    // the soldiers.
    if (!fakeWarReward) {
        fakeWarReward = std::make_unique<Level::FakeWarReward>();
        fakeWarReward->InitFakeWarReward();
    }
    // Must come last: a soldier that becomes idle may search for a target at once, and the search
    // reads the other side through this singleton.
    StartFakeWar();
}

void FakeWarManage::InitFakeWarArea() {
    const auto& [first, second] = FakeWarConfig::FakeWarAreaPos;
    // The area spans x from -0.5 to 3.71. Enemies spawn at x = 9.95, so they cannot be chosen as
    // targets until they have walked in.
    warArea = Rectangle(first, second, /*isUI=*/false);
    const Ref<SceneObject> root = GameInstance::FakeWarAreaRootTrans();
    // The component marks a root that is already set up. Without this check, each call would add
    // another component and two more marker objects.
    if (root->GetComponent<DrawRect>()) return;
    root->AddComponent<DrawRect>()->rectangle = warArea;
    SceneObject::Create("rt1", root)->SetPosition(first);
    SceneObject::Create("rt2", root)->SetPosition(second);
}

void FakeWarManage::StartFakeWar() {
    for (const auto& soldier : fakeWarSelf->GetAllActors()) soldier->StateComp().FakeWarIdle();
    // An enemy that awaits revival is not in this list. `ResetActor` makes it idle later.
    for (const auto& [flag, enemy] : fakeWarEnemy->GetEnemys()) enemy->StateComp().FakeWarIdle();
}

void FakeWarManage::Dispose() {
    fakeWarSelf = nullptr;
    fakeWarEnemy = nullptr;
    fakeWarDiaCoin = nullptr;
    DropReward();
}

std::shared_ptr<TActor> FakeWarManage::CreateSoldier(Vector3 position, Data::ArmyRow army, FakeTypeEnum fakeType,
                                                     SpriteCampEnum camp, Level::FakeSoliderTypeEnum role) {
    const std::shared_ptr<SpriteData> data = SpriteData::FromRow(army, camp);
    data->Row = data->Col = -1;
    data->FakeType = fakeType;
    data->FakeSoliderType = role;
    data->FakeFlag = NewFakeFlag();
    if (fakeType != FakeTypeEnum::SELF_FAKE) data->SetAttribute(SpriteConfig::SPRITE_ATK, 0);

    const std::shared_ptr<TActor> soldier = SpriteFactory::CreateSprite(data);
    soldier->MoveComp().SetInitPosition(position);
    if (const Ref<SceneObject> model = soldier->LoadComp().go) {
        model->SetLocalScale(Vector3::One() * kSoldierScale);
        // The main camera does not show this layer.
        Layers::SetRecursively(*model, Layers::NumberOf("RenderToTexture").value(), Among::All);
    }
    return soldier;
}

bool FakeWarManage::IsInFakeWarArea(const TActor& actor) const { return warArea.Contains(actor.WorldPos()); }

bool FakeWarManage::IsInTargetPosRange(const TActor& actor, Vector3 position, float dis) {
    // For a radius of 3, pass 9. A distance exactly at the limit counts as in range.
    return Vector3Utils::SquaredGroundDistance(actor.WorldPos(), position) <= dis;
}

void FakeWarManage::OnEnemyFell(TActor& enemy) {
    // `IsDie` must already be set, or the enemy would be added to the list instead of removed.
    fakeWarEnemy->SyncEnemyActors(enemy);
    Qelt::NTimer::CountDown(kReturnSeconds, [fallen = Ref(&enemy)] {
        if (fallen) I().fakeWarEnemy->ResetActor(*fallen);
    });
    fakeWarDiaCoin->BeginCoin(enemy.WorldPos());
}

}  // namespace Game::Sprite::FakeWar
