/*
 * Builds the data of a small test map and the assets it refers to in memory, and ships the assets
 * as one bundle. Model() adds the templates first, then the layers, whose objects refer to
 * templates by id, and last the obstacle meshes and the camera collider. AllAssets() holds an
 * asset for each path made with PathOf(), so a new name must be added in both places. Model() and
 * AllAssets() return fresh values, which a test can change before Ship() writes and loads the
 * bundle.
 */
#include "tests/support/map/SmallWorld.h"
#include "map/obstacles/ObstacleMesh.h"

#include "base/Strings.h"
#include "engine/storage/Folders.h"
#include "map/geometry/Boxes.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TestStore.h"
#include "tests/support/map/MapFileWriter.h"

namespace Qelt::Map::SmallWorld {
namespace {

// Must stay equal to kTiles * kTileSide, and to the 16 decoration cells of 30 units, or the grids
// no longer cover the map exactly.
constexpr float kSide = 480;
constexpr int kTiles = 8;
constexpr float kTileSide = 60;

// Apart from LayerCloud, the children of MapLayer have the names of the layers that Model() adds.
// A layer that is renamed there must be renamed here too.
constexpr char kRoot[] = R"({"name": "Root", "children": [
    {"name": "MapCamera", "position": [0, 20, 0], "rotation": [45, 0, 0], "children": [
        {"name": "MainCamera", "components": {"Camera": {"fieldOfView": 40}}}]},
    {"name": "MapLayer", "children": [
        {"name": "LayerGround"}, {"name": "LayerFront"}, {"name": "LayerCloud"}, {"name": "LayerRailway"},
        {"name": "LayerDynamicObject"}, {"name": "LayerLOD"}, {"name": "LayerCircleBorder"}, {"name": "LayerRiver"},
        {"name": "LayerDecoration"}]}]})";

// The building scale refers to two of the camera heights by name, so "min" and "world_min" must
// remain in the list above it.
constexpr char kCameraSetting[] = R"({
    "camera_heights": [{"name": "min", "height": "15", "fov": "40"}, {"name": "world_min", "height": "30", "fov": "40"},
                       {"name": "max", "height": "6000", "fov": "40"}],
    "building_lod_scale": {"min": "min", "max": "world_min", "camera_height_when_city_is_at_center": "15"}})";

/// The scale factor is the camera's height / 20, for heights between 20 and 50.
constexpr char kKeepScale[] = R"({"type": "KeepScaleConfig", "fields": {
    "cameraHeightWhenScaleIsBaseScale": 20, "minimumCameraHeight": 20, "maximumCameraHeight": 50}})";

// Both ends of each random range are equal, so a test can rely on exact values: a duration of 3
// and a speed of 2.
constexpr char kCloud[] = R"({"name": "Cloud", "components": {"SpriteRenderer": {},
    "MapCloud": {"FadeInTime": 1, "DurationTimeRandom": [3, 3], "FadeOutTime": 1, "MoveSpeedRandom": [2, 2]}}})";

// Adds one child to a LOD. The child's properties are in parallel lists, so each call must append
// exactly one entry to each of them to keep the indexes in step.
void Plant(config::ModelTemplateChildrenPrefabInfo& lod, std::string_view name, std::string tag, Vector2 place) {
    lod.childrenPrefabPaths.push_back(PathOf(name));
    lod.childrenPrefabTags.push_back(std::move(tag));
    lod.childrenPrefabBounds.push_back(Utils::RectAround(place, {4, 4}));
    lod.childrenPrefabPosition.push_back(Utils::ToVector3(place));
    lod.childrenPrefabScaling.push_back(Vector3::One() * 2);
    lod.childrenPrefabRotation.push_back(Quaternion::Euler(45, 0, 0));
}

// Adds a template with an empty LOD record. Finish with the returned reference before adding
// another template, because the list may move its records when it grows.
config::ModelTemplate& AddTemplate(PlivetData& model, int id, std::string_view name, float side) {
    config::ModelTemplate& record = model.modelTemplates.modelTemplates.emplace_back();
    record.id = id;
    record.prefabPath = PathOf(name);
    record.bounds = {{}, {side, 2, side}};
    record.lodInfo.emplace();
    return record;
}

void AddTemplates(PlivetData& model) {
    config::ModelTemplate& tile = AddTemplate(model, kTile, "Tile", kTileSide);
    tile.isTileModelTemplate = tile.preload = true;
    // The index is the LOD. As there are only two entries, the tile has no children at LOD 2.
    tile.childrenPrefabs.resize(2);
    Plant(tile.childrenPrefabs[0], "Tree", "decoration", {10, 10});
    Plant(tile.childrenPrefabs[0], "Bush", "decoration_scale", {30, 30});
    Plant(tile.childrenPrefabs[0], "Rock", "", {45, 15});
    Plant(tile.childrenPrefabs[0], "Hill", "change_lod_now", {30, 50});
    Plant(tile.childrenPrefabs[1], "Grove", "decoration", {30, 30});
    Plant(tile.childrenPrefabs[1], "Knoll", "change_lod_now", {30, 50});

    AddTemplate(model, kHouse, "House_lod0", 10).lodInfo = {{0, 1}, {PathOf("House_lod0"), PathOf("House_lod1")}};
    AddTemplate(model, kFlower, "Flower", 2);

    std::vector<std::string>& grass = model.terrainPrefabManager.groups.emplace_back().prefabPaths;
    // Only the last of the 16 prefabs, at index 15, is "Grass". The ground tiles use that index,
    // so a "Shore" on the screen shows that a wrong index was used.
    grass.assign(16, PathOf("Shore"));
    grass.back() = PathOf("Grass");
}

// Appends a layer and sets what all layers have in common. The record is allocated on its own, so
// the returned reference stays valid when more layers are added, and AddGridLayers() can fill two
// layers side by side.
template <class Record>
Record& AddLayer(PlivetData& model, std::string name) {
    auto& layer = static_cast<Record&>(*model.map.mapLayers.emplace_back(std::make_unique<Record>()));
    // The size already includes the new layer, so the ids begin at 11: the ground is 11, the front
    // layer 12 and the decorations 13.
    layer.id = kFirstLayer + static_cast<int>(model.map.mapLayers.size());
    layer.name = std::move(name);
    layer.config = {{{0, 0.1f, false, 300}, {1, 0.1f, false, 200}, {2, 0.1f, true, 100}}};
    // Other kinds of layers may lack these fields, and the condition at compile time keeps the
    // assignment out of their instances.
    if constexpr (std::derived_from<Record, config::MapObjectLayerData>) layer.width = layer.height = kSide;
    return layer;
}

void AddGridLayers(PlivetData& model) {
    auto& ground = AddLayer<config::BlendTerrainLayerData>(model, "LayerGround");
    auto& front = AddLayer<config::GridModelLayerData>(model, "LayerFront");
    ground.rows = ground.cols = front.xTileCount = front.zTileCount = kTiles;
    ground.tileWidth = ground.tileHeight = front.tileWidth = front.tileHeight = kTileSide;
    // Goes through the cells row by row along x. Cell 9 is in column 1 of row 1, so its centre is
    // (1.5, 0, 1.5) * 60 = (90, 0, 90), its ground tile has the id 1009 and its front tile the id
    // 309.
    for (int cell = 0; cell < kTiles * kTiles; ++cell) {
        auto& tile = *ground.tiles.emplace_back(std::make_unique<config::BlendTerrainTileData>());
        tile.id = 1000 + cell;
        tile.index = 15;
        const Vector3 centre = Vector3{cell % kTiles + 0.5f, 0, cell / kTiles + 0.5f} * kTileSide;
        AddObject<config::GridModelData>(front.objects, kFirstFrontTile + cell, kTile, centre);
    }

    auto& decorations = AddLayer<config::ComplexGridModelLayerData>(model, "LayerDecoration");
    decorations.xTileCount = decorations.zTileCount = 16;
    decorations.tileWidth = decorations.tileHeight = 30;
    for (int cell = 0; cell < 16; ++cell) {
        // Column and row are equal, which gives the diagonal. Cell 2 has the id 202 and its middle
        // at 2 * 30 + 15 = 75 on both axes.
        const Vector3 middle = Vector3{1, 0, 1} * (cell * 30 + 15);
        AddObject<config::ComplexGridModelData>(decorations.objects, kFirstFlower + cell, kFlower, middle)
            .occupiedGridCount = 1;
    }
}

void AddObjectLayers(PlivetData& model) {
    auto& models = AddLayer<config::ModelLayerData>(model, "LayerDynamicObject");
    AddObject<config::ModelData>(models.objects, kFirstObject, kHouse, {100, 0, 100}).rotation =
        Quaternion::Euler(0, 90, 0);

    auto& river = AddLayer<config::RiverLayerData>(model, "LayerRiver");
    AddObject<config::RiverData>(river.objects, kFirstObject + 1, kFlower, {200, 0, 100});

    auto& border = AddLayer<config::CircleBorderLayerData>(model, "LayerCircleBorder");
    border.combineBorderLOD = 2;
    auto& piece = AddObject<config::CircleBorderData>(border.objects, kFirstObject + 2, kHouse, {240, 0, 470});
    piece.isAlwaysVisibleAtHigherLODs = true;
    piece.scale = {2, 3, 4};

    auto& railway = AddLayer<config::RailwayLayerData>(model, "LayerRailway");
    railway.count = 1;
    railway.railWidth = 4;
    railway.railTotalLength = 200;
    railway.railPrefabLength = 20;
    railway.center = {240, 0, 240};
    auto& rail = AddObject<config::RailObjectData>(railway.objects, kFirstObject + 3, kHouse, {180, 0, 240});
    rail.type = RailObjectType::Tunnel;
    rail.isGroupLeader = true;
    // The group has the id 104, one above that of the rail, 103. Rail and group refer to each
    // other by id, so both links must be changed together.
    rail.groupID = kFirstObject + 4;
    rail.segmentIndex = 3;
    config::ModelLODGroup& group = railway.lodGroupManager.emplace().groups.emplace_back();
    group.id = rail.groupID;
    group.leaderObjectID = rail.id;
    group.combineModels = true;
    group.lod = 2;
}

}  // namespace

std::string PathOf(std::string_view name) { return "Assets/Test/" + std::string(name) + ".prefab"; }

PlivetData Model() {
    PlivetData model;
    model.setting = {{5, 80}, "Assets/Test"};
    model.map.width = model.map.height = kSide;
    model.map.borderHeight = 12;
    model.map.isCircle = true;
    model.map.lodConfig.lods = {{0}, {60}, {300}, {1500}};
    AddTemplates(model);
    AddGridLayers(model);
    // This entry is a null pointer, so code that goes through the layers must expect one;
    // LayerIn() passes over it because a cast of null gives null. It also takes up an id: the next
    // layer gets 15, not 14.
    model.map.mapLayers.emplace_back();
    AddObjectLayers(model);
    auto& lod = AddLayer<config::LODLayerData>(model, "LayerLOD");
    lod.mapWidth = lod.mapHeight = kSide;

    // A right triangle with legs of 10 units at the origin. The same corners and indexes serve as
    // the tile's obstacle, the global obstacle and the camera collider.
    const std::vector<Vector3> triangle{{0, 0, 0}, {0, 0, 10}, {10, 0, 0}};
    // The parentheses of the vector matter: they make 64 entries that all hold kTile, while braces
    // would make a list of two numbers.
    model.localObstacleManager = {
        kTileSide, kTileSide, std::vector<int>(kTiles * kTiles, kTile), {{kTile, triangle, {0, 1, 2}}}};
    model.globalObstacleManager = {triangle, {0, 1, 2}};
    model.cameraCollider = {triangle, {0, 1, 2}};
    return model;
}

// Each of the 2 by 2 blocks covers 480 / 2 = 240 units, so their centres are at 120 and 360 on
// each axis.
TerrainLODFile FarLevels() {
    return {{PathOf("Block")},
            {{2, 2, {{{120, 0, 120}}, {{360, 0, 120}}, {{120, 0, 360}}, {{360, 0, 360}}}}},
            {{300, 4, 4}}};
}

Assets AllAssets() {
    Assets assets{{"Assets/Res/Map/MapRoot.prefab", kRoot},
                  {"Assets/MapEditor/Res/MapRoot.prefab", kRoot},
                  {"Assets/Res/config/camera_setting.bytes", kCameraSetting},
                  {"Assets/Res/config/camera_setting_fte.bytes", kCameraSetting},
                  {"Assets/Res/config/keep_decoration_size.asset", kKeepScale},
                  {"Assets/Res/config/keep_decoration1_size.asset", kKeepScale},
                  {ObstacleMesh::kDefaultMaterial, "{}"},
                  {"Assets/Res/config/keep_rail_size.asset", kKeepScale},
                  {"Assets/Res/Map/MapCloud/cloud_a.prefab", kCloud},
                  {kFarLevelsPath, std::string(AsText(WriteTerrainLODFile(FarLevels())))}};
    for (const std::string name : {"Tile", "Tree", "Bush", "Rock", "Hill", "Grove", "Knoll", "Flower", "Grass", "Shore",
                                   "Block", "House_lod0", "House_lod1"}) {
        // For "Tree", this gives an object named "Tree" with a renderer, so tests can count
        // visible objects by the name of their template.
        assets[PathOf(name)] = R"({"name": ")" + name + R"(", "components": {"MeshRenderer": {}}})";
    }
    return assets;
}

void Ship(const Assets& assets, const TemporaryFolder& folder) {
    TestBundle bundle{"world.ab"};
    // Paths become lower case, so two paths that differ only in case would share one entry, and
    // the later one would win.
    for (const auto& [path, content] : assets) bundle.assets[Strings::ToLower(path)] = content;
    WriteStore(folder, {bundle});
    // The bundles are loaded from the data folder, so the store must be written and the folder set
    // before the next call.
    Folders::SetData(folder.Path());
    LoadShippedBundles();
}

}  // namespace Qelt::Map::SmallWorld
