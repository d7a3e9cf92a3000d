#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Quaternion.h"

namespace Qelt::Map {

enum class RailObjectType { Rail, Tunnel };

/// The records of a map file. The map creates its objects from these records. Some records and objects have the same
/// class name: `config::MapObjectData` is a record, and `MapObjectData` outside this namespace is an object.
namespace config {

struct BaseObject {
    virtual ~BaseObject() = default;

    int id = 0;
};

struct NamedObject : BaseObject {
    std::string name;
};

struct MapObjectData : NamedObject {
    int flag = 0;
    Vector3 position;
    Vector3 scale = Vector3::One();
    Quaternion rotation;
    int modelTemplateID = 0;
};

struct GridMapObjectData : MapObjectData {
    bool isDefaultPosition = false;
};

struct GridModelData : GridMapObjectData {};

struct ComplexGridModelData : GridModelData {
    uint8_t occupiedGridCount = 0;
};

struct ModelData : MapObjectData {};

struct RiverData : MapObjectData {};

struct RailObjectData : ModelData {
    RailObjectType type = RailObjectType::Rail;
    int groupID = 0;
    bool isGroupLeader = false;
    int railIndex = 0;
    int segmentIndex = -1;
};

struct CircleBorderData : ModelData {
    bool isAlwaysVisibleAtHigherLODs = false;
};

struct BlendTerrainTileData : NamedObject {
    int layerID = 0;
    int index = 0;
    int type = 0;
    int templateID = 0;
};

struct ModelLODGroup : BaseObject {
    int lod = -1;
    bool combineModels = false;
    int leaderObjectID = 0;
};

}  // namespace config
}  // namespace Qelt::Map
