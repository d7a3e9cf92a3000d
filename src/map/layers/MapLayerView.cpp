/*
 * Gives each layer view a root in the scene, either found by the layer's name or newly created.
 */
#include "map/layers/MapLayerView.h"

#include "core/log/D.h"
#include "engine/scene/Scenes.h"
#include "map/kernel/Map.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {

MapLayerView::MapLayerView(MapLayerData& layerData, bool loadsLater) : asyncLoading(loadsLater), layerData_(layerData) {
    const Map& map = Map::Current();
    if (layerData.isGameLayer()) {
        root_ = Scenes::Find(name());
        if (!root_ && !map.isEditorMode()) D::Warning("Can't find map layer game object {0}, create a new one", name());
    }
    if (root_) return;
    root_ = SceneObject::Create(name());
    root_->SetParent(map.root(), Keep::World);
}

void MapLayerView::OnDestroy() {
    // `std::exchange` clears `root_` before the destruction begins, so code that runs during it
    // gets null from `root`.
    if (Map::Current().isEditorMode()) Utils::DestroyGameObject(std::exchange(root_, nullptr));
}

}  // namespace Qelt::Map
