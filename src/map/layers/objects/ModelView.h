#pragma once

#include "base/Guard.h"
#include "map/layers/objects/MapObjectView.h"
#include "map/models/ModelLoadingTask.h"

namespace Qelt::Map {

class ModelTemplate;

/// Selects the type and the LOD of a record's model. While the record is inactive, the model is a placeholder without a
/// scene object.
class ModelView : public MapObjectView {
public:
    using MapObjectView::MapObjectView;

    /// The LOD that `SetZoom` selected last. -1 at first, and again after the view is deactivated or refreshed.
    int currentLOD() const { return currentLOD_; }
    /// Returns the layer's LOD if the template has a prefab for it. Otherwise, returns:
    /// - the template's next LOD below the layer's LOD, if `currentLOD` is -1
    /// - `currentLOD`, if it is not above the layer's LOD
    /// - the template's next LOD below `currentLOD`, if `currentLOD` is above the layer's LOD
    ///
    /// Returns -1 if the template has no such LOD.
    virtual int CalculateLOD() const;
    bool CheckLODExistence(int newLOD) const;
    int GetNearestLODSmallerThan(int newLOD) const;
    /// Returns the template that `ModelTemplateManager` has registered for the record, or null.
    ModelTemplate* GetModelTemplate() const;

    void Refresh(int lod) override;
    /// Replaces the model. Whether the new model is a placeholder depends on the record, not on `active`.
    void SetActive(bool active) override;
    void SetZoom(float newZoom, bool lodChanged) override;
    void DestroyModel();

    /// Returns a task that loads the model. The caller must add the task to the map's loading queue. Tasks for objects
    /// near the look-at point run first.
    virtual std::unique_ptr<ModelLoadingTask> CreateLoadingTask(int lod);
    /// Replaces the present model by `model`. Does nothing if `model` is null or has no scene object.
    void OnLoadFinish(Model model, bool success);

protected:
    Model CreateModelInternal(int newLOD) override;
    /// Returns the arguments for a new loading task, which will call `OnLoadFinish`.
    ModelLoadingTask::Request LoadingRequest();
    Model CreatePlaceholder();
    /// Makes the model a child of the layer's root and calls `OnModelReady`. Does nothing if the model has no scene
    /// object.
    void AttachModel(ModelBase& model);

    virtual void OnModelPlaceholderReady(ModelBase& /*model*/) {}
    virtual void OnModelReady(ModelBase& model) {
        Guard([&] { data().OnInit(model.gameObject()); });
    }
    virtual void OnLODChanged();
    virtual void OnWillDestroyModel() {}

    /// If true, the model is a placeholder even while the record is active.
    bool useModelPlaceholder_ = false;

private:
    int currentLOD_ = -1;
};

}  // namespace Qelt::Map
