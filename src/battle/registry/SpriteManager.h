#pragma once

#include "battle/registry/SpriteController.h"
#include "battle/registry/WaysToEnemies.h"
#include "foundation/singletons/Ins.h"

/// All units of the battle, by camp, and the searches by which they find one another. Wherever a camp is asked for,
/// all but the player's mean the enemy's.
class SpriteManager : public THelper::Ins<SpriteManager> {
public:
    using Units = SpriteController::Units;

    SpriteController& ControllerOf(SpriteCampEnum camp) { return camp == SpriteCampEnum::CAMP_SELF ? self_ : enemy_; }

    /// See `SpriteFactory`, which also starts the unit.
    std::shared_ptr<TActor> CreateSprite(const std::shared_ptr<SpriteData>& data);
    /// A pooled unit, back on the field with the record that it had; or empty.
    Ref<TActor> FindIdleSprite(SpriteCampEnum camp, int spriteType);
    void SetIdleSprite(TActor& actor);
    /// The unit leaves every table, so nobody finds it any more.
    void Remove(TActor& actor);
    void RecoveryActiveSprite(SpriteCampEnum camp) { ControllerOf(camp).RevoceryActiveSprite(); }
    void RecoveryIdleSprite(SpriteCampEnum camp) { ControllerOf(camp).RevoceryIdleSprite(); }
    /// For when the armies stand: see `SpriteController`.
    void DropIdleKinds();
    /// Disposes of all units but those of the idle battle.
    void PurgeSprite();

    void AddToSelfSpriteDic(TActor& actor);
    /// Only the player's units are known by their id alone.
    Ref<TActor> GetActor(int id, SpriteCampEnum camp) const;
    Ref<TActor> FindSprite(SpriteCampEnum camp, int type, int id);

    void AddAreaSprite(SpriteCampEnum camp, SoliderAreaEnum areaType, TActor& actor);
    void ClearAreaSprite();
    /// Looks in the camp that the actor fights.
    Ref<TActor> FindAreaSprite(SoliderAreaEnum area, const TActor& actor, FindAreaTargetTypeEnum how);
    /// Counts in the camp that `camp` fights.
    int FindAreaSpriteCount(SpriteCampEnum camp, SoliderAreaEnum area);

    /// Whom the actor should fight: the nearest enemy, or for a far fighter any within his reach.
    Ref<TActor> FindOtherCampNearSprite(const TActor& actor);
    /// For who cannot get at the one whom the search picks; see `WaysToEnemies`.
    std::optional<Vector3> FindWayToEnemy(const TActor& actor) { return ways_.NextFrom(actor); }
    /// The enemies in the box ahead of the actor.
    Units FindOtherCampNearSprite(const TActor& actor, float width, float length, int count);
    /// The units of the actor's own camp in the box around him, himself included.
    Units FindSurroundRectTarget(const TActor& actor, float width, float length, int count);

private:
    SpriteController& Against(SpriteCampEnum camp) { return camp == SpriteCampEnum::CAMP_SELF ? enemy_ : self_; }

    SpriteController self_;
    SpriteController enemy_;
    SpriteController fakeWar_;
    WaysToEnemies ways_;
    std::map<int, Ref<TActor>> selfSpriteDic_;
};
