#pragma once

#include "map/layers/MapLayerBase.h"
#include "map/layers/objects/MapObjectLayerData.h"
#include "map/layers/objects/MapObjectLayerView.h"

namespace Qelt::Map {

class KeepScaleConfig;

/// A layer of freely placed models.
class ModelLayer : public LayerOf<MapObjectLayerData, ModelLayerView> {
public:
    int objectCount() const { return layerData().objectCount(); }
    void GetAllObjects(std::vector<MapObjectData*>& objects) const { layerData().GetAllObjects(objects); }
    MapObjectData* FindObjectAtPosition(Vector3 pos) const { return layerData().FindObjectAtPosition(pos); }
    MapObjectData* FindObjectAtExactSamePosition(Vector3 pos) const {
        return layerData().FindObjectAtExactSamePosition(pos);
    }
    Ref<SceneObject> GetObjectGameObject(int dataID) const;

    /// False for null and for an id that the layer has.
    bool AddObject(const std::shared_ptr<MapObjectData>& objectData);
    /// An id of 0 asks for a new one. Answers the id, or 0 if the path does not load.
    int AddObject(const std::string& prefabPath, const Placement& placement, int objectID = 0);
    bool RemoveObject(int objectDataID);
    void RemoveAllObjects();
    /// Until the viewport next decides about the object.
    void ShowObject(int objectDataID) { layerData().SetObjectActive(objectDataID, true); }
    /// Until the viewport next decides about the object.
    void HideObject(int objectDataID) { layerData().SetObjectActive(objectDataID, false); }

protected:
    void Build(const config::MapLayerData& record) override;
    virtual Ref<KeepScaleConfig> GetScaleConfig() const { return {}; }
};

}  // namespace Qelt::Map
