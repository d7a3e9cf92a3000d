#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/objects/ModelLayer.h"
#include "map/layers/railway/BigMeshViewer.h"
#include "map/layers/railway/RailwayLayerData.h"
#include "map/layers/railway/RailwayViews.h"
#include "map/obstacles/PrefabOutline.h"

namespace Qelt::Map {

/// Straight rails that begin at a common centre, and their tunnels. The rails become wider as the camera rises.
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
    /// Subtracts full turns until the angle is at most 360 degrees. Does not change negative angles.
    static float ClampAngle(float angle);

    /// Replaces the outlines of the rails by new rectangles. Also stores the arguments except `center` in the layer's
    /// `railInfo`. Does nothing outside editor mode.
    void GenerateRailColliders(float width, Vector3 center, float radius, int count, float railPrefabLength);
    /// Destroys the outlines of the rails.
    void Reset();
    const std::vector<Ref<PrefabOutline>>& GetColliderOutlines() const { return colliders_; }
    /// The corners of the outlines in world coordinates.
    std::vector<std::vector<Vector3>> GetColliderPolygons() const;

    /// Whether the nav mesh of the railway is visible. Always false, because the client cannot create this mesh.
    bool showColliders() const { return meshViewer_.active(); }
    void SetShowColliders(bool show) { meshViewer_.SetActive(show); }

    // These two functions do nothing, because only an editor saves changes.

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
    /// While the camera stays above this height, updates change only the width of the rails. The first update is always
    /// complete.
    static constexpr float kMaxUpdateHeight = 100;

    using WrapperOf::WrapperOf;

private:
    void UpdateLayer() override;

    bool wasUpdated_ = false;
};

namespace Utils {

/// Returns proxies for the outlines of the rails in the current map. The outlines must outlive the proxies.
Obstacles GetRailwayLayerObstacles();

}  // namespace Utils
}  // namespace Qelt::Map
