#pragma once

#include "battle/registry/SpriteController.h"
#include "battle/registry/WaysToEnemies.h"
#include "foundation/singletons/Ins.h"

/// All units of the battle by camp, and the searches for targets. Searches treat every camp except `CAMP_SELF` as the
/// enemy.
class SpriteManager : public THelper::Ins<SpriteManager> {
public:
    using Units = SpriteController::Units;

    SpriteController& ControllerOf(SpriteCampEnum camp) { return camp == SpriteCampEnum::CAMP_SELF ? self_ : enemy_; }

    /// Called by `SpriteFactory`, which then starts the unit.
    std::shared_ptr<TActor> CreateSprite(const std::shared_ptr<SpriteData>& data);
    /// Moves a pooled unit to the battlefield, with its old `SpriteData`. Returns null if the pool has no such unit.
    Ref<TActor> FindIdleSprite(SpriteCampEnum camp, int spriteType);
    void SetIdleSprite(TActor& actor);
    /// Removes the unit from every list.
    void Remove(TActor& actor);
    void RecoveryActiveSprite(SpriteCampEnum camp) { ControllerOf(camp).RevoceryActiveSprite(); }
    void RecoveryIdleSprite(SpriteCampEnum camp) { ControllerOf(camp).RevoceryIdleSprite(); }
    /// Called after the armies were revived. See `SpriteController::DropIdleKinds`.
    void DropIdleKinds();
    /// Destroys all units except those of the idle battle.
    void PurgeSprite();

    void AddToSelfSpriteDic(TActor& actor);
    /// Returns null for units of the enemy.
    Ref<TActor> GetActor(int id, SpriteCampEnum camp) const;
    Ref<TActor> FindSprite(SpriteCampEnum camp, int type, int id);

    void AddAreaSprite(SpriteCampEnum camp, SoliderAreaEnum areaType, TActor& actor);
    void ClearAreaSprite();
    /// Searches the camp opposite the actor's.
    Ref<TActor> FindAreaSprite(SoliderAreaEnum area, const TActor& actor, FindAreaTargetTypeEnum how);
    /// Counts the units in an area of the camp opposite `camp`, including dead units.
    int FindAreaSpriteCount(SpriteCampEnum camp, SoliderAreaEnum area);

    /// Returns the nearest enemy. For a long-range unit, returns a random enemy within its range, if there is any.
    Ref<TActor> FindOtherCampNearSprite(const TActor& actor);
    /// Returns the next point on a way to any enemy. See `WaysToEnemies`.
    std::optional<Vector3> FindWayToEnemy(const TActor& actor) { return ways_.NextFrom(actor); }
    /// Returns up to `count` enemies in the box ahead of the actor, or all of them if `count` is 0.
    Units FindOtherCampNearSprite(const TActor& actor, float width, float length, int count);
    /// Returns up to `count` units of the actor's own camp in a box around the actor, or all of them if `count` is 0.
    /// The result may contain the actor itself.
    Units FindSurroundRectTarget(const TActor& actor, float width, float length, int count);

private:
    SpriteController& Against(SpriteCampEnum camp) { return camp == SpriteCampEnum::CAMP_SELF ? enemy_ : self_; }

    SpriteController self_;
    SpriteController enemy_;
    SpriteController fakeWar_;
    WaysToEnemies ways_;
    std::map<int, Ref<TActor>> selfSpriteDic_;
};
