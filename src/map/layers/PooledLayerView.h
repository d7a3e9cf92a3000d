#pragma once

#include "map/layers/MapLayerView.h"
#include "map/models/GameObjectPool.h"
#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// The view of a layer of many plain objects: one pooled scene object under the root for each that is shown, and
/// nothing for the others. An object goes back under the template and the LOD that it was shown with.
class PooledLayerView : public MapLayerView {
public:
    PooledLayerView(MapLayerData& layerData, bool loadsLater);

    int ShownCount() const override { return static_cast<int>(tileViews_.size()); }
    /// Empty unless it is shown.
    Ref<SceneObject> GetGameObject(int objectID);

    /// Shows the template in place of what that id shows now. An unknown template shows nothing.
    Ref<SceneObject> Show(int objectID, int modelTemplateID, int lod);
    virtual void ShowObject(const MapObjectData& record, int lod);
    void HideObject(int objectID) { tileViews_.erase(objectID); }
    void HideAllObjects() { tileViews_.clear(); }
    void ReloadVisibleViews() override;

    // For the data's callbacks.
    void OnObjectActiveStateChange(MapObjectData& record, int lod);
    void OnObjectScaleChange(MapObjectData& record);

    void OnDestroy() override;

protected:
    struct ShownObject {
        PooledObject object;
        int lod;
        /// The object's own scale while another has taken its place.
        std::optional<Vector3> ownScale = {};
    };

    /// Null unless it is shown.
    ShownObject* FindShown(int objectID);

private:
    static Ref<SceneObject> OnCreateGameObject(int modelTemplateID, int lod);

    OptimizedGameObjectPool objectPool_;
    std::unordered_map<int, ShownObject> tileViews_;
};

}  // namespace Qelt::Map
