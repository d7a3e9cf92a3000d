#pragma once

#include "map/buildings/CityLODManager.h"
#include "map/models/GameObjectPool.h"
#include "tools/map/WorldPlaces.h"

namespace Qelt::Map {

/// Sets up cities and resource spots as they come near the view, a few a frame, and pools them as they leave.
class Settlements {
public:
    explicit Settlements(const WorldPlaces& places);
    ~Settlements();

    /// Without `showsCities`, signs stand for the cities.
    void Update(bool showsCities);

private:
    enum class Kind { PlayerCity, City, Spot };

    struct Site {
        WorldPlaces::Place place;
        Kind kind;
        PooledObject object;
    };

    void SetUp(Site& site);
    void SetUpCity(SceneObject& city, bool isPlayers) const;
    static void PutAway(Site& site);
    void CatchUpWithBand();

    float cityRadius_;
    GameObjectPool pool_;
    std::vector<Site> sites_;
    CityLODState state_ = CityLODState::Expanded;
};

}  // namespace Qelt::Map
