/*
 * Replaces the model of a view when its LOD or active state changes, or when a loading task
 * delivers a model. `SetZoom`, `SetActive` and `Refresh` all lead to `CreateModel` of the base
 * class, which calls `CreateModelInternal` to choose between a placeholder and a real model. A
 * loading task takes another path: `OnLoadFinish` installs the delivered model directly.
 */
#include "map/layers/objects/ModelView.h"

#include "map/kernel/Map.h"
#include "map/layers/MapLayerView.h"

namespace Qelt::Map {

// Example: the template has the LODs 0 and 2, and the view is at 2. A layer LOD of 3 keeps 2, and
// a layer LOD of 1 gives 0. If `currentLOD_` is -1, a layer LOD of 1 also gives 0.
int ModelView::CalculateLOD() const {
    const int target = layerView().layerData().currentLOD();
    if (target == currentLOD_ || CheckLODExistence(target)) return target;
    if (currentLOD_ == -1) return GetNearestLODSmallerThan(target);
    return target > currentLOD_ ? currentLOD_ : GetNearestLODSmallerThan(currentLOD_);
}

bool ModelView::CheckLODExistence(int newLOD) const {
    const auto* shown = Map::Current().FindObject<ModelTemplate>(data().GetModelTemplateID());
    return shown && shown->ExistLOD(newLOD);
}

int ModelView::GetNearestLODSmallerThan(int newLOD) const {
    const auto* shown = Map::Current().FindObject<ModelTemplate>(data().GetModelTemplateID());
    return shown ? shown->GetNearestLODSmallerThan(newLOD) : -1;
}

ModelTemplate* ModelView::GetModelTemplate() const { return Map::Current().GetEntityModelTemplate(objectDataID()); }

void ModelView::Refresh(int lod) {
    currentLOD_ = -1;
    CreateModel(lod);
}

void ModelView::SetActive(bool active) {
    if (!active) currentLOD_ = -1;
    DestroyModel();
    CreateModel(layerView().layerData().currentLOD());
}

void ModelView::SetZoom(float /*newZoom*/, bool lodChanged) {
    const int lod = lodChanged ? CalculateLOD() : -1;
    // A negative value means that the layer's LOD has not changed or that the template has no
    // suitable one. The present model stays in both cases.
    if (lod < 0 || lod == currentLOD_) return;
    currentLOD_ = lod;
    OnLODChanged();
}

void ModelView::OnLODChanged() {
    DestroyModel();
    CreateModel(currentLOD_);
}

void ModelView::DestroyModel() {
    // The hook runs first, while `model()` still returns the model that will be destroyed.
    OnWillDestroyModel();
    DestroyModelImpl();
}

Model ModelView::CreateModelInternal(int newLOD) {
    if (!data().IsObjActive() || useModelPlaceholder_) return CreatePlaceholder();
    const int shown = data().GetModelTemplateID();
    Model model = data().HasFlag(kUseRenderTextureModel)
                      ? RenderTextureModel::Require(shown, data().GetPlacement())
                      : ReusableModel::Require(shown, std::max(newLOD, 0), data().GetPlacement());
    // The caller stores the model only after this call, so `model()` does not return it yet while
    // `OnModelReady` runs.
    AttachModel(*model);
    return model;
}

Model ModelView::CreatePlaceholder() {
    Model placeholder = ModelPlaceholder::Require(data().GetPlacement());
    OnModelPlaceholderReady(*placeholder);
    return placeholder;
}

void ModelView::AttachModel(ModelBase& model) {
    if (!model.gameObject()) return;
    model.gameObject()->SetParent(layerView().root());
    OnModelReady(model);
}

// A `shared_ptr` must own the view. Otherwise the weak reference is empty, and the callback
// ignores the loaded model.
ModelLoadingTask::Request ModelView::LoadingRequest() {
    // Bind a weak reference, because a component of the loaded model may remove the view. `OnDestroy` cannot cancel a
    // task that is already running.
    const auto onLoadFinish = [weak = weak_from_this()](Model model, bool success) {
        if (const auto view = weak.lock()) static_cast<ModelView&>(*view).OnLoadFinish(std::move(model), success);
    };
    return {objectDataID(), onLoadFinish, Distance(data().GetPosition(), Map::Current().viewCenter())};
}

std::unique_ptr<ModelLoadingTask> ModelView::CreateLoadingTask(int lod) {
    return std::make_unique<MapObjectModelLoadingTask>(LoadingRequest(), lod);
}

void ModelView::OnLoadFinish(Model loaded, bool /*success*/) {
    if (!loaded || !loaded->gameObject()) return;
    // A component of either model may remove this view.
    const auto keptAlive = shared_from_this();
    // Read this before the exchange, because `transform()` changes with the model. It is null if a
    // placeholder was present, and then the map gets no report.
    const Ref<SceneObject> before = transform();
    if (model()) DestroyModel();
    AttachModel(*loaded);
    SetModel(std::move(loaded));
    if (before) Map::Current().OnMapGameObjectUnloaded(layerView().layerData(), objectDataID(), before);
}

}  // namespace Qelt::Map
