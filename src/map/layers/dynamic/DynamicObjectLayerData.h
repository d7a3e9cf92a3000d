#pragma once

#include <functional>
#include <set>
#include <unordered_map>

#include "engine/object/Callback.h"
#include "map/geometry/GridWindow.h"
#include "map/layers/MapLayerData.h"
#include "map/layers/dynamic/DynamicEntity.h"

namespace Qelt::Map {

class DynamicObjectRegion {
public:
    const std::vector<DynamicEntity*>& objects() const { return objects_; }
    void AddObject(DynamicEntity& entity) { objects_.push_back(&entity); }
    void RemoveObject(DynamicEntity& entity) { std::erase(objects_, &entity); }
    /// Appends the entities that touch the sphere. The radius of an entity is half the width of its bounds.
    void GetOverlappedObjects(Vector3 center, float radius, std::vector<DynamicEntity*>& list) const;

private:
    std::vector<DynamicEntity*> objects_;
};

/// Stores entities by square regions. All entities of a region are shown or hidden together when the region enters or
/// leaves the viewport.
class DynamicObjectLayerData final : public MapLayerData {
public:
    static constexpr float kRegionSize = 60;

    /// The grid in `setup` must have a single tile. The constructor divides this tile into regions of `kRegionSize`.
    explicit DynamicObjectLayerData(LayerSetup setup);

    /// The callback's second argument is the LOD at which the object is shown.
    void SetObjectActiveStateChangeCallback(Callback<MapObjectData&, int> callback) {
        onActiveStateChange_ = std::move(callback);
    }

    /// Adds the entity, or updates its region if the entity is already in the layer. If a different entity has the same
    /// id, removes that entity first. After the call, the entity is visible only if its bounds touch the viewport.
    void AddObject(const std::shared_ptr<DynamicEntity>& entity);
    /// Also hides the entity. Does nothing if the id is unknown.
    void RemoveObject(int entityID);
    bool Contains(int objectID) const override { return allObjects_.contains(objectID); }

    /// Ignores the map's `enableLOD`.
    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    void SetGridActive(int gridIndex, bool active, int lod);
    void SetObjectActive(DynamicEntity& entity, bool active, int lod);
    static bool IsInViewRange(const DynamicEntity& entity, const Rect& viewport);

    /// Ignores the layer's offset. Rounds towards 0, so a position just outside the grid can be in column or row 0.
    Vector2Int GetRegionCoordinate(Vector3 pos) const { return TruncatedCell(pos.XZ()); }
    /// A position outside the grid may get the index of a region in another row.
    int64_t GetRegionIndex(Vector3 pos) const;

    // These two functions append to `list`. `GetOverlappedRegions` may also append regions that the circle does not
    // touch.

    void GetOverlappedRegions(Vector3 center, float radius, std::vector<const DynamicObjectRegion*>& list) const;
    void GetOverlappedObjects(Vector3 center, float radius, std::vector<DynamicEntity*>& list) const;
    /// Sets the active state of the entities without notifying the view.
    void ToggleOverlappedObjectsVisibility(Vector3 center, float radius, bool visible);

    void OnDestroy() override;

private:
    void AddToRegion(DynamicEntity& entity, int regionIndex);
    void RemoveFromRegion(DynamicEntity& entity);
    bool ShouldBeVisible(const DynamicEntity& entity, const Rect& viewport) const;
    bool DiffersFromRegion(const DynamicEntity& entity, bool isVisible) const;
    /// Calls `visit` for the entities with these ids. Skips ids that are not in the layer, because a component of a
    /// model may remove entities during the loop.
    void ForEachEntity(const std::vector<int>& ids, const std::function<void(DynamicEntity&)>& visit) const;
    void UpdateObjectActiveState(const Rect& viewport);

    Callback<MapObjectData&, int> onActiveStateChange_;
    std::unordered_map<int, std::shared_ptr<DynamicEntity>> allObjects_;
    std::vector<DynamicObjectRegion> regions_;
    /// The ids of hidden entities in visible regions, and of visible entities in hidden regions. These entities are
    /// shown or hidden individually, by their own bounds.
    std::set<int> exceptions_;
    GridWindow window_{GridWindow::Order::Strips};
    float lastZoom_ = 0;
    Rect lastViewport_;
};

}  // namespace Qelt::Map
