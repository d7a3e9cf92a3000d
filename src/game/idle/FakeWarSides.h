#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class TActor;

namespace Game::Level {

/// The player's side of the idle battle: three who go out to meet the enemy and three who shoot from behind. None of
/// them ever falls.
class FakeWarSelf {
public:
    using Soldiers = std::vector<std::shared_ptr<TActor>>;

    ~FakeWarSelf();
    void InitFakeFormation();
    const Soldiers& GetFrontActors() const { return selfFrontActors_; }
    const Soldiers& GetAllActors() const { return actorList_; }
    /// By the army id.
    bool IsBackActors(const TActor& actor) const;

    /// The nearest living enemy inside the war area whose squared distance is below `checkDis`, or empty.
    static Ref<TActor> FindNearestActor(const TActor& actor, float checkDis);

private:
    Soldiers selfFrontActors_;
    Soldiers selfBackActors_;
    Soldiers actorList_;
};

/// The enemy's side of the idle battle: five who walk in, fall and come again.
class FakeWarEnemy {
public:
    /// By `FakeFlag`.
    using Living = OrderedMap<std::string, Ref<TActor>>;

    ~FakeWarEnemy();
    void RandomCreatFakeWarEnemy();
    Ref<TActor> CreatFakeWarEnemy();
    static Vector3 RandomBornPos();

    const Living& GetEnemys() const { return enemyActorDic_; }
    /// Enters the enemy among the living, or takes it out, as it is now.
    void SyncEnemyActors(Ref<TActor> actor);
    /// Brings a fallen enemy back at a spawn point. The player's soldiers then choose their targets anew.
    void ResetActor(TActor& fallen);

    /// The nearest of the player's front soldiers, or empty.
    static Ref<TActor> FindNearestActor(const TActor& actor);

private:
    std::vector<std::shared_ptr<TActor>> all_;
    Living enemyActorDic_;
};

}  // namespace Game::Level
