/*
 * Manages the player's soldiers from setup to recovery. The board's cells come from the save data,
 * whose objects are then shared, or from a practice, which has its own. Each cell creates or
 * revives its soldiers, while a tap adds an army of one soldier at the spawn flag. Both groups are
 * counted together, and a count of zero reports the enemy's victory.
 */
#include "battle/armies/PlayerArmy.h"

#include <algorithm>

#include "base/Guard.h"
#include "battle/armies/BirthEffect.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/Practice.h"
#include "battle/registry/SpriteManager.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "core/resources/ResourceMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/maths/VectorMaths.h"
#include "engine/scene/SceneObject.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"

using Game::Data::GameData;
using Game::Sprite::Fight::FightManager;

PlayerArmy::~PlayerArmy() {
    ClearRuntimeSolider();
    // The player's save data may still own the cells, but their soldiers must be removed from the battlefield.
    for (const auto& cell : armyFormation) {
        if (!cell) continue;
        // With `true`, the cell would start a recount, which reports a lost fight when no soldier
        // is standing.
        cell->UnloadActor(/*updatePlayerArmy=*/false);
        // The pointer is cleared because the cell may outlive this army. Its destructor would
        // otherwise unload the object again, and `CreateFormationObject` would not make a new one.
        Qelt::ResourceMgr::Unload(std::exchange(cell->gameObject, nullptr));
    }
    Qelt::ResourceMgr::Unload(spawnFlag_);
}

void PlayerArmy::InitPlayerArmy() {
    // The order matters: the formation must exist before `InitData` reads it and before its cells
    // are shared, and the cells must be in place before they create soldiers.
    GameData::I().FormationData().InitFormation();
    InitData();
    SyncArmyFormation();
    InitArmyInfo();
}

void PlayerArmy::InitPlayerArmy(const Practice& practice) {
    // From now on, `SyncArmyFormation` leaves the board alone, so a recovery does not replace it
    // with the saved one.
    hasOwnBoard_ = true;
    for (int cell = 0; cell < ArmyConfig::kCellCount; ++cell) {
        armyFormation[cell] = std::make_shared<TBaseArmyFormation>(practice.board[cell], cell, /*isDeploy=*/true);
        // Soldiers are created from the pattern and not from `soliderCount`, so an army of 5 now
        // gets 9 soldiers. Empty cells stay empty, because `Places` checks the army id first.
        if (practice.fullRanks) armyFormation[cell]->FormationPosArray = ArmyConfig::FORMATION_NINE_POS_ARRAY;
    }
    InitArmyInfo();
}

void PlayerArmy::InitData() {
    GameData& game = GameData::I();
    game.HeroData().InitHeroData();
    for (const auto* places : {&game.FormationData().GetFormation(), &game.FormationData().GetFormationBag()}) {
        for (const auto& place : *places) {
            if (place && place->armyId > 0) game.HeroData().UpdateSoliderOwer(place->armyId, true);
        }
    }
}

void PlayerArmy::InitArmyFormation(bool isRecovery) {
    aliveSpriteCount_ = 0;
    // Each cell returns its number of filled places, which is 0 for an empty cell. Spawned
    // soldiers are not included.
    for (const auto& cell : armyFormation) aliveSpriteCount_ += cell->InitArmySoldier(/*isCreate=*/!isRecovery);
}

void PlayerArmy::SyncArmyFormation() {
    if (!hasOwnBoard_) armyFormation = GameData::I().FormationData().GetFormation();
}

void PlayerArmy::ArmyRecovery() {
    SyncArmyFormation();
    ClearRuntimeSolider();
    SpriteManager::I().RecoveryIdleSprite(SpriteCampEnum::CAMP_SELF);
    InitArmyFormation(/*isRecovery=*/true);
    ClearSpawnFlag();
    Guard([] { EventMgr::FireEvent(TEventType::UpdateSelfSpriteCount); });
}

std::vector<Ref<TActor>> PlayerArmy::GetArmyActors() const {
    std::vector<Ref<TActor>> soldiers;
    const auto add = [&](const auto& armies) {
        for (const auto& army : armies) std::ranges::copy(army->GetMatrixActors(), std::back_inserter(soldiers));
    };
    add(armyFormation);
    add(runtimeSpawnArmyFormation);
    return soldiers;
}

void PlayerArmy::UpdateSpriteAliveCount() {
    aliveSpriteCount_ =
        std::ranges::count_if(GetArmyActors(), [](const Ref<TActor>& soldier) { return soldier->IsStanding(); });
    // Spawned soldiers count too, so the fight goes on while one of them stands, even if the
    // board's soldiers are all dead.
    if (aliveSpriteCount_ == 0) FightManager::I().FightEnd(SpriteCampEnum::CAMP_ENEMY);
    Guard([] { EventMgr::FireEvent(TEventType::UpdateSelfSpriteCount); });
}

Vector3 PlayerArmy::GetPlayerArmySoliderPos(int row, int col) {
    constexpr int kSide = ArmyConfig::FORMATION_ARRAY_ROW_COUNT;
    // Row 7 and column 4 give 7 / 3 * 7 + 4 / 3 = 15. The remainders 1 and 1 select the middle
    // place of cell 15, at (1.2, 0.27, -2.4).
    const int cell = row / kSide * ArmyConfig::ARMY_CELL_COL_COUNT + col / kSide;
    return ArmyFormationUtils::PatternPlace(ArmyFormationUtils::GetArmyCellCenterPos(cell), row % kSide, col % kSide);
}

void PlayerArmy::UpdateCenterPosition() {
    Vector3 sum;
    int count = 0;
    for (const Ref<TActor>& soldier : GetArmyActors()) {
        // Spawned soldiers have no cell and must not shift the centre of the board.
        if (!soldier->Data->Army->IsOnBoard()) continue;
        sum += soldier->MoveComp().InitPosition();
        ++count;
    }
    if (count > 0) ArmyConfig::PLAYER_ARMY_CENTER_POS = sum / count;
}

void PlayerArmy::SetSpawnFlag(Vector3 position, bool show) {
    if (!spawnFlag_) {
        spawnFlag_ = Qelt::ResourceMgr::LoadGameObject(SPAWN_FLAG_PREFAB);
        // An empty object replaces a missing prefab, because spawning needs the flag's position
        // even if nothing is visible.
        if (!spawnFlag_) spawnFlag_ = SceneObject::Create("SpawnFlag");
        spawnFlag_->SetParent(Game::Config::GameInstance::SelfSpriteRootTran());
        spawnFlag_->SetLocalScale(Vector3::One());
    }
    spawnFlag_->SetPosition(position);
    spawnFlag_->SetActive(show);
}

void PlayerArmy::ClearSpawnFlag() {
    if (spawnFlag_) spawnFlag_->SetPosition(Game::Config::GameConfig::BATTLE_SPAWN_FLAG_INIT_POS);
}

void PlayerArmy::SpwanRuntimeSolider(int id) {
    if (!spawnFlag_) return;
    auto army = std::make_unique<RuntimeSpwanArmyFormation>(id);
    const Ref<TActor> soldier = army->Spawn(spawnFlag_->Position());
    if (!soldier) return;
    // The army must be kept, because the soldier's data refers to it and `GetArmyActors` finds the
    // soldier through it.
    runtimeSpawnArmyFormation.push_back(std::move(army));
    if (soldier->IsInitDone) {
        BirthEffect::Play(*soldier->LoadComp().go);
        FightManager::I().CommonSoldierBehavior(soldier);
    }
    UpdateSpriteAliveCount();
}

void PlayerArmy::ClearRuntimeSolider() {
    // The list is emptied before the loop, so a count made meanwhile no longer finds these
    // soldiers. The armies themselves live until the loop ends.
    for (const auto& army : std::exchange(runtimeSpawnArmyFormation, {})) {
        for (const Ref<TActor>& soldier : army->GetMatrixActors()) {
            soldier->Halt();
            SpriteManager::I().SetIdleSprite(*soldier);
        }
    }
}
