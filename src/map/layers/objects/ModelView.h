#pragma once

#include "map/layers/objects/MapObjectView.h"
#include "map/models/ModelLoadingTask.h"

namespace Qelt::Map {

class ModelTemplate;

/// Chooses a record's model and its LOD. It has a placeholder while the record is inactive.
class ModelView : public MapObjectView {
public:
    using MapObjectView::MapObjectView;

    /// -1 until the first change of LOD since the view was switched on.
    int currentLOD() const { return currentLOD_; }
    /// The layer's LOD if the template has that variant, and otherwise the best that the template has, or -1.
    int CalculateLOD() const;
    bool CheckLODExistence(int newLOD) const;
    int GetNearestLODSmallerThan(int newLOD) const;
    /// The template that the map has noted for the record.
    ModelTemplate* GetModelTemplate() const;

    /// Takes a new model, whether it is switched on or off.
    void SetActive(bool active) override;
    void SetZoom(float newZoom, bool lodChanged) override;
    void DestroyModel();

    /// For the map's loading queue, in which the nearest to the view's centre come first.
    virtual std::unique_ptr<ModelLoadingTask> CreateLoadingTask(int lod);
    /// A model without a scene object is dropped, and the present one stays.
    void OnLoadFinish(Model model, bool success);

protected:
    Model CreateModelInternal(int newLOD) override;
    /// For any kind of task that ends in `OnLoadFinish`.
    ModelLoadingTask::Request LoadingRequest();
    /// Makes a placeholder and announces it.
    Model CreatePlaceholder();
    /// Hangs the model under the layer's root and announces it.
    void Adopt(ModelBase& model);

    virtual void OnModelPlaceholderReady(ModelBase& /*model*/) {}
    virtual void OnModelReady(ModelBase& model) { data().OnInit(model.gameObject()); }
    virtual void OnLODChanged();
    virtual void OnWillDestroyModel() {}

    /// Whether it has a placeholder even while the record is active.
    bool useModelPlaceholder_ = false;

private:
    int currentLOD_ = -1;
};

}  // namespace Qelt::Map
