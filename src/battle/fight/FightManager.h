#pragma once

#include <span>

#include "battle/units/SpriteEnums.h"
#include "engine/object/Ref.h"
#include "foundation/singletons/Ins.h"

class TActor;
class Task;

namespace Game::Sprite::Fight {

/// Starts and ends the fight, and calculates the damage of every hit.
///
///     FightManager::I().PlayerArmyFindTarget();
///     FightManager::I().EnemyArmyFindTarget();
///     ...                                         // `FightEnd` is called when the last unit of a camp dies
///     GameLevelMgr::I().GameLevelRecovery();      // revives both armies
class FightManager : public THelper::Ins<FightManager> {
public:
    /// True if the player won the last finished fight.
    static inline bool IsWin = false;

    /// Starts a fight: the player's soldiers begin to move.
    void PlayerArmyFindTarget();
    /// Makes the enemies attack. The player loses immediately if the player has no soldiers, or if there are no enemies
    /// because the level could not be created.
    void EnemyArmyFindTarget();
    /// Makes a living unit attack the enemy that `FindOtherCampNearSprite` returns, if any.
    void SoldierBehavior(Ref<TActor> actor) { CommonSoldierBehavior(actor); }
    void CommonSoldierBehavior(Ref<TActor> actor);

    /// Returns the attack minus the defence, but at least 1 and at least a third of the attack (rounded). Never returns
    /// more than the target's hit points.
    static int Hurt(Ref<TActor> attacker, Ref<TActor> target);
    void CalculateHurt(Ref<TActor> attacker, Ref<TActor> target);
    void CalculateHurt(Ref<TActor> attacker, std::span<const Ref<TActor>> targetList);

    /// Ends a running fight. The winners cheer. Two seconds later, the reward of a victory is paid and the result
    /// screen is shown, except in a `Practice`.
    void FightEnd(SpriteCampEnum winCamp);
    /// Cancels the fight or the cheering after it, without a reward or a result screen.
    void Leave();
    void PlayerWin();
    void EnemyWin();

    bool IsRunning() const { return phase_ == Phase::Running; }
    /// True from the end of a fight to the start of the next. False before the first fight.
    bool IsFightDone() const { return phase_ == Phase::Done; }
    void SetIsFightDone(bool done);

private:
    enum class Phase { NotBegun, Running, Done };

    Task ShowFightEndEffect(SpriteCampEnum winCamp);

    Phase phase_ = Phase::NotBegun;
};

}  // namespace Game::Sprite::Fight
