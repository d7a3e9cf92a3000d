#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/PooledLayerView.h"
#include "map/layers/decoration/ComplexGridObjectLayerData.h"

namespace Qelt::Map {

class KeepScaleConfig;

class ComplexGridObjectLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void OnAddObject(MapObjectData& decoration, int lod) { OnObjectActiveStateChange(decoration, lod); }
    void OnRemoveObject(int id) { HideObject(id); }
};

/// The decoration layer: plants and other objects that are placed individually, not as children of tiles.
class ComplexGridModelLayer final : public LayerOf<ComplexGridObjectLayerData, ComplexGridObjectLayerView> {
public:
    int objectCount() const { return layerData().objectCount(); }
    void GetAllObjects(std::vector<MapObjectData*>& objects) const { layerData().GetAllObjects(objects); }
    ComplexGridModelData* FindObjectAtPosition(int lod, Vector3 position) const {
        return layerData().FindObjectAtPosition(position, lod);
    }
    ComplexGridModelData* FindObjectAtExactSamePosition(int lod, Vector3 position) const {
        return layerData().FindObjectAtExactSamePosition(position, lod);
    }
    int CalculateOccupiedGridCount(float minX, float minZ, float maxX, float maxZ) const {
        return layerData().CalculateOccupiedGridCount(minX, minZ, maxX, maxZ);
    }

    /// An `objectID` of 0 selects a new id. Returns the object's id, or 0 if nothing was added.
    int AddObject(int lod, const std::string& prefabPath, const Placement& placement, int occupiedGridCount,
                  int objectID = 0);
    /// Always adds the decoration to LOD 0 of the layer. Uses `lod` only to choose the decoration's first model.
    bool AddObject(int lod, const std::shared_ptr<ComplexGridModelData>& decoration);
    bool RemoveObject(int id);
    void RemoveAllObjects();
    /// Shows the object until a change of the viewport updates its visibility.
    void ShowObject(int id) { layerData().SetObjectActive(id, true); }
    /// Hides the object until a change of the viewport updates its visibility.
    void HideObject(int id) { layerData().SetObjectActive(id, false); }
    void OnLODCountChanged(int oldCount, int newCount) { layerData().OnLODCountChanged(oldCount, newCount); }
    /// Returns null: decorations are not scaled with the camera's height.
    Ref<KeepScaleConfig> GetScaleConfig() const { return {}; }

private:
    void Build(const config::MapLayerData& record) override;
};

class MapLayerDecoration final : public WrapperOf<ComplexGridModelLayer> {
public:
    using WrapperOf::WrapperOf;
};

}  // namespace Qelt::Map
