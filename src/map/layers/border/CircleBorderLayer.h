#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/border/CircleBorderViews.h"
#include "map/layers/objects/ModelLayer.h"

namespace Qelt::Map {

/// The ring that closes a round map: piece by piece from near, and by a few of the pieces from afar.
class CircleBorderLayer final : public LayerOf<CircleBorderLayerData, CircleBorderLayerView, ModelLayer> {
public:
    /// What shows the ring's first piece at LOD 0; nothing without pieces.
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
    /// An editor would lay out the ring here.
    static void Create(std::span<const std::string> /*slicePaths*/, Vector3 /*position*/, ModelLayer& /*layer*/) {}
};

}  // namespace Qelt::Map
