#pragma once

#include "battle/armies/PlayerArmy.h"
#include "battle/levels/GameLevel.h"
#include "battle/levels/Practice.h"
#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"

/// The entry point of the battle. Creates and owns the player's side and the enemy's side, and revives their soldiers
/// after a fight. Read these classes next:
///
///   - `FightManager` starts and ends a fight, and calculates the damage of its hits;
///   - `TActor` is a soldier, whose `SpriteStateComp` switches between the states of `battle/states`;
///   - `SpriteManager` finds enemies, and `TBaseSkillInfo` attacks them.
class GameLevelMgr : public THelper::Ins<GameLevelMgr> {
public:
    /// Replaces both sides by the player's board and current level, and starts the idle battle.
    void Init(const Callback<>& action = {});
    /// Replaces both sides by the armies of the practice.
    void InitPractice(Practice armies);
    /// Creates the sides that are null. `level` is the number of a level file.
    void InitGameLevel(int level);
    /// Cancels a running fight, and revives both sides for the current level.
    void GameLevelRecovery();
    /// Cancels a running fight, and destroys both sides with all their soldiers.
    void Dispose();

    /// Updates the number of living soldiers on the unit's side, and ends the fight if there are none. Called when a
    /// unit has died.
    void UpdateAliveSpriteCount(Ref<TActor> actor);
    /// Returns the world position for a row and column of the enemy's grid. Row 0 is the front. Returns zero if
    /// `gameLevel` is null.
    Vector3 GetGameLevelSoliderPos(int row, int col) const;
    /// Returns the world position for a row and column of the player's grid. Row 0 is the front. Returns zero if
    /// `playerArmy` is null.
    Vector3 GetPlayerArmySoliderPos(int row, int col) const;

    const std::optional<Practice>& CurrentPractice() const { return practice_; }
    /// Returns the level of the practice. Outside a practice, returns the player's level.
    int CurrentLevel() const;
    /// Returns the number of the current level's file.
    int CurrentLevelFile() const;
    /// Returns the reward of the current level in gold.
    int CurrentReward() const;

    std::unique_ptr<PlayerArmy> playerArmy;
    std::unique_ptr<GameLevel> gameLevel;

private:
    std::optional<Practice> practice_;
};
