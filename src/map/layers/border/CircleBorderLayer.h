#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/border/CircleBorderViews.h"
#include "map/layers/objects/ModelLayer.h"

namespace Qelt::Map {

/// The ring around a circular map. At near LODs, the ring consists of many pieces. At distant LODs, only some of the
/// pieces are visible.
class CircleBorderLayer final : public LayerOf<CircleBorderLayerData, CircleBorderLayerView, ModelLayer> {
public:
    /// Returns the prefab path of the ring's first piece at LOD 0, or nothing if there are no pieces.
    std::optional<std::string> GetBorderPrefabPath() const;

private:
    void Build(const config::MapLayerData& record) override;
};

class MapLayerCircleBorder final : public WrapperOf<CircleBorderLayer> {
public:
    using WrapperOf::WrapperOf;

    std::optional<std::string> GetBorderPrefabPath() const {
        return Layer() ? Layer()->GetBorderPrefabPath() : std::nullopt;
    }
};

class MapCircleBorderCreator {
public:
    /// Does nothing, because only an editor creates the ring.
    static void Create(std::span<const std::string> /*slicePaths*/, Vector3 /*position*/, ModelLayer& /*layer*/) {}
};

}  // namespace Qelt::Map
