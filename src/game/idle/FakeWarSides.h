#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class TActor;

namespace Game::Level {

/// The player's side of the idle battle: three front soldiers who walk to the enemies, and three back soldiers who
/// shoot. All six soldiers are invulnerable.
class FakeWarSelf {
public:
    using Soldiers = std::vector<std::shared_ptr<TActor>>;

    ~FakeWarSelf();
    void InitFakeFormation();
    const Soldiers& GetFrontActors() const { return selfFrontActors_; }
    const Soldiers& GetAllActors() const { return actorList_; }
    /// True if the actor has the same army id as one of the three back soldiers.
    bool IsBackActors(const TActor& actor) const;

    /// Returns the nearest living enemy in the war area, or null if none is closer than `checkDis`, a squared distance.
    static Ref<TActor> FindNearestActor(const TActor& actor, float checkDis);

private:
    Soldiers selfFrontActors_;
    Soldiers selfBackActors_;
    Soldiers actorList_;
};

/// The enemy's side of the idle battle: five soldiers who walk into the war area, die and are revived.
class FakeWarEnemy {
public:
    /// Keyed by `FakeFlag`.
    using Living = OrderedMap<std::string, Ref<TActor>>;

    ~FakeWarEnemy();
    void RandomCreatFakeWarEnemy();
    Ref<TActor> CreatFakeWarEnemy();
    static Vector3 RandomBornPos();

    const Living& GetEnemys() const { return enemyActorDic_; }
    /// Adds a living enemy to `GetEnemys`, and removes a dead one.
    void SyncEnemyActors(Ref<TActor> actor);
    /// Revives a dead enemy at a spawn point, and clears the targets of the player's soldiers.
    void ResetActor(TActor& fallen);

    /// Returns the player's front soldier that is nearest to `actor`, or null.
    static Ref<TActor> FindNearestActor(const TActor& actor);

private:
    std::vector<std::shared_ptr<TActor>> all_;
    Living enemyActorDic_;
};

}  // namespace Game::Level
