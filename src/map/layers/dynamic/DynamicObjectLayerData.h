#pragma once

#include <map>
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
    /// Appends the entities that reach into the ball, each taken as a ball as wide as its bounds.
    void GetOverlappedObjects(Vector3 center, float radius, std::vector<DynamicEntity*>& list) const;

private:
    std::vector<DynamicEntity*> objects_;
};

/// Files entities by square regions, which are switched whole as they leave and enter the view.
class DynamicObjectLayerData final : public MapLayerData {
public:
    static constexpr float kRegionSize = 60;

    /// The setup's one tile is cut into regions.
    explicit DynamicObjectLayerData(LayerSetup setup);

    /// `callback` gets the LOD at which the object is to be shown.
    void SetObjectActiveStateChangeCallback(Callback<MapObjectData&, int> callback) {
        onActiveStateChange_ = std::move(callback);
    }

    /// Shows the entity if its bounds are in view. A known entity is filed anew; another with its id is removed.
    void AddObject(const std::shared_ptr<DynamicEntity>& entity);
    /// Hides the entity too. An unknown id is ignored.
    void RemoveObject(int entityID);
    bool Contains(int objectID) const override { return allObjects_.contains(objectID); }

    /// Follows the zoom whatever the map's `enableLOD` says.
    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    void SetGridActive(int gridIndex, bool active, int lod);
    void SetObjectActive(DynamicEntity& entity, bool active, int lod);
    static bool IsInViewRange(const DynamicEntity& entity, const Rect& viewport);

    /// Rounds towards 0: the first column and row are twice as wide.
    Vector2Int GetRegionCoordinate(Vector3 pos) const { return TruncatedCell(pos.XZ()); }
    /// A place beside the grid may get the index of a region in another row.
    int64_t GetRegionIndex(Vector3 pos) const;

    // Both append to `list`.
    void GetOverlappedRegions(Vector3 center, float radius, std::vector<const DynamicObjectRegion*>& list) const;
    void GetOverlappedObjects(Vector3 center, float radius, std::vector<DynamicEntity*>& list) const;
    /// Sets the flags of the entities alone: the view is not told.
    void ToggleOverlappedObjectsVisibility(Vector3 center, float radius, bool visible);

    void OnDestroy() override;

private:
    void File(DynamicEntity& entity, int regionIndex);
    void Unfile(DynamicEntity& entity);
    bool IsToBeShown(const DynamicEntity& entity, const Rect& viewport) const;
    bool DisagreesWithItsRegion(const DynamicEntity& entity) const;
    void UpdateObjectActiveState(const Rect& viewport);

    Callback<MapObjectData&, int> onActiveStateChange_;
    std::unordered_map<int, std::shared_ptr<DynamicEntity>> allObjects_;
    std::vector<DynamicObjectRegion> regions_;
    /// The entities that are hidden in a region in view, or shown in one that is not. Their own bounds decide until
    /// they agree.
    std::map<int, DynamicEntity*> strays_;
    GridWindow window_{GridWindow::Order::Strips};
    float lastZoom_ = 0;
    Rect lastViewport_;
};

}  // namespace Qelt::Map
