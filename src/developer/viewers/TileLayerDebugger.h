#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

class TileGridObjectLayerData;

/// Shows the index of each tile in a layer, and its box while gizmos are enabled.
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
