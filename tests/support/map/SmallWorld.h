#pragma once

#include <map>

#include "map/file/PlivetData.h"
#include "map/file/TerrainLODFile.h"
#include "tests/support/TemporaryFolder.h"

/// A map 480 units across with a record of every kind, and all that it needs. The zoom is 0 at a height of 15, 1 at 60,
/// 2 at 300, 3 at 1500 and 4 at 6000. The LODs of each layer begin at the zooms 0, 1 and 2.
///
/// - The ground is 8 by 8 tiles of "Grass", with 2 by 2 of "Block" at LOD 2.
/// - The front is 8 by 8 tiles. Each has a "Tree" at (10, 10), a "Bush" that keeps its size at (30, 30), a "Rock" at
///   (45, 15) and a "Hill" that switches at once at (30, 50); at LOD 1 a "Grove" and a "Knoll" in the places of bush
///   and hill; at LOD 2 nothing. All are 4 across.
/// - The decorations are on cells of 30: a "Flower" in the middle of each cell of the diagonal.
/// - The model layer has a "House" with two variants at (100, 100).
namespace Qelt::Map::SmallWorld {

enum Id { kTile = 1, kHouse, kFlower, kFirstLayer = 10, kFirstObject = 100, kFirstFlower = 200, kFirstFrontTile = 300 };

inline constexpr char kFarLevelsPath[] = "Assets/Test/Res/terrain_lod_data.bytes";
/// The path of the test's template with that name.
std::string PathOf(std::string_view name);

PlivetData Model();
TerrainLODFile FarLevels();

/// Content by path: the templates, both roots, the settings and the far levels.
using Assets = std::map<std::string, std::string>;
Assets AllAssets();
/// Makes the assets all that `ResourceMgr` has. Once in a process.
void Ship(const Assets& assets, const TemporaryFolder& folder);

/// The first layer of that kind.
template <class Record>
Record& LayerIn(PlivetData& model) {
    for (const auto& layer : model.map.mapLayers) {
        if (auto* found = dynamic_cast<Record*>(layer.get())) return *found;
    }
    throw std::logic_error("the model has no such layer");
}

template <class Record>
Record& AddObject(config::ObjectList& objects, int id, int modelTemplateID, Vector3 position) {
    auto& record = static_cast<Record&>(*objects.emplace_back(std::make_unique<Record>()));
    record.id = id;
    record.modelTemplateID = modelTemplateID;
    record.position = position;
    return record;
}

}  // namespace Qelt::Map::SmallWorld
