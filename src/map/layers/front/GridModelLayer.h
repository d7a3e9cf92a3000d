#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/front/TileGridObjectLayerData.h"
#include "map/layers/front/TileViews.h"

namespace Qelt::Map {

/// The front layer: the trees, rocks and hills of the landscape. These objects are children of big tiles.
class GridModelLayer final : public LayerOf<TileGridObjectLayerData, TileGridObjectLayerView> {
public:
    // In these functions, an object is a big tile.

    int objectCount() const { return layerData().objectCount(); }
    MapObjectData* GetObjectData(int x, int y) const { return layerData().GetObjectData(x, y); }
    MapObjectData* GetObjectData(int objectID) const { return layerData().GetObjectData(objectID); }
    /// Returns the template id of the big tile at a point on the ground, or 0 if there is no tile.
    int GetModelTemplateID(float x, float z) const;

    /// Hides all obstacles. Then, if `visible` is true, shows the obstacles of the big tiles that are in the viewport
    /// now.
    void ShowObstacles(bool visible);
    void UpdateObjectScale() { layerData().UpdateObjectScaleAtHeight(); }
    void OnShowNPC(int64_t npcID, Vector3 center, float radius) { layerData().OnShowNPC(npcID, center, radius); }
    void OnHideNPC(int64_t npcID) { layerData().OnHideNPC(npcID); }
    bool disableLODFlicker() const { return layerData().disableLODFlicker; }
    void SetDisableLODFlicker(bool disable) { layerData().disableLODFlicker = disable; }

    // These two functions throw, because big tiles cannot be added or removed after loading.

    [[noreturn]] void AddObject(const std::shared_ptr<MapObjectData>& record);
    [[noreturn]] void RemoveObject(int objectID);

private:
    void Build(const config::MapLayerData& record) override;
};

class MapLayerFront final : public WrapperOf<GridModelLayer> {
public:
    /// While the camera stays above this height, the layer is not updated.
    static constexpr float kMaxUpdateHeight = 3000;

    MapLayerFront(std::string name, Ref<SceneObject> layerRootNode)
        : WrapperOf(std::move(name), layerRootNode, {.startsDirty = true}) {}

    void OnShowNPC(int64_t npcID, Vector3 center, float radius);
    void OnHideNPC(int64_t npcID);
    void ShowObstacle(bool visible);
    int GetPrefabID(float x, float z) const { return Layer() ? Layer()->GetModelTemplateID(x, z) : 0; }
    bool disableLODFlicker() const { return Layer() && Layer()->disableLODFlicker(); }
    void SetDisableLODFlicker(bool disable);

private:
    void UpdateLayer() override;
};

}  // namespace Qelt::Map
