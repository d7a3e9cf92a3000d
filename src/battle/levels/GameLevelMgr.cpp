/*
 * Sets up, resets and tears down the two sides of a battle. `Init` and `InitPractice` both start
 * with `Dispose` and then build the sides through `InitGameLevel`, while `GameLevelRecovery` keeps
 * the sides and refills them. `practice_` decides where the level, the reward and the player's
 * board come from, so it is set before anything is built and cleared last.
 */
#include "battle/levels/GameLevelMgr.h"

#include "battle/fight/FightManager.h"
#include "battle/registry/SpriteManager.h"
#include "battle/scene/GameConfig.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/units/TActor.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/content/Content.h"
#include "foundation/config/rows/CLevelRewardCfg.h"
#include "game/idle/FakeWarManage.h"
#include "game/save/GameData.h"

using Game::Data::GameData;
using Game::Sprite::Fight::FightManager;

void GameLevelMgr::Init(const Callback<>& action) {
    Dispose();
    // `GameLevel` looks up the area of each soldier while it places them, so the area map must be
    // ready before `InitGameLevel`.
    ArmyFormationUtils::InitSoliderAreaInfo();
    InitGameLevel(CurrentLevelFile());
    Game::Sprite::FakeWar::FakeWarManage::I().InitFakeWar();
    action();
}

void GameLevelMgr::InitPractice(Practice armies) {
    Dispose();
    // Must come after `Dispose`, which clears `practice_`, and before `CurrentLevelFile`, which
    // reads it.
    practice_ = std::move(armies);
    ArmyFormationUtils::InitSoliderAreaInfo();
    InitGameLevel(CurrentLevelFile());
}

void GameLevelMgr::InitGameLevel(int level) {
    if (!playerArmy) {
        playerArmy = std::make_unique<PlayerArmy>();
        if (practice_)
            playerArmy->InitPlayerArmy(*practice_);
        else
            playerArmy->InitPlayerArmy();
    }
    // An existing side is kept even if `level` differs. To switch levels, use `Dispose` or
    // `GameLevelRecovery`.
    if (!gameLevel) {
        gameLevel = std::make_unique<GameLevel>();
        gameLevel->InitGameLevel(level, /*isRecovery=*/false);
    }
    // Needs the enemy's centre, which `CreateGameLevelArmy` sets, so it comes after both sides.
    Vector3Utils::UpdateCenterPosBetweenToArmy(ArmyConfig::PLAYER_ARMY_CENTER_POS, ArmyConfig::ENEMY_ARMY_CENTER_POS);
}

void GameLevelMgr::GameLevelRecovery() {
    FightManager::I().Leave();
    GameData::I().CurrencyData().ResetLevelInfo();
    SpriteManager::I().ClearAreaSprite();
    if (playerArmy) playerArmy->ArmyRecovery();
    if (gameLevel) gameLevel->ArmyRecovery();
    // Comes after both recoveries, which take their soldiers from the idle ones.
    SpriteManager::I().DropIdleKinds();
    // Wait for the next frame, because destroyed objects are freed only at the end of this frame.
    Qelt::CoroutineMgr::DelayCall(0, [] { Content::ReleaseUnused(); });
}

void GameLevelMgr::Dispose() {
    FightManager::I().Leave();
    GameData::I().CurrencyData().ResetLevelInfo();
    // The sides go before `PurgeSprite`, because `actorList` refers to the soldiers that it
    // destroys.
    playerArmy.reset();
    gameLevel.reset();
    SpriteManager::I().PurgeSprite();
    practice_.reset();
}

void GameLevelMgr::UpdateAliveSpriteCount(Ref<TActor> actor) {
    if (!actor) return;
    const SpriteCampEnum camp = actor->Data->SpriteCamp;
    if (camp == SpriteCampEnum::CAMP_SELF && playerArmy) playerArmy->UpdateSpriteAliveCount();
    if (camp == SpriteCampEnum::CAMP_ENEMY && gameLevel) gameLevel->UpdateSpriteAliveCount();
}

Vector3 GameLevelMgr::GetGameLevelSoliderPos(int row, int col) const {
    // The arguments are swapped because `GetSoldierPos` expects the row of the level file first
    // and the depth second. Row 0, column 10 becomes `GetSoldierPos(10, 0)`.
    return gameLevel ? GameLevel::GetSoldierPos(col, row, /*isEventNumberRow=*/false) : Vector3();
}

Vector3 GameLevelMgr::GetPlayerArmySoliderPos(int row, int col) const {
    return playerArmy ? PlayerArmy::GetPlayerArmySoliderPos(row, col) : Vector3();
}

int GameLevelMgr::CurrentLevel() const {
    return practice_ ? practice_->level : GameData::I().LevelData().CurrGameLevel();
}

// Only the file number goes through `LoopedLevel`. Difficulty and reward use `CurrentLevel`
// directly.
int GameLevelMgr::CurrentLevelFile() const { return Game::Config::GameConfig::LoopedLevel(CurrentLevel()); }

int GameLevelMgr::CurrentReward() const {
    if (!practice_) return GameData::I().LevelData().LevelReward();
    const auto row = Cfg::C::CLevelRewardCfg::I(practice_->level);
    return row ? row->Reward() : 0;
}
