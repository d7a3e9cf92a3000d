#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

class TileGridObjectLayerData;

/// Labels each tile of a layer with its index. Also draws the tiles' boxes while gizmos are switched on.
class TileLayerDebugger final : public Component {
public:
    /// Creates a child for each tile. Only the first call has an effect.
    void Create(const TileGridObjectLayerData& layerData);

private:
    void WhenDestroyed() override;
    void AddTile(const TileGridObjectLayerData& layerData, int x, int y);

    std::vector<Ref<SceneObject>> tiles_;
    bool hasLayer_ = false;
};

}  // namespace Qelt::Map
