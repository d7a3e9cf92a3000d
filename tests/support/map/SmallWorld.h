#pragma once

#include <map>

#include "map/file/PlivetData.h"
#include "map/file/TerrainLODFile.h"
#include "tests/support/TemporaryFolder.h"

/// A map of 480 by 480 units with a record of each kind, and all its assets. The zoom is 0 at a height of 15, 1 at 60,
/// 2 at 300, 3 at 1500 and 4 at 6000. The LODs of each layer begin at the zooms 0, 1 and 2.
///
/// - The ground consists of 8 by 8 tiles "Grass", and at LOD 2 of 2 by 2 blocks "Block".
/// - The front layer has 8 by 8 tiles. At LOD 0, each has a "Tree" at (10, 10), a "Bush" at (30, 30) that keeps its
///   size on the screen, a "Rock" at (45, 15), and a "Hill" at (30, 50) that changes in the same frame as the LOD. At
///   LOD 1, each only has a "Grove" at (30, 30) and a "Knoll" at (30, 50). At LOD 2, the tiles are empty. All these
///   objects are 4 units wide.
/// - The decorations are in cells of 30 units: a "Flower" in the centre of each cell on the diagonal.
/// - The model layer has a "House" with two variants at (100, 100).
namespace Qelt::Map::SmallWorld {

enum Id { kTile = 1, kHouse, kFlower, kFirstLayer = 10, kFirstObject = 100, kFirstFlower = 200, kFirstFrontTile = 300 };

inline constexpr char kFarLevelsPath[] = "Assets/Test/Res/terrain_lod_data.bytes";
/// The path of the test template with that name.
std::string PathOf(std::string_view name);

PlivetData Model();
TerrainLODFile FarLevels();

/// Assets by path: the templates, both root templates, the settings and the distant LODs of the ground.
using Assets = std::map<std::string, std::string>;
Assets AllAssets();
/// Makes these the only assets of `ResourceMgr`. May be called only once in a process.
void Ship(const Assets& assets, const TemporaryFolder& folder);

/// Returns the first layer of that kind.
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
