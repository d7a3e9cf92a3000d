#pragma once

#include "map/buildings/CityLODManager.h"
#include "map/models/GameObjectPool.h"
#include "tools/map/WorldPlaces.h"

namespace Qelt::Map {

/// Creates the cities and resource spots near the viewport, a few in each frame. Removes distant ones and reuses their
/// objects.
class Settlements {
public:
    explicit Settlements(const WorldPlaces& places);
    ~Settlements();

    /// If `showsCities` is false, removes all cities, because signs mark them instead.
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
    static void Remove(Site& site);
    void UpdateOnBandChange();

    float cityRadius_;
    GameObjectPool pool_;
    std::vector<Site> sites_;
    CityLODState state_ = CityLODState::Expanded;
};

}  // namespace Qelt::Map
