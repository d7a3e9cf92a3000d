/*
 * Reads the part of a map file after the two version numbers into a `PlivetData`. The data carries
 * no names or offsets, so the order of the reads is the format, and one field too many or too few
 * shifts everything behind it. The helpers share one reader and get the minor version where their
 * fields depend on it. A field that is newer than the file is not read, and its record keeps the
 * default.
 */
#include "map/file/MapBinaryImporterV1.h"

#include "map/file/LayerReader.h"
#include "map/file/Primitives.h"
#include "map/geometry/Tolerance.h"

namespace Qelt::Map {
namespace {

// The minimum sizes of the records in the file.
constexpr size_t kTemplateBytes = 32;
// Two empty strings with a length of 4 bytes each, a rectangle of 16, a position and a scaling of
// 12 each and a rotation of 16 add up to 64. A higher value would reject valid lists.
constexpr size_t kTileChildBytes = 64;
constexpr size_t kLayerBytes = 24;
// The id and the counts of two empty lists, 4 bytes each.
constexpr size_t kObstacleBytes = 12;

config::EditorSetting LoadSetting(ByteReader& reader, int minor) {
    config::EditorSetting setting;
    if (minor >= MinorVersion::kCameraMoveRange) {
        setting.cameraMoveRange = Utils::ReadVector2(reader);
    } else {
        const Bounds box = Utils::ReadBounds(reader);
        // Older files store a box instead, of which only the y range is kept: a box from y = 10 to
        // y = 300 gives {10, 300}.
        setting.cameraMoveRange = {box.Min().y, box.Max().y};
    }
    if (minor >= MinorVersion::kDataFolder) setting.dataFolder = Utils::ReadString(reader);
    return setting;
}

config::ModelTemplateChildrenPrefabInfo LoadTileChildren(ByteReader& reader) {
    config::ModelTemplateChildrenPrefabInfo children;
    // The count is checked once, before the first child. Each pass adds one entry to all six
    // lists, so that the same index means the same child in each of them.
    for (size_t left = Utils::CheckCount(reader, reader.Read<int>(), kTileChildBytes); left > 0; --left) {
        children.childrenPrefabPaths.push_back(Utils::ReadString(reader));
        children.childrenPrefabBounds.push_back(Utils::ReadRect(reader));
        children.childrenPrefabTags.push_back(Utils::ReadString(reader));
        children.childrenPrefabPosition.push_back(Utils::ReadVector3(reader));
        children.childrenPrefabScaling.push_back(Utils::ReadVector3(reader));
        children.childrenPrefabRotation.push_back(Utils::ReadQuaternion(reader));
    }
    return children;
}

config::ModelTemplate LoadModelTemplate(ByteReader& reader, int minor) {
    config::ModelTemplate record;
    record.id = reader.Read<int>();
    record.bounds = Utils::ReadBounds(reader);
    record.prefabPath = Utils::ReadString(reader);
    if (minor >= MinorVersion::kTileTemplates) record.isTileModelTemplate = Utils::ReadBool(reader);
    // The flag stays false in files before `kTileTemplates`, so no list is expected there. The
    // outer list has one item per LOD, which takes at least the 4 bytes of its own count.
    if (record.isTileModelTemplate) record.childrenPrefabs = Utils::ReadList(reader, sizeof(int), LoadTileChildren);
    if (minor >= MinorVersion::kTemplateVariants) {
        // `lodInfo` stays without a value in older files. The paths come before the LOD numbers in
        // the file, unlike in the struct.
        record.lodInfo.emplace().lodPrefabPaths = Utils::ReadStringArray(reader);
        record.lodInfo->existedLODs = Utils::ReadIntArray(reader);
    }
    if (minor >= MinorVersion::kPreload) record.preload = Utils::ReadBool(reader);
    return record;
}

config::PrefabGroup LoadPrefabGroup(ByteReader& reader) { return {.prefabPaths = Utils::ReadStringArray(reader)}; }

config::Camera LoadCamera(ByteReader& reader) {
    config::Camera camera;
    camera.position = Utils::ReadVector3(reader);
    camera.rotation = Utils::ReadQuaternion(reader);
    camera.orthographic = Utils::ReadBool(reader);
    camera.orthongonalSize = reader.Read<float>();
    camera.verticalFov = reader.Read<float>();
    return camera;
}

/// Reads a size or height of the map. Throws if it is not finite.
float ReadSize(ByteReader& reader) {
    const float size = reader.Read<float>();
    if (!Utils::IsFinite(size)) throw std::runtime_error("a size of the map is not a finite number");
    return size;
}

void LoadMap(ByteReader& reader, int minor, config::MapData& map) {
    map.width = ReadSize(reader);
    map.height = ReadSize(reader);
    if (minor >= MinorVersion::kBorderHeight) map.borderHeight = ReadSize(reader);
    if (minor >= MinorVersion::kCircle) map.isCircle = Utils::ReadBool(reader);
    // The lambda adds the minor version, which `ReadList` does not pass on. Its unnamed parameter
    // is the same reader as the captured one.
    map.mapLayers = Utils::ReadList(reader, kLayerBytes, [&](ByteReader&) { return LoadMapLayer(reader, minor); });
    // Replaces the default list of one LOD, so a count of 0 leaves no LODs. Only the camera height
    // is in the file.
    map.lodConfig.lods =
        Utils::ReadList(reader, sizeof(float), [&](ByteReader&) { return config::MapLOD{ReadSize(reader)}; });
}

config::MapPrefabObstacle LoadObstacle(ByteReader& reader) {
    // Braces evaluate their items from left to right, which keeps the reads in file order.
    // Arguments in parentheses would not guarantee that.
    return {reader.Read<int>(), Utils::ReadVector3Array(reader), Utils::ReadIntArray(reader)};
}

void LoadMapObstacles(ByteReader& reader, int minor, PlivetData& model) {
    config::MapLocalObstacleManager& local = model.localObstacleManager;
    local.regionWidth = reader.Read<float>();
    local.regionHeight = reader.Read<float>();
    local.tiles = Utils::ReadIntArray(reader);
    local.obstacles = Utils::ReadList(reader, kObstacleBytes, LoadObstacle);
    local.obstacleMaterialPath = Utils::ReadString(reader);

    if (minor >= MinorVersion::kGlobalObstacles) {
        config::MapGlobalObstacleManager& global = model.globalObstacleManager;
        global.obstacleMaterialPath = Utils::ReadString(reader);
        global.obstacleVertices = Utils::ReadVector3Array(reader);
        global.obstacleIndices = Utils::ReadIntArray(reader);
    }
    // The version must be tested first: a file of minor version 16 has no flag byte, and reading
    // one would consume other data or throw.
    if (minor >= MinorVersion::kCameraCollider && Utils::ReadBool(reader)) {
        model.cameraCollider = {Utils::ReadVector3Array(reader), Utils::ReadIntArray(reader)};
    }
}

}  // namespace

PlivetData MapBinaryImporterV1::Load(int minorVersion, const std::string& /*mapName*/, ByteReader& reader) const {
    // If a step throws, this half-filled model is dropped, so the caller never gets a partial one.
    PlivetData model;
    model.setting = LoadSetting(reader, minorVersion);
    model.modelTemplates.modelTemplates =
        Utils::ReadList(reader, kTemplateBytes, [&](ByteReader&) { return LoadModelTemplate(reader, minorVersion); });
    model.terrainPrefabManager.groups = Utils::ReadList(reader, sizeof(int), LoadPrefabGroup);
    // The camera comes before the rest of the map in the file. `LoadMap` sets single fields of
    // `model.map` and so leaves the camera intact.
    model.map.camera = LoadCamera(reader);
    LoadMap(reader, minorVersion, model.map);
    LoadMapObstacles(reader, minorVersion, model);
    return model;
}

}  // namespace Qelt::Map
