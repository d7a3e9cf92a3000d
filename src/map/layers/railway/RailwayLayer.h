#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/objects/ModelLayer.h"
#include "map/layers/railway/BigMeshViewer.h"
#include "map/layers/railway/RailwayLayerData.h"
#include "map/layers/railway/RailwayViews.h"
#include "map/obstacles/PrefabOutline.h"

namespace Qelt::Map {

/// The rails that leave the map's centre, and their tunnels. From afar they keep their width on the screen.
class RailwayLayer final : public LayerOf<RailwayLayerData, RailwayLayerView, ModelLayer> {
public:
    static constexpr char kKeepScaleAsset[] = "Assets/Res/config/keep_rail_size.asset";

    RailwayLayerData& railLayerData() const { return layerData(); }
    std::span<RailObjectData* const> GetRailObjects(int railIndex) const {
        return layerData().GetRailObjects(railIndex);
    }
    std::vector<RailObjectData*> GetObjectsOfType(RailObjectType type) const;
    void RemoveObjectsOfType(RailObjectType type);
    void UpdateObjectScale() { layerData().UpdateScale(); }
    /// Brings the angle down to 360 at most. A negative one stays.
    static float ClampAngle(float angle);

    /// In editor mode alone: a rectangular outline for each rail, in place of the present ones. The layer's data takes
    /// the measures.
    void GenerateRailColliders(float width, Vector3 center, float radius, int count, float railPrefabLength);
    /// Destroys the rails' outlines.
    void Reset();
    const std::vector<Ref<PrefabOutline>>& GetColliderOutlines() const { return colliders_; }
    /// The outlines' corners in the world.
    std::vector<std::vector<Vector3>> GetColliderPolygons() const;

    // These are about the walkable mesh between the rails, which only an editor can build.
    bool showColliders() const { return meshViewer_.active(); }
    void SetShowColliders(bool show) { meshViewer_.SetActive(show); }
    // An editor would save its changes through these.
    void SetDirty() {}
    void ExportColliders(const std::string& /*folder*/) {}

    void OnDestroy() override;

private:
    void Build(const config::MapLayerData& record) override;
    Ref<PrefabOutline> CreateRailCollider(float angle, Vector3 center, float length, float width) const;
    void ShowNavMesh();

    std::vector<Ref<PrefabOutline>> colliders_;
    BigMeshViewer meshViewer_;
};

class MapLayerRailway final : public WrapperOf<RailwayLayer> {
public:
    /// Above this height no rail is shown or hidden and the LOD stays, but widths still follow the zoom. Only a new
    /// layer gets its first view at any height.
    static constexpr float kMaxUpdateHeight = 100;

    using WrapperOf::WrapperOf;

private:
    void UpdateLayer() override;

    bool hasView_ = false;
};

namespace Utils {

/// The colliders of the current map's railway, which must outlive what this returns.
Obstacles GetRailwayLayerObstacles();

}  // namespace Utils
}  // namespace Qelt::Map
