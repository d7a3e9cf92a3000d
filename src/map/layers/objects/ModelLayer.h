#pragma once

#include "map/layers/MapLayerBase.h"
#include "map/layers/objects/MapObjectLayerData.h"
#include "map/layers/objects/MapObjectLayerView.h"

namespace Qelt::Map {

class KeepScaleConfig;

/// A layer of models that can be at any position, not only in the cells of a grid.
class ModelLayer : public LayerOf<MapObjectLayerData, ModelLayerView> {
public:
    int objectCount() const { return layerData().objectCount(); }
    void GetAllObjects(std::vector<MapObjectData*>& objects) const { layerData().GetAllObjects(objects); }
    MapObjectData* FindObjectAtPosition(Vector3 pos) const { return layerData().FindObjectAtPosition(pos); }
    MapObjectData* FindObjectAtExactSamePosition(Vector3 pos) const {
        return layerData().FindObjectAtExactSamePosition(pos);
    }
    Ref<SceneObject> GetObjectGameObject(int dataID) const;

    /// Returns false if `objectData` is null or cannot be added, for example because the layer has an object with the
    /// same id.
    bool AddObject(const std::shared_ptr<MapObjectData>& objectData);
    /// An `objectID` of 0 selects a new id. Returns the object's id, or 0 if the prefab cannot be loaded. If the layer
    /// already has an object with that id, returns the id without adding an object.
    int AddObject(const std::string& prefabPath, const Placement& placement, int objectID = 0);
    bool RemoveObject(int objectDataID);
    void RemoveAllObjects();

    // The layer may undo these two functions when the viewport or the object moves.

    void ShowObject(int objectDataID) { layerData().SetObjectActive(objectDataID, true); }
    void HideObject(int objectDataID) { layerData().SetObjectActive(objectDataID, false); }

protected:
    void Build(const config::MapLayerData& record) override;
    virtual Ref<KeepScaleConfig> GetScaleConfig() const { return {}; }
};

}  // namespace Qelt::Map
