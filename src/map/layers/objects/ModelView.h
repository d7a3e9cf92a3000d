#pragma once

#include "map/layers/objects/MapObjectView.h"
#include "map/models/ModelLoadingTask.h"

namespace Qelt::Map {

class ModelTemplate;

/// Selects the model and the LOD of a record. The model is a placeholder while the record is inactive.
class ModelView : public MapObjectView {
public:
    using MapObjectView::MapObjectView;

    /// The LOD that `SetZoom` selected last. Reset to -1 when the view is deactivated.
    int currentLOD() const { return currentLOD_; }
    /// Returns the layer's LOD if the template has a prefab for it. Otherwise:
    /// - If `currentLOD` is -1, returns the template's next LOD below the layer's LOD.
    /// - If `currentLOD` is not above the layer's LOD, returns `currentLOD`.
    /// - If `currentLOD` is above the layer's LOD, returns the template's next LOD below `currentLOD`.
    ///
    /// Returns -1 if the template has no such LOD.
    int CalculateLOD() const;
    bool CheckLODExistence(int newLOD) const;
    int GetNearestLODSmallerThan(int newLOD) const;
    /// The template that the map has stored for the record's id.
    ModelTemplate* GetModelTemplate() const;

    /// Replaces the model. The new model is a placeholder if the record is inactive.
    void SetActive(bool active) override;
    void SetZoom(float newZoom, bool lodChanged) override;
    void DestroyModel();

    /// Creates a task for the map's loading queue. Objects near the look-at point are loaded first.
    virtual std::unique_ptr<ModelLoadingTask> CreateLoadingTask(int lod);
    /// Replaces the present model by the loaded one, unless the loaded one has no scene object.
    void OnLoadFinish(Model model, bool success);

protected:
    Model CreateModelInternal(int newLOD) override;
    /// Returns the request for a loading task of any kind. Its callback is `OnLoadFinish`.
    ModelLoadingTask::Request LoadingRequest();
    /// Creates a placeholder and calls `OnModelPlaceholderReady`.
    Model CreatePlaceholder();
    /// Makes the model a child of the layer's root and calls `OnModelReady`. Does nothing if the model has no scene
    /// object.
    void Adopt(ModelBase& model);

    virtual void OnModelPlaceholderReady(ModelBase& /*model*/) {}
    virtual void OnModelReady(ModelBase& model) { data().OnInit(model.gameObject()); }
    virtual void OnLODChanged();
    virtual void OnWillDestroyModel() {}

    /// If true, the model is a placeholder even while the record is active.
    bool useModelPlaceholder_ = false;

private:
    int currentLOD_ = -1;
};

}  // namespace Qelt::Map
