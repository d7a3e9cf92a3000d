/*
 * Chooses what each piece of the ring shows at a LOD: a crossfade model or a placeholder. The
 * layer view derives the height range of the fade from the first combined LOD and passes zoom
 * changes on to the piece views. Each piece view then combines its own visibility flag with the
 * layer's current and last LOD when it creates a model. In editor mode, the pieces use the plain
 * models of the base class.
 */
#include "map/layers/border/CircleBorderViews.h"

#include "map/kernel/Map.h"
#include "map/models/CrossfadeModel.h"

namespace Qelt::Map {
namespace {

constexpr float kBorderFadeBand = 400;

}  // namespace

CircleBorderLayerView::CircleBorderLayerView(CircleBorderLayerData& layerData, bool loadsLater)
    : ModelLayerView(layerData, loadsLater) {
    // Both heights stay 0 in editor mode, where no crossfade model is created.
    if (Map::Current().isEditorMode()) return;
    const std::optional<MapLayerLODConfig>& levels = layerData.lodConfig();
    // The zoom is also 0 if the layer has LODs but `combineBorderLOD` is not one of them.
    const float zoom = levels ? levels->GetLODChangeZoom(layerData.combineBorderLOD, /*considerThreshold=*/false) : 0;
    lowerHeight_ = Map::Current().CalculateCameraHeightFromZoom(zoom);
    upperHeight_ = lowerHeight_ + kBorderFadeBand;
}

void CircleBorderLayerView::SetZoom(float zoom, bool lodChanged) {
    ForEachView(allViews(), [&](MapObjectView& view) {
        ChangeView(view, [&](MapObjectView& changed) { changed.SetZoom(zoom, lodChanged); });
    });
}

std::shared_ptr<MapObjectView> CircleBorderLayerView::CreateObjectView(MapObjectData& data) {
    auto view = std::make_shared<CircleBorderView>(data, *this);
    view->CreateModel(layerData().currentLOD());
    return view;
}

CircleBorderView::CircleBorderView(MapObjectData& data, CircleBorderLayerView& layerView)
    : ModelView(data, layerView),
      singleModelLOD_(static_cast<CircleBorderLayerData&>(layerView.layerData()).combineBorderLOD) {}

int CircleBorderView::CalculateLOD() const {
    const auto* piece = dynamic_cast<const CircleBorderData*>(&data());
    const bool isAlwaysVisible = piece && piece->isAlwaysVisibleAtHigherLODs();
    return isAlwaysVisible ? ModelView::CalculateLOD() : layerView().layerData().currentLOD();
}

Model CircleBorderView::CreateModelInternal(int newLOD) {
    if (Map::Current().isEditorMode()) return ModelView::CreateModelInternal(newLOD);
    const auto* piece = dynamic_cast<const CircleBorderData*>(&data());
    const bool isDrawn = newLOD < singleModelLOD_ || (piece && piece->isAlwaysVisibleAtHigherLODs());
    // An inactive piece gets a placeholder at every LOD. A negative LOD is raised to 0 before it
    // reaches the crossfade.
    return isDrawn && data().IsObjActive() ? CreateCrossfadeModel(std::max(newLOD, 0)) : CreatePlaceholder();
}

// Suppose `singleModelLOD_` is 3. A change of the layer from LOD 2 to 3 fades from 2 to 3. A
// change back from 4 to 3 gives min(3, 4) = 3 for both LODs, so nothing fades.
Model CircleBorderView::CreateCrossfadeModel(int newLOD) {
    const auto& layer = static_cast<const CircleBorderLayerView&>(layerView());
    const bool isNear = newLOD < singleModelLOD_;
    // Fade only if `newLOD` is a distant LOD and the layer's previous LOD was lower. Otherwise, set both LODs of the
    // fade to `newLOD`, so that the model does not fade.
    const Crossfade fade{.curLOD = isNear ? newLOD : std::min(newLOD, layer.layerData().lastLOD()),
                         .newLOD = newLOD,
                         .lowerHeight = layer.crossFadeLowerHeight(),
                         .upperHeight = layer.crossFadeUpperHeight(),
                         .keepOldLOD = isNear};
    Model model = CrossfadeModel::Require(data().GetModelTemplateID(), fade, data().GetPlacement());
    AttachModel(*model);
    return model;
}

}  // namespace Qelt::Map
