#pragma once

#include <span>

#include "battle/units/SpriteEnums.h"
#include "engine/object/Ref.h"
#include "foundation/singletons/Ins.h"

class TActor;
class Task;

namespace Game::Sprite::Fight {

/// The referee: it starts both camps, works out every hit, and ends the fight.
///
///     FightManager::I().PlayerArmyFindTarget();
///     FightManager::I().EnemyArmyFindTarget();
///     ...                                         // the last of a camp falls, and `FightEnd` follows by itself
///     GameLevelMgr::I().GameLevelRecovery();      // both armies stand again
class FightManager : public THelper::Ins<FightManager> {
public:
    /// Whether the player won the last fight that ended.
    static inline bool IsWin = false;

    /// Begins a fight with the opening moves of the player's soldiers.
    void PlayerArmyFindTarget();
    /// Sets the enemy going. A fight that lacks a side ends here; a level that could not be built is never won.
    void EnemyArmyFindTarget();
    /// Sends a living unit at the enemy whom the search picks for it, if there is one.
    void SoldierBehavior(Ref<TActor> actor) { CommonSoldierBehavior(actor); }
    void CommonSoldierBehavior(Ref<TActor> actor);

    /// Attack less defence, but at least a third of the attack and 1, and at most what the target has left.
    static int Hurt(Ref<TActor> attacker, Ref<TActor> target);
    void CalculateHurt(Ref<TActor> attacker, Ref<TActor> target);
    void CalculateHurt(Ref<TActor> attacker, std::span<const Ref<TActor>> targetList);

    /// Does nothing unless a fight is running. The winners cheer for two seconds; only then is a victory booked and
    /// the settlement shown.
    void FightEnd(SpriteCampEnum winCamp);
    /// Ends a fight, or its cheer, without reward or settlement.
    void Leave();
    void PlayerWin();
    void EnemyWin();

    bool IsRunning() const { return phase_ == Phase::Running; }
    /// True from a fight's end to the next one's start; not before the first.
    bool IsFightDone() const { return phase_ == Phase::Done; }
    void SetIsFightDone(bool done);

private:
    enum class Phase { NotBegun, Running, Done };

    Task ShowFightEndEffect(SpriteCampEnum winCamp);

    Phase phase_ = Phase::NotBegun;
};

}  // namespace Game::Sprite::Fight
