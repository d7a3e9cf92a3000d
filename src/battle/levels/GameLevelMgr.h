#pragma once

#include "battle/armies/PlayerArmy.h"
#include "battle/levels/GameLevel.h"
#include "battle/levels/Practice.h"
#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"

/// The way into the battle: it owns the two sides and stands them up. From here on,
///
///   - `FightManager` starts a fight, works out its hits and ends it;
///   - a soldier is a `TActor`, whose `SpriteStateComp` takes him through the states of `battle/states`;
///   - he finds his enemies through `SpriteManager`, and strikes them with a `TBaseSkillInfo`.
class GameLevelMgr : public THelper::Ins<GameLevelMgr> {
public:
    /// Builds the player's board and his current level in place of whatever stood, and starts the idle battle.
    void Init(const Callback<>& action = {});
    /// Builds the practice's two armies in place of whatever stood.
    void InitPractice(Practice armies);
    /// Builds the sides that are missing; `level` is the number of a file.
    void InitGameLevel(int level);
    /// Leaves a fight that is running, and stands both sides up for the current level.
    void GameLevelRecovery();
    /// Leaves a fight that is running, and ends both sides with all their soldiers.
    void Dispose();

    /// Recounts the camp of a unit that has fallen.
    void UpdateAliveSpriteCount(Ref<TActor> actor);
    /// In the world, for a place of the enemy's grid with rows counted back from the front. Zero without an enemy.
    Vector3 GetGameLevelSoliderPos(int row, int col) const;
    /// In the world, for a place of the player's grid with rows counted back from the front. Zero without his army.
    Vector3 GetPlayerArmySoliderPos(int row, int col) const;

    /// Nothing while the battle is the player's own.
    const std::optional<Practice>& CurrentPractice() const { return practice_; }
    /// The level of the practice, or else the player's.
    int CurrentLevel() const;
    /// The number of the current level's file.
    int CurrentLevelFile() const;
    /// The gold that the current level pays.
    int CurrentReward() const;

    /// Null until it is built.
    std::unique_ptr<PlayerArmy> playerArmy;
    /// Null until it is built.
    std::unique_ptr<GameLevel> gameLevel;

private:
    std::optional<Practice> practice_;
};
