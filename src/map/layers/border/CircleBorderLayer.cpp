/*
 * Builds the ring's data and view from a layer record, then loads the pieces into the data.
 */
#include "map/layers/border/CircleBorderLayer.h"

namespace Qelt::Map {

void CircleBorderLayer::Build(const config::MapLayerData& record) {
    const int combineBorderLOD = Expect<config::CircleBorderLayerData>(record).combineBorderLOD;
    auto& data = MakeData<CircleBorderLayerData>(LayerSetup::Of(record), combineBorderLOD);
    // Connect the view before loading the pieces, so that the data can already report to it while
    // they are added.
    data.ReportTo(MakeView<CircleBorderLayerView>(data, /*loadsLater=*/false));
    data.LoadObjects<CircleBorderData, config::CircleBorderData>(record);
}

std::optional<std::string> CircleBorderLayer::GetBorderPrefabPath() const {
    const std::vector<MapObjectData*> pieces = layerData().objects();
    return pieces.empty() ? std::nullopt : std::optional(pieces.front()->GetAssetPath(0));
}

}  // namespace Qelt::Map
