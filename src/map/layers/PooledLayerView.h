#pragma once

#include "map/layers/MapLayerView.h"
#include "map/models/GameObjectPool.h"
#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// The view of a layer with many simple objects. Each visible object has one pooled scene object under the layer's
/// root. Hidden objects have none.
class PooledLayerView : public MapLayerView {
public:
    PooledLayerView(MapLayerData& layerData, bool loadsLater);

    int ShownCount() const override { return static_cast<int>(tileViews_.size()); }
    /// Returns null if the object is hidden.
    Ref<SceneObject> GetGameObject(int objectID);

    /// Shows an object with a new model, in place of the object's previous model. Returns null if the template is
    /// unknown, or if a component of either model hides or removes the object.
    Ref<SceneObject> Show(const MapObjectData& record, int lod);
    virtual void ShowObject(const MapObjectData& record, int lod);
    void HideObject(int objectID) {
        // `extract` removes the entry from `tileViews_` before destroying the entry. During the destruction, components
        // of the model may show or hide other objects.
        tileViews_.extract(objectID);
    }
    void HideAllObjects() { std::exchange(tileViews_, {}); }
    void ReloadVisibleViews() override;

    // Callbacks of the layer's data.

    void OnObjectActiveStateChange(MapObjectData& record, int lod);
    void OnObjectScaleChange(MapObjectData& record);

    void OnDestroy() override;

protected:
    struct ShownObject {
        PooledObject object;
        int lod;
        /// The original scale of the model. Set only if `DynamicObjectLayerView` has replaced this scale by the scale
        /// of the record.
        std::optional<Vector3> templateScale = {};
    };

    ShownObject* FindShown(int objectID);

private:
    static Ref<SceneObject> OnCreateGameObject(int modelTemplateID, int lod);

    OptimizedGameObjectPool objectPool_;
    std::unordered_map<int, ShownObject> tileViews_;
};

}  // namespace Qelt::Map
