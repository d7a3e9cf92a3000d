#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

class TileGridObjectLayerData;

/// Shows the tiles of a layer: the index of each, and its box while gizmos are shown.
class TileLayerDebugger final : public Component {
public:
    /// Makes a child for each tile. Only the first call counts.
    void Create(const TileGridObjectLayerData& layerData);

private:
    void WhenDestroyed() override;
    void AddTile(const TileGridObjectLayerData& layerData, int x, int y);

    std::vector<Ref<SceneObject>> tiles_;
    bool hasLayer_ = false;
};

}  // namespace Qelt::Map
