#include "game/idle/FakeWarSides.h"

#include <algorithm>

#include "battle/scene/Vector3Utils.h"
#include "battle/units/TActor.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/utilities/PseudoRandom.h"
#include "game/idle/FakeWarConfig.h"
#include "game/idle/FakeWarManage.h"

using Game::Sprite::FakeWar::FakeWarManage;

namespace Game::Level {
namespace {

constexpr int kEnemyCount = 5;

/// Returns the second id with a probability of 5/9.
int RandomArmyId(const std::array<int, 2>& armyIds) { return armyIds[PseudoRandom::Range(1, 10) % 2]; }

std::shared_ptr<TActor> CreateSoldier(int armyId, Vector3 position, FakeSoliderTypeEnum role) {
    const auto side = role == FakeSoliderTypeEnum::ENEMY_FAKE ? FakeTypeEnum::ENEMY_FAKE : FakeTypeEnum::SELF_FAKE;
    return FakeWarManage::CreateSoldier(position, Cfg::C::CArmyCfg::I(armyId), side, SpriteCampEnum::CAMP_NONE, role);
}

/// Soldiers must be disposed of explicitly, because a projectile in flight keeps its target alive.
void DisposeAll(const FakeWarSelf::Soldiers& soldiers) {
    for (const auto& soldier : soldiers) soldier->Dispose();
}

/// Finds the candidate that is nearest to `point`.
struct Nearest {
    void Consider(TActor& candidate) {
        const float distance = Vector3Utils::SquaredGroundDistance(point, candidate.WorldPos());
        if (distance >= squaredDistance) return;
        squaredDistance = distance;
        found = candidate;
    }

    Vector3 point;
    /// The squared distance from `point` to `found`. Before anything is found, the square of the maximum distance.
    float squaredDistance = std::numeric_limits<float>::max();
    Ref<TActor> found = {};
};

}  // namespace

FakeWarSelf::~FakeWarSelf() { DisposeAll(actorList_); }

void FakeWarSelf::InitFakeFormation() {
    for (const Vector3 place : FakeWarConfig::SELF_FAKE_WAR_FRONT_POS) {
        const int armyId = RandomArmyId(FakeWarConfig::SELF_FAKE_WAR_FRONT);
        selfFrontActors_.push_back(
            actorList_.emplace_back(CreateSoldier(armyId, place, FakeSoliderTypeEnum::SELF_FAKE_FRONT)));
    }
    for (const Vector3 place : FakeWarConfig::SELF_FAKE_WAR_BACK_POS) {
        const int armyId = FakeWarConfig::SELF_FAKE_WAR_BACK;
        selfBackActors_.push_back(
            actorList_.emplace_back(CreateSoldier(armyId, place, FakeSoliderTypeEnum::SELF_FAKE_BACK)));
    }
}

bool FakeWarSelf::IsBackActors(const TActor& actor) const {
    return std::ranges::any_of(selfBackActors_,
                               [&](const auto& back) { return back->Data->ArmyTable == actor.Data->ArmyTable; });
}

Ref<TActor> FakeWarSelf::FindNearestActor(const TActor& actor, float checkDis) {
    const FakeWarManage& war = FakeWarManage::I();
    Nearest nearest{.point = actor.WorldPos(), .squaredDistance = checkDis};
    for (const auto& [flag, enemy] : war.fakeWarEnemy->GetEnemys()) {
        if (!enemy->Data->IsDie && war.IsInFakeWarArea(*enemy)) nearest.Consider(*enemy);
    }
    return nearest.found;
}

FakeWarEnemy::~FakeWarEnemy() { DisposeAll(all_); }

void FakeWarEnemy::RandomCreatFakeWarEnemy() {
    // The result is unused. The call only advances the random generator. Without the call, the same seed would lead to
    // other drawn cards.
    PseudoRandom::Range(0, 10);
    for (int count = 0; count < kEnemyCount; ++count) SyncEnemyActors(CreatFakeWarEnemy());
}

Ref<TActor> FakeWarEnemy::CreatFakeWarEnemy() {
    const int armyId = RandomArmyId(FakeWarConfig::ENEMY_FAKE_WAR_ARMY_CACHE_INFO);
    return all_.emplace_back(CreateSoldier(armyId, RandomBornPos(), FakeSoliderTypeEnum::ENEMY_FAKE)).get();
}

// Never returns the last spawn point. This is intended.
Vector3 FakeWarEnemy::RandomBornPos() {
    const auto& points = FakeWarConfig::ENEMY_FAKE_WAR_ARMY_POS;
    return points.at(PseudoRandom::Range(0, static_cast<int>(points.size()) - 1));
}

void FakeWarEnemy::SyncEnemyActors(Ref<TActor> actor) {
    if (!actor) return;
    if (actor->Data->IsDie) {
        enemyActorDic_.Remove(actor->Data->FakeFlag);
    } else {
        enemyActorDic_.Add(actor->Data->FakeFlag, actor);
    }
}

void FakeWarEnemy::ResetActor(TActor& fallen) {
    fallen.Reset(RandomBornPos(), SoliderAreaEnum::SOLIDER_AREA_NONE);
    for (const auto& guard : FakeWarManage::I().fakeWarSelf->GetAllActors()) guard->FightComp().target = nullptr;
    SyncEnemyActors(fallen);
    fallen.StateComp().FakeWarIdle();
}

Ref<TActor> FakeWarEnemy::FindNearestActor(const TActor& actor) {
    Nearest nearest{.point = actor.WorldPos()};
    for (const auto& guard : FakeWarManage::I().fakeWarSelf->GetFrontActors()) nearest.Consider(*guard);
    return nearest.found;
}

}  // namespace Game::Level
